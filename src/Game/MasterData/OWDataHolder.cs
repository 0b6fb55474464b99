/*
 * Collects the catalogue in public lists, which are filled one record at a time through the Add
 * methods and then scanned by the lookups of this class. Adding to a list only appends: it keeps
 * the order of the calls and checks neither for null nor for duplicates, so filling the same
 * holder twice doubles its entries. The loot, the master values and the wheel are single records,
 * and setting one replaces the former.
 */
namespace Velbrand;

/// <summary>
/// The game's catalogue of values: levels, guards, weapons, base items, store, quests. Its methods return the catalogue's own
/// records, not copies. The fields' names are the keys of the saved file.
/// </summary>
public sealed partial class OWDataHolder
{
    /// <summary>Account levels; entry i is player level i + 1.</summary>
    public List<OWLevelsInfo> levelsInfo = [];
    /// <summary>
    /// Reading sortedRoomsInfo reorders this very list, and the other sorted lists do the same to
    /// theirs. Find entries by code, not by a kept index.
    /// </summary>
    public List<OWRoomModal> roomsInfo = [];
    public List<OWPortalModel> portalsInfo = [];
    public List<OWDefenseObjModal> defenceItems = [];
    public List<OWResourceObjModal> resourceObjects = [];
    public List<OWSecurityRoomModal> securityRooms = [];
    public List<OWStaticObjModal> staticObjects = [];
    public List<OWGuardsModel> guardsInfo = [];
    public List<ArmoryModel> armoryInfo = [];
    /// <summary>The campaign.</summary>
    public List<EpisodeModel> episodes = [];
    /// <summary>The levels that belong to no chapter: the player's own base and a raid.</summary>
    public List<EpisodeModel> localEpisodes = [];
    /// <summary>
    /// Null until it is set or loaded. LoadSavedData takes a stored file without it as unusable and
    /// turns to the delivered data.
    /// </summary>
    public OWMasterValues? masterValues;
    public OWPvpModal lootInfo = new();
    public List<OWPVPSearchCostModal> searchCost = [];
    public List<OWPVPDeathModal> deathBonus = [];
    public List<StoreModel> storeInfo = [];
    public List<QuestModal> questsInfo = [];
    /// <summary>
    /// Kept apart from storeInfo, so GetStoreByObjectCode does not search these packs.
    /// </summary>
    public List<StoreModel> specialPacks = [];
    /// <summary>
    /// Must rise by intelRange, because IntelPrice takes the last row below the amount and the
    /// first at or above it. With rows of 100 intel for 10 badges and 200 for 30, 150 intel costs
    /// 10 + 50 / 5 = 20 badges.
    /// </summary>
    public List<StoreIntelPurchaseModal> storePurchasePacks = [];
    public List<OWSpecialRoomModal> specialRoomsInfo = [];
    public List<OWColorCostModal> colorCosts = [];
    public SpinWheelRewardInfoModal spinWheelRewardsInfo = new();
    public List<BundleModel> assetBundles = [];
    public List<QuestModal> genericQuests = [];
    public List<QuestModal> inGameQuests = [];
    public List<CollectibleCategoryModal> collections = [];

    /// <summary>
    /// The position is the key: EndOfLevel reads by index, so levels must be added in rising order
    /// without a gap.
    /// </summary>
    public void AddLevelInfo(OWLevelsInfo level) => levelsInfo.Add(level);

    public void AddRoomsInfo(OWRoomModal room) => roomsInfo.Add(room);

    public void AddPortalsInfo(OWPortalModel portal) => portalsInfo.Add(portal);

    public void AddDefenceItems(OWDefenseObjModal item) => defenceItems.Add(item);

    public void AddResourceObject(OWResourceObjModal item) => resourceObjects.Add(item);

    public void AddSecurityRoom(OWSecurityRoomModal room) => securityRooms.Add(room);

    public void AddStaticObject(OWStaticObjModal item) => staticObjects.Add(item);

    public void AddGuardInfo(OWGuardsModel guard) => guardsInfo.Add(guard);

    public void AddArmory(ArmoryModel weapon) => armoryInfo.Add(weapon);

    public void AddStore(StoreModel entry) => storeInfo.Add(entry);

    public void AddEpisode(EpisodeModel episode) => episodes.Add(episode);

    /// <summary>
    /// GetLevel reaches these levels only when no campaign level has the code, and
    /// GetLevelWithPrefabName does not search them.
    /// </summary>
    public void AddLocalEpisodes(EpisodeModel episode) => localEpisodes.Add(episode);

    public void AddQuestInfo(QuestModal quest) => questsInfo.Add(quest);

    public void AddGenericQuestInfo(QuestModal quest) => genericQuests.Add(quest);

    public void AddIngameQuestInfo(QuestModal quest) => inGameQuests.Add(quest);

    public void AddColorCostInfo(OWColorCostModal colour) => colorCosts.Add(colour);

    public void AddSearchCostInfo(OWPVPSearchCostModal cost) => searchCost.Add(cost);

    public void AddDeathLootInfo(OWPVPDeathModal bonus) => deathBonus.Add(bonus);

    public void AddSpecialPackInfo(StoreModel pack) => specialPacks.Add(pack);

    public void AddStoreIntelPack(StoreIntelPurchaseModal bracket) => storePurchasePacks.Add(bracket);

    public void AddSpecialRoomsInfo(OWSpecialRoomModal room) => specialRoomsInfo.Add(room);

    public void AddCollectionInfo(CollectibleCategoryModal collection) => collections.Add(collection);

    public void AddLootInfo(OWPvpModal loot) => lootInfo = loot;

    public void SetMasterValues(OWMasterValues values) => masterValues = values;

    public void SetSpinWheelRewardsInfo(SpinWheelRewardInfoModal rewards) => spinWheelRewardsInfo = rewards;
}
