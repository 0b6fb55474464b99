namespace Velbrand;

/// <summary>The card of an item in the player's base.</summary>
public sealed class ProfileBaseItem : Component
{
    private const string Icons = "Sprites/Store_Icons/", Unknown = "Sprites/UpgradeScreen/vq_icon", Rooms = "oc4";

    public Label itemCount = null!;
    public Image itemImage = null!;

    public void SetUI(string itemCode, string count, string categoryCode)
    {
        itemCount.Text = count;
        itemImage.Sprite = GetImageFor(categoryCode, itemCode);
    }

    public Sprite? GetImageFor(string categoryCode, string objectCode) => IconOf(categoryCode, objectCode);

    /// <summary>The item's own picture, the one of its kind, or a general one.</summary>
    internal static Sprite? IconOf(string categoryCode, string objectCode)
    {
        foreach (string path in (string[])[$"{Icons}{(categoryCode == Rooms ? "Rooms/" : "")}{objectCode}_1", $"{Icons}{categoryCode}_1"])
        {
            if (World.Current.Resources.Load<Sprite>(path) is { } icon)
                return icon;
            Log.Write($"IMAGE NOT FOUND FOR {objectCode} -- {categoryCode}");
        }
        return World.Current.Resources.Load<Sprite>(Unknown);
    }
}
