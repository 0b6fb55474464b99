/*
 * Saves a held item as the GridItemModel keys plus count and extraIDs. Reading fills a new item in
 * two passes, its own keys and then the base keys, which also sets isDamaged to false.
 */
namespace Velbrand;

/// <summary>A base item that the player holds, and how many of it.</summary>
public sealed class InventoryModel : GridItemModel
{
    private static readonly SavedForm<InventoryModel> Form = new SavedForm<InventoryModel>()
        .Int("count", i => ref i.count)
        .Texts("extraIDs", i => ref i.extraIDs);

    public int count = 1;
    public List<string> extraIDs = [];

    public static implicit operator JsonRecord(InventoryModel item) => Form.Write(item, GetBaseJson(item));

    public static explicit operator InventoryModel(JsonRecord json)
    {
        InventoryModel item = Form.Read(json, new InventoryModel());
        GetBaseModel(json, item);
        return item;
    }
}
