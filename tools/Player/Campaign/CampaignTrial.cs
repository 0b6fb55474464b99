using System.Text.Json;

namespace Velbrand.Player;

/// <summary>
/// One player's life with the game, from the first start to the end of the campaign and once more on hard, in one profile and by touches
/// alone. After each chapter he spends the evening at home and what he has earned, and the power fails. A table says what each chapter was
/// for him, and whatever does not hang together is named.
/// </summary>
internal sealed partial class CampaignTrial(GameContent content, string folder, Options options) : IDisposable
{
    /// <summary>He plays two chapters on one day.</summary>
    private const int Day = 86400, ChaptersADay = 2;

    private const int MostRestarts = 3;

    private readonly List<string> faults = [];
    private PlayedGame game = null!;
    private MenuPlayer menu = null!;
    private int starts, evenings;

    /// <summary>Seconds that he had played when the program started last.</summary>
    private double before;

    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    private static GameSession Session => Player.gameSession!;

    private static OWDataHolder Catalogue => GameManager.Instance.owDataHolder;

    private static bool IsHard => GameManager.Instance.hardLevelSelected;

    private double Now => before + game.Now;

    /// <returns>0 when he came to the end, and all of it hung together.</returns>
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
        // The first start of the program leads into the first one.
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

    /// <returns>False when he was beaten more often than the game lets him go on, or does not get on.</returns>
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

    /// <summary>At the second checkpoint the power fails, and on the next day he goes on there.</summary>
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
            // He has other troubles, and stays.
            return walk;
        }
        End();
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

    /// <summary>Not every level has all of them.</summary>
    private string WayOf(string level, string way) => LevelOf(level).Others["walks"].TryGetProperty(way, out JsonElement _) ? way : "quiet";

    private LevelTable LevelOf(string name) => game.World.Resources.Load<LevelTable>(name)!;

    private void Start()
    {
        game = new PlayedGame(content, folder, options.Seed + starts++);
        menu = new(game);
        game.Launch();
        game.Until(static () => GameManager.Instance?.gameSessionHandler?.gameSession is not null, 20, "waits for his files");
        ServerTimer.Instance.ServerStartupTime = ServerTimer.Instance.LocalTimeStamp + evenings / ChaptersADay * Day;
    }

    private void End()
    {
        foreach (Exception fault in game.Faults)
            Complain(fault.ToString());
        before += game.Now;
        game.Dispose();
    }

    /// <summary>Nothing is told to end; on the next day all is as it was.</summary>
    private void Restart()
    {
        game.Wait(0.2f);
        string was = Belongings();
        evenings++;
        End();
        Start();
        WaitForMenu();
        if (Belongings() is var found && found != was)
            Complain($"he went to bed with {was} and found {found}");
    }

    private void WaitForMission() =>
        game.Until(static () => LevelManager.Instance?.playerController is { Node.IsShown: true }, 60, "waits for the mission");
}
