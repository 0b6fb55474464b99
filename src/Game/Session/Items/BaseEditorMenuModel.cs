namespace Velbrand;

/// <summary>An entry in the list of the player's bases.</summary>
public sealed class BaseEditorMenuModel
{
    public bool isPublished;
    public int baseID;

    public BaseEditorMenuModel(string? text)
    {
        var json = JsonRecord.Parse(text ?? "{}");
        isPublished = json.Flag("isPublished");
        baseID = json.Int("baseID");
    }
}
