namespace Velbrand;

// Replace by the real ones.
public sealed partial class HammerBase : Component
{
    public void ResetAfterCheckPoint() => Open.Seam();
}
