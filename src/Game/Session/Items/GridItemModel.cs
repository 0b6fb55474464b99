namespace Velbrand;

/// <summary>An item placed in the player's base.</summary>
public class GridItemModel
{
    private static readonly SavedForm<GridItemModel> BaseForm = new SavedForm<GridItemModel>()
        .Text("assetName", i => ref i.assetName)
        .Text("categoryCode", i => ref i.categoryCode)
        .Text("objectCode", i => ref i.objectCode)
        .Long("timestamp", i => ref i.timestamp)
        .Long("upgradeTimeStamp", i => ref i.upgradeTimeStamp)
        .Int("objectLevel", i => ref i.objectLevel)
        .Long("ID", i => ref i.ID)
        .Flag("isPurchased", i => ref i.isPurchased)
        .Flag("isDamaged", i => ref i.isDamaged)
        .Vector("position", i => ref i.position)
        .Vector("gridPosition", i => ref i.gridPosition);

    /// <summary>Name of the item's object template.</summary>
    public string assetName = "";
    public string categoryCode = "";
    public string objectCode = "";
    /// <summary>When it was placed and last upgraded.</summary>
    public long timestamp;
    public long upgradeTimeStamp;
    public int objectLevel = 1;
    public long ID;
    public bool isPurchased;
    /// <summary>Never saved as true: the end of a raid repairs everything.</summary>
    public bool isDamaged;
    public Vector3 position;
    public Vector3 gridPosition;
    public long previouslyRemainedIntel;
    public long collectiblePvpReward;
    public long noncollectiblePvpReward;

    public static JsonRecord GetBaseJson(GridItemModel item) => BaseForm.Write(item).Put("isDamaged", false);

    public static void GetBaseModel(JsonRecord json, GridItemModel item)
    {
        BaseForm.Read(json, item);
        item.isDamaged = false;
    }
}
