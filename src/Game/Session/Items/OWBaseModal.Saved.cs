/*
 * Maps categoryCode, objectCode and ID to saved keys, as a base that a larger form can extend;
 * GetBaseModel fills the model passed in and returns nothing.
 */
namespace Velbrand;

public partial class OWBaseModal
{
    private static readonly SavedForm<OWBaseModal> BaseForm = new SavedForm<OWBaseModal>()
        .Text("categoryCode", m => ref m.categoryCode)
        .Text("objectCode", m => ref m.objectCode)
        .Long("ID", m => ref m.ID);

    /// <summary>The first keys of every saved entry.</summary>
    public static JsonRecord GetBaseJson(OWBaseModal model) => BaseForm.Write(model);

    public static void GetBaseModel(JsonRecord json, OWBaseModal model) => BaseForm.Read(json, model);
}
