/*
 * Ties the saved keys "type" and "count" to the fields through one form, used both to write a
 * blueprint entry and to read it into a new object.
 */
namespace Velbrand;

/// <summary>Blueprints of one kind that the player holds.</summary>
public partial class BluePrintModel
{
    private static readonly SavedForm<BluePrintModel> Form = new SavedForm<BluePrintModel>()
        .Name("type", b => ref b.type)
        .Int("count", b => ref b.count);

    public BluePrintType type;
    public int count;

    public static JsonRecord GetBaseJson(BluePrintModel bluePrint) => Form.Write(bluePrint);

    public static BluePrintModel GetBaseModel(JsonRecord json) => Form.Read(json, new BluePrintModel());
}
