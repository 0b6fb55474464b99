namespace Velbrand;

/// <summary>What every entry of the catalogue has: its codes, its texts, its price and how the store shows it.</summary>
public partial class OWBaseModal
{
    public string categoryCode = "";
    public string objectCode = "";
    public string objectName = "";
    public string objectDescription = "";
    public bool activeStatus;
    /// <summary>Object template of the entry; for a campaign level the name of its layout.</summary>
    public string prefabName = "";
    public Cost? purchaseCost;
    public Cost? incomeReward;
    public int objectLevel = 1;
    /// <summary>Copies the player may still place.</summary>
    public int availableObjCount;
    /// <summary>Raises the price with each copy owned; 0 keeps it.</summary>
    public float costMultiplier;
    public float damageValue;
    public int storeVisibility;
    /// <summary>Identity of a placed copy.</summary>
    public long ID;
    public string storeLayout = "";
    public bool isPremiumResource;
}
