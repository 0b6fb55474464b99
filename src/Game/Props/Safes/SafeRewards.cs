namespace Velbrand;

/// <summary>Ammunition that a safe or a guard leaves to the hero. "o94" are charges of his glasses.</summary>
public sealed class CollectibleSafeAmmoReward
{
    public int count;
    public string objectCode = "";
}

public sealed class CollectibleSafeBluePrintReward
{
    public int count;
    public BluePrintModel.BluePrintType type;
}
