namespace Velbrand;

/// <summary>An entry for something in a base, with tables of its upgrades and of how many the player may own.</summary>
public abstract class BaseItemModal : OWBaseModal
{
    /// <summary>One row for each item level. Items without upgrades have rows that are null.</summary>
    public UpgradeInfoModal?[] upgradeCost = [];
    public UnlockInfoModal[] unlockInfo = [];
}

public sealed class OWSecurityRoomModal : BaseItemModal;

public sealed class OWRoomModal : BaseItemModal;

public sealed class OWSpecialRoomModal : BaseItemModal;

/// <summary>Lifts, stairs and balconies.</summary>
public sealed class OWPortalModel : BaseItemModal;

/// <summary>Decor.</summary>
public sealed class OWStaticObjModal : BaseItemModal;

/// <summary>Cameras, sentry guns, wall turrets and lasers.</summary>
public sealed class OWDefenseObjModal : BaseItemModal;

/// <summary>Computers and servers.</summary>
public sealed class OWResourceObjModal : BaseItemModal
{
    public int repairTime;
    public int upgradeTime;
}

/// <summary>A kind of guard; the upgrade rows hold health and damage of each guard level.</summary>
public sealed class OWGuardsModel : BaseItemModal
{
    /// <summary>Reward for killing the guard.</summary>
    public int enemyDeathbonus;
    /// <summary>Seconds the guard searches before he gives up.</summary>
    public float searchTime;
    public int kickDamage;
    public int hardModeKickDamage;
}
