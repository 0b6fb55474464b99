namespace Velbrand;

// Replace by the real ones.
public sealed partial class WeaponSlide : Component
{
    public Node? weaponTutorialArrow;

    public void ResetWeaponsAfterCheckpoint() => Open.Seam();

    public void RepopulateWeaponSlide() => Open.Seam();
}
