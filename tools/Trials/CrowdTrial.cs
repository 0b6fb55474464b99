/*
 * Starts a server on a fresh place, lets 500 simulated players log in and save at once, kills the
 * server after 20 seconds and then checks its database. Run owns the whole course: each call of
 * Visit plays one player and returns a Visitor that records the last confirmed save and the time
 * of each successful request. Only the player's own task writes a Visitor, and Run reads it after
 * all tasks have ended, so no locks are needed. The check compares these records with what the
 * reopened database holds.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Net;
using System.Text.Json;
using Velbrand.Server;

namespace Velbrand.Trials;

/// <summary>Many players at once on one server, which is killed in the middle. Whatever it has confirmed must be there afterwards.</summary>
internal static class CrowdTrial
{
    private const int Players = 500;
    private static readonly TimeSpan length = TimeSpan.FromSeconds(20);

    public static (string, Action<Action<string>>)[] All => [("500-players", Run)];

    private static void Run(Action<string> tell)
    {
        using var place = new Place();
        string address = ServerTrials.FreeAddress();
        GameProcess server = GameProcess.Serve(place.Players, address);
        server.Expect("info:");
        // The slash at the end matters: relative paths replace whatever follows the last slash of
        // the base address.
        using var client = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = Players }) { BaseAddress = new Uri($"{address}/api/v1/velbrand-apr8/") };
        using var end = new CancellationTokenSource();
        var watch = Stopwatch.StartNew();
        Task<Visitor>[] visitors = [.. Enumerable.Range(0, Players).Select(_ => Task.Run(() => Visit(client, end.Token)))];
        Thread.Sleep(length);
        // The kill comes before the cancel so that it hits players who are still sending.
        // Cancelling then ends those who are waiting between two saves.
        server.Kill();
        end.Cancel();
        // Rethrows what a visitor did not catch, such as a reply other than OK, so the trial fails
        // before the database is looked at.
        Task.WaitAll(visitors);
        double seconds = watch.Elapsed.TotalSeconds;
        server.Dispose();

        double[] times = [.. visitors.SelectMany(static visitor => visitor.Result.Times).Order()];
        using var database = Database.Open(place.Players);
        var kept = new Players(database);
        foreach (Visitor visitor in visitors.Select(static task => task.Result).Where(static visitor => visitor.Confirmed > 0))
        {
            // The stored count may be higher than the confirmed one, because the server can have
            // written a save whose reply no longer arrived. Confirmed 12 with 13 stored passes, 11
            // stored fails.
            if (kept.Find(visitor.Id) is not { } player || player.SessionSaveCount < visitor.Confirmed || kept.ReadSession(visitor.Id) is null)
                throw new TrialException($"a player's save {visitor.Confirmed} was confirmed and is gone");
        }
        tell($"{visitors.Count(static visitor => visitor.Result.Confirmed > 0)} players at once, {times.Length / seconds:0} requests a second");
        tell($"half of them within {times[times.Length / 2]:0} ms, the slowest hundredth above {times[times.Length * 99 / 100]:0} ms");
    }

    /// <summary>One who logs in, saves again and again and looks at the ranking.</summary>
    private static async Task<Visitor> Visit(HttpClient client, CancellationToken end)
    {
        var visitor = new Visitor();
        try
        {
            using JsonDocument login = JsonDocument.Parse(await Timed($"users/login.json?deviceId={Guid.NewGuid():N}", null));
            visitor.Id = login.RootElement.GetProperty("userDet").GetProperty("username").GetString()!;
            // Saves count from 1, so Confirmed at 0 means that none was confirmed and Run leaves
            // this player out of the check.
            for (int save = 1; !end.IsCancellationRequested; save++)
            {
                await Timed($"game-info/latest-version.json?username={visitor.Id}", null);
                await Timed($"users/add-static-session.json?username={visitor.Id}&sessionCount=1&sessionSaveCount={save}&lbValue={save * 7}", Session(save));
                // Reached only after an OK reply was read to its end. If the server dies during
                // save 8, this stays at 7.
                visitor.Confirmed = save;
                await Timed($"users/premiumLB.json?username={visitor.Id}&page=1&limit=100", null);
                // Nobody saves without a pause.
                await Task.Delay(Random.Shared.Next(1000), end);
            }
        }
        catch (Exception fault) when (fault is HttpRequestException or OperationCanceledException or IOException)
        {
            // The server has gone.
        }
        return visitor;

        async Task<string> Timed(string path, byte[]? session)
        {
            var watch = Stopwatch.StartNew();
            using HttpResponseMessage reply = session is null ? await client.GetAsync(path, end)
                : await client.PostAsync(path, new MultipartFormDataContent { { new ByteArrayContent(session), "staticFile", "GameSession.zip" } }, end);
            string text = await reply.Content.ReadAsStringAsync(end);
            if (reply.StatusCode != HttpStatusCode.OK)
                throw new TrialException($"{path.Split('?')[0]} answers {reply.StatusCode}");
            visitor.Times.Add(watch.Elapsed.TotalMilliseconds);
            return text;
        }
    }

    private static byte[] Session(int save)
    {
        // The archive writes its directory when it is disposed, so the bytes are taken after the
        // inner block has closed first the entry and then the archive.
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
