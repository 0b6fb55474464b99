namespace Velbrand;

/// <summary>A collection: the things that belong to it and what the full set pays.</summary>
public sealed class CollectibleCategoryModal
{
    public CollectibleObjectModal[] collectebles = [];
    public string collectibleName = "";
    public string collectibleCatCode = "";
    /// <summary>Intel for the full set.</summary>
    public int reward;

    /// <summary>The full set was paid. Only earlier versions set this; now the player's session remembers it.</summary>
    public bool isCompleted;
}

public partial class CollectibleObjectModal
{
    public string collectibleCode = "";
    public string collectibleName = "";
    public int collectCount;
}
