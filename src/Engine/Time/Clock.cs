namespace Velbrand.Engine;

/// <summary>The time of a world. Game time runs with <see cref="Scale"/>, real time always.</summary>
public sealed class Clock
{
    /// <summary>Length of a physics step in seconds. Several speeds of the game are "per step".</summary>
    public const float Step = 0.02f;

    /// <summary>In slow motion the steps shrink with the speed of the game, or everybody would move in jerks and answer late.</summary>
    public bool ShrinksSteps { get; set; }

    /// <summary>Game seconds of the physics step that runs now, or ran last.</summary>
    public float StepLength { get; private set; } = Step;

    private float NextStep => ShrinksSteps && Scale is > 0 and < 1 ? Step * Scale : Step;

    private const float LongestFrame = 0.1f;

    /// <summary>Frames add up to a little less than their sum.</summary>
    private const double Nearly = 1e-5;

    private double unspent;

    public float Scale { get; set; } = 1;

    /// <summary>Game seconds of this frame; 0 while the scale is 0.</summary>
    public float Delta { get; private set; }

    /// <summary>Real seconds of this frame.</summary>
    public float RealDelta { get; private set; }

    /// <summary>Real seconds of this frame, however slow the game is; 0 while it stands still.</summary>
    public float PlayedDelta => Scale > 0 ? RealDelta : 0;

    /// <summary>Game seconds since the start.</summary>
    public double Now { get; private set; }

    public double RealNow { get; private set; }

    /// <summary>
    /// Real seconds for whoever watches. A frame that takes long, as when a slow computer opens a screen for the first time, is but a moment: he has
    /// seen nothing in it.
    /// </summary>
    public double SeenNow { get; private set; }

    public long Frame { get; private set; }

    /// <summary>
    /// How far what is seen has come from the last place but one to the last, 0 to 1. The picture is late by the time that is not
    /// yet spent on a step; frames as long as a step are not late at all.
    /// </summary>
    internal float BetweenSteps => KeepsStep ? 1 : (float)Math.Clamp(unspent / NextStep, 0, 1);

    private bool KeepsStep => MathF.Abs(Delta - NextStep) < Nearly && unspent < Nearly;

    internal void Advance(float seconds)
    {
        Frame++;
        RealNow += seconds;
        RealDelta = MathF.Min(seconds, LongestFrame);
        SeenNow += RealDelta;
        Delta = RealDelta * Scale;
        Now += Delta;
        unspent += Delta;
    }

    /// <summary>Whether the time for one more physics step has come. A frame of exactly one step gives exactly one.</summary>
    internal bool TakeStep()
    {
        if (unspent < NextStep - Nearly)
            return false;
        StepLength = NextStep;
        unspent = Math.Max(0, unspent - StepLength);
        return true;
    }
}
