namespace Velbrand;

// Replace by the real ones.
public sealed partial class GlassScattering : Component
{
    public bool glassBroken;
    /// <summary>Closes the way for the fight behind it.</summary>
    public BoxCollider? invisibleColldier;

    public void EnableGlassBreakMesh(bool status) => Open.Seam();

    public void ResetGlassAfterResume() => Open.Seam();

    public void ResetGlassWall() => Open.Seam();
}
