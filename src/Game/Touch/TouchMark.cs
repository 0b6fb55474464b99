namespace Velbrand;

/// <summary>A ring that opens where a finger goes down on the world: every touch is answered at once, whatever it becomes.</summary>
public sealed class TouchMark : Component
{
    private const float Seconds = 0.3f, Strength = 0.7f;

    public Image ring = null!;

    private float age = Seconds;

    public override void Enabled() => ring.Alpha = 0;

    public override void EachFrame()
    {
        foreach (Finger finger in World.Touches.All)
            if (finger is { Phase: TouchPhase.Began, IsKey: false } && !World.Interface.Owns(finger.Id))
                Open(finger.Position);
        if (age >= Seconds)
            return;
        age = MathF.Min(age + World.Time.Delta, Seconds);
        float part = age / Seconds;
        ring.Node.Scale = new(0.3f + 0.4f * part, 0.3f + 0.4f * part, 1);
        ring.Alpha = Strength * (1 - part * part);
    }

    private void Open(Vector2 place)
    {
        age = 0;
        ring.Area.AnchoredPosition = Node.Area!.FromScreen(place);
    }
}
