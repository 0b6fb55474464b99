/*
 * Lets two linked computers play against one server for ten evenings and checks at each later
 * start that no more intel is missing than raids explain. On an evening one computer plays and is
 * ended or killed while the other stands open, then raids come over HTTP, and the open one plays
 * on. The array saved carries the last known intel of each computer from evening to evening: Open
 * compares against it, and NoteChoice clears an entry.
 */
using System.IO.Compression;
using System.Text;
using System.Text.Json.Nodes;

namespace Velbrand.FaultTests;

/// <summary>
/// One player with two computers and too little care: both stand open, one loses the server, raiders come, and the game is killed anywhere.
/// Afterwards nothing that the player has won is missing, unless he was asked which progress to keep.
/// </summary>
internal static class ComputerTrials
{
    private const int Evenings = 10, Missions = 3, Loss = 3;

    /// <summary>What the second computer wins, so that a sum tells what came from where.</summary>
    private const long Large = 1_000_000;

    public static (string, Action<Action<string>>)[] All => [("two-computers", Run)];

    private static void Run(Action<string> tell)
    {
        using Place home = new(), office = new();
        // No server is started at the second address, so a game that gets it plays offline.
        string address = ServerTrials.FreeAddress(), nowhere = ServerTrials.FreeAddress();
        using GameProcess server = GameProcess.Serve(home.Players, address);
        server.Expect(GameProcess.Listening);
        Place[] computers = [home, office];
        foreach (Place computer in computers)
        {
            computer.Begin(address);
            using GameProcess game = GameProcess.Play(computer.Data, address);
            game.ExpectMenu();
            game.Say("link");
            game.Expect("linked");
            game.Quit();
        }

        long[] saved = new long[computers.Length];
        int asked = 0, raids = 0;
        for (int evening = 0; evening < Evenings; evening++)
        {
            int playing = Random.Shared.Next(computers.Length), waiting = 1 - playing;
            using GameProcess open = Open(waiting, address);
            // Evenings 1, 4 and 7 of 0 to 9 are played without the server, so the progress of the
            // two computers can part.
            using (GameProcess game = Open(playing, evening % 3 == 1 ? nowhere : address))
            {
                Win(game, playing);
                Thread.Sleep(Random.Shared.Next(1500));
                if (Random.Shared.Next(2) == 0)
                    game.Kill();
                else
                    game.Quit();
                saved[playing] = game.Saved();
            }
            // The sum grows over the whole trial, because intel taken on an early evening is still
            // missing on a later one.
            raids += Raid(address);
            // The other computer has been running all day, and now the player returns to it.
            open.Say("return");
            Thread.Sleep(TimeSpan.FromSeconds(3));
            Win(open, waiting);
            open.Quit();
            saved[waiting] = open.Saved();
            asked += Questions(open);
            NoteChoice(open, waiting);
        }
        // One more start of each with the server lets Open check what the last evening left
        // behind.
        for (int computer = 0; computer < computers.Length; computer++)
        {
            using GameProcess game = Open(computer, address);
            game.Quit();
        }
        tell($"{Evenings} evenings, {raids} raids, asked {asked} times, {saved[0]} and {saved[1]} intel in the end");

        GameProcess Open(int computer, string where)
        {
            GameProcess game = GameProcess.Play(computers[computer].Data, where);
            long found = game.ExpectMenu(where == address ? "online" : "offline"), had = saved[computer];
            Thread.Sleep(TimeSpan.FromSeconds(2));
            NoteChoice(game, computer);
            // The remainder by Large holds the small wins of the first computer, the quotient
            // those of the second, and only the remainder is allowed a loss. With had at 2000006
            // and 2 raids, 2000000 passes, as 6 - 2 * 3 is 0, but 1000006 throws.
            if (Questions(game) == 0 && (found % Large < had % Large - raids * Loss || found / Large < had / Large))
                throw new TrialException($"{found} intel after {had}, and nobody asked");
            return game;
        }

        // The player has decided against the progress of the other computer, so that is not missing there.
        void NoteChoice(GameProcess game, int computer)
        {
            // With 0 as its last known amount, the other computer passes the next comparison in
            // Open whatever it has kept.
            if (Questions(game) > 0)
                saved[1 - computer] = 0;
        }
    }

    /// <summary>
    /// Waits for a save after each win before the next one; three missions add 3 on the first
    /// computer and 3000000 on the second.
    /// </summary>
    private static void Win(GameProcess game, int computer)
    {
        for (int mission = 0; mission < Missions; mission++)
        {
            game.Say($"win {(computer == 0 ? 1 : Large)}");
            game.Expect("saved");
        }
    }

    private static int Questions(GameProcess game) => game.All.Count(static line => line.StartsWith("alert WHICH PROGRESS", StringComparison.Ordinal));

    /// <summary>Raids every player without a shield and takes a little.</summary>
    private static int Raid(string address)
    {
        using var client = new HttpClient { BaseAddress = new Uri($"{address}/api/v1/velbrand-apr8/") };
        string raider = (string)Ask("users/login.json?username=")["userDet"]!["username"]!;
        int raids = 0;
        foreach (JsonNode? house in Ask($"battle/validBaseUsers.json?username={raider}")["users"]!.AsArray())
        {
            string ticket = (string)house!["username"]!;
            using var stored = new ZipArchive(new MemoryStream(client.GetByteArrayAsync($"users/getPvPSession.json?username={ticket}").Result));
            using Stream text = stored.GetEntry("GameSession.json")!.Open();
            long intel = (long)JsonNode.Parse(text)!["intel"]!;
            Ask($"battle/startPvPBattle.json?username={raider}&neighbour={ticket}");
            // The session goes back with intel alone, lowered by Loss: 900 becomes 897. The
            // doubled braces are the holes of this string, the single ones belong to the JSON.
            using var form = new MultipartFormDataContent { { new ByteArrayContent(Pack($$"""{"intel":{{intel - Loss}}}""")), "staticFile", "GameSession.zip" } };
            client.PostAsync($"users/add-static-session.json?username={ticket}", form).Result.EnsureSuccessStatusCode();
            raids++;
        }
        return raids;

        JsonNode Ask(string page) => JsonNode.Parse(client.GetStringAsync(page).Result)!;
    }

    private static byte[] Pack(string session)
    {
        using var buffer = new MemoryStream();
        // The archive writes its directory when it is disposed, so the buffer is read only after
        // this block; leaveOpen keeps it usable until then.
        using (var zip = new ZipArchive(buffer, ZipArchiveMode.Create, leaveOpen: true))
        using (Stream file = zip.CreateEntry("GameSession.json").Open())
            file.Write(Encoding.UTF8.GetBytes(session));
        return buffer.ToArray();
    }
}
