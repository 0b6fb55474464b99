namespace Velbrand;

// Replace by the real one.
public sealed partial class WeaponSlide
{
    public void DisableWeaponSlide() => Open.Seam();
}
