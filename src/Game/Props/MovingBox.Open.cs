namespace Velbrand;

// Replace by the real ones.
public sealed partial class MovingBox : Component
{
    public void ResetBox() => Open.Seam();
}
