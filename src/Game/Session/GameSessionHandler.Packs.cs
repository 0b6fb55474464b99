namespace Velbrand;

// The store's packs. A pack without a price is a gift, which can be taken once.
public sealed partial class GameSessionHandler
{
    /// <summary>A pack is offered to players of certain levels, or to everybody until a day.</summary>
    public bool IsOffered(StoreModel entry)
    {
        if (entry.specialPack is not { } pack || HasTaken(entry))
            return false;
        if (pack.maxLevel > 0)
            return level >= pack.minLevel && level <= pack.maxLevel;
        return !ServerTimer.Instance.IsAfter(pack.lastAvailability);
    }

    public bool HasTaken(StoreModel entry) => entry.premiumCurrency == 0
        && gameSession?.purchasedPacks.Split(',').Contains(entry.objectCode) == true;

    /// <summary>Credits all that is in the pack. Its price, if it has one, has been taken.</summary>
    public void TakePack(StoreModel entry)
    {
        if (entry.specialPack is not { } pack || HasTaken(entry))
            return;
        gameSession?.AddPurchasedPack(entry.objectCode);
        UpdateScore(0, pack.intelReward, pack.badgesReward, 0, forceAdd: true);
        // Like bought hours, they follow what is left: otherwise a pack of two hours gave nothing to whoever had three.
        if (pack.energyReward > 0)
            LengthenEnergy(pack.energyReward);
        if (pack.bluePrintRewardString.Length > 3)
            foreach (string _ in pack.bluePrintRewardString.Split(','))
                ReportBluePrint();
        foreach (string item in pack.assetRewardString.Split(',', StringSplitOptions.RemoveEmptyEntries))
            AddBaseItem(item);
    }

    /// <param name="codes">Category and object, joined by "-".</param>
    private void AddBaseItem(string codes)
    {
        if (codes.Split('-') is not [var category, var code]
            || GameManager.Instance.owDataHolder.GetRoomDataInfoForEntity(category, code) is not BaseItemModal item)
        {
            Log.Write($"a pack holds \"{codes}\", which is no base item");
            return;
        }
        AddBaseObject(new() { assetName = item.prefabName, categoryCode = category, objectCode = code }, toInventory: true);
    }

    private void ReportBluePrint() => AnalyticsManager.FireAnalyticsEvent("Blueprints_Collect", new()
    {
        ["currenPlayerLevel"] = Invariant.Text(level),
        ["securitylevelnumber"] = Invariant.Text(gameSession?.level ?? 0),
        ["sourceType"] = "Store",
    });
}
