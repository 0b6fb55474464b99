namespace Velbrand;

// The cone that shows how far a guard sees, readable by other classes.
public sealed partial class EnemyPatrol
{
    internal VisionCone Cone => field ??= new(this);

    public Material? scopeMaterial => Cone.Material;

    public void ScopeControls() => Cone.Fill();

    public void CalculateBoundsForScopeHandler() => Cone.FitIntoRoom();
}
