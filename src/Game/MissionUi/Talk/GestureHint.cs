namespace Velbrand;

/// <summary>Shows a gesture again and again: a finger goes down, along its way, and off.</summary>
public sealed class GestureHint : Component
{
    /// <summary>Seconds: the finger presses, moves, rests, and is gone until it begins again.</summary>
    private const float Press = 0.3f, Travel = 0.6f, Stay = 0.2f, Away = 0.1f;

    /// <summary>The hand, with the fingertip in its middle.</summary>
    public Area hand = null!;

    /// <summary>Rings that open where the finger presses.</summary>
    public Node touch = null!;

    /// <summary>From where the finger presses to where it is lifted.</summary>
    public Vector2 way;

    /// <summary>The finger moves to both sides instead, and pushes the rings along.</summary>
    public bool swings;

    private double began;

    public override void Enabled() => began = World.Time.Now;

    public override void EachFrame()
    {
        float time = (float)(World.Time.Now - began);
        if (swings)
        {
            hand.AnchoredPosition = way * MathF.Sin(time * MathF.PI / Travel);
            touch.Area!.AnchoredPosition = hand.AnchoredPosition;
            return;
        }
        time %= Press + Travel + Stay + Away;
        float opened = Math.Clamp(time / Press, 0.3f, 1), gone = Math.Clamp((time - Press) / Travel, 0, 1);
        touch.Scale = new(opened, opened, 1);
        hand.AnchoredPosition = way * Maths.Mix(0, 1, gone * gone * (3 - 2 * gone));
        hand.Node.Active = time < Press + Travel + Stay;
    }
}
