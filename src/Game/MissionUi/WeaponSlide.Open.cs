/*
 * Every method declared here only calls Open.Seam(), the ammunition count is not passed on, and
 * weaponTutorialArrow may be null for its users.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class WeaponSlide : Component
{
    public Node? weaponTutorialArrow;

    public void ResetWeaponsAfterCheckpoint() => Open.Seam();

    public void RepopulateWeaponSlide() => Open.Seam();

    public void SetAmmoTextForSelectedWeapon(int count) => Open.Seam();

    public void SetOutOfAmmoImage() => Open.Seam();

    public void SetNormalAmmoImage() => Open.Seam();
}
