namespace Velbrand;

// Replace by the real ones.
public sealed partial class CustomGravityHandler
{
    public void UpdateGravity() => Open.Seam();
}
