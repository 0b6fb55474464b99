/*
 * Keeps the code and the type of the weapon in hand together, and looks up its clips, damage and
 * ammunition from them. UpdateSelectedWeapon changes both at once; setting one field alone would
 * let the ammunition and the clips disagree.
 */
namespace Velbrand;

// The weapon in the hero's hand, and its values in the catalogue.
public sealed partial class QVPlayerControl
{
    /// <summary>
    /// usedWeapon is copied from selectedWeapon when a shot begins, so a switch during the shot
    /// still charges the weapon that fired.
    /// </summary>
    public string selectedWeapon = Constants.GUN, usedWeapon = Constants.GUN;
    public QVWeaponType weaponType = QVWeaponType.Gun;

    private Weapon? Weapon => Weapons.Of(weaponType);

    /// <summary>
    /// Having no umbrella counts as torn, just like armour at zero.
    /// </summary>
    private WeaponClips? Clips => Weapon?.ClipsWhen(isTorn: Canopy is not { armourHealth: > 0 });

    public bool IsGunEquipped => Weapon is { IsGun: true };

    /// <summary>Darts are for living targets only.</summary>
    private bool CanHitFromAfar => IsGunEquipped || weaponType == QVWeaponType.PoisonDart;

    public QVWeaponType GetQVWeaponType(string? objectCode) => Weapons.InHand(objectCode).Type;

    public void UpdateSelectedWeapon(string weaponCode)
    {
        (selectedWeapon, weaponType) = (weaponCode, GetQVWeaponType(weaponCode));
        // Clears orders still waiting from the last weapon's clips.
        ResetAnimationTriggers();
    }

    public string GetWeaponNameForWeapnType(string objectCode) =>
        Weapons.Of(objectCode) is { Type: not WeaponType.None, Name: { } name } ? LocalizationManager.Instance.GetText(name) : "";

    public ArmoryModel? GetArmoryInSelectedArmories(string weaponCode) => Player.selectedArmories?.Find(weapon => weapon.objectCode == weaponCode);

    /// <summary>
    /// An empty code means the selected weapon; one without level data does 0 damage.
    /// </summary>
    public int GetDamageCount(string? ObjectCode) => LevelDataOf(string.IsNullOrEmpty(ObjectCode) ? selectedWeapon : ObjectCode)?.damage ?? 0;

    public int GetCufflinkMineDamage(string weaponCode) => LevelDataOf(weaponCode)?.damage ?? 0;

    public void UpadateUsedAmmoCountForLevel()
    {
        foreach (ArmoryModel weapon in Player.GetArmoryInfo())
            weapon.usedAmmoCount = 0;
    }

    public void UpdateAmmoCount(int count, string weaponCode)
    {
        if (Player.userInfo is { cheatStatus: true } || GetArmoryInSelectedArmories(weaponCode) is not { } weapon)
            return;
        // The stock stops at zero but the use counts in full: 1 left minus 2 gives 0, with 2 added
        // to usedAmmoCount.
        weapon.ammoCount = Math.Max(0, weapon.ammoCount - count);
        weapon.usedAmmoCount += count;
    }

    private static ArmoryLevelData? LevelDataOf(string code) => GameManager.Instance.owDataHolder.GetArmoryLevelData(code);
}
