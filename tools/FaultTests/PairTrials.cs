/*
 * Tries how the server's requests get on with each other, in sequence and at the same time, while
 * one server is killed and restarted. Run starts the servers and a task that kills the first of
 * them, then makes a new Cast for each pair, sends both requests twice through the shared Client,
 * and lets the Cast check the answers and the database. Each Cast has its own players and its own
 * range of honour, so pairs can run in parallel on the same servers. Faults are collected in a
 * queue, and the servers' logs are searched once all have ended.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Velbrand.Server;
using Velbrand.Tests;

namespace Velbrand.FaultTests;

/// <summary>
/// Sends each request before, after and at the same time as each other one, and twice, while a server is killed again and again. Afterwards no fault
/// is in the log, each player has what he has won less what was taken from him, and nothing is left of who was deleted.
/// </summary>
internal static class PairTrials
{
    /// <summary>
    /// A victim starts with Intel; the save requests replace that with More or Less. Check
    /// therefore accepts just these three sums of what is left and what was taken.
    /// </summary>
    private const int AtOnce = 16, MostTold = 50, Intel = 1000, More = 1100, Less = 700;
    private static readonly TimeSpan life = TimeSpan.FromSeconds(15), pause = TimeSpan.FromSeconds(0.1);

    /// <summary>
    /// Each row is combined with each row, itself included, once in sequence and once together, so
    /// these 36 rows make 36 * 36 * 2 = 2592 pairs. Make gets the names of one Cast, so both
    /// requests of a pair meet the same two players. Some rows collide on purpose: both links claim
    /// one SharedName, and the two saves numbered 2 go on from the same state. Settling a raid
    /// sends the house back with 60 intel and 20 honour less, which stays below the limits in
    /// Check.
    /// </summary>
    private static readonly (string Name, Func<Cast, Request> Make)[] requests =
    [
        ("details", static cast => new($"game-info/latest-version.json?username={cast.Victim}&owUDID={cast.Victim}&userudid={cast.Machine}&state={cast.States[0]}")),
        ("details on a new machine", static cast => new($"game-info/latest-version.json?username={cast.Victim}&userudid={cast.NewMachine}")),
        ("master data", static _ => new("game-info/download.json")),
        ("login", static cast => new($"users/login.json?username={cast.Victim}&deviceId={cast.Machine}")),
        ("login on a new machine", static cast => new($"users/login.json?deviceId={cast.NewMachine}")),
        ("login under a new name", static cast => new($"users/login.json?username={cast.NewName}&deviceId={cast.Machine}")),
        ("link", static cast => new($"users/login.json?username={cast.Victim}&facebookId={cast.SharedName}")),
        ("link by another", static cast => new($"users/login.json?username={cast.Thief}&facebookId={cast.SharedName}")),
        ("delete", static cast => new($"users/delete.json?username={cast.Victim}")),
        ("delete the raider", static cast => new($"users/delete.json?username={cast.Thief}")),
        ("download", static cast => new($"users/get-static-session.json?username={cast.Victim}")),
        ("download another's", static cast => new($"users/get-static-session.json?username={Secret.PublicOf(cast.Victim)}")),
        ("save", static cast => cast.Save(More, 2, 0, 1)),
        ("save on another computer", static cast => cast.Save(Less, 2, 0, 2)),
        ("save again", static cast => cast.Save(Intel, 1, 0)),
        ("save as a stranger", static cast => new($"users/add-static-session.json?username={Secret.PublicOf(cast.Victim)}", Cast.Pack(0, 0))),
        ("search", static cast => new($"battle/validBaseUsers.json?username={cast.Thief}&limit=10&trophies={cast.Honor}")),
        ("look at a house", static cast => new($"users/getPvPSession.json?username={cast.Ticket}")),
        ("begin a raid", static cast => new($"battle/startPvPBattle.json?username={cast.Thief}&neighbour={cast.NextTicket}")),
        ("end a raid", static cast => new($"battle/endPvPBattle.json?username={cast.Thief}&battleId={cast.Raid}&status=1&intel=100")),
        ("settle a raid", static cast => new($"users/add-static-session.json?username={cast.Ticket}", Cast.Pack(Intel - 60, cast.Honor - 20))),
        ("settle the next raid", static cast => new($"users/add-static-session.json?username={cast.NextTicket}", Cast.Pack(0, 0))),
        ("raid again", static cast => new($"battle/revenge.json?username={cast.Ticket}&battleId={cast.Raid}")),
        ("revenge", static cast => new($"battle/revenge.json?username={cast.TicketBack}&battleId={cast.Raid}")),
        ("settle the revenge", static cast => new($"users/add-static-session.json?username={cast.TicketBack}", Cast.Pack(0, 0))),
        ("log", static cast => new($"battle/battle-info.json?username={cast.Victim}")),
        ("raider's log", static cast => new($"battle/attackedList.json?username={cast.Thief}")),
        ("ranking", static cast => new($"users/premiumLB.json?username={cast.Victim}")),
        ("league", static cast => new($"users/weeklyLeaderBoard.json?username={cast.Victim}")),
        ("world", static cast => new($"users/globalLeaderBoard.json?username={cast.Victim}&country=X")),
        ("honour", static cast => new($"users/addHonorPoints.json?username={cast.Victim}&honorPoints=7&weeklyHonorPoints=7")),
        ("letter", static cast => new($"support/send.json?username={cast.Victim}&description=Hello")),
        ("replay", static cast => new($"battle/uploadReplayFile.json?username={cast.Thief}&battleId={cast.Raid}", Cast.Zip("ReplayFile.json", "{}"), "replayFile")),
        ("replay of another", static cast => new($"battle/uploadReplayFile.json?username={cast.Victim}&battleId={cast.Raid}", Cast.Zip("ReplayFile.json", "{}"), "replayFile")),
        ("watch a replay", static cast => new($"battle/downloadReplayFile.json?username={cast.Victim}&battleId={cast.Raid}")),
        ("event", static cast => new("analytics.json", System.Text.Encoding.UTF8.GetBytes($"<a><url>x?udid={Secret.PublicOf(cast.Victim)}</url></a>"), "")),
    ];

    public static (string, Action<Action<string>>)[] All =>
    [
        ("pairs", static tell => Run(tell, servers: 1)),
        ("pairs-two-servers", static tell => Run(tell, servers: 2)),
    ];

    /// <summary>
    /// A single server keeps its data in a file in the folder. Two servers need a common database,
    /// and without an address for one the trial is told as left out and does not fail.
    /// </summary>
    private static void Run(Action<string> tell, int servers)
    {
        using var place = new Place();
        using var shared = servers > 1 ? new TestDatabase() : null;
        if (servers > 1 && shared!.Address is null)
        {
            tell("left out: needs VELBRAND_TEST_DATABASE");
            return;
        }
        string[] addresses = [.. Enumerable.Range(0, servers).Select(static _ => ServerTrials.FreeAddress())];
        List<GameProcess> started = [.. addresses.Select(address => GameProcess.Serve(place.Players, address, shared?.Address))];
        started.ForEach(static server => server.Expect(GameProcess.Listening));
        using var end = new CancellationTokenSource();
        // WaitOne gives false when the time is up, which means another kill, and true once the
        // trial is over. Only the first server is ever killed, so in the trial with two the other
        // one goes on answering. The new process gets the old address, as the Client's list is
        // fixed, and the dead one stays in the list because its output is still needed for the
        // log.
        Task killing = Task.Run(() =>
        {
            for (GameProcess server = started[0]; !end.Token.WaitHandle.WaitOne(life);)
            {
                server.Kill();
                started.Add(server = GameProcess.Serve(place.Players, addresses[0], shared?.Address));
                server.Expect(GameProcess.Listening);
            }
        });
        var faults = new ConcurrentQueue<string>();
        int pairs = 0;
        try
        {
            using Database database = Database.Open(place.Players, shared?.Address);
            using var client = new Client(addresses);
            var all = from first in requests from second in requests from together in new[] { false, true } select (first, second, together);
            Parallel.ForEach(all, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, pair =>
            {
                string name = $"{pair.first.Name} {(pair.together ? "with" : "before")} {pair.second.Name}";
                try
                {
                    // The number is unique among the parallel pairs and starts at 1; the Cast
                    // derives its honour and profile names from it.
                    var cast = new Cast(client, Interlocked.Increment(ref pairs));
                    Request first = pair.first.Make(cast), second = pair.second.Make(cast);
                    // In sequence this sends A, B, A, B, so B comes after A and also before it,
                    // and each request is repeated unchanged after the other one has done its
                    // work.
                    Request[] order = [first, second, first, second];
                    // Both ways keep the answers in the order of the requests, and Check relies on
                    // that to match them.
                    Answer[] answers = pair.together ? Task.WhenAll(order.Select(client.Send)).Result
                        : [.. order.Select(request => client.Send(request).Result)];
                    // Check is an iterator, so its queries run during this loop and a failure in
                    // them is caught below as a fault of this pair.
                    foreach (string fault in cast.Check(database, order, answers))
                        faults.Enqueue($"{name}: {fault}");
                }
                catch (Exception fault)
                {
                    // A failed pair, even one whose Cast could not be set up, is noted and the
                    // others go on.
                    faults.Enqueue($"{name}: {fault}");
                }
            });
        }
        finally
        {
            // The killing task must have ended before the servers are disposed, or it could start
            // another one that nobody ends and change the list while it is being read.
            end.Cancel();
            killing.Wait();
            started.ForEach(static server => server.Dispose());
        }
        // The output stays readable after disposal, and servers killed on the way are searched
        // too. A single warning fails the trial, even if each pair was in order.
        string[] log = [.. started.SelectMany(static server => server.All).Where(static line => line.Contains("fail:") || line.Contains("warn:"))];
        foreach (string fault in faults.Concat(log).Take(MostTold))
            tell(fault);
        if (!faults.IsEmpty || log.Length > 0)
            throw new TrialException($"{faults.Count} of {pairs} pairs, {log.Length} lines in the log");
        // Each kill adds one process to the list, so 9 started for 1 server mean 8 kills.
        tell($"{pairs} pairs, {started.Count - servers} kills");
    }

    /// <summary>
    /// Without a file the request is a GET. With one it is a POST: a form with the file under the
    /// name in Field, or the bare bytes if Field is empty.
    /// </summary>
    private sealed record Request(string Page, byte[]? File = null, string Field = "staticFile");

    private sealed record Answer(HttpStatusCode Status, string Text);

    private sealed class Client(string[] servers) : IDisposable
    {
        private readonly HttpClient client = new();
        private int sent;

        /// <summary>Like the game, it asks again when no answer comes.</summary>
        public async Task<Answer> Send(Request request)
        {
            // The attempts have no limit, since a killed server refuses connections until its
            // successor listens. A request whose answer was lost may already have been carried
            // out, so the server can see it more often than the pair sends it. Other exceptions,
            // such as a timeout, are passed on and become a fault of the pair.
            while (true)
            {
                try
                {
                    return await Try(request);
                }
                catch (Exception fault) when (fault is HttpRequestException or IOException)
                {
                    await Task.Delay(pause);
                }
            }
        }

        /// <summary>
        /// Message and content are built anew for each attempt, because an HttpRequestMessage
        /// cannot be sent twice.
        /// </summary>
        private async Task<Answer> Try(Request request)
        {
            // The servers take turns. A retry draws a new number too, so with two servers it can
            // reach the one that is still alive.
            string address = $"{servers[Interlocked.Increment(ref sent) % servers.Length]}/api/v1/velbrand-apr8/{request.Page}";
            using HttpContent? content = request.File is null ? null : request.Field.Length == 0 ? new ByteArrayContent(request.File)
                : new MultipartFormDataContent { { new ByteArrayContent(request.File), request.Field, "GameSession.zip" } };
            using var message = new HttpRequestMessage(content is null ? HttpMethod.Get : HttpMethod.Post, address) { Content = content };
            // From another address each time: the limits are not what is tried here.
            message.Headers.Add("X-Forwarded-For", new IPAddress(Random.Shared.Next() | 1).ToString());
            using HttpResponseMessage reply = await client.SendAsync(message);
            return new(reply.StatusCode, await reply.Content.ReadAsStringAsync());
        }

        /// <summary>
        /// Meant for setting the scene, where a refusal leaves nothing to try: anything but OK
        /// throws, and the message names the page without its query.
        /// </summary>
        public JsonNode Ask(string page, byte[]? file = null) => Send(new(page, file)).Result is { Status: HttpStatusCode.OK } answer
            ? JsonNode.Parse(answer.Text)! : throw new TrialException($"{page.Split('?')[0]} is refused");

        public void Dispose() => client.Dispose();
    }

    /// <summary>A player with 1000 intel, and a raider who is in his house.</summary>
    private sealed class Cast
    {
        public readonly int Honor;
        public readonly string Machine = Secret.New(), NewMachine = Secret.New(), NewName = Secret.New(), SharedName = Secret.New();
        public readonly string Victim, Thief, Ticket, NextTicket, TicketBack, Raid;
        public readonly string[] States = [Secret.New(), Secret.New(), Secret.New()];

        /// <summary>
        /// The order matters. Both players must have saved before either can be found by honour and
        /// profile name, and the raid is begun with the first ticket before the second is asked
        /// for. A player who is not in the search result makes First throw, which ends the pair.
        /// </summary>
        public Cast(Client client, int number)
        {
            // Pair 7 has a victim with 700 honour and a raider with 750, and the next victim has
            // 800, so a search by honour aims at the players of its own pair.
            Honor = 100 * number;
            Victim = (string)client.Ask($"users/login.json?deviceId={Machine}")["userDet"]!["username"]!;
            Thief = (string)client.Ask("users/login.json")["userDet"]!["username"]!;
            Request save = Save(Intel, 1, 0);
            client.Ask(save.Page, save.File);
            client.Ask($"users/add-static-session.json?username={Thief}&honorPoints={Honor + 50}&profileName=Thief{number}", Pack(Intel, Honor + 50));
            Ticket = Find(Thief, $"Victim{number}", Honor);
            Raid = (string)client.Ask($"battle/startPvPBattle.json?username={Thief}&neighbour={Ticket}")["battleId"]!;
            NextTicket = Find(Thief, $"Victim{number}", Honor);
            TicketBack = Find(Victim, $"Thief{number}", Honor + 50);

            string Find(string player, string name, int honor) =>
                (string)client.Ask($"battle/validBaseUsers.json?username={player}&limit=10&trophies={honor}")["users"]!.AsArray()
                    .First(user => (string)user!["scores"]!["profileName"]! == name)!["username"]!;
        }

        /// <summary>
        /// The numbers in states are places in States: Save(More, 2, 0, 1) sends the first and
        /// second of them. Intel and honour stand both in the query and in the packed session and
        /// must agree. Honor / 100 gives back the pair's number, so the profile name stays the one
        /// that the searches look for.
        /// </summary>
        public Request Save(int intel, int save, params int[] states) => new(
            $"users/add-static-session.json?username={Victim}&sessionCount=1&sessionSaveCount={save}&intel={intel}&honorPoints={Honor}&profileName=Victim{Honor / 100}"
                + $"&states={string.Join(',', states.Select(state => States[state]))}", Pack(intel, Honor));

        /// <summary>
        /// The raid fields are sent as zero, even when a raid has already taken something. Check
        /// still wants the stored session to show the loss, so the server has to enter it.
        /// </summary>
        public static byte[] Pack(int intel, int honor) => Zip("GameSession.json", new JsonObject
        {
            ["intel"] = intel, ["honorPoints"] = honor, ["defenseWon"] = 0, ["shieldEndTime"] = 0, ["raids"] = 0, ["raidIntel"] = 0, ["raidHonor"] = 0,
        }.ToJsonString());

        public static byte[] Zip(string name, string text)
        {
            using var packed = new MemoryStream();
            // The archive's directory is written when the archive is disposed, so this block must
            // end before the bytes are taken. The writer is disposed first, and leaveOpen keeps
            // the stream usable.
            using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            using (var file = new StreamWriter(zip.CreateEntry(name).Open()))
                file.Write(text);
            return packed.ToArray();
        }

        public IEnumerable<string> Check(Database database, Request[] order, Answer[] answers)
        {
            foreach ((Request request, Answer answer) in order.Zip(answers))
            {
                // The other request may have deleted the player or the raid, so being refused or
                // not found is a proper answer here. A server error is not.
                if (answer.Status is not (HttpStatusCode.OK or HttpStatusCode.NotFound or HttpStatusCode.Forbidden))
                    yield return $"{request.Page.Split('?')[0]} answers {answer.Status}";
            }
            // After these, the same login may rightly find another player.
            bool mayDiffer = order.Any(request => request.Page.StartsWith("users/delete", StringComparison.Ordinal)
                || request.Page.EndsWith($"userudid={NewMachine}", StringComparison.Ordinal));
            foreach (int place in new[] { 0, 1 })
            {
                // Answers 0 and 2 belong to the first request, 1 and 3 to the second. The whole
                // text is compared, so a repeated login must give the same player and the same
                // details.
                if (!mayDiffer && order[place].Page.StartsWith("users/login", StringComparison.Ordinal) && answers[place].Text != answers[place + 2].Text)
                    yield return $"two equal logins give {answers[place].Text} and {answers[place + 2].Text}";
            }
            var players = new Players(database);
            foreach ((string player, int honor) in new[] { (Victim, Honor), (Thief, Honor + 50) })
            {
                string id = Secret.PublicOf(player);
                if (players.Find(player) is not { } known)
                {
                    foreach (string table in new[] { "keys", "sessions", "states", "replays", "letters", "events" })
                    {
                        // A table's name cannot be a parameter, so it is put into the text at
                        // once, while the doubled braces leave {0} for the player. For the first
                        // table the text is SELECT COUNT(*) FROM keys WHERE player = {0}.
                        FormattableString count = FormattableStringFactory.Create($"SELECT COUNT(*) FROM {table} WHERE player = {{0}}", id);
                        if (database.Read(work => work.Number(count)) is > 0 and var left)
                            yield return $"a deleted player has {left} {table}";
                    }
                    continue;
                }
                // Whoever logs in after he was deleted is a new player. With a raider go his raids.
                if (!known.HasSession || players.Find(Thief) is null)
                    continue;
                long intel = database.Read(work => work.Number($"SELECT SUM(intel) FROM raids WHERE defender = {id}"));
                long lost = database.Read(work => work.Number($"SELECT SUM(honor) FROM raids WHERE defender = {id}"));
                using var archive = new ZipArchive(new MemoryStream(players.ReadSession(player)!));
                using Stream text = archive.GetEntry("GameSession.json")!.Open();
                JsonNode session = JsonNode.Parse(text)!;
                // What is left and what was taken must add up to one of the amounts saved: after a
                // settled raid 940 + 60 = 1000, or 1040 + 60 = 1100 if the larger save counted.
                // Any other sum means that intel was lost, or taken or given back twice.
                if ((long)session["intel"]! + intel is not (Intel or More or Less) || intel > 100)
                    yield return $"intel {session["intel"]}, taken {intel}";
                // For pair 7 a settled raid leaves 680 + 20 = 700. The 7 points of the honour
                // request must not show up in the session.
                if ((long)session["honorPoints"]! + lost != honor || lost > 30)
                    yield return $"honour {session["honorPoints"]} of {honor}, lost {lost}";
                // Losses are kept as negative numbers, in the session and in the server's own
                // record. A missing record counts as 0, which is right for a player from whom
                // nothing was taken.
                if ((long)session["raidIntel"]! != -intel || known.Raids.GetValueOrDefault("raidIntel") != -intel)
                    yield return $"raids have taken {intel}, the session says {session["raidIntel"]}, the server {known.Raids.GetValueOrDefault("raidIntel")}";
            }
        }
    }
}
