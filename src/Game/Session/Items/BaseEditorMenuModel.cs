namespace Velbrand;

/// <summary>What the list of the player's bases shows of one.</summary>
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
