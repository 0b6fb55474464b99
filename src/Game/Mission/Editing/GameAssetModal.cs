namespace Velbrand;

/// <summary>What is in a level, and where.</summary>
public sealed class GameAssetModal
{
    public GameSessionAsset[] LevelAssets = [];
    public string selectedLevelName = "";

    /// <summary>Records the level in the scene.</summary>
    public void LoadAssetsData()
    {
        if (EditedLevel.Layout is not { } layout)
            return;
        selectedLevelName = layout.Name;
        LevelAssets = [.. layout.Find("LevelAssets")?.Children.Select(Describe) ?? []];
    }

    public static string GetProperAssetName(string name) => EditedLevel.WithoutNumber(name);

    /// <summary>The template of a thing in the recorded level; empty where its layout has no templates of its own.</summary>
    public string GetPathForLevel(string assetName) => selectedLevelName switch
    {
        "Factory_unit(Clone)" or "WareHouseLevel(Clone)" or "Combat_Level1(Clone)" => "Prefabs/WH1/" + assetName,
        "Velbrand_Base(Clone)" or "VB_Base2(Clone)" or "Stealth_Level1(Clone)" => "Prefabs/RZ1/" + assetName,
        _ => "",
    };

    private GameSessionAsset Describe(Node thing)
    {
        string name = GetProperAssetName(thing.Name);
        return new() { objectName = name, position = thing.LocalPosition, rotation = thing.LocalRotation, scale = thing.Scale, path = GetPathForLevel(name) };
    }
}
