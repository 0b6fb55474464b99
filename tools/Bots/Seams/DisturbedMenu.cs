using System.Globalization;

namespace Velbrand.Bots;

/// <summary>
/// An evening on some screens. On each of them two things are pressed so soon after one another that the second meets what the first has
/// started. Each time the player must be able to go on, and nothing may be left over. The seed decides what is pressed and when.
/// </summary>
/// <param name="screens">In order; only the last may need a mission first.</param>
internal sealed partial class DisturbedMenu(GameContent content, string folder, MenuScreen[] screens, int seed) : IDisposable
{
    private const string BackKey = "the back key";

    /// <summary>Frames between two presses: from a double click to the end of a slow movement.</summary>
    private static readonly int[] gaps = [0, 1, 6, 15, 35, 70, 110, 200];

    private static readonly Vector2[] windows = [new(1280, 720), new(800, 480), new(1024, 768), new(2560, 1080)];
    private static readonly string[] languages = ["en", "es", "fr", "de", "pt", "ru", "ko", "ja"];

    /// <summary>Buttons that open the browser.</summary>
    private static readonly string[] leadOut = ["support", "credits", "privacy", "terms"];

    /// <summary>The account was deleted on the way, so the other screens cannot be reached: a new player has won nothing.</summary>
    private static bool IsDeleted => GameManager.Instance.gameSessionHandler.xp < MenuSaves.Experience;

    private readonly Random chance = new(seed);
    private readonly int thread = Environment.CurrentManagedThreadId;
    private PlayedGame game = null!;
    private MenuPlayer menu = null!;
    private Hand[] fingers = [];
    private double before;

    /// <summary>The window remembers it.</summary>
    private bool isWhole;

    /// <summary>What the player owned when the program had just started: the menu may have news for him, which change something.</summary>
    private Belongings found = null!;

    public List<string> Faults { get; } = [];

    /// <summary>What was pressed, for the report.</summary>
    public string Story { get; private set; } = "";

    public Film? Film { get; init; }

    public void Play()
    {
        Log.Written += Listen;
        CultureInfo own = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new(languages[seed / windows.Length % languages.Length]);
        try
        {
            Start();
            for (int i = 0; i < screens.Length && !game.World.WantsToQuit && !IsDeleted; i++)
                Visit(screens[i]);
            CheckFiles();
        }
        catch (StuckException stuck)
        {
            Complain(stuck.Message);
        }
        finally
        {
            Stop();
            Log.Written -= Listen;
            CultureInfo.CurrentUICulture = own;
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private void Start()
    {
        game = new PlayedGame(content, folder, seed);
        (game.World.Screen.Size, game.World.Screen.IsWhole) = (PlayedGame.Window ?? windows[seed % windows.Length], isWhole);
        menu = new(game);
        fingers = [new(game, 2), new(game, 3)];
        Film?.Follow(game, before);
        _ = new Ledger(game, Complain);
        game.Launch();
        game.Until(static () => GameManager.Instance?.gameSessionHandler?.gameSession is not null, 20, "waits for his files");
        found = new();
        ServerTimer.Instance.ServerStartupTime = ServerTimer.Instance.LocalTimeStamp;
        game.Until(() => game.World.Scenes.Active.Name is SceneNames.MainMenu or SceneNames.Mission && !GameManager.Instance.IsLoading && menu.Offered.Any(), 60,
            "waits for the menu");
        game.Wait(1);
    }

    private void Stop(bool isPowerCut = false)
    {
        if (game is null)
            return;
        foreach (Exception fault in game.Faults)
            Complain(fault.ToString());
        before += game.Now;
        isWhole = game.World.Screen.IsWhole;
        if (isPowerCut)
            game.CutPower();
        else
            game.Dispose();
        game = null!;
    }

    private void Visit(MenuScreen screen)
    {
        Tell(screen.Name);
        long had = Fortune;
        screen.Reach(game, menu);
        game.Wait(8 * chance.NextSingle() * chance.NextSingle());
        if (chance.Next(3) == 0)
        {
            PressOne();
            game.Wait(1);
        }
        PressTwo();
        DisturbDoors();
        game.Wait(4 * chance.NextSingle());
        // A mission saves at its checkpoints and with its result only, and a new player starts in one.
        if (chance.Next(3) == 0 && !game.World.WantsToQuit && !IsDeleted
            && LevelManager.Instance is null or { missionCompleted: true, mainDriver.banners.MissionFailedText.Active: false })
        {
            Tell("the power fails");
            FailPower();
            return;
        }
        game.Wait(4);
        FindHome();
        // Lets animations end, such as an opening lock.
        game.Wait(7);
        FindHome();
        if (game.World.WantsToQuit || IsDeleted)
            return;
        if (Fortune < had)
            Complain($"{had - Fortune} intel are gone, and nothing was bought with them");
        CheckMenu();
    }

    private void PressOne()
    {
        (string name, Vector2? place) = Any();
        Tell($"presses {name}");
        Press(place, fingers[0]);
    }

    /// <summary>Both buttons are chosen from what is visible before the first press.</summary>
    private void PressTwo()
    {
        (string Name, Vector2? Place) first = Any(), second = Any();
        int gap = gaps[chance.Next(gaps.Length)];
        bool isHeld = first.Place is not null && chance.Next(3) == 0;
        Tell($"{(isHeld ? "holds" : "presses")} {first.Name}, {gap} frames later {second.Name}");
        if (isHeld)
            fingers[0].Down(first.Place!.Value);
        else
            Press(first.Place, fingers[0]);
        for (int i = 0; i < gap; i++)
            game.Frame();
        Press(second.Place, fingers[1]);
        fingers[0].Up();
    }

    /// <summary>At any moment while the doors between two scenes move, the player taps with both thumbs and looks at another window.</summary>
    private void DisturbDoors()
    {
        if (GameManager.Instance.IsLoading)
            game.Wait(5 * chance.NextSingle());
        if (!GameManager.Instance.IsLoading)
            return;
        Tell("taps on the doors and looks away");
        foreach ((Hand thumb, float side) in (ReadOnlySpan<(Hand, float)>)[(fingers[0], 0.25f), (fingers[1], 0.75f)])
            thumb.Tap(game.World.Screen.Size * new Vector2(side, 0.4f));
        game.World.Tell(Notice.LostFocus);
        game.Wait(4 * chance.NextSingle());
        game.World.Tell(Notice.GotFocus);
    }

    private void Press(Vector2? place, Hand finger)
    {
        if (place is { } point)
            finger.Tap(point);
        else
            game.World.Touches.PressBack();
    }

    /// <summary>A random button, or the back key, which has no place.</summary>
    private (string Name, Vector2? Place) Any()
    {
        Button[] offered = [.. menu.Offered.Where(static button => !leadOut.Contains(button.Node.Name))];
        int which = chance.Next(offered.Length + 1);
        return which == offered.Length ? (BackKey, null) : (NameOf(offered[which]), offered[which].Node.Area!.ScreenMiddle);
    }

    private static string NameOf(Button button) => $"{button.Node.Parent?.Name}/{button.Node.Name}";

    private void Tell(string what) => Story += FormattableString.Invariant($"{(Story.Length > 0 ? "; " : "")}{before + game.Now:0.0} s: {what}");

    /// <summary>Other games write into the same log from their own threads.</summary>
    private void Listen(string line)
    {
        if (Environment.CurrentManagedThreadId == thread && !Watch.IsNews(line))
            Complain(line);
    }

    private void Complain(string what)
    {
        if (!Faults.Contains(what))
            Faults.Add(what);
    }
}
