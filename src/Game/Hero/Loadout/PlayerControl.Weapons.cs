namespace Velbrand;

// The weapon in his hand, and what the weapons of his loadout can do.
public sealed partial class PlayerControl
{
    public bool HasJumpBoots
    {
        get => hasJumpBoots;
        set
        {
            hasJumpBoots = value;
            Mission?.inputController.TrajectoryEnabled = value;
        }
    }

    public void UpdateSelectedWeapon(string weaponCode)
    {
        selectedWeapon = weaponCode;
        ammoLimit = LevelDataOf(weaponCode)?.ammoUseLimit ?? 0;
        availableAmmoCount = GetArmoryInSelectedArmories(weaponCode)?.ammoCount ?? 0;
        weaponType = GetWeaponType(weaponCode);
        Mission?.mainDriver?.UpdateAmmoInHud(true, false);
        if (weaponType != WeaponType.Gun)
            Mission?.enemyController.DisableTutorialArrowOnWeaponChange();
    }

    public ArmoryModel? GetArmoryInSelectedArmories(string weaponCode)
    {
        if (Player.selectedArmories is { } loadout)
            foreach (ArmoryModel weapon in loadout)
                if (weapon.objectCode == weaponCode)
                    return weapon;
        return null;
    }

    public bool IsWeaponSelected(string weaponCode) => GetArmoryInSelectedArmories(weaponCode) is not null;

    /// <summary>Whatever is no known weapon counts as the pistol.</summary>
    public WeaponType GetWeaponType(string? objectCode) => TypeOf(objectCode);

    internal static WeaponType TypeOf(string? objectCode) => objectCode switch
    {
        Constants.KNIFE => WeaponType.Knife,
        Constants.SHOE_KNIFE => WeaponType.ShoeKnife,
        Constants.UMBRELLAGUN => WeaponType.UmbrellaGun,
        Constants.ELECTRIC_LASSO => WeaponType.Lasso,
        Constants.AUTOMATIC_RIFFLE => WeaponType.AutomaticRiffle,
        Constants.POISON_DART => WeaponType.PoisonDart,
        Constants.CUFFLINK_MINE => WeaponType.CufflinkMine,
        Constants.HAND_ACTIONS => WeaponType.HandAction,
        Constants.GRENADE => WeaponType.Granade,
        _ => WeaponType.Gun,
    };

    /// <summary>Lirra hands him what ends Mordecast.</summary>
    public void EquipGunForMordecastDeahtSeq(string weaponCode)
    {
        ExitCufflinkMineMode();
        selectedWeapon = weaponCode;
        weaponType = GetWeaponType(weaponCode);
        Mission?.enemyController.CheckAndEnableStabButtonAfterWeaponChange();
    }

    /// <summary>Damage of one hit. Pistol and rifle may strike a weak spot, which is shown over the enemy.</summary>
    public int GetDamageCount(string? ObjectCode, EnemyPatrol? enemy)
    {
        string code = string.IsNullOrEmpty(ObjectCode) ? selectedWeapon ?? "" : ObjectCode;
        if (LevelDataOf(code) is not { } weapon)
            return 0;
        if (code is not (Constants.GUN or Constants.AUTOMATIC_RIFFLE) || !Happens(weapon.criticalChance))
            return weapon.damage;
        enemy?.EnableCriticalHitTextPopUp(LocalizationManager.Instance.GetText("TL248"));
        return weapon.damage + weapon.criticalDamage * weapon.damage / 100;
    }

    public int GetMissChance() => LevelDataOf(Constants.SHOE_KNIFE)?.missChance ?? 0;

    public int GetMissDuration() => LevelDataOf(Constants.SHOE_KNIFE)?.missDuration ?? 0;

    public int GetStunChance() => LevelDataOf(Constants.UMBRELLAGUN)?.stunChance ?? 0;

    public int GetStunDuration() => LevelDataOf(Constants.UMBRELLAGUN)?.stunDuration ?? 0;

    public int GetEvasionChance() => LevelDataOf(Constants.ARMOR)?.evasion ?? 0;

    public void AddWeapon(string weaponCode)
    {
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, "sfx_weapon_unlock", cacheClip: false, isLoop: false, 1, 1, uniqueLoop: false);
        Mission?.mainDriver?.weaponSelectionScript?.AddNewWeapon(weaponCode);
    }

    public string GetWeaponNameForWeapnType(string? objectCode) => objectCode switch
    {
        Constants.KNIFE => "TL05",
        Constants.GUN => "TL10",
        Constants.AUTOMATIC_RIFFLE => "TL14",
        Constants.SHOE_KNIFE => "TL06",
        Constants.GRENADE => "TL18",
        Constants.CUFFLINK_MINE => "TL16",
        Constants.UMBRELLAGUN => "TL12",
        Constants.POISON_DART => "TL20",
        _ => null,
    } is { } key ? LocalizationManager.Instance.GetText(key) : "";

    private static ArmoryLevelData? LevelDataOf(string code) => Game.owDataHolder.GetArmoryLevelData(code);
}
