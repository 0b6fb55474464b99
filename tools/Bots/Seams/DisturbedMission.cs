namespace Velbrand.Bots;

/// <summary>
/// A mission that is disturbed in each new state, at once or a moment later. The player has to finish it all
/// the same. If he gets stuck, his plan may not fit the new situation: then the hero dies and he tries again from the last checkpoint.
/// Only if that does not help either is it the game's fault.
/// </summary>
public sealed class DisturbedMission
{
    /// <summary>After this many events the player is left alone, so that each mission ends.</summary>
    private const int MostEvents = 40;

    private const float LongestPlay = 2400;

    private static readonly float[] delays = [0, 0.05f, 0.15f, 0.4f, 0.9f, 1.6f];

    private readonly PlayedGame game;
    private readonly LevelTable level;
    private readonly string wayName, what;
    private readonly Random chance;
    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly HashSet<string> met = [], told = [];

    private Walkthrough way = null!;
    private MissionEvents events = null!;
    private double due = double.PositiveInfinity, calmUntil;
    private string last = "no event";
    private float lastDelay;
    private int count, lost, lostAt = -1;

    /// <param name="what">The event, by its name.</param>
    public DisturbedMission(PlayedGame game, LevelTable level, string wayName, string what, int seed)
    {
        (this.game, this.level, this.wayName, this.what) = (game, level, wayName, what);
        if (!MissionEvents.Names.Contains(what))
            throw new FormatException($"there is no event {what}, only {string.Join(", ", MissionEvents.Names)}");
        chance = new Random(seed);
    }

    /// <summary>Something is wrong with the game.</summary>
    public event Action<string>? Complained;

    /// <summary>What the player does, and the events.</summary>
    public event Action<string>? Did;

    /// <returns>Whether the mission was finished without a fault.</returns>
    public bool Play()
    {
        PlayedGame.MarkReached(Math.Max(2, level.Chapter));
        if (level.Name == "Level7_2")
            SaveBeginning();
        _ = new Watch(game, Complain);
        Log.Written += Listen;
        game.Framed += Look;
        Begin(0);
        try
        {
            while (!IsThrough() && IsHere)
                Did?.Invoke("goes on");
            if (IsHere)
                events.Leave();
        }
        catch (Exception end) when (end is DeadEndException or StuckException)
        {
            Complain(end.Message);
        }
        finally
        {
            game.Framed -= Look;
            Log.Written -= Listen;
        }
        foreach (Exception fault in game.Faults)
            Complain(fault.ToString());
        Did?.Invoke($"{count} events, lost his way {lost} times");
        return told.Count == 0;
    }

    /// <summary>The first half of a chapter leads on to the second, which begins again with the first.</summary>
    private bool IsHere => GameManager.Instance.CurrentBaseName == level.Name;

    /// <summary>Whoever comes from the first half has a checkpoint here. Without it, his first death would send him back there.</summary>
    private void SaveBeginning()
    {
        game.Until(() => game.Mission.mainDriver is { isEngageButtonClicked: true }, 20, "waits for the beginning");
        game.Mission.SaveCheckpoint(game.Hero.Node.Place);
    }

    private void Begin(int step)
    {
        way = new Walkthrough(game, level, wayName) { Done = step, DoneAtCheckpoint = step };
        way.Did += text => Did?.Invoke(text);
        events = new MissionEvents(game, level.Chapter, way, chance, Complain);
    }

    private bool IsThrough()
    {
        try
        {
            way.PlayUntilWon();
            return true;
        }
        catch (LeftException left)
        {
            Begin(left.IsResumed ? way.DoneAtCheckpoint : 0);
        }
        catch (WonException)
        {
            way.LetGo();
            return true;
        }
        catch (DisturbedException)
        {
            way.LetGo();
        }
        catch (StuckException) when (MissionEvents.IsRaid && LevelManager.Instance is { HasFailed: true })
        {
            // There is only one try.
            return true;
        }
        catch (StuckException stuck)
        {
            if (LevelManager.Instance is { HasFailed: true, HasActiveCheckPoint: false })
            {
                events.BeginAgain();
                Begin(0);
            }
            else if (LevelManager.Instance is { HasFailed: false } && way.Done > lostAt)
                GiveUp(stuck);
            else
                throw;
        }
        return false;
    }

    /// <summary>No more events until the player is past this step.</summary>
    private void GiveUp(StuckException stuck)
    {
        lost++;
        lostAt = way.Done;
        Did?.Invoke($"LOST: {stuck.Message}");
        way.LetGo();
        events.Happen("death");
    }

    private void Look()
    {
        if (game.IsInterrupted)
            return;
        // The player may retry after every defeat.
        GameManager.Instance.gameSessionHandler.gameSession?.LevelRetryCount = 9;
        if (game.Now > LongestPlay)
            throw new DeadEndException($"the mission does not end, {game.Place()}");
        if (Moment.Name() is not { } state || way.Done <= lostAt)
        {
            // The player is left alone for a moment after a retry.
            calmUntil = game.Now + 1;
            return;
        }
        if (double.IsPositiveInfinity(due) && count < MostEvents && met.Add(state) && chance.Next(5) < 3)
            due = game.Now + (lastDelay = delays[chance.Next(delays.Length)]);
        if (game.Now < due || game.Now < calmUntil)
            return;
        due = double.PositiveInfinity;
        calmUntil = game.Now + 0.3;
        count++;
        last = FormattableString.Invariant($"{what} at {game.Now:0.0} s, {lastDelay:0.##} s into a state, during {state}");
        Did?.Invoke($"EVENT: {last}, {game.Place()}");
        events.Happen(what);
    }

    private void Listen(string line)
    {
        if (Environment.CurrentManagedThreadId == thread && !Watch.IsNews(line))
            Complain(line);
    }

    private void Complain(string fault)
    {
        // The same fault at another place is reported once.
        if (told.Add(string.Concat(fault.Split('\n')[0].Where(static letter => !char.IsDigit(letter)))))
            Complained?.Invoke($"{fault} (after {last})");
    }
}

/// <summary>Nothing the player can do leads on from here.</summary>
internal sealed class DeadEndException(string message) : Exception(message);
