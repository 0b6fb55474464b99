namespace Velbrand;

// A screen over the game, or another window, stops time. Afterwards the game's own pause and speed are what they were.
public sealed partial class TimeManager
{
    private readonly Holders holdersOfTimers = new("the timers"), holdersOfTime = new("the time");
    private bool isPaused;

    /// <summary>How fast the game runs while nothing stops time.</summary>
    public float Pace
    {
        get;
        set
        {
            field = value;
            Run();
        }
    } = 1;

    /// <summary>The logic pause. Setting it raises no event.</summary>
    public bool IsPaused
    {
        get => isPaused || !holdersOfTimers.AreNone;
        set => isPaused = value;
    }

    /// <summary>Stops the timers, and everything that listens to the pause.</summary>
    internal void HoldTimers(object holder)
    {
        bool was = IsPaused;
        holdersOfTimers.Take(holder);
        if (!was)
            OnPause?.Invoke();
    }

    internal void LetTimersGo(object holder)
    {
        bool was = IsPaused;
        holdersOfTimers.LetGo(holder);
        if (was && !IsPaused)
            OnResume?.Invoke();
    }

    /// <summary>Stops everything.</summary>
    internal void Hold(object holder)
    {
        holdersOfTime.Take(holder);
        Run();
        HoldTimers(holder);
    }

    internal void Give(object holder)
    {
        holdersOfTime.Give(holder);
        Run();
        LetTimersGo(holder);
    }

    private void Run() => World.Time.Scale = holdersOfTime.AreNone ? Pace : 0;
}
