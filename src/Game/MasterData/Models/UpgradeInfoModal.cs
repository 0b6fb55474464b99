namespace Velbrand;

/// <summary>One level of a base item: what it costs and what it does.</summary>
public sealed class UpgradeInfoModal : ILevelRow
{
    public int level;
    public Cost? repairCost;
    public Cost? income;
    public Cost? resaleCost;
    /// <summary>Price of the upgrade to this level.</summary>
    public Cost? upgradeCost;
    /// <summary>Intel the item can store. The security room's raises the player's cap.</summary>
    public Cost? maxStorage;
    /// <summary>Intel made in an hour; null for defences and guards.</summary>
    public Cost? recurringIncom;
    public int damage;
    public int health;
    public float hackTime;
    public string behaviour = "";
    public int upgradeTime;
    /// <summary>Size of the base at this level of the security room: x rows, y columns.</summary>
    public Vector2 gridSize;

    int ILevelRow.Level => level;
}
