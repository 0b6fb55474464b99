namespace Velbrand.Bots;

/// <summary>
/// A player without a plan: he pushes, taps and leaps at random, dies, restarts, leaves and comes back. So he finds faults that nobody would
/// look for on purpose. The same seed plays the same game, so that every fault can be reproduced. What he can do in a mission
/// and how he finds back into one have files of their own.
/// </summary>
public sealed partial class ClumsyPlayer(GameContent content, string levelName, string folder, int seed) : IDisposable
{
    private const float WeighingTime = 300;

    private readonly Random chance = new(seed);
    private readonly List<int> weights = [];
    private readonly HashSet<string> told = [];

    private PlayedGame game = null!;
    private ClumsyHands hands = null!;
    private Watch watch = null!;
    private LevelTable level = null!;
    private int starts;

    /// <summary>The program was started, for the first time or again.</summary>
    public event Action<PlayedGame>? Started;

    /// <summary>Something is wrong with the game; each fault is reported once.</summary>
    public event Action<string>? Complained;

    /// <summary>The player is stuck and about to start again with empty files.</summary>
    public event Action? Lost;

    /// <summary>Seconds played before the last start of the program.</summary>
    public double Before { get; private set; }

    /// <summary>Seconds played.</summary>
    public double Now => Before + (game?.Now ?? 0);

    /// <summary>How often each kind of event happened.</summary>
    public Dictionary<string, int> Counts { get; } = [];

    public bool IsContent => told.Count == 0;

    public void Play(double seconds)
    {
        Log.Written += Listen;
        Begin();
        while (Now < seconds)
        {
            Act();
            if (watch.IsLost)
                BeginAnew();
            else if (game.World.WantsToQuit)
                Restart();
            Weigh();
        }
        Log.Written -= Listen;
        CompareWeights();
    }

    public void Dispose() => game?.Dispose();

    private void Act()
    {
        if (LevelManager.Instance?.mainDriver?.pauseScreen is { Gone: false } pause)
            UsePauseMenu(pause);
        else if (MayActInMission)
            ActInMission();
        else
            FindBack();
    }

    /// <summary>The first start opens the level at once, later ones go through launch and menus like any player.</summary>
    private void Begin()
    {
        Start();
        game.Open(level);
        if (level.Chapter > 1)
            PlayedGame.MarkReached(level.Chapter);
    }

    private void Restart()
    {
        Count("program restarted");
        Start();
        game.World.Scenes.Load(SceneNames.Launch);
        game.Wait(1);
    }

    /// <summary>The player is stuck: his files are deleted.</summary>
    private void BeginAnew()
    {
        Count("begun anew");
        Lost?.Invoke();
        Stop();
        Directory.Delete(folder, recursive: true);
        Begin();
    }

    private void Start()
    {
        Stop();
        Directory.CreateDirectory(folder);
        game = new PlayedGame(content, folder, seed + starts++);
        hands = new(game, chance);
        watch = new Watch(game, Complain);
        level = game.World.Resources.Load<LevelTable>(levelName) ?? throw new FormatException($"there is no level {levelName}");
        Started?.Invoke(game);
    }

    private void Stop()
    {
        if (game is null)
            return;
        Before += game.Now;
        game.Dispose();
        game = null!;
    }

    private void Listen(string line)
    {
        if (!Watch.IsNews(line))
            Complain(line);
    }

    private void Complain(string what)
    {
        // The same fault at another place or with another guard counts as the same.
        string kind = string.Concat(what.Split('\n').Take(3).Select(static line => line.Split(" in /")[0]).SelectMany(static line => line.Where(static letter => !char.IsDigit(letter))));
        Count("faults");
        if (told.Add(kind))
            Complained?.Invoke(FormattableString.Invariant($"{Now:0.0} s, seed {seed}: {what}"));
    }

    private void Weigh()
    {
        if (Now < WeighingTime * (weights.Count + 1))
            return;
        weights.Add((int)(GC.GetTotalMemory(forceFullCollection: true) >> 20));
    }

    /// <summary>Memory use differs between scenes, and grows at first while sounds are loaded; but it must not grow for ever.</summary>
    private void CompareWeights()
    {
        int some = weights.Count / 3;
        if (some == 0)
            return;
        int first = Middle(weights.Skip(some).Take(some)), last = Middle(weights.TakeLast(some));
        Counts["MB in memory at first"] = first;
        Counts["MB in memory at last"] = last;
        if (last > 1.5 * first + 20)
            Complain($"the memory grows from {first} to {last} MB: {string.Join(' ', weights)}");
    }

    /// <summary>The median: a sound that is being read takes a hundred megabytes for a moment.</summary>
    private static int Middle(IEnumerable<int> all) => all.Order().ElementAt(all.Count() / 2);

    private void Count(string what) => Counts[what] = Counts.GetValueOrDefault(what) + 1;
}
