namespace Velbrand;

public sealed partial class OWDataRefiner
{
    public void CreatePvpLootValuesFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        var loot = new OWPvpModal();
        foreach (GameInfoNode entity in Entities(info, Constants.PVP_CATEGORY))
        {
            switch (entity.Text("code"))
            {
                case Constants.PVP_COMPUTERS:
                    loot.computersLootInfo = LootTable(entity, type: 1);
                    break;
                case Constants.PVP_SERVERS:
                    loot.serversLootinfo = LootTable(entity, type: 2);
                    break;
                case Constants.PVP_SECURITYROOM:
                    loot.securityRoomLootInfo = LootTable(entity, type: 3);
                    break;
                case Constants.PVP_PENALTY_SECURITYROOM:
                    loot.penaltyLoot = LootTable(entity, type: 4);
                    break;
            }
        }
        holder.AddLootInfo(loot);
    }

    public void CreatePvpSearchValuesFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode row in LastTable(info, Constants.SEARCH_COST_CODE))
        {
            holder.AddSearchCostInfo(new OWPVPSearchCostModal
            {
                securityRoomLevel = row.Int("Security_Room_Level"),
                searchCost = row.Int("Max_Cap"),
            });
        }
    }

    public void CreatePvpDeathBonusValuesFromGameInfo(GameInfoNode info, OWDataHolder holder)
    {
        foreach (GameInfoNode row in LastTable(info, Constants.DEATH_BONUS_CODE))
        {
            holder.AddDeathLootInfo(new OWPVPDeathModal
            {
                securityRoomLevel = row.Int("Security_Room_Level"),
                lootBonus = row.Int("Max_Cap"),
            });
        }
    }

    private static PvpLootInfoModal[] LootTable(GameInfoNode entity, int type) => [.. entity.List("lootTable").Select(row => new PvpLootInfoModal
    {
        intelCap = row.IntOrZero("Max_Cap"),
        objectLevel = row.Int("Security_Room_Level"),
        lootPercentage = row.IntOrZero("Loot_Percentage"),
        type = type,
    })];

    private static List<GameInfoNode> LastTable(GameInfoNode info, string code) =>
        Entities(info, Constants.PVP_CATEGORY).LastOrDefault(entity => entity.Text("code") == code)?.List("lootTable") ?? [];
}
