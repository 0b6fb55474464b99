/*
 * Pulses a mark by widening and narrowing it in turn until it is switched off.
 */
namespace Velbrand;

/// <summary>The pulsing mark over a computer that can stop a camera's alarm.</summary>
public sealed class HackIndicator : Component
{
    private const float Step = 0.2f, Growth = 0.05f;

    private Tween? beat;
    private Vector3 scale;

    public override void Created()
    {
        scale = Node.Scale;
        Node.Active = false;
    }

    public void Beat(bool isOn)
    {
        // Dropping the old tween and restoring the scale from Created keeps repeated calls from
        // adding up growth or running two pulses.
        Node.Active = isOn;
        beat?.Destroy();
        beat = null;
        Node.Scale = scale;
        if (isOn)
            Grow(Growth);
    }

    private void Grow(float by) =>
        beat = Node.ScaleTo(Node.Scale + new Vector3(by, 0, 0), Step).Then(() => Grow(-by));
}
