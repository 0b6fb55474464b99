using System.Collections.Concurrent;
using System.Diagnostics;
using Velbrand.Bots;

namespace Velbrand.FaultTests;

/// <summary>
/// The game in a process of its own, without a window. It answers alerts by touching them, prints what happens, and obeys
/// the commands that it reads: "earn 5", "win 5", "begun", "link", "return", "save" or "upload" until the next command, "quit".
/// </summary>
internal static class PlayedProcess
{
    /// <summary>The real time of a frame: the game runs faster than a clock, the network does not.</summary>
    private const int Pause = 1;

    /// <summary>A player looks around less often than the screen changes.</summary>
    private const int Glance = 10;

    /// <summary>Linking computers waits for the network, so frames take real time.</summary>
    private const int RealFrame = 16;

    private static bool isLinking;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    public static int Run(string folder)
    {
        Environment.SetEnvironmentVariable("VELBRAND_DATA", folder);
        GameFiles.WriteBeside();
        using var game = new PlayedGame(new GameContent(ContentFolder.Find()), folder, seed: 1);
        var hand = new MenuPlayer(game);
        game.Framed += static () =>
        {
            if (isLinking)
                Thread.Sleep(RealFrame);
        };
        var orders = new ConcurrentQueue<string>();
        new Thread(() => Listen(orders)) { IsBackground = true }.Start();
        game.Launch();

        string place = "";
        for (string order = ""; order != "quit"; Thread.Sleep(Pause))
        {
            game.Frame();
            if (game.World.Time.Frame % Glance == 0)
            {
                // Alerts about files come with the menu: it is expected first.
                place = TellPlace(place);
                AnswerAlert(hand);
            }
            if (order is "save" or "upload")
                Earn(1, isUploaded: order == "upload");
            if (orders.TryDequeue(out string? next))
                order = Obey(next, hand);
        }
        GameFiles.Finish();
        return game.Faults.Count;
    }

    private static void Listen(ConcurrentQueue<string> orders)
    {
        while (Console.ReadLine() is { } line)
            orders.Enqueue(line);
        orders.Enqueue("quit");
    }

    private static void AnswerAlert(MenuPlayer hand)
    {
        if (!hand.Offers("right/button"))
            return;
        Console.WriteLine($"alert {hand.Read("title")}");
        hand.Press("right/button");
    }

    private static string TellPlace(string last)
    {
        if (Manager is not { gameLaunched: true, IsLoading: false })
            return "";
        string place = $"in {Manager.World.Scenes.Active.Name} {(Manager.isOfflineMode ? "offline" : "online")}";
        if (place != last)
            Console.WriteLine($"{place} {Player.intel}");
        return place;
    }

    private static string Obey(string order, MenuPlayer hand)
    {
        switch (order.Split(' '))
        {
            case ["earn", var intel]:
                Earn(long.Parse(intel), isUploaded: false);
                break;
            case ["win", var intel]:
                Earn(long.Parse(intel), isUploaded: true);
                break;
            case ["return"]:
                // The player comes back to a window that was open all the time.
                Manager.World.Tell(Notice.CameBack);
                break;
            case ["link"]:
                Link(hand);
                break;
            case ["begun"]:
                // From now on the game starts in its menu.
                Player.userInfo!.firstLaunch = false;
                Earn(0, isUploaded: false);
                break;
        }
        return order;
    }

    /// <summary>Links the player's computers by one name.</summary>
    private static void Link(MenuPlayer hand)
    {
        isLinking = true;
        hand.Press("settings");
        hand.Press("link");
        hand.Press("connect");
        hand.Press("right/button");
        LinkPanel panel = Manager.World.FindFirst<LinkPanel>()!;
        (panel.owner.Text, panel.code.Text) = ("Zuvek", "umbrella 7");
        hand.Press("connect");
        // Either the name is new, or the player accepts the progress of the other computer.
        hand.Press("right/button");
        for (var watch = Stopwatch.StartNew(); Player.userInfo!.thirdPartyUDId.Length == 0 || !Manager.gameLaunched; Manager.World.Frame(1 / 60f))
        {
            if (watch.Elapsed > TimeSpan.FromMinutes(1))
                throw new TrialException("cannot link the computers");
            Thread.Sleep(RealFrame);
        }
        isLinking = false;
        Console.WriteLine("linked");
    }

    private static void Earn(long intel, bool isUploaded)
    {
        Player.UpdateScore(0, intel, 0, 0, forceAdd: true);
        Player.SaveAndUploadSession(isUploaded, useCoroutine: false);
        // The game saves beside its frames: only what has reached the disk counts.
        GameFiles.Finish();
        GameFiles.WriteBeside();
        Console.WriteLine($"saved {Player.intel}");
    }
}
