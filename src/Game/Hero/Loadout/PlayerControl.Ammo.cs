namespace Velbrand;

// Ammunition: each weapon of the loadout has its own.
public sealed partial class PlayerControl
{
    /// <param name="isEnemy">Darts are for living targets only.</param>
    public bool CheckForAvailableAmmo(bool isEnemy, string weaponCode, bool iconEnableCheck = false) =>
        (isEnemy || weaponCode != Constants.POISON_DART)
        && (Player.selectedArmories is null || GetArmoryInSelectedArmories(weaponCode) is { ammoCount: >= 1 });

    /// <summary>Spends ammunition.</summary>
    public void UpdateAmmoCount(int count, string weaponCode)
    {
        if (ignoreAmmo || HasFreeHand)
        {
            ignoreAmmo = false;
            return;
        }
        if (GetArmoryInSelectedArmories(weaponCode) is not { } weapon)
            return;
        weapon.ammoCount = availableAmmoCount = Math.Max(0, weapon.ammoCount - count);
        weapon.usedAmmoCount += count;
        if (usedWeapon == selectedWeapon)
            Mission?.mainDriver?.UpdateAmmoInHud(true, changeWeapon: true);
    }

    /// <summary>Fills a weapon up, as far as the hero can carry.</summary>
    public void AddAmmo(int count, string weaponCode)
    {
        if (weaponCode == Constants.AR_GLASSES || GetArmoryInSelectedArmories(weaponCode) is not { } weapon)
            return;
        weapon.ammoCount = Math.Min(weapon.ammoCount + count, LevelDataOf(weaponCode)?.ammoUseLimit ?? 0);
        if (weaponCode != selectedWeapon)
        {
            Mission?.mainDriver?.weaponSelectionScript?.RefreshUIForWeapon(weaponCode);
            return;
        }
        availableAmmoCount = weapon.ammoCount;
        Mission?.mainDriver?.UpdateAmmoInHud(true, changeWeapon: true);
    }

    /// <summary>Each level counts its shots from zero; the second part of level 7 continues the count.</summary>
    public void UpadateUsedAmmoCountForLevel()
    {
        if (Game.extenedGamePlayLevel)
            return;
        foreach (ArmoryModel weapon in Player.GetArmoryInfo())
            weapon.usedAmmoCount = 0;
    }

    /// <summary>From now on the second part of level 7 is a level like all others.</summary>
    public void ChangeExtendedGamePlayStatus() => Player.levelSession.crossing = null;
}
