namespace Velbrand;

/// <summary>An entry of the currency store, or a pack with its details.</summary>
public partial class StoreModel : OWBaseModal
{
    public enum StoreType
    {
        None = -2,
        Intel = -1,
        Badge = 0,
        Briefcase = 1,
        Shield = 6,
        Energy = 7,
        StarterPack = 8,
        BonusSpin = 9,
        SubscriptionPack = 10,
    }

    public StoreType storeType;
    /// <summary>How much of it the entry gives.</summary>
    public int count;
    /// <summary>Price in badges.</summary>
    public int premiumCurrency;
    public int order;
    public int visualState;
    public int coolDownTime;
    public OWSpecialPackModal? specialPack;
}

/// <summary>What is in a special pack and who is offered it.</summary>
public sealed class OWSpecialPackModal
{
    public int minLevel;
    public int maxLevel;
    /// <summary>Last day of the offer, when no level range limits it.</summary>
    public string lastAvailability = "";
    public string packName = "";
    public string objectCode = "";
    public int intelReward;
    public int badgesReward;
    public int energyReward;
    public string bluePrintRewardString = "";
    public string assetRewardString = "";
    public PackType packType;
}

public enum PackType
{
    None = -1,
    StoreOffer = 0,
    StarterPack = 1,
    SpecialPack = 2,
    Subscription = 3,
}

/// <summary>Up to this amount of intel a purchase costs this many badges.</summary>
public sealed class StoreIntelPurchaseModal
{
    private static readonly SavedForm<StoreIntelPurchaseModal> Form = new SavedForm<StoreIntelPurchaseModal>()
        .Int("intelRange", s => ref s.intelRange)
        .Int("badgesCost", s => ref s.badgesCost);

    public int badgesCost;
    public int intelRange;

    public static implicit operator JsonRecord(StoreIntelPurchaseModal bracket) => Form.Write(bracket);

    public static explicit operator StoreIntelPurchaseModal(JsonRecord json) => Form.Read(json, new StoreIntelPurchaseModal());
}

public sealed class OWColorCostModal
{
    public int cost;
}
