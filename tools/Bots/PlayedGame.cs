namespace Velbrand.Bots;

/// <summary>
/// The running game for a bot: it sees where things are, touches the screen, and time passes in frames.
/// Nothing is drawn unless pictures are saved.
/// </summary>
public sealed class PlayedGame : IDisposable
{
    private readonly FrameTimes times = new();
    private readonly List<Exception> faults = [];
    private readonly string folder;
    private bool isFighting, hadTurn;
    private double slept;

    /// <param name="folder">Where the player's files are kept.</param>
    public PlayedGame(GameContent content, string folder, int seed)
    {
        this.folder = folder;
        KeepFilesIn(folder);
        World = new World { Random = new Random(seed) };
        World.Faulted += faults.Add;
        World.Screen.Size = Window ?? new(1280, 720);
        World.Scenes.LoadsAtOnce = true;
        content.AddTo(World);
    }

    /// <summary>The size of the window, if it was chosen for all games.</summary>
    internal static Vector2? Window { get; private set; }

    public World World { get; }

    public double Now => World.Time.RealNow - slept;

    /// <summary>Exceptions from game code so far.</summary>
    public IReadOnlyList<Exception> Faults => faults;

    /// <summary>How often guards or their guns have drawn the hero into a fight.</summary>
    public int Fights { get; private set; }

    /// <summary>How often the hero had the turn in these fights.</summary>
    public int Turns { get; private set; }

    /// <summary>What the player thinks, for the output.</summary>
    public event Action<string>? Thought;

    public void Think(string what) => Thought?.Invoke(what);

    /// <summary>Measures the drawing of each frame; null unless asked for.</summary>
    public Action? Draw { get; set; }

    /// <summary>Whether the doors in front of the level have begun to open.</summary>
    public bool IsOpen => LevelManager.Instance is { playerController: not null } or { qvPlayerController: not null } && !GameManager.Instance.sceneSwitcher.IsChanging;

    /// <summary>Raised after each frame; pictures are drawn then.</summary>
    public event Action? Framed;

    public LevelManager Mission => LevelManager.Instance ?? throw new StuckException("no mission is running");

    public PlayerControl Hero => Mission.playerController ?? throw new StuckException("the mission has no hero");

    public bool IsInWindow(Vector2 point) => point.X >= 0 && point.Y >= 0 && point.X <= World.Screen.Size.X && point.Y <= World.Screen.Size.Y;

    /// <summary>Applies to all games that start from now on.</summary>
    /// <param name="text">Pixels, such as 960x720.</param>
    public static void SetWindow(string text) => Window = text.Split('x') is [var width, var height]
        && int.TryParse(width, out int x) && int.TryParse(height, out int y) && x > 0 && y > 0
            ? new(x, y) : throw new FormatException($"--window {text}: expected its size, such as 960x720");

    /// <summary>Starts as the program does: with its intro.</summary>
    public void Launch() => World.Scenes.Load(SceneNames.Launch);

    /// <summary>Opens a level at once, as if chosen from the menu.</summary>
    /// <param name="pack">Chooses the weapons for a raid; null: the usual ones.</param>
    public void Open(LevelTable level, bool hard = false, Action<GameSessionHandler>? pack = null)
    {
        // From here on the game's clock follows the frames: with the machine's clock no two runs would be the same.
        ServerTimer.Instance.ServerStartupTime = ServerTimer.Instance.LocalTimeStamp;
        GameManager.Instance.hardLevelSelected = hard;
        GameManager.Instance.PlayDirectly(level);
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        Upgrades.Give(player.gameSession!.armoryData, level.Chapter, hard);
        if (GameManager.Instance.gamePlayType == GamePlayType.PVP)
            (pack ?? Upgrades.PackForRaid)(player);
        Until(static () => LevelManager.Instance?.playerController is { Node.IsShown: true }, 30, "waits for the level");
    }

    /// <summary>Gives the player the saved files of somebody who has reached that chapter.</summary>
    public static void MarkReached(int chapter)
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        if (player.gameSession is not { } session)
            return;
        List<LevelModel> open = session.episodeData.Find(episode => episode.objectCode == player.currentEpisode)!.AllLevels;
        for (int next = 2; next <= chapter; next++)
            open.Add(new() { objectCode = $"L{next}", levelUnlocked = true });
        foreach (UserInfo? user in (UserInfo?[])[session.userInfo, player.userInfo])
            if (user is not null)
                (user.firstLaunch, user.currentLevel) = (false, chapter - 1);
        player.SaveAndUploadSession(updateToServer: false, useCoroutine: false);
    }

    /// <summary>The player uses keys for the stick and the button, and the mouse as the only finger.</summary>
    public bool HasKeyboard { get; set; }

    /// <summary>An interruption is going on: the player's plan waits until it is over.</summary>
    public bool IsInterrupted { get; private set; }

    /// <summary>Measures the frames; null unless asked for.</summary>
    public Pace? Pace { get; set; }

    public void Frame()
    {
        float length = times.Next();
        if (Pace is null)
            World.Frame(length, Draw);
        else
            Pace.Frame(length);
        CountFights();
        Framed?.Invoke();
    }

    /// <summary>Runs an action that is no part of the player's plan, in the middle of whatever he does.</summary>
    public void Interrupt(Action what)
    {
        IsInterrupted = true;
        try
        {
            what();
        }
        finally
        {
            IsInterrupted = false;
        }
    }

    /// <summary>The machine sleeps: one frame takes all that time, which does not count as waiting.</summary>
    public void Sleep(float seconds)
    {
        World.Frame(seconds);
        slept += seconds;
    }

    public void Wait(float seconds)
    {
        for (double end = Now + seconds; Now < end;)
            Frame();
    }

    /// <summary>Runs frames until a condition holds; after too long it throws, naming what it waited for.</summary>
    public void Until(Func<bool> isSo, float seconds, string what)
    {
        for (double end = Now + seconds; !isSo(); Frame())
            if (Now >= end)
                throw new StuckException($"{what}: not within {seconds:0.#} s, {Place()}");
    }

    /// <summary>The hero's position, for error messages.</summary>
    public string Place() => LevelManager.Instance?.playerController is { } hero
        ? FormattableString.Invariant($"at {Now:0.0} s the hero is at ({hero.Node.Place.X:0.0}, {hero.Node.Place.Y:0.0})")
        : FormattableString.Invariant($"at {Now:0.0} s no hero is there");

    private void CountFights()
    {
        bool isOne = LevelManager.Instance?.playerController is { IsPlayerInCombatMode: true };
        if (isOne && !isFighting)
        {
            Fights++;
            Think("somebody has noticed him");
        }
        isFighting = isOne;
        bool hasTurn = isOne && LevelManager.Instance!.playerController!.isPlayersTurn;
        if (hasTurn && !hadTurn)
            Turns++;
        hadTurn = hasTurn;
    }

    /// <summary>The player closes the program, which saves what he has.</summary>
    public void Dispose() => World.Dispose();

    /// <summary>The power fails: what the program would save at its end is lost.</summary>
    public void CutPower()
    {
        KeepFilesIn(Path.Combine(folder, "lost"));
        Dispose();
    }

    private static void KeepFilesIn(string folder)
    {
        GameFiles.Persistent = new GameFiles(Path.Combine(folder, "VelbrandDoc"));
        Preferences.Player = new Preferences(new GameFiles(folder));
    }
}

/// <summary>The player is stuck.</summary>
public class StuckException(string message) : Exception(message);

/// <summary>The hero was killed.</summary>
public sealed class DefeatException(string message) : StuckException(message);

/// <summary>A fight has interrupted what the player was doing, or led the hero away from it.</summary>
public sealed class DisturbedException(string message) : StuckException(message);
