using System.Text.Json.Nodes;
using Velbrand.Bots;

namespace Velbrand.FaultTests;

/// <summary>
/// One evening of a player who has neighbours, in a process of its own. He touches whatever the screen offers: raids, takes revenge, comes again,
/// buys, and closes the program anywhere. When he returns he must have what he had, without what raids have taken.
/// </summary>
internal sealed class EveningProcess
{
    /// <summary>The saved progress, in the game's folder.</summary>
    public const string Session = "ServerDB/GameSession.json";

    private const float Glance = 0.4f, ShortStay = 30, LongestEvening = 300, Patience = 100;
    private const int ShortestRaid = 2, LongestRaid = 20, PriceOfAnother = 3;

    private readonly Random chance;
    private readonly PlayedGame game;
    private readonly MenuPlayer menu;
    private readonly string session;

    /// <summary>He only looks whether everything is there, and takes no revenge.</summary>
    private readonly bool isIdle;

    /// <summary>When the player ends the raid or mission that he is in.</summary>
    private double end;
    private LevelManager? entered, left;

    private EveningProcess(string folder, int seed)
    {
        chance = new(seed);
        isIdle = seed == 0;
        session = Path.Combine(folder, "VelbrandDoc", Session);
        game = new(new GameContent(ContentFolder.Find()), folder, seed);
        menu = new(game);
        // The game runs faster than a clock, the network does not.
        game.Framed += static () => Thread.Sleep(1);
    }

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    /// <param name="folder">The player's files.</param>
    /// <param name="seed">Decides what he does; 0: he only looks whether everything is there.</param>
    public static int Run(string folder, int seed)
    {
        Environment.SetEnvironmentVariable("VELBRAND_DATA", folder);
        GameFiles.WriteBeside();
        var evening = new EveningProcess(folder, seed);
        try
        {
            evening.SitDown();
            evening.Play(evening.isIdle ? ShortStay : evening.chance.Next((int)LongestEvening));
        }
        catch (StuckException stuck)
        {
            Console.WriteLine($"FAULT {stuck.Message}");
        }
        evening.game.Dispose();
        GameFiles.Finish();
        foreach (Exception fault in evening.game.Faults)
            Console.WriteLine($"FAULT {fault.ToString().ReplaceLineEndings(" ")}");
        return 0;
    }

    private void SitDown()
    {
        JsonNode? had = File.Exists(session) && JsonNode.Parse(File.ReadAllText(session)) is { } saved && (long)saved["intel"]! >= 0 ? saved : null;
        game.Launch();
        Await(() => Player?.gameSession is not null && (had is null || Manager.gameLaunched), "waits for his session");
        if (had is null)
            Begin();
        else
            Check(had);
        // When the server answers late, a new player's game has opened his first mission by then.
        Await(() => menu.Offers("settings") || (had is null && LevelManager.Instance is not null), "waits for the menu");
    }

    /// <summary>A player with means, who has been in the menu before and has raided the built-in opponents.</summary>
    private static void Begin()
    {
        (Player.userInfo!.firstLaunch, Player.userInfo.pvpBotBattleCount, Player.honorPoints) = (false, 5, 50);
        Player.UpdateScore(0, 900 - Player.intel, 30, 0, forceAdd: true);
        Player.SaveAndUploadSession(updateToServer: true);
    }

    private static void Check(JsonNode had)
    {
        JsonNode now = JsonNode.Parse(((JsonRecord)Player.gameSession!).ToString())!;
        (long, long, long) due = (Due("intel", "raidIntel"), Due("honorPoints", "raidHonor"), Due("defenseWon", "raidDefended")),
            found = (Player.intel, Player.honorPoints, Player.defenseWon);
        if (due != found)
            Console.WriteLine($"FAULT finds {found} in place of {due} intel, honour and defences");

        long Due(string what, string sum) => Math.Max(0, (long)had[what]! + (long)now[sum]! - (long)had[sum]!);
    }

    private void Await(Func<bool> isSo, string what) => game.Until(() =>
    {
        AnswerAlert();
        return isSo();
    }, Patience, what);

    private void Play(float seconds)
    {
        double last = game.Now;
        for (double over = game.Now + seconds; game.Now < over; game.Wait(Glance))
        {
            if (AnswerAlert() || isIdle || Act())
                last = game.Now;
            if (game.Now > last + Patience)
                throw new StuckException($"can do nothing any more, only {string.Join(", ", menu.Offered.Select(static button => button.Node.Name))}");
        }
    }

    private bool AnswerAlert()
    {
        if (!menu.Offers("right/button"))
            return false;
        // With one computer there is no other progress.
        if (menu.Read("title")?.StartsWith("WHICH PROGRESS", StringComparison.Ordinal) == true)
            Console.WriteLine($"FAULT is asked {menu.Read("message")}");
        return Press(!isIdle && chance.Next(3) > 0 && menu.Offers("left/button") ? "left/button" : "right/button");
    }

    private bool Act()
    {
        if (LevelManager.Instance is { } mission)
            return mission.missionCompleted ? Leave(mission) : game.IsOpen && EndSomehow(mission);
        if (menu.Offers("settings"))
            return Press(chance.Next(4) == 0 && menu.Offers("Chapter1/tapToPlay") ? "Chapter1/tapToPlay" : "hideout");
        if (menu.Offers("scrollMenu/raids") && !menu.Offers("raids/panel/sheet/open"))
            return Press("scrollMenu/raids");
        return PressFirst("closeButton", "startButton", "skipButton", "raids/panel/sheet/open");
    }

    /// <summary>The hero wins, dies or gives up. How he would get there is not what is tried here.</summary>
    private bool EndSomehow(LevelManager mission)
    {
        if (mission.playerController is not { isDead: false, Node.IsShown: true } hero)
            return false;
        if (mission != entered)
            (entered, end) = (mission, game.Now + chance.Next(ShortestRaid, LongestRaid));
        if (game.Now < end)
            return true;
        // The pause menu stays open until the player is sure.
        if (menu.Offers("quitToMenu"))
            return Press("quitToMenu");
        // While the game asks whether he is sure, time stands: nobody wins or dies.
        if (game.World.Time.Scale == 0)
            return false;
        bool isRaid = mission.Node.Get<RaidMission>() is not null;
        switch (isRaid ? chance.Next(5) : 0)
        {
            case 3:
                hero.CheckAndDie(new(5000) { IgnoresArmour = true });
                return true;
            case 4:
                return PressFirst("exitButton");
            default:
                if (isRaid)
                    mission.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
                mission.MissionAchieved();
                return true;
        }
    }

    private bool Leave(LevelManager mission)
    {
        if (mission != left && (menu.Offers("successBtn/menu") || menu.Offers("failureBtn/menu")))
        {
            left = mission;
            Console.WriteLine($"raid {Manager.pvpController!.pvpResult}");
        }
        bool comesAgain = Player.badges >= PriceOfAnother && chance.Next(3) == 0;
        return (comesAgain && PressFirst("successBtn/again", "failureBtn/again")) || PressFirst("successBtn/menu", "failureBtn/menu", "nextSuccessButton");
    }

    private bool PressFirst(params ReadOnlySpan<string> buttons)
    {
        foreach (string button in buttons)
            if (menu.Offers(button))
                return Press(button);
        return false;
    }

    private bool Press(string button)
    {
        try
        {
            menu.Press(button);
        }
        catch (StuckException)
        {
            // An alert has come first.
        }
        return true;
    }
}
