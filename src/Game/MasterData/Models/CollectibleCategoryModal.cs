namespace Velbrand;

/// <summary>A collection: the things that belong to it and what the full set pays.</summary>
public sealed class CollectibleCategoryModal
{
    public CollectibleObjectModal[] collectebles = [];
    public string collectibleName = "";
    public string collectibleCatCode = "";
    /// <summary>Intel for the full set.</summary>
    public int reward;

    /// <summary>Set by earlier versions only, when the full set was paid. The player's session knows it now.</summary>
    public bool isCompleted;
}

public partial class CollectibleObjectModal
{
    public string collectibleCode = "";
    public string collectibleName = "";
    public int collectCount;
}
