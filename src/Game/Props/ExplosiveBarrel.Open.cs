namespace Velbrand;

// Replace by the real ones.
public sealed partial class ExplosiveBarrel : Component
{
    /// <summary>He may shoot at it now.</summary>
    public bool canShoot;
    public Box bounds;

    public void SetBarrelsExploded() => Open.Seam();

    public void ResetBarrelAfterGameReviveFromCheckPoint() => Open.Seam();
}
