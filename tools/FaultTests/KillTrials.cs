/*
 * Checks that saved progress outlives the killing of the game or its server. Each round starts the
 * game on the same folder, compares the intel in its menu with the bounds left by the round
 * before, orders a save or an upload, and kills a process a random moment later. The last amount
 * reported as saved becomes the new lower bound. The upload trial also reads the server's database
 * after each round.
 */
using System.Text.Json;
using Velbrand.Server;

namespace Velbrand.FaultTests;

/// <summary>Programs that are ended in the middle of their work.</summary>
internal static class KillTrials
{
    private const int Saves = 200, Uploads = 20;

    /// <summary>A save takes some milliseconds, so a kill falls anywhere into a few of them.</summary>
    private const int LongestMoment = 60;

    public static (string, Action<Action<string>>)[] All =>
    [
        ("kills-while-saving", WhileSaving),
        ("kills-during-an-upload", DuringUpload),
    ];

    private static void WhileSaving(Action<string> tell)
    {
        using var place = new Place();
        long intel = place.Begin(), most = intel;
        for (int kill = 0; kill <= Saves; kill++)
        {
            using GameProcess game = GameProcess.Play(place.Data);
            // The interrupted save may have reached the disk or not.
            Check.Within(intel, most, game.ExpectMenu(), $"after kill {kill}");
            game.Say("save");
            game.Expect("saved");
            Thread.Sleep(Random.Shared.Next(LongestMoment));
            game.Kill();
            // Kill returns only when all output has been read, so this is the last amount the game
            // reported before it died. After a report of 12 the next menu may show 12, or 13 if
            // one more save reached the disk untold.
            intel = game.Saved();
            most = intel + 1;
        }
        if (Directory.GetFiles(place.Data, "*.damaged", SearchOption.AllDirectories) is [var damaged, ..])
            throw new TrialException($"{damaged} was left");
        tell($"{Saves} kills, {intel} intel in the end");
    }

    /// <summary>Kills the game and the server in turn during uploads.</summary>
    private static void DuringUpload(Action<string> tell)
    {
        using var place = new Place();
        string address = ServerTrials.FreeAddress();
        GameProcess server = GameProcess.Serve(place.Players, address);
        try
        {
            server.Expect(GameProcess.Listening);
            long intel = place.Begin(address), most = intel;
            for (int kill = 0; kill <= Uploads; kill++)
            {
                using GameProcess game = GameProcess.Play(place.Data, address);
                Check.Within(intel, most, game.ExpectMenu(), $"after kill {kill}");
                game.Say("upload");
                game.Expect("saved");
                Thread.Sleep(200 + Random.Shared.Next(LongestMoment));
                // Even rounds kill the game while the server runs on; odd rounds kill the server
                // and let the game quit without one.
                if (kill % 2 == 0)
                {
                    game.Kill();
                }
                else
                {
                    server.Kill();
                    game.Quit();
                }
                intel = game.Saved();
                most = intel + 1;
                if (kill % 2 != 0)
                {
                    // The new server takes over the same folder and address, and must listen
                    // before the next game asks for it.
                    server.Dispose();
                    server = GameProcess.Serve(place.Players, address);
                    server.Expect(GameProcess.Listening);
                }
                CheckServer(place, intel);
            }
            tell($"{Uploads} kills, {intel} intel in the end");
        }
        finally
        {
            server.Dispose();
        }
    }

    /// <summary>Whatever was interrupted, the server must have one player with an intact session.</summary>
    private static void CheckServer(Place place, long intel)
    {
        using var database = Database.Open(place.Players);
        // The pattern fits a single row, so a lost player fails here as well as a second one.
        if (database.Read(static work => work.Rows($"SELECT player FROM players", static row => row.GetString(0))) is not [var player])
            throw new TrialException("the server does not know exactly one player");
        if (new Players(database).ReadSession(player) is not { } session || !Upload.Holds(session, "GameSession.json", ["GameSession.json", "BaseSession1.json", "InactiveBase1.json"], Upload.MostSession))
            throw new TrialException("the server has no whole session");
        using var archive = new System.IO.Compression.ZipArchive(new MemoryStream(session));
        using Stream text = archive.GetEntry("GameSession.json")!.Open();
        using JsonDocument document = JsonDocument.Parse(text);
        // An upload may have been cut off, so the server can lag behind the game, but it cannot be
        // more than one ahead of the last report.
        Check.Within(1, intel + 1, document.RootElement.GetProperty("intel").GetInt64(), "on the server");
    }
}
