/*
 * Converts the palette between lists of items and JSON. LoadFromFile parses the built-in document
 * and casts the record to a store, which in turn casts each item; Save runs the opposite casts and
 * writes the text to the persistent files.
 */
namespace Velbrand;

/// <summary>The palette of the base builder: what can be put into a base.</summary>
public sealed class MBStoreModel
{
    private const string BuiltInDocument = "DataFiles/MBStoreItems";
    private const string SavedFile = "LocalDB/MBStoreItems.json";

    public List<MBItemModel> roomsList = [];
    public List<MBItemModel> propsList = [];
    public List<MBItemModel> charachters = [];

    /// <summary>
    /// The key "chracters" differs from the field's name and must stay the same in both casts, or
    /// the list is not found again.
    /// </summary>
    public static implicit operator JsonRecord(MBStoreModel store) => new JsonRecord()
        .Put("roomsList", store.roomsList.Select(item => (JsonRecord)item))
        .Put("propsList", store.propsList.Select(item => (JsonRecord)item))
        .Put("chracters", store.charachters.Select(item => (JsonRecord)item));

    public static explicit operator MBStoreModel(JsonRecord json) => new()
    {
        roomsList = [.. json.Records("roomsList").Select(item => (MBItemModel)item)],
        propsList = [.. json.Records("propsList").Select(item => (MBItemModel)item)],
        charachters = [.. json.Records("chracters").Select(item => (MBItemModel)item)],
    };

    public static MBStoreModel LoadFromFile() => (MBStoreModel)JsonRecord.Parse(World.Current.Resources.Load<string>(BuiltInDocument));

    public static void Save(MBStoreModel store) => GameFiles.Persistent.WriteText(SavedFile, ((JsonRecord)store).ToString());
}

public sealed class MBItemModel
{
    /// <summary>
    /// JSON holds the member's name, not its number, so renaming a member turns entries stored
    /// under the old name into None.
    /// </summary>
    public enum ElementType
    {
        None = 0,
        Room = 1,
        Prop = 2,
        Balcony = 3,
        Lift = 4,
        Staircase = 5,
        Enemy = 6,
    }

    public int id;
    public string name = "";
    public ElementType type;

    public static implicit operator JsonRecord(MBItemModel item) =>
        new JsonRecord().Put("id", item.id).Put("name", item.name).Put("type", item.type.ToString());

    /// <summary>
    /// "Lift" gives Lift, but "lift" gives None, because the parse heeds case.
    /// </summary>
    public static explicit operator MBItemModel(JsonRecord json) => new()
    {
        id = json.Int("id"),
        name = json.Text("name"),
        type = Enum.TryParse(json.Text("type"), out ElementType type) ? type : ElementType.None,
    };
}
