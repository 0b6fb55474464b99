namespace Velbrand.Engine;

/// <summary>
/// A value on its way to another one, in game time, whether its object is shown or not. It reads the start value when it begins,
/// after its delay, and ends silently with its object. The handle pauses it or takes it away.
/// </summary>
public abstract class Tween : IDone
{
    /// <summary>Frames add up to a little less than their sum.</summary>
    private const float Nearly = 1e-5f;

    private const double Never = double.PositiveInfinity;

    private readonly Node node;
    private readonly float seconds, pace;
    private Ease ease;
    private bool hasBegun, isEndless;
    private double starts;
    private float delay, held;
    private Action? begun, stepped, ended;
    private Tween? next;

    private protected Tween(Node node, float seconds)
    {
        (this.node, this.seconds, pace) = (node, seconds, 1 / seconds);
        starts = Now;
        node.World.Tweens.Add(this);
    }

    /// <summary>It has arrived, or was destroyed.</summary>
    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    private double Now => node.World.Time.Now;

    /// <summary>Waits before it begins.</summary>
    public Tween After(float seconds)
    {
        delay += seconds;
        starts += seconds;
        return this;
    }

    public Tween Ease(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>Called when the delay is over.</summary>
    public Tween OnBegin(Action call)
    {
        begun += call;
        return this;
    }

    /// <summary>Called after every change of the value.</summary>
    public Tween OnStep(Action call)
    {
        stepped += call;
        return this;
    }

    /// <summary>Called when it has arrived; never when it is destroyed.</summary>
    public Tween Then(Action call)
    {
        ended += call;
        return this;
    }

    /// <summary>The other tween waits until this one has arrived. Its own delay is a pause between the two.</summary>
    public Tween Then(Tween other)
    {
        next = other;
        other.starts = Never;
        return this;
    }

    /// <summary>Goes back to its start value and begins again, without end.</summary>
    public Tween Repeat()
    {
        isEndless = true;
        return this;
    }

    public void Pause()
    {
        if (IsPaused)
            return;
        IsPaused = true;
        (held, starts) = ((float)(Now - starts), Never);
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        starts = Now - held;
    }

    /// <summary>Leaves the value where it is. Neither this one nor what would follow calls anything any more.</summary>
    public void Destroy()
    {
        IsDone = true;
        next?.Destroy();
    }

    /// <summary>Reads the start value.</summary>
    private protected abstract void Begin();

    /// <summary>Writes the value for a part of the way; 1 gives exactly the end value.</summary>
    private protected abstract void Show(float part);

    internal void Run(double now)
    {
        float elapsed = (float)(now - starts);
        if (elapsed < 0)
            return;
        if (node.IsLeaving)
            Destroy();
        else if (!hasBegun)
            RunFirst(elapsed);
        else if (elapsed < seconds - Nearly)
            Step(ease.At(elapsed * pace));
        else
            Arrive();
    }

    private void RunFirst(float elapsed)
    {
        hasBegun = true;
        Begin();
        begun?.Invoke();
        if (IsDone)
            return;
        if (elapsed < seconds - Nearly)
            Step(ease.At(elapsed * pace));
        else
            Arrive();
    }

    private void Step(float part)
    {
        Show(part);
        if (stepped is not null && !IsDone)
            stepped();
    }

    private void Arrive()
    {
        Step(1);
        if (IsDone)
            return;
        if (isEndless)
            starts += MathF.Max(seconds, Clock.Step);
        else
        {
            IsDone = true;
            next?.StartAt(starts + seconds);
        }
        ended?.Invoke();
    }

    private void StartAt(double time)
    {
        if (IsPaused)
            held = (float)(Now - time) - delay;
        else
            starts = time + delay;
    }
}
