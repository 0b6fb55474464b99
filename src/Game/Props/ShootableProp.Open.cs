namespace Velbrand;

// Replace by the real ones.
public sealed partial class ShootableProp : Component
{
    public void ResetProp() => Open.Seam();
}
