namespace Velbrand;

// Replace by the real ones.
public sealed partial class ShootableProp : Component
{
    /// <summary>He may shoot at it now.</summary>
    public bool canShoot;
    public Box bounds;

    public void ResetProp() => Open.Seam();
}
