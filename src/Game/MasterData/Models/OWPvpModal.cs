namespace Velbrand;

/// <summary>What a raid can take, by what was robbed.</summary>
public sealed class OWPvpModal
{
    public PvpLootInfoModal[]? computersLootInfo;
    public PvpLootInfoModal[]? serversLootinfo;
    public PvpLootInfoModal[]? securityRoomLootInfo;
    public PvpLootInfoModal[]? penaltyLoot;
}

public sealed class PvpLootInfoModal
{
    /// <summary>Level of the robbed security room.</summary>
    public int objectLevel;
    public int lootPercentage;
    public int intelCap;
    /// <summary>1 computers, 2 servers, 3 security room, 4 penalty.</summary>
    public int type;
}

public sealed class OWPVPSearchCostModal
{
    public int securityRoomLevel;
    public int searchCost;
}

public sealed class OWPVPDeathModal
{
    public int securityRoomLevel;
    public int lootBonus;
}
