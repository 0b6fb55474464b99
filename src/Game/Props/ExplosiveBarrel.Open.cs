namespace Velbrand;

// Replace by the real ones.
public sealed partial class ExplosiveBarrel : Component
{
    public void SetBarrelsExploded() => Open.Seam();

    public void ResetBarrelAfterGameReviveFromCheckPoint() => Open.Seam();
}
