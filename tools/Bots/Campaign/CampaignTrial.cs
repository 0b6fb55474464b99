using System.Text.Json;

namespace Velbrand.Bots;

/// <summary>
/// Plays the whole campaign by touches in one profile, from the first start to the end and once more on hard. After each chapter the
/// player goes home, spends what he has earned, and the power fails. Prints a row for each chapter, and every inconsistency.
/// </summary>
internal sealed partial class CampaignTrial(GameContent content, string folder, Options options) : IDisposable
{
    /// <summary>In seconds, and how many chapters are played on one.</summary>
    private const int Day = 86400, ChaptersADay = 2;

    private const int MostRestarts = 3;

    private readonly List<string> faults = [];
    private PlayedGame game = null!;
    private MenuPlayer menu = null!;
    private int starts, evenings;

    /// <summary>Seconds played before the last start of the program.</summary>
    private double before;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    private static GameSession Session => Player.gameSession!;

    private static OWDataHolder Catalogue => GameManager.Instance.owDataHolder;

    private static bool IsHard => GameManager.Instance.hardLevelSelected;

    private double Now => before + game.Now;

    /// <returns>0 when the campaign was won and everything added up.</returns>
    public int Play()
    {
        Log.Written += Listen;
        try
        {
            Start();
            Console.WriteLine(ChapterRow.Head);
            for (int chapter = 1; chapter <= LastChapter; chapter++)
                Live(chapter, isHard: false);
            for (int chapter = 1; chapter <= LastChapter && options.Has("--hard"); chapter++)
                Live(chapter, isHard: true);
            TellAwards();
        }
        catch (StuckException stuck)
        {
            Complain(stuck.Message);
        }
        Log.Written -= Listen;
        return faults.Count == 0 ? 0 : 1;
    }

    public void Dispose() => game?.Dispose();

    private int LastChapter => (int)(options.Number("--to") ?? GameConstants.LAST_CHAPTER);

    private void Live(int chapter, bool isHard)
    {
        // The first start of the program leads straight into chapter 1.
        if (chapter > 1 || isHard)
            GoTo(chapter, isHard);
        WaitForMission();
        var row = new ChapterRow(chapter, isHard, Player.intel, WayIn(chapter, isHard));
        double start = Now;
        CheckLoadout(chapter);
        while (!IsWon(chapter, row))
            BeginAgain();
        row.Minutes = (Now - start) / 60;
        game.Wait(3);
        row.Pay = Player.intel - row.Had;
        CheckRecord(chapter, isHard, row);
        menu.Press("nextSuccessButton");
        WaitForMenu();
        SpendEvening(row);
        Restart();
        row.Fill();
        Console.WriteLine(row);
    }

    /// <returns>False when the player is stuck or has no retry left, and has to begin the chapter again.</returns>
    private bool IsWon(int chapter, ChapterRow row)
    {
        string[] parts = chapter == 7 ? ["Level7_1", "Level7_2"] : [$"Level{chapter}"];
        try
        {
            foreach (string part in parts)
                PlayPart(chapter, part, row);
            return true;
        }
        catch (StuckException stuck) when (LevelManager.Instance is { playerController: not null } && row.Restarts++ < MostRestarts)
        {
            Console.WriteLine($"begins chapter {chapter} again: {stuck.Message}");
            return false;
        }
    }

    private void BeginAgain()
    {
        LevelManager lost = game.Mission;
        string[] buttons = lost.HasFailed ? ["retryFailureButton"] : ["exitButton", "sheet/restart", "right/button"];
        foreach (string button in buttons)
            menu.Press(button);
        game.Until(() => LevelManager.Instance is { playerController.Node.IsShown: true } mission && mission != lost, 60, "begins again");
    }

    private void PlayPart(int chapter, string name, ChapterRow row)
    {
        game.Until(() => GameManager.Instance.CurrentBaseName == name && LevelManager.Instance?.playerController is { Node.IsShown: true }, 60, $"waits for {name}");
        var walk = new Walkthrough(game, LevelOf(name), WayOf(name, row.Way));
        if (options.Has("--breaks"))
            walk = LeaveAndComeBack(chapter, name, walk);
        if (options.Has("--say"))
            walk.Did += Console.WriteLine;
        using var hits = new Hits(game, row.Hits);
        row.Defeats += walk.PlayUntilWon();
    }

    /// <summary>At the second checkpoint the power fails, and the player resumes the mission on the next day.</summary>
    private Walkthrough LeaveAndComeBack(int chapter, string name, Walkthrough walk)
    {
        MissionCheckPoint? last = null;
        (int reached, string left) = (0, "");
        game.Framed += Note;
        try
        {
            walk.Play(() => reached > 1);
        }
        catch (DefeatException)
        {
            // The hero died before the checkpoint: the player tries again.
            return walk;
        }
        CutPower();
        Start();
        WaitForMenu();
        menu.Press($"Chapter{chapter}/tapToPlay");
        menu.Press("resume");
        WaitForMission();
        game.Wait(1);
        if (Progress() is var found && found != left)
            Complain($"{name}: he left it with {left} and came back to {found}");
        return new(game, LevelOf(name), WayOf(name, walk.Name)) { Done = walk.Done };

        void Note()
        {
            if (LevelManager.Instance is not { currentCheckPoint: { } point } || point == last)
                return;
            (last, left) = (point, Progress());
            reached++;
        }
    }

    private string Progress() =>
        $"{game.Mission.enemiesKilled} of {game.Mission.GuardsInAll} guards, {game.Mission.computersHacked} computers, {game.Mission.mainDriver!.collectedIntel} intel";

    private string WayIn(int chapter, bool isHard) => options.Way != "mixed" ? options.Way : chapter % 2 == 0 == isHard ? "quiet" : "loud";

    /// <summary>The route for a level, or "quiet" where it has no such route.</summary>
    private string WayOf(string level, string way) => LevelOf(level).Others["walks"].TryGetProperty(way, out JsonElement _) ? way : "quiet";

    private LevelTable LevelOf(string name) => game.World.Resources.Load<LevelTable>(name)!;

    private void Start()
    {
        game = new PlayedGame(content, folder, options.Seed + starts++);
        menu = new(game);
        _ = new Ledger(game, Complain);
        game.Launch();
        game.Until(static () => GameManager.Instance?.gameSessionHandler?.gameSession is not null, 20, "waits for his files");
        ServerTimer.Instance.ServerStartupTime = ServerTimer.Instance.LocalTimeStamp + evenings / ChaptersADay * Day;
    }

    private void CutPower()
    {
        foreach (Exception fault in game.Faults)
            Complain(fault.ToString());
        before += game.Now;
        game.CutPower();
    }

    /// <summary>The power fails: the program gets no chance to save, and on the next day everything must still be there.</summary>
    private void Restart()
    {
        game.Wait(0.2f);
        var was = new Belongings();
        evenings++;
        CutPower();
        Start();
        WaitForMenu();
        if (was.ChangeTo(new()) is { Length: > 0 } change)
            Complain($"while he slept: {change}");
    }

    private void WaitForMission() =>
        game.Until(static () => LevelManager.Instance?.playerController is { Node.IsShown: true }, 60, "waits for the mission");
}
