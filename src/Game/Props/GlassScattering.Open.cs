namespace Velbrand;

// Replace by the real ones.
public sealed partial class GlassScattering : Component
{
    public void ResetGlassAfterResume() => Open.Seam();

    public void ResetGlassWall() => Open.Seam();
}
