namespace Velbrand;

/// <summary>A collection: the things that belong to it and what the full set pays.</summary>
public sealed class CollectibleCategoryModal
{
    public CollectibleObjectModal[] collectebles = [];
    public string collectibleName = "";
    public string collectibleCatCode = "";
    /// <summary>Intel for the full set.</summary>
    public int reward;

    /// <summary>Without effect: the player's session remembers which full sets were paid.</summary>
    public bool isCompleted;
}

public partial class CollectibleObjectModal
{
    public string collectibleCode = "";
    public string collectibleName = "";
    public int collectCount;
}
