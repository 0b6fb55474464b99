namespace Velbrand;

/// <summary>What depends on the player: his weapon levels, what he may still place, what he can still store.</summary>
public sealed partial class OWDataHolder
{
    private static GameSessionHandler Player => GameManager.Instance.gameSessionHandler;

    /// <summary>The values of the player's weapon at its level, or at the first level when he does not own it.</summary>
    public ArmoryLevelData? GetArmoryLevelData(string objectCode) =>
        GetArmoryLevelData(objectCode, Player.gameSession?.armoryData.GetArmoryLevel(objectCode) ?? 1);

    public int GetArmoryLevelEnergy(string objectCode) => GetArmoryLevelData(objectCode)?.energy ?? 0;

    /// <summary>How much experience the player has in his level, and how much it takes. On the last one nothing is left to reach: it takes 0.</summary>
    internal (int Have, int Needed) LevelProgress
    {
        get
        {
            int before = EndOfLevel(Player.level - 1), needed = Math.Max(0, EndOfLevel(Player.level) - before);
            // An update may have moved the levels, so that the player's experience lies outside of his own.
            return (Math.Clamp(Player.xp - before, 0, needed), needed);
        }
    }

    /// <summary>Experience at which a level is left; 0 for the last one, and where the table has no such level.</summary>
    internal int EndOfLevel(int level) => levelsInfo.ElementAtOrDefault(level)?.End ?? 0;

    // The lists of the base builder's store: what the player may still place comes first.
    public List<OWRoomModal> sortedRoomsInfo => SortByAvailable(roomsInfo);

    public List<OWPortalModel> sortedPortalsInfo => SortByAvailable(portalsInfo);

    public List<OWDefenseObjModal> sortedDefenceItems => SortByAvailable(defenceItems);

    public List<OWResourceObjModal> sortedResourceObjects => SortByAvailable(resourceObjects);

    public List<OWStaticObjModal> sortedDecorObjects => SortByAvailable(staticObjects);

    /// <summary>The intel in a pack (1: a tenth of the storage, 2: half of it, 3: all of it), but never more than there is room for.</summary>
    public long GetPurchasedIntelRewardForType(int packType) => IntelInPack(packType, Player.intel, Player.totalIntelStorage);

    /// <summary>Badges that the pack costs now.</summary>
    public int GetPurchaseIntelCostPackOfType(int packType) => IntelPrice(GetPurchasedIntelRewardForType(packType));

    internal static long IntelInPack(int packType, long intel, long storage)
    {
        float share = packType switch
        {
            1 => 10f,
            2 => 50f,
            3 => 100f,
            _ => 0f,
        };
        long amount = (long)(share / 100f * storage);
        return Math.Max(0, Math.Min(amount, storage - intel));
    }

    /// <summary>The price in badges, which rises evenly between two rows of the price table. Below the first row it rises from 0.</summary>
    internal int IntelPrice(long amount)
    {
        var nothing = new StoreIntelPurchaseModal();
        StoreIntelPurchaseModal lower = storePurchasePacks.FindLast(bracket => bracket.intelRange < amount) ?? nothing;
        StoreIntelPurchaseModal upper = storePurchasePacks.Find(bracket => bracket.intelRange >= amount) ?? nothing;
        int badges = upper.badgesCost - lower.badgesCost;
        int intelForBadge = badges == 0 ? 0 : (upper.intelRange - lower.intelRange) / badges;
        return lower.badgesCost + (intelForBadge == 0 ? 0 : (int)((amount - lower.intelRange) / intelForBadge));
    }

    private List<T> SortByAvailable<T>(List<T> items) where T : BaseItemModal
    {
        foreach (T item in items)
        {
            int allowed = GetCurrentUnlockInfoForlevel(item.unlockInfo, Player.FetchLevel())?.count ?? 0;
            item.availableObjCount = allowed - Player.ObjectOccurence(item.objectCode, item.categoryCode, false).Count;
        }
        T[] sorted = [.. items.OrderByDescending(item => item.availableObjCount)];
        items.Clear();
        items.AddRange(sorted);
        return items;
    }
}
