namespace Velbrand;

// Who needs the world to wait. Each says so himself and takes back only his own word, and the world goes on when nobody is left.
public sealed partial class TimeManager
{
    private readonly Holders waiting = new("the world"), holdersOfTimers = new("the timers"), holdersOfTime = new("the time");

    /// <summary>Raised after the logic pause began.</summary>
    public event Action? OnPause;

    /// <summary>Raised after the logic pause ended.</summary>
    public event Action? OnResume;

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

    /// <summary>The logic pause: the player moves his fingers, and hardly anything else moves.</summary>
    public bool IsPaused => IsPausedByGame || !holdersOfTimers.AreNone;

    /// <summary>The game itself has stopped its timers, and said so: a fight waits for the hero, or the player looks through the glasses.</summary>
    internal bool IsPausedByGame => !waiting.AreNone;

    /// <summary>From now on the world waits for this object: a fight, a blow, the glasses.</summary>
    public void Pause(object owner)
    {
        bool was = IsPausedByGame;
        waiting.Take(owner);
        if (!was)
            OnPause?.Invoke();
    }

    /// <summary>The world no longer waits for this object. It may not have done so at all, and may go on waiting for others.</summary>
    public void Resume(object owner)
    {
        if (waiting.LetGo(owner) && waiting.AreNone)
            OnResume?.Invoke();
    }

    /// <summary>The world waits for nobody any more.</summary>
    public void Resume()
    {
        if (waiting.Clear())
            OnResume?.Invoke();
    }

    /// <summary>
    /// Another window, or a screen over the game. Nobody is told: whatever stood still goes on where it was, and a guard who was raising his gun
    /// does not begin anew.
    /// </summary>
    internal void HoldTimers(object holder)
    {
        holdersOfTimers.Take(holder);
        // The window may be minimised a moment before it loses the focus, which pauses the mission.
        leftAt = NotAway;
    }

    internal void LetTimersGo(object holder) => holdersOfTimers.LetGo(holder);

    /// <summary>Stops everything, the hero too.</summary>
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
