namespace Velbrand;

// Replace by the real ones.
public sealed partial class Medikit : Component
{
    public void ResetMedikit() => Open.Seam();
}
