namespace Velbrand;

// Replace by the real ones.
public sealed partial class Lives : Component
{
    public void ResetDamageBar() => Open.Seam();
}
