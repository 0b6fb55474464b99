namespace Velbrand;

/// <summary>The weapons and blueprints of the player. What a weapon can do and costs is in the master data.</summary>
public sealed class ArmoryData
{
    /// <summary>In the order of unlocking.</summary>
    public List<ArmoryModel> allArmories = [];
    public List<BluePrintModel> allBluePrints = [];

    /// <summary>The owned weapon; null when it is locked.</summary>
    public ArmoryModel? GetArmory(string objectCode) => allArmories.Find(weapon => weapon.objectCode == objectCode);

    public bool IsArmoryLocked(string objectCode) => GetArmory(objectCode) is null;

    public int GetArmoryLevel(string objectCode) => GetArmory(objectCode)?.objectLevel ?? 1;

    public int GetArmoryAmmoCount(string objectCode) => GetArmory(objectCode)?.ammoCount ?? 0;

    /// <summary>All weapons are at their highest level, so nothing is left to spend intel on. The glasses have one level, and never lie in the armoury.</summary>
    internal bool IsComplete => GameManager.Instance.owDataHolder.GetAllVisibleArmory().TrueForAll(
        weapon => GetArmoryLevel(weapon.objectCode) >= weapon.armoryLevelData.Length);

    /// <summary>Returns null when the weapon does not exist or is owned already.</summary>
    public ArmoryModel? UnlockArmory(string objectCode)
    {
        if (!IsArmoryLocked(objectCode) || GameManager.Instance.owDataHolder.GetArmory(objectCode) is not { } weapon)
            return null;
        // The player's own entry, as the save keeps it: his upgrades must not change the catalogue, which the next player here starts from.
        ArmoryModel owned = ArmoryModel.GetBaseModel(ArmoryModel.GetBaseJson(weapon));
        allArmories.Add(owned);
        return owned;
    }

    public void UpdateArmoryLevel(string objectCode, int levels)
    {
        if (GetArmory(objectCode) is { } weapon)
            weapon.objectLevel += levels;
    }

    /// <summary>A negative count takes ammunition away.</summary>
    public void UpdateAmmoCount(string objectCode, int count)
    {
        if (GetArmory(objectCode) is { } weapon)
            weapon.ammoCount += count;
    }

    /// <summary>Makes the next refill dearer. The first raise starts the day after which the price falls back.</summary>
    public void UpdateLastAmmoCost(string objectCode, int amount, bool setTime)
    {
        if (GetArmory(objectCode) is not { } weapon)
            return;
        if (weapon.lastAmmoCost == 0 && setTime)
            weapon.ammoTimeStamp = ServerTimer.Instance.ServerTimeStamp;
        weapon.lastAmmoCost = (int)(amount * GameConstants.AMMO_MULTIPLAYER);
    }

    /// <summary>The raised price of a refill; 0 when none is in force.</summary>
    public int GetLastAmmoCost(string objectCode)
    {
        if (GetArmory(objectCode) is not { } weapon)
            return 0;
        // Far in the future lies the day of a clock that was wrong.
        if (Math.Abs(ServerTimer.Instance.ServerTimeStamp - weapon.ammoTimeStamp) >= GameConstants.AMMO_BUY_TIMEOUT)
        {
            weapon.lastAmmoCost = 0;
            weapon.ammoTimeStamp = 0;
        }
        return weapon.lastAmmoCost;
    }

    public int GetBluePrintCount(BluePrintModel.BluePrintType type) => allBluePrints.Find(bluePrint => bluePrint.type == type)?.count ?? 0;

    /// <summary>
    /// The weapons that can be put into a slot: all that the player owns, without the glasses, the armour and what he got in a later version.
    /// </summary>
    public string[] GetUnlockArmoriesWeaponsCodes() => [.. allArmories.Select(weapon => weapon.objectCode)
        .Where(code => code is not (Constants.AR_GLASSES or Constants.ARMOR) && Weapons.Of(code) is not null)];

    public void RemoveArmory(string objectCode)
    {
        if (GetArmory(objectCode) is { } weapon)
            allArmories.Remove(weapon);
    }

    public void AddSessionArmory(List<ArmoryModel> weapons) => allArmories = weapons;
}
