namespace Velbrand;

/// <summary>The icons over people, each at the place that the template marks.</summary>
internal static class ActionIcons
{
    private const string Template = "Prefabs/DevPrefabs/ActionIcon_Anim", Pictures = "Sprites/sp_icons/";

    /// <summary>Hidden at first; showing and hiding works on its parent.</summary>
    public static Clickable Create(Clickable place, ClickableType type, string spriteName)
    {
        Resources resources = place.World.Resources;
        Node root = resources.Load<Template>(Template)!.Build(parent: place.Node.Parent);
        root.Name = "newTriggerIcon";
        root.LocalPosition = place.Node.LocalPosition;
        root.Active = false;
        Clickable icon = root.Find("AnimObject")!.Get<Clickable>()!;
        icon.Node.Name = place.Node.Name;
        icon.clickType = type;
        icon.iconSprite?.Get<PictureRenderer>()?.Sprite = resources.Load<Sprite>(Pictures + spriteName);
        return icon;
    }
}
