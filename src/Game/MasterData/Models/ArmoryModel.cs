namespace Velbrand;

/// <summary>A weapon or gadget. The same record also carries what belongs to an owned copy.</summary>
public partial class ArmoryModel : OWBaseModal
{
    /// <summary>Player level from which it can be bought.</summary>
    public int unlockLevel;
    public int weaponCost;
    /// <summary>Rounds: what it comes with in the catalogue, what is left in an owned copy.</summary>
    public int ammoCount;
    public int usedAmmoCount;
    /// <summary>The raised price of the next refill; 0: the usual price.</summary>
    public int lastAmmoCost;
    /// <summary>Server time at which that price was set.</summary>
    public long ammoTimeStamp;
    /// <summary>1 shown in the armory, 0 hidden.</summary>
    public int visibilityState;
    /// <summary>Account level whose reward it is; 0 for none.</summary>
    public int availableAtLevelNo;
    public int armourHealth;
    public BluePrintModel.BluePrintType bluePrintType;
    /// <summary>Entry i is weapon level i + 1.</summary>
    public ArmoryLevelData[] armoryLevelData = [];
}
