/*
 * Puts 500 simulated players on one or two server processes, kills the first server while they
 * save, and checks in the database that nothing confirmed is lost. Run fills the database if
 * asked, starts the servers, runs a Visit task for each player, and opens the database itself once
 * the servers are gone. Each task collects its confirmed save number and reply times in a Visitor
 * of its own, which Run reads only after the tasks have ended, so no lock is needed.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;
using Velbrand.Server;
using Velbrand.Tests;

namespace Velbrand.FaultTests;

/// <summary>
/// Many players at once, and a server that is killed in the middle. Whatever was confirmed must be there afterwards. Some need
/// VELBRAND_TEST_DATABASE, the address of a PostgreSQL database, such as "Host=localhost;Username=velbrand;Password=…".
/// </summary>
internal static class CrowdTrials
{
    private const int Players = 500, Stored = 100_000, StoredAtOnce = 1000, StoredBytes = 2000;
    private static readonly TimeSpan length = TimeSpan.FromSeconds(20);

    public static (string, Action<Action<string>>)[] All =>
    [
        ("500-players", static tell => Run(tell, servers: 1)),
        ("500-players-postgres", static tell => Run(tell, servers: 1, isShared: true)),
        ("500-players-two-servers", static tell => Run(tell, servers: 2, isShared: true)),
        ("100000-stored", static tell => Run(tell, servers: 1, stored: Stored)),
        ("100000-stored-postgres", static tell => Run(tell, servers: 1, isShared: true, stored: Stored)),
        ("100000-stored-two-servers", static tell => Run(tell, servers: 2, isShared: true, stored: Stored)),
    ];

    /// <param name="stored">Players already in the database. Such a trial measures the speed, so its visitors do not pause.</param>
    private static void Run(Action<string> tell, int servers, bool isShared = false, int stored = 0)
    {
        using var place = new Place();
        using var shared = isShared ? new TestDatabase() : null;
        // Without a database address the trial says that it is left out and returns normally
        // instead of throwing.
        if (isShared && shared!.Address is null)
        {
            tell("left out: needs VELBRAND_TEST_DATABASE");
            return;
        }
        // This comes before the servers start, and Store closes its database on return, so the
        // filling does not compete with them.
        if (stored > 0)
            Store(place, shared, stored);
        string[] addresses = [.. Enumerable.Range(0, servers).Select(static _ => ServerTrials.FreeAddress())];
        GameProcess[] running = [.. addresses.Select(address => GameProcess.Serve(place.Players, address, shared?.Address))];
        var watch = new Stopwatch();
        Task<Visitor>[] visitors;
        (long megabytes, double work, double seconds) = (0, 0, 0);
        try
        {
            // Visitors start only when each server listens; otherwise a first login could fail,
            // and that visitor would leave with nothing confirmed.
            Array.ForEach(running, static server => server.Expect(GameProcess.Listening));

            using var end = new CancellationTokenSource();
            watch.Start();
            // Visitors are dealt out in turn: with two servers, even numbers go to the first and
            // odd ones to the second, 250 each.
            visitors = [.. Enumerable.Range(0, Players).Select(number => Task.Run(() => Visit(addresses[number % servers], isInHurry: stored > 0, end.Token)))];
            Thread.Sleep(length / 2);
            megabytes = running.Max(static server => server.Megabytes);
            Thread.Sleep(length / 2);
            // Processor time is read while the first server still runs, before the kill below.
            work = running.Sum(static server => server.Work.TotalMilliseconds);
            running[0].Kill();
            // The visitors of the second server go on saving for 5 seconds without the first.
            if (servers > 1)
                Thread.Sleep(length / 4);
            end.Cancel();
            try
            {
                Task.WaitAll(visitors);
            }
            catch (AggregateException fault)
            {
                // A lost connection ends a visitor quietly, so what arrives here is another fault,
                // such as a reply that is not OK. Up to eight lines of each server's output, after
                // its first, go with it.
                throw new TrialException($"{fault.InnerException!.Message}: {string.Join(" | ", running.SelectMany(static server => server.All.Skip(1).Take(8)))}");
            }
            seconds = watch.Elapsed.TotalSeconds;
        }
        finally
        {
            // The servers must be gone before the database is opened below, and they are also
            // ended when a visitor has failed.
            Array.ForEach(running, static server => server.Dispose());
        }

        using Database database = Database.Open(place.Players, shared?.Address);
        var kept = new Players(database);
        foreach (Visitor visitor in visitors.Select(static task => task.Result).Where(static visitor => visitor.Confirmed > 0))
        {
            // The stored count may be higher than the confirmed one, as the kill can come between
            // the write and the reply: with 7 confirmed, 8 is accepted and 6 throws.
            if (kept.Find(visitor.Id) is not { } player || player.SessionSaveCount < visitor.Confirmed || kept.ReadSession(visitor.Id) is null)
                throw new TrialException($"a player's save {visitor.Confirmed} was confirmed and is gone");
        }
        // Sorted, so that a position stands for a share: of 20000 times, index 10000 is the median
        // and index 19800 begins the slowest hundredth.
        double[] times = [.. visitors.SelectMany(static visitor => visitor.Result.Times).Order()];
        tell($"{visitors.Count(static visitor => visitor.Result.Confirmed > 0)} players at once, {times.Length / seconds:0} requests a second, {megabytes} MB a server, {work / times.Length:0.00} ms of a core each");
        tell($"half of them within {times[times.Length / 2]:0} ms, the slowest hundredth above {times[times.Length * 99 / 100]:0} ms");
    }

    private static void Store(Place place, TestDatabase? shared, int count)
    {
        using Database database = Database.Open(place.Players, shared?.Address);
        Parallel.For(0, count / StoredAtOnce, _ => database.Write(static work =>
        {
            for (int i = 0; i < StoredAtOnce; i++)
            {
                string id = Secret.New();
                var player = new Server.Player
                {
                    Id = id, PublicId = Secret.PublicOf(id), GuestName = "Guest", Name = $"Agent {i}", Level = i % 10, RankingScore = Random.Shared.Next(70_000),
                    HonorPoints = Random.Shared.Next(2000), WeeklyHonorPoints = Random.Shared.Next(300), Week = Week.Current,
                    Session = 1,
                };
                player.Add(work);
                work.Run($"INSERT INTO sessions VALUES ({player.PublicId}, 1, 0, 1, {StoredBytes}, {RandomNumberGenerator.GetBytes(StoredBytes)})");
            }
        }));
    }

    /// <summary>A visitor who logs in, saves repeatedly and reads the ranking.</summary>
    private static async Task<Visitor> Visit(string server, bool isInHurry, CancellationToken end)
    {
        using var client = new HttpClient { BaseAddress = new Uri($"{server}/api/v1/velbrand-apr8/") };
        var visitor = new Visitor();
        try
        {
            using JsonDocument login = JsonDocument.Parse(await Timed($"users/login.json?deviceId={Guid.NewGuid():N}", null));
            visitor.Id = login.RootElement.GetProperty("userDet").GetProperty("username").GetString()!;
            // Counting from 1 keeps 0 for a visitor without a confirmed save, whom the check in
            // Run leaves out.
            for (int save = 1; !end.IsCancellationRequested; save++)
            {
                await Timed($"game-info/latest-version.json?username={visitor.Id}", null);
                await Timed($"users/add-static-session.json?username={visitor.Id}&sessionCount=1&sessionSaveCount={save}&lbValue={save * 7}", Session(save));
                // Set only after Timed has read the whole reply and seen the status OK; set
                // earlier, a save cut off by the kill would be demanded from the database.
                visitor.Confirmed = save;
                await Timed($"users/premiumLB.json?username={visitor.Id}&page=1&limit=100", null);
                // Real players pause between two saves.
                if (!isInHurry)
                    await Task.Delay(Random.Shared.Next(1000), end);
            }
        }
        catch (Exception fault) when (fault is HttpRequestException or OperationCanceledException or IOException or SocketException)
        {
            // The server was killed.
        }
        return visitor;

        async Task<string> Timed(string path, byte[]? session)
        {
            var watch = Stopwatch.StartNew();
            using HttpResponseMessage reply = session is null ? await client.GetAsync(path, end)
                : await client.PostAsync(path, new MultipartFormDataContent { { new ByteArrayContent(session), "staticFile", "GameSession.zip" } }, end);
            string text = await reply.Content.ReadAsStringAsync(end);
            // This exception is not among those that Visit catches, so it faults the task and
            // reaches Run. The time below is therefore noted only for replies that are OK.
            if (reply.StatusCode != HttpStatusCode.OK)
                throw new TrialException($"{path.Split('?')[0]} answers {reply.StatusCode}");
            visitor.Times.Add(watch.Elapsed.TotalMilliseconds);
            return text;
        }
    }

    /// <summary>
    /// Save 3 gives a session with intel 3 and 4000 letters of filling. The entry and the archive
    /// must be closed before the bytes are taken, since the archive is completed on disposal.
    /// </summary>
    private static byte[] Session(int save)
    {
        using var packed = new MemoryStream();
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = new StreamWriter(zip.CreateEntry("GameSession.json").Open()))
            entry.Write($"{{\"intel\":{save},\"like\":\"{new string('x', 4000)}\"}}");
        return packed.ToArray();
    }

    private sealed class Visitor
    {
        public string Id = "";
        public int Confirmed;
        public List<double> Times = [];
    }
}
