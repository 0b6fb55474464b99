namespace Velbrand;

/// <summary>The weapon in the hero's hand, and its ammunition. Each weapon of the loadout has its own.</summary>
internal sealed class HeldWeapon(PlayerControl hero)
{
    /// <summary>Its object code.</summary>
    public string? Code { get; set; }

    public WeaponType Type { get; set; }

    /// <summary>As much as the hero can carry.</summary>
    public int MostAmmo { get; private set; }

    public int Ammo { get; private set; }

    /// <summary>The next shot costs nothing.</summary>
    public bool IsFree { get; set; }

    private static LevelManager? Mission => LevelManager.Instance;

    public void Take(string code)
    {
        Code = code;
        MostAmmo = LimitOf(code);
        Ammo = hero.GetArmoryInSelectedArmories(code)?.ammoCount ?? 0;
        Type = Weapons.InHand(code).Type;
        Mission?.mainDriver?.UpdateAmmoInHud(true, changeWeapon: false);
        if (Type != WeaponType.Gun)
            Mission?.enemyController.DisableTutorialArrowOnWeaponChange();
    }

    /// <param name="code">Of the weapon that was used: the hero may hold another one by now.</param>
    public void Spend(int count, string code)
    {
        if (IsFree || PlayerControl.HasFreeHand)
        {
            IsFree = false;
            return;
        }
        if (hero.GetArmoryInSelectedArmories(code) is not { } weapon)
            return;
        weapon.ammoCount = Math.Max(0, weapon.ammoCount - count);
        weapon.usedAmmoCount += count;
        ShowAmmo(weapon);
    }

    /// <summary>Fills a weapon up, as far as the hero can carry.</summary>
    public void Fill(int count, string code)
    {
        if (code == Constants.AR_GLASSES || hero.GetArmoryInSelectedArmories(code) is not { } weapon)
            return;
        weapon.ammoCount = Math.Min(weapon.ammoCount + count, LimitOf(code));
        ShowAmmo(weapon);
    }

    private void ShowAmmo(ArmoryModel weapon)
    {
        if (weapon.objectCode != Code)
        {
            Mission?.mainDriver?.weaponSelectionScript?.RefreshUIForWeapon(weapon.objectCode);
            return;
        }
        Ammo = weapon.ammoCount;
        Mission?.mainDriver?.UpdateAmmoInHud(true, changeWeapon: true);
    }

    private static int LimitOf(string code) => GameManager.Instance.owDataHolder.GetArmoryLevelData(code)?.ammoUseLimit ?? 0;
}
