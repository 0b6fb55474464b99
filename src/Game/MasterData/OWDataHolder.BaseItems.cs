/*
 * Resolves a category code and an object code to the catalogue's own record, and from there to the
 * row of one level. GetRoomDataInfoForEntity picks the list, First scans it, and the level lookups
 * hand the record's table to LevelRows. The lookups of single values turn a missing record or row
 * into 0 or an empty value, so a caller cannot tell an unknown code from a real 0.
 */
namespace Velbrand;

/// <summary>Finds the catalogue's entries for things in a base, including guards.</summary>
public sealed partial class OWDataHolder
{
    /// <summary>
    /// The category alone decides which list is searched, so a right code under the wrong category
    /// gives null, as does an unknown category.
    /// </summary>
    public OWBaseModal? GetRoomDataInfoForEntity(string categoryCode, string objectCode) => categoryCode switch
    {
        Constants.SECURITY_ROOM_CATEGORY => First(securityRooms, objectCode),
        Constants.ROOMS => First(roomsInfo, objectCode),
        Constants.DEFENCE_CATEGORY => First(defenceItems, objectCode),
        Constants.RESOURCE_CATEGORY => First(resourceObjects, objectCode),
        Constants.DECORS => First(staticObjects, objectCode),
        Constants.PORTALS_CATEGORY => First(portalsInfo, objectCode),
        Constants.GUARDS_CATEGORY => First(guardsInfo, objectCode),
        Constants.WEAPONS_CATEGORY => First(armoryInfo, objectCode),
        Constants.SPECIAL_ROOMS_CATEGORY => First(specialRoomsInfo, objectCode),
        _ => null,
    };

    /// <summary>What an item costs and does at a level. Weapons have tables of their own.</summary>
    public UpgradeInfoModal? GetUpgradeInfoForEntity(string categoryCode, string objectCode, int level) =>
        GetRoomDataInfoForEntity(categoryCode, objectCode) is BaseItemModal item
            ? GetCurrentUpgradeInfoForlevel(item.upgradeCost, level)
            : null;

    /// <summary>How many of an item a level of the security room allows.</summary>
    public UnlockInfoModal? GetUnlockInfoForEntity(string categoryCode, string objectCode, int level) =>
        GetRoomDataInfoForEntity(categoryCode, objectCode) is BaseItemModal item
            ? GetCurrentUnlockInfoForlevel(item.unlockInfo, level)
            : null;

    public UpgradeInfoModal? GetCurrentUpgradeInfoForlevel(UpgradeInfoModal?[] rows, int level) => LevelRows.At(rows, level);

    public UnlockInfoModal? GetCurrentUnlockInfoForlevel(UnlockInfoModal[] rows, int level) => LevelRows.At(rows, level);

    /// <summary>
    /// The result is the row's own Cost when there is one, so writing to it would change the
    /// catalogue; only the fallback is a fresh object.
    /// </summary>
    public Cost GetMaxStorageForEntity(string categoryCode, string objectCode, int level) =>
        GetUpgradeInfoForEntity(categoryCode, objectCode, level)?.maxStorage ?? new Cost();

    /// <summary>Rows and columns of the base.</summary>
    public Vector2 GetGridSizeForSecurityRoomLevel(int level) =>
        GetUpgradeInfoForEntity(Constants.SECURITY_ROOM_CATEGORY, Constants.SECURITY_ROOM, level)?.gridSize ?? Vector2.Zero;

    public int GetDeathRewardForEnemyWithObjectCode(string objectCode) => First(guardsInfo, objectCode)?.enemyDeathbonus ?? 0;

    public float GetSearchTimeForEnemyWithObjectCode(string objectCode) => First(guardsInfo, objectCode)?.searchTime ?? 0;

    public int GetKickDamageForEnemyWithObjectCode(string objectCode) => First(guardsInfo, objectCode)?.kickDamage ?? 0;

    public int GetHardModeKickDamageForEnemyWithObjectCode(string objectCode) =>
        First(guardsInfo, objectCode)?.hardModeKickDamage ?? 0;

    /// <summary>
    /// Only a row with exactly this level counts: with rows for 1 and 2, level 3 costs 0, not the
    /// price of row 2.
    /// </summary>
    public int GetSearchCostForSecurityRoomLevel(int level) =>
        searchCost.Find(row => row.securityRoomLevel == level)?.searchCost ?? 0;

    public int GetDeathBonusForSecurityRoomLevel(int level) =>
        deathBonus.Find(row => row.securityRoomLevel == level)?.lootBonus ?? 0;

    // Asked in fights: no closures here.
    private static T? First<T>(List<T> records, string objectCode) where T : OWBaseModal
    {
        // Entries are tried in list order, so of two with the same code the first wins. Adding to
        // the list during this loop would make it throw.
        foreach (T record in records)
        {
            if (record.objectCode == objectCode)
                return record;
        }
        return null;
    }
}
