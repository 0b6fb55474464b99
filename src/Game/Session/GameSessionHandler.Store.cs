namespace Velbrand;

// Credits purchases in the currency store.
public sealed partial class GameSessionHandler
{
    private const int Hour = 3600;

    /// <summary>Items that cannot be credited are not for sale.</summary>
    public static bool CanBuy(StoreModel item) =>
        item is
        {
            premiumCurrency: > 0,
            storeType: StoreModel.StoreType.Intel or StoreModel.StoreType.Badge or StoreModel.StoreType.Shield or StoreModel.StoreType.Energy,
        };

    /// <summary>Credits a store item. Its price has been taken.</summary>
    public void BuyStoreItem(StoreModel storeData)
    {
        switch (storeData.storeType)
        {
            case StoreModel.StoreType.Badge:
                UpdateScore(0, 0, storeData.count, 0, forceAdd: false);
                break;
            case StoreModel.StoreType.Intel:
                UpdateScore(0, storeData.count, 0, 0, forceAdd: true);
                break;
            case StoreModel.StoreType.Shield:
                // The hours that were paid for begin now, not when an old shield ended.
                if (shieldEndTime < ServerTimer.Instance.ServerTimeStamp)
                    shieldEndTime = 0;
                AddPurchasedShield(storeData.count);
                // Only the server can keep raiders out.
                SaveAndUploadSession(updateToServer: true);
                break;
            case StoreModel.StoreType.Energy:
                LengthenEnergy((long)storeData.count * Hour);
                break;
        }
    }

    /// <summary>Adds hours to what is left of the shield.</summary>
    public void AddPurchasedShield(int shieldToAdd) => shieldEndTime = Lengthen(shieldEndTime, shieldToAdd);

    public void AddPurchasedShieldCoolDownTime(int coolDownToAdd) => shieldCoolDown = Lengthen(shieldCoolDown, coolDownToAdd);

    /// <summary>Whether the last paid video was long enough ago.</summary>
    public bool canShowVideoAd() => ServerTimer.Instance.ServerTimeStamp - (gameSession?.videoWatchedTimeStamp ?? 0)
        > (GameManager.Instance.owDataHolder.masterValues?.videoCoolDownTime ?? int.MaxValue);

    private void LengthenEnergy(long seconds) => AddEnergyFreeTime(Math.Max(energyFreeTime, ServerTimer.Instance.ServerTimeStamp) + seconds);

    private static long Lengthen(long end, int hours) => (end > 0 ? end : ServerTimer.Instance.ServerTimeStamp) + (long)hours * Hour;
}
