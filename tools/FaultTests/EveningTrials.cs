using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Velbrand.Server;

namespace Velbrand.FaultTests;

/// <summary>
/// Neighbours raid each other while all play on, their games are killed, and the server loses requests and answers. Afterwards each has what he
/// had and won, without what raids have taken, and the server says the same.
/// </summary>
internal static class EveningTrials
{
    private const int Neighbours = 3, Evenings = 3, LongestLife = 40, SmallDisk = 16 << 10;
    private const double Lost = 0.02, Unheard = 0.04;

    /// <summary>The game keeps there what the server has not heard yet.</summary>
    private const string UnheardRaids = "LocalDB/UnheardRaids.json";

    private static readonly TimeSpan hour = TimeSpan.FromSeconds(3), patience = TimeSpan.FromMinutes(5);

    /// <summary>What the game and the server keep of a player, each for itself.</summary>
    private static readonly string[] kept =
        ["intel", "badges", "honorPoints", "attacksWon", "defenseWon", "shieldEndTime", "raids", "raidIntel", "raidHonor", "raidDefended"];

    public static (string, Action<Action<string>>)[] All =>
    [
        ("evenings", static tell => Run(tell, isDiskSmall: false)),
        ("evenings-full-disk", static tell => Run(tell, isDiskSmall: true)),
    ];

    /// <param name="isDiskSmall">The server's disk is full again and again, for some seconds.</param>
    private static void Run(Action<string> tell, bool isDiskSmall)
    {
        using var ground = new Place(isDiskSmall ? SmallDisk : 0);
        string address = ServerTrials.FreeAddress();
        bool isRough = true;
        // The games run faster than a clock, so their raids are short.
        string[] arguments = ["--data", ground.Players, "--urls", address, "--gameinfo", Path.Combine(AppContext.BaseDirectory, "GameInfo.json"),
            "--requests", "1000000", "--raid", "0", "--Logging:LogLevel:Default", isDiskSmall ? "None" : "Error"];
        using WebApplication server = GameServer.Create(arguments, app => app.Use(async (context, next) =>
        {
            double fate = isRough ? Random.Shared.NextDouble() : 1;
            if (fate > Lost)
                await next(context);
            if (fate < Unheard)
                context.Abort();
        }));
        server.StartAsync().Wait();
        var database = (Database)server.Services.GetService(typeof(Database))!;
        // The server forgets old raids.
        database.Write(static work =>
        {
            work.Run($"CREATE TABLE robberies (defender TEXT, intel BIGINT, honor BIGINT)");
            work.Run($"CREATE TRIGGER robbed AFTER UPDATE OF status ON raids BEGIN INSERT INTO robberies VALUES (new.defender, new.intel, new.honor); END");
        });

        Place[] homes = [.. Enumerable.Range(0, Neighbours).Select(static _ => new Place())];
        var faults = new ConcurrentQueue<string>();
        int raids = 0, kills = 0;
        using (new System.Threading.Timer(_ => PassHour(), null, hour, hour))
        {
            Parallel.ForEach(homes, new ParallelOptions { MaxDegreeOfParallelism = Neighbours }, home =>
            {
                for (int evening = 0; evening < Evenings; evening++)
                    Play(home, Random.Shared.Next(1, int.MaxValue), Random.Shared.Next(3) == 0);
            });
        }
        isRough = false;
        PassHour();
        for (bool isAllTold = false; !isAllTold;)
        {
            // Whoever looks first does not know yet what the others still have to tell the server.
            isAllTold = !Array.Exists(homes, static home => File.Exists(Path.Combine(home.Data, "VelbrandDoc", UnheardRaids)));
            foreach (Place home in homes)
                Play(home, seed: 0, isKilled: false);
        }
        foreach (Place home in homes)
        {
            Compare(home);
            home.Dispose();
        }
        server.StopAsync().Wait();
        foreach (string fault in faults)
            tell(fault);
        tell($"{Neighbours * Evenings} evenings, {raids} raids, {kills} kills");
        if (!faults.IsEmpty)
            throw new TrialException($"{faults.Count} faults");

        // Nobody has a shield any more. Once all have begun to play, the disk may be full until the next hour.
        void PassHour()
        {
            lock (homes)
            {
                ground.Free();
                database.Write(static work => work.Run($"UPDATE players SET shield_end = 0"));
                if (isDiskSmall && isRough && raids > 0 && Random.Shared.Next(3) == 0)
                    ground.Fill();
            }
        }

        void Play(Place home, int seed, bool isKilled)
        {
            using GameProcess game = GameProcess.Evening(home.Data, address, seed);
            if (!game.Ends(isKilled ? TimeSpan.FromSeconds(Random.Shared.Next(LongestLife)) : patience))
            {
                game.Kill();
                Interlocked.Increment(ref kills);
            }
            Interlocked.Add(ref raids, game.All.Count(static line => line.StartsWith("raid ", StringComparison.Ordinal)));
            foreach (string line in game.All.Where(static line => line.StartsWith("FAULT", StringComparison.Ordinal) || line.StartsWith("Unhandled", StringComparison.Ordinal)))
                faults.Enqueue($"evening {seed}: {line}");
        }

        void Compare(Place home)
        {
            string id = (string)Read(home, "LocalDB/UserInfo.json")["owUDID"]!, name = Secret.PublicOf(id);
            using var archive = new ZipArchive(new MemoryStream(new Players(database).ReadSession(id)!));
            using Stream text = archive.GetEntry("GameSession.json")!.Open();
            JsonNode here = Read(home, EveningProcess.Session), there = JsonNode.Parse(text)!;
            foreach (string key in kept.Where(key => (long)here[key]! != (long)there[key]!))
                faults.Enqueue($"{key} is {here[key]} here and {there[key]} on the server");
            (long Intel, long Honor) taken = database.Read(work => work.First($"SELECT COALESCE(SUM(intel), 0), COALESCE(SUM(honor), 0) FROM robberies WHERE defender = {name}",
                static row => (row.GetInt64(0), row.GetInt64(1))));
            if (taken != (-(long)here["raidIntel"]!, -(long)here["raidHonor"]!))
                faults.Enqueue($"raids have taken {taken}, and {here["raidIntel"]} intel and {here["raidHonor"]} honour are known at home");
        }
    }

    private static JsonNode Read(Place home, string file) => JsonNode.Parse(File.ReadAllText(Path.Combine(home.Data, "VelbrandDoc", file)))!;
}
