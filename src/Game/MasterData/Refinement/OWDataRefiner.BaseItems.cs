/*
 * Turns the base entities of the game-info document into typed items and adds them to the holder,
 * one Create method for each category. Each takes the common fields from NewItem, adds the rows of
 * the levels and the table of allowed counts, and only then hands the item over. The security
 * rooms must come first, because their number of levels sizes the count tables of rooms, special
 * rooms, defences, resources and guards. An unfit value throws a FormatException, and the items
 * added before it stay in the holder.
 */
namespace Velbrand;

public sealed partial class OWDataRefiner
{
    /// <summary>
    /// Items without upgrades get a table of this many null rows, so readers of upgradeCost must
    /// expect null entries.
    /// </summary>
    private const int EmptyUpgradeRows = 5;

    /// <summary>
    /// Stays 0 until CreateSecurityRoomsFromGameInfo has run; with several security rooms the last
    /// one sets it.
    /// </summary>
    private int maxSecurityRoomLevel;

    public void CreateSecurityRoomsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.SECURITY_ROOM_CATEGORY))
        {
            OWSecurityRoomModal room = NewItem<OWSecurityRoomModal>(entity, Constants.SECURITY_ROOM_CATEGORY, "label");
            AddUpgrades(room, entity, (row, values) =>
            {
                AddStorage(row, values);
                row.gridSize = new Vector2(values.Int("gridRow"), values.Int("gridColumn"));
            });
            // AddUpgrades has to run first, since it creates this array. A room with 10 entries in
            // "upgradeInfo" gives 10, and the later count tables are asked for 10 rows.
            maxSecurityRoomLevel = room.upgradeCost.Length;
            room.unlockInfo = SecurityRoomUnlocks(entity);
            holder.AddSecurityRoom(room);
        }
    }

    /// <summary>
    /// Run before the security rooms, this would pass 0, which is not null and so does not bring in
    /// the entity's own levels.
    /// </summary>
    public void CreateRoomsFromGameInfo(GameInfoNode info, OWDataHolder holder) =>
        CreateSimpleItems<OWRoomModal>(info, Constants.ROOMS, "roomName", "XPGained", maxSecurityRoomLevel, holder.AddRoomsInfo);

    public void CreateSpecialRoomsFromGameInfo(GameInfoNode info, OWDataHolder holder) => CreateSimpleItems<OWSpecialRoomModal>(
        info, Constants.SPECIAL_ROOMS_CATEGORY, "roomName", "xpgained", maxSecurityRoomLevel, holder.AddSpecialRoomsInfo);

    /// <summary>
    /// The null makes the entity's own "levels" list size the count table, so this does not depend
    /// on the security rooms.
    /// </summary>
    public void CreatePortalsFromGameInfo(GameInfoNode info, OWDataHolder holder) =>
        CreateSimpleItems<OWPortalModel>(info, Constants.PORTALS_CATEGORY, "label", "XPGained", null, holder.AddPortalsInfo);

    public void CreateStaticObjectsFromGameInfo(GameInfoNode info, OWDataHolder holder) =>
        CreateSimpleItems<OWStaticObjModal>(info, Constants.DECORS, "label", "XPGained", null, holder.AddStaticObject);

    /// <summary>Items that cannot be upgraded.</summary>
    /// <param name="levels">Rows of the table of allowed counts; without it one for each of the entity's own levels.</param>
    private static void CreateSimpleItems<T>(GameInfoNode info, string categoryCode, string nameKey, string pointsKey, int? levels,
        Action<T> add) where T : BaseItemModal, new()
    {
        foreach (GameInfoNode entity in Entities(info, categoryCode))
        {
            T item = NewItem<T>(entity, categoryCode, nameKey);
            item.purchaseCost!.intel = entity.Int("itemCost");
            item.incomeReward!.points = entity.Int(pointsKey);
            item.upgradeCost = new UpgradeInfoModal?[EmptyUpgradeRows];
            // The "levels" list is read here only when no number was given, so entities sized by
            // the security room pass this line without one.
            item.unlockInfo = Unlocks(entity, levels ?? entity.List("levels").Count);
            add(item);
        }
    }

    public void CreateDefenceItemsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.DEFENCE_CATEGORY))
        {
            OWDefenseObjModal item = NewItem<OWDefenseObjModal>(entity, Constants.DEFENCE_CATEGORY, "label");
            item.storeLayout = entity.Text("storelayout");
            AddUpgrades(item, entity, (row, values) =>
            {
                AddFighting(row, values);
                // Read as a whole number here: "2.5" throws for a defence, while AddStorage
                // accepts it.
                row.hackTime = values.Int("HackTime");
                row.behaviour = values.Text("behaviour");
            });
            item.unlockInfo = Unlocks(entity, maxSecurityRoomLevel);
            AddUpgradeLimits(item.unlockInfo, entity, needsEveryLevel: false);
            holder.AddDefenceItems(item);
        }
    }

    public void CreateResourceObjectsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.RESOURCE_CATEGORY))
        {
            OWResourceObjModal item = NewItem<OWResourceObjModal>(entity, Constants.RESOURCE_CATEGORY, "label");
            item.storeLayout = entity.Text("storelayout");
            // Only 1 means premium; other whole numbers read as false, and a missing key throws.
            item.isPremiumResource = entity.Int("premium") == 1;
            AddUpgrades(item, entity, AddStorage);
            item.unlockInfo = Unlocks(entity, maxSecurityRoomLevel);
            // The count table must exist before the limits are written into its rows. When they
            // are not added, the loop below sets the next unlock level to 0, which stands for
            // never.
            if (!AddUpgradeLimits(item.unlockInfo, entity, needsEveryLevel: true))
            {
                foreach (UnlockInfoModal row in item.unlockInfo)
                    row.nextObjectUnlockLevel = 0;
            }
            holder.AddResourceObject(item);
        }
    }

    public void CreateGuardsFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode entity in Entities(info, Constants.GUARDS_CATEGORY))
        {
            OWGuardsModel guard = NewItem<OWGuardsModel>(entity, Constants.GUARDS_CATEGORY, "label");
            guard.storeLayout = entity.Text("storelayout");
            guard.enemyDeathbonus = entity.Int("deathreward");
            guard.searchTime = entity.Float("searchtime");
            guard.kickDamage = entity.Int("kickdamage");
            // Both spellings are in use.
            guard.hardModeKickDamage = entity.Has("kickdamge2") ? entity.Int("kickdamge2")
                : entity.Has("kickdamage2") ? entity.Int("kickdamage2") : 0;
            // AddFighting leaves recurringIncom unset, so a guard's rows have null there, not an
            // empty Cost.
            AddUpgrades(guard, entity, AddFighting);
            guard.unlockInfo = Unlocks(entity, maxSecurityRoomLevel);
            AddUpgradeLimits(guard.unlockInfo, entity, needsEveryLevel: true);
            holder.AddGuardInfo(guard);
        }
    }

    /// <summary>
    /// Creates both Cost objects, which the callers then fill without a null check. The description
    /// is not even looked up for a security room, so it may be missing there; "costmultiplier" may
    /// be empty, but its key must be present.
    /// </summary>
    private static T NewItem<T>(GameInfoNode entity, string categoryCode, string nameKey) where T : BaseItemModal, new() => new()
    {
        categoryCode = categoryCode,
        objectCode = entity.Text("code"),
        objectName = entity.Text(nameKey),
        objectDescription = categoryCode == Constants.SECURITY_ROOM_CATEGORY ? "" : entity.Text("description"),
        prefabName = entity.Text("prefabName"),
        costMultiplier = entity.FloatOrZero("costmultiplier"),
        activeStatus = true,
        purchaseCost = new Cost(),
        incomeReward = new Cost(),
        storeVisibility = entity.Int("visibilityState"),
    };

    /// <summary>
    /// Levels are numbered by their place in "upgradeInfo": the first entry becomes level 1. The
    /// callback adds what is particular to the category.
    /// </summary>
    private static void AddUpgrades(BaseItemModal item, GameInfoNode entity, Action<UpgradeInfoModal, GameInfoNode> addOwnValues)
    {
        List<GameInfoNode> levels = entity.List("upgradeInfo");
        item.upgradeCost = new UpgradeInfoModal?[levels.Count];
        for (int i = 0; i < levels.Count; i++)
        {
            var row = new UpgradeInfoModal
            {
                level = i + 1,
                repairCost = new Cost(),
                income = new Cost { points = levels[i].Int("XPGained") },
                resaleCost = new Cost(),
                upgradeCost = new Cost { intel = levels[i].Int("upgradeCost") },
                maxStorage = new Cost(),
                upgradeTime = levels[i].IntOrZero("upgradeTime"),
            };
            // Called once the row has its Cost objects, because AddStorage and AddFighting write
            // into maxStorage and repairCost.
            addOwnValues(row, levels[i]);
            item.upgradeCost[i] = row;
        }
        // Placing an item earns the points of its first level: with XPGained of 5, 8 and 12 the
        // reward is 5. Without levels "itemCost" is not read, and price and reward stay as NewItem
        // made them.
        if (item.upgradeCost is [{ } first, ..])
        {
            item.purchaseCost!.intel = entity.Int("itemCost");
            item.incomeReward!.points = first.income!.points;
        }
    }

    /// <summary>
    /// Shared by security rooms and resources. The hourly income gets its Cost here, as AddUpgrades
    /// does not create one.
    /// </summary>
    private static void AddStorage(UpgradeInfoModal row, GameInfoNode values)
    {
        row.maxStorage!.intel = values.Int("MaxCap");
        row.recurringIncom = new Cost { intel = values.Int("IntelRate") };
        row.hackTime = values.Float("HackTime");
    }

    /// <summary>
    /// Shared by defences and guards; the three keys are required at each level, and an empty value
    /// throws too.
    /// </summary>
    private static void AddFighting(UpgradeInfoModal row, GameInfoNode values)
    {
        row.damage = values.Int("Damage");
        row.health = values.Int("Health");
        row.repairCost!.intel = values.Int("RepairCost");
    }
}
