namespace Velbrand;

// Replace by the real ones.
public sealed partial class CufflinkMine : Component
{
    public void ResetOnCheckpoint() => Open.Seam();
}
