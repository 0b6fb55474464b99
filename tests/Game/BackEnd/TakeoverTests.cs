/*
 * Lays out a data folder by hand as plain files, starts the server on it twice, and checks after
 * each start that the same content is found through the database. Both starts share one folder and
 * one database, so the second would show anything taken over twice or lost. Write and Session
 * build the input, and Start creates the server without ever listening, so the takeover must not
 * depend on a running host.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>A folder as servers made it when they kept their players in files.</summary>
[Trait("Keeps", "Players")]
public sealed class TakeoverTests : IDisposable
{
    /// <summary>
    /// Agent has complete files, Rival extreme numbers and Damaged an unreadable player.json.
    /// Device and Name are files whose only content is Agent's id, and Gone appears in the folder
    /// just as a hash.
    /// </summary>
    private const string Agent = "0123456789abcdef0123456789abcdef", Rival = "fedcba9876543210fedcba9876543210", Damaged = "00000000000000000000000000000007",
        Device = "11111111111111111111111111111111", Name = "22222222222222222222222222222222", Gone = "33333333333333333333333333333333",
        Raid = "44444444444444444444444444444444", Ticket = "55555555555555555555555555555555";

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand-takeover").FullName;
    private readonly TestDatabase place = new();

    public void Dispose()
    {
        // The loop has disposed both servers by now, so nothing of theirs holds the folder when it
        // is deleted.
        place.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Players_in_files_are_taken_over_once_with_all_that_is_theirs()
    {
        // States a and b stand here and c in states.txt, and HadState must know all three.
        Write($"{Agent}/player.json", $$"""
            {"Id": "{{Agent}}", "GuestName": "Guest 7", "PointedAt": ["devices/{{Device}}"], "Level": 6, "Intel": 800, "Name": "Old Fox", "RankingScore": 900,
             "HonorPoints": 40, "SessionCount": 3, "SessionSaveCount": 9, "HasSession": true, "States": ["{{new string('a', 32)}}", "{{new string('b', 32)}}"]}
            """);
        File.WriteAllBytes(Path.Combine(folder, Agent, "session.zip"), Session(800));
        Directory.CreateDirectory(Path.Combine(folder, Agent, "earlier"));
        File.WriteAllBytes(Path.Combine(folder, Agent, "earlier", "2026-12-01 10.00.00.000 level 5.zip"), Session(700));
        Write($"{Agent}/states.txt", new string('c', 32) + "\n");
        // Both numbers are the largest an int can hold, and both are expected to arrive as 0.
        Write($"{Rival}/player.json", $$"""{"Id": "{{Rival}}", "GuestName": "Guest 8", "RankingScore": 2147483647, "HonorPoints": 2147483647}""");
        // The JSON breaks off in the middle, yet the session beside it must still be readable
        // under the folder's id.
        Write($"{Damaged}/player.json", """{"Id": "0000""");
        File.WriteAllBytes(Path.Combine(folder, Damaged, "session.zip"), Session(300));
        Write($"devices/{Device}", Agent);
        Write($"names/{Name}", Agent);
        Write($"deleted/{Secret.Hash(Gone)}", "");
        Write($"battles/{Raid}.json", $$"""
            {"Id": "{{Raid}}", "Ticket": "{{Ticket}}", "Attacker": "{{Secret.PublicOf(Rival)}}", "Defender": "{{Secret.PublicOf(Agent)}}", "Begun": 1798000000, "Status": 1}
            """);
        Write($"letters/2026-12-02 10.00.00.0000000 {Secret.PublicOf(Agent)}.txt", "Dear support");
        Write("events/2026-12-02.txt", $"sessions/start?udid={Secret.PublicOf(Agent)}&ts=1\nother?x=1\n");
        Write($"replays/{Raid}/owner.txt", Secret.PublicOf(Rival));
        Write($"replays/{Raid}/replay.zip", "a replay");
        Write("pictures/w1/one.png", "");

        // The second start finds nothing more to do.
        for (int start = 0; start < 2; start++)
        {
            using WebApplication server = Start();
            // Nothing here starts the host: whatever is checked must be in place once Create has
            // returned and the services are resolved.
            var players = server.Services.GetRequiredService<Players>();
            Database database = server.Services.GetRequiredService<Database>();
            Velbrand.Server.Player agent = players.Find(Agent)!;
            Assert.Equal((6, 800L, "Old Fox", 900L, 3, 9), (agent.Level, agent.Intel, agent.Name, agent.RankingScore, agent.SessionCount, agent.SessionSaveCount));
            Assert.Equal(Session(800), players.ReadSession(Agent));
            Assert.Equal((0L, 0), (players.Find(Rival)!.RankingScore, players.Find(Rival)!.HonorPoints));
            // One session is session.zip, the other the one from "earlier". A repeated takeover
            // would raise the count.
            Assert.Equal(2, database.Read(work => work.Number($"SELECT COUNT(*) FROM sessions WHERE player = {agent.PublicId}")));
            Assert.All("abc", letter => Assert.True(players.HadState(agent, new(letter, 32))));
            Assert.Equal((Agent, Agent), (players.FindByDevice(Device)!.Id, players.Find(Name)!.Id));
            Assert.True(players.IsDeleted(Gone));
            Assert.Equal(Session(300), players.ReadSession(Damaged));
            // The join finds a row only if the battle and its replay arrived under the same raid
            // id.
            Assert.Equal(1, database.Read(work => work.Number($"SELECT COUNT(*) FROM raids JOIN replays ON raid = id WHERE ticket = {Ticket}")));
            Assert.Equal(["Dear support"], SupportMessages.All(database));
            Assert.Equal(2, Events.All(database).Count);
        }
        // Pictures stay where they were, while the player's folder has moved below "taken-over"
        // and is not erased.
        Assert.True(File.Exists(Path.Combine(folder, "pictures/w1/one.png")));
        Assert.False(Directory.Exists(Path.Combine(folder, Agent)));
        Assert.True(File.Exists(Path.Combine(folder, "taken-over", Agent, "player.json")));
    }

    /// <summary>
    /// Port 0 lets the system choose a free one. The database option is left out where Address is
    /// null, and the server then uses the database in the folder.
    /// </summary>
    private WebApplication Start() => GameServer.Create(["--data", folder, "--Logging:LogLevel:Default", "None", "--urls", "http://127.0.0.1:0",
        .. place.Address is { } address ? ["--database", address] : Array.Empty<string>()]);

    private void Write(string name, string text)
    {
        string file = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// TestServer.Zip gives entries a fixed time, so equal intel makes equal bytes and sessions can
    /// be compared as arrays.
    /// </summary>
    private static byte[] Session(int intel) => TestServer.Zip(("GameSession.json", $$"""{"intel":{{intel}}}"""));
}
