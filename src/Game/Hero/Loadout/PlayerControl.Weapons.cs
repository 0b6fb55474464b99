namespace Velbrand;

// The weapon in the hero's hand, and what the weapons of his loadout can do.
public sealed partial class PlayerControl
{
    public bool HasJumpBoots { get => hasJumpBoots; set => hasJumpBoots = value; }

    /// <summary>Before that the hero only carries a gun.</summary>
    public bool shootLearned;

    public void UpdateSelectedWeapon(string weaponCode) => Held.Take(weaponCode);

    /// <param name="isEnemy">Darts are for living targets only.</param>
    public bool CheckForAvailableAmmo(bool isEnemy, string weaponCode, bool iconEnableCheck = false) =>
        (isEnemy || weaponCode != Constants.POISON_DART)
        && (Player.selectedArmories is null || GetArmoryInSelectedArmories(weaponCode) is { ammoCount: >= 1 });

    /// <summary>Spends ammunition.</summary>
    public void UpdateAmmoCount(int count, string weaponCode) => Held.Spend(count, weaponCode);

    public void AddAmmo(int count, string weaponCode) => Held.Fill(count, weaponCode);

    /// <summary>Each level counts its shots from zero; the second part of level 7 continues the count.</summary>
    public void UpadateUsedAmmoCountForLevel()
    {
        if (Game.extenedGamePlayLevel)
            return;
        foreach (ArmoryModel weapon in Player.GetArmoryInfo().Concat(Player.gameSession?.armoryData.allArmories ?? []))
            weapon.usedAmmoCount = 0;
    }

    /// <summary>From now on the second part of level 7 is a level like all others.</summary>
    public void ChangeExtendedGamePlayStatus() => Player.levelSession.crossing = null;

    public ArmoryModel? GetArmoryInSelectedArmories(string weaponCode)
    {
        if (Player.selectedArmories is { } loadout)
            foreach (ArmoryModel weapon in loadout)
                if (weapon.objectCode == weaponCode)
                    return weapon;
        return null;
    }

    public bool IsWeaponSelected(string weaponCode) => GetArmoryInSelectedArmories(weaponCode) is not null;

    public WeaponType GetWeaponType(string? objectCode) => Weapons.InHand(objectCode).Type;

    /// <summary>Lirra hands the hero the weapon that kills Mordecast.</summary>
    public void EquipGunForMordecastDeahtSeq(string weaponCode)
    {
        ExitCufflinkMineMode();
        selectedWeapon = weaponCode;
        weaponType = GetWeaponType(weaponCode);
        Mission?.enemyController.CheckAndEnableStabButtonAfterWeaponChange();
    }

    /// <summary>Damage of one hit. Some guns may strike a weak spot, which is shown over the enemy.</summary>
    public int GetDamageCount(string? ObjectCode, EnemyPatrol? enemy)
    {
        string code = string.IsNullOrEmpty(ObjectCode) ? selectedWeapon ?? "" : ObjectCode;
        if (LevelDataOf(code) is not { } weapon)
            return 0;
        if (!Happens(weapon.criticalChance))
            return weapon.damage;
        enemy?.EnableCriticalHitTextPopUp(LocalizationManager.Instance.GetText("uiCriticalDamage"));
        return weapon.damage + weapon.criticalDamage * weapon.damage / 100;
    }

    public int GetMissChance() => LevelDataOf(Constants.SHOE_KNIFE)?.missChance ?? 0;

    public int GetMissDuration() => LevelDataOf(Constants.SHOE_KNIFE)?.missDuration ?? 0;

    public int GetStunChance() => LevelDataOf(Constants.UMBRELLAGUN)?.stunChance ?? 0;

    public int GetStunDuration() => LevelDataOf(Constants.UMBRELLAGUN)?.stunDuration ?? 0;

    public int GetEvasionChance() => LevelDataOf(Constants.ARMOR)?.evasion ?? 0;

    public void AddWeapon(string weaponCode)
    {
        Sound.Play("sfx_weapon_unlock");
        Mission?.mainDriver?.weaponSelectionScript?.AddNewWeapon(weaponCode);
    }

    public string GetWeaponNameForWeapnType(string? objectCode) => GameConstants.GetWeaponNameForObjectCode(objectCode);

    private static ArmoryLevelData? LevelDataOf(string code) => Game.owDataHolder.GetArmoryLevelData(code);
}
