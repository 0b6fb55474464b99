namespace Velbrand;

// A screen over the game, or another window, stops time. Afterwards the game's own pause and speed are what they were. Nobody is told: whatever
// stood still goes on where it was, and a guard who was raising his gun does not begin anew.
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

    /// <summary>The game itself has stopped its timers, and said so: a fight waits for the hero, or the player looks through the glasses.</summary>
    internal bool IsPausedByGame => isPaused;

    internal void HoldTimers(object holder) => holdersOfTimers.Take(holder);

    internal void LetTimersGo(object holder) => holdersOfTimers.LetGo(holder);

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
