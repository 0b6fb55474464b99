namespace Velbrand;

public sealed partial class OWDataRefiner
{
    // The key under which the back end would list downloadable packages. It lists none yet.
    private const string AssetListKey = "assetList";

    public void CreateStoreFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.StoreCategory))
        {
            holder.AddStore(new StoreModel
            {
                objectCode = entity.Text("code"),
                categoryCode = Constants.StoreCategory,
                storeVisibility = entity.Int("visibilityState"),
                objectName = entity.Text("label"),
                storeType = entity.Member<StoreModel.StoreType>("type"),
                count = entity.Int("count"),
                premiumCurrency = entity.Int("premiumCurrency"),
                coolDownTime = entity.Int("behaviour"),
                order = entity.Int("order"),
                visualState = entity.Int("visibilityState"),
            });
        }
    }

    public void CreateSpecialPacksFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in AllEntities(info, Constants.SPECIAL_PACKS_CATEGORY))
        {
            var pack = new OWSpecialPackModal
            {
                objectCode = entity.Text("code"),
                packName = entity.Text("label"),
                packType = entity.Member<PackType>("packtype"),
            };
            if (entity.Quoted("levelLimit").Split('-') is [var lowest, var highest]
                && Invariant.TryLong(lowest, out long from) && Invariant.TryLong(highest, out long to))
                (pack.minLevel, pack.maxLevel) = ((int)from, (int)to);
            else
                pack.lastAvailability = entity.Text("lastDate");
            if (entity.FirstOrNone("packdetails") is { } content)
            {
                pack.intelReward = content.Int("Intel");
                pack.badgesReward = content.Int("Badge");
                pack.energyReward = content.Int("Energy");
                pack.assetRewardString = content.Text("Assets");
                pack.bluePrintRewardString = content.Text("BluePrint");
            }
            holder.AddSpecialPackInfo(new StoreModel { objectCode = pack.objectCode, specialPack = pack });
        }
    }

    public void CreateStoreIntelPacksFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode bracket in Entities(info, Constants.IntelPricesCategory).SelectMany(entity => entity.List("categoryInfo")))
        {
            holder.AddStoreIntelPack(new StoreIntelPurchaseModal
            {
                intelRange = bracket.Int("IntelRange"),
                badgesCost = bracket.Int("badgetCost"),
            });
        }
    }

    public void CreateColorCostsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode colour in Entities(info, Constants.ColorCostsCategory).SelectMany(entity => entity.List("colourInfo")))
            holder.AddColorCostInfo(new OWColorCostModal { cost = colour.Int("Cost") });
    }

    public void CreateAssetBundlesInfo(GameInfoNode info, OWDataHolder holder)
    {
        if (!info.Has(AssetListKey))
            return;
        foreach (GameInfoNode package in info.List(AssetListKey).Where(package => package.Quoted("assetType") == "platform"))
        {
            holder.assetBundles.Add(new BundleModel
            {
                name = package.Text("type"),
                forceDownload = package.Int("force_download") != 0,
                Priority = package.Int("download_priority"),
                Version = package.Text("lastReset"),
                Path = package.Text("hdUrl"),
            });
        }
    }

    /// <summary>Reads the wheel's rewards. Without any, the delivered ones are used.</summary>
    public void CreateSpinWheelRewardsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in AllEntities(info, Constants.SPINWHEEL_REWARDS_CATEGORY))
        {
            float factor = entity.Float("rewardmultiplier");
            List<SpinWheelRewardItemInfoModal> rewards = [.. entity.List("wheelrewardtable").Select(static reward => new SpinWheelRewardItemInfoModal
            {
                rewardValue = reward.Int("rewardValue"),
                rewardType = reward.Member<SpinWheelRewardItemInfoModal.SpinWheelRewardType>("rewardType"),
            })];
            if (rewards.Count > 0)
                holder.SetSpinWheelRewardsInfo(new() { rewardMultiplier = factor, rewardsInfo = rewards });
        }
    }
}
