namespace Velbrand;

/// <summary>What a weapon does and costs at one of its levels. Chances are percent.</summary>
public sealed class ArmoryLevelData
{
    public int ammoCost;
    /// <summary>Rounds a mission starts with.</summary>
    public int ammoUseLimit;
    public int ammoMaxStorage;
    public int damage;
    public int armourHealth;
    /// <summary>Damage against particular kinds of guard.</summary>
    public DamageData[] damageData = [];
    public int upgradeCost;
    public int bluePrints;
    public string behaviour = "";
    /// <summary>Energy that carrying it takes.</summary>
    public int energy;
    public int attack;
    public int defence;
    public int stealth;
    public int criticalChance;
    public int criticalDamage;
    public int stunChance;
    public int stunDuration;
    public int missChance;
    public int missDuration;
    public int evasion;
}

public sealed class DamageData
{
    public string enemyObjectCode = "";
    public int damage;
}
