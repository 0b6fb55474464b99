namespace Velbrand;

/// <summary>The icons over guards, devices, and whatever else the hero need not stand at.</summary>
internal static class ActionIcons
{
    private const string Template = "Prefabs/DevPrefabs/ActionIcon_Anim", Pictures = "Sprites/sp_icons/";

    /// <summary>Hidden at first. Readable even over something mirrored.</summary>
    /// <param name="place">Relative to the thing.</param>
    public static Clickable Over(Node thing, Vector3 place, ClickableType type, string picture, Action<Node> tapped)
    {
        Clickable icon = Create(thing, place, type, picture);
        icon.OnClick += tapped;
        Facing.PutUpright(icon.Node.Parent!);
        return icon;
    }

    /// <summary>The icon over a person, where his template marks its place.</summary>
    public static Clickable Create(Clickable mark, ClickableType type, string picture)
    {
        Clickable icon = Create(mark.Node.Parent!, mark.Node.LocalPosition, type, picture);
        icon.Node.Name = mark.Node.Name;
        return icon;
    }

    /// <summary>Shows the icon with all that belongs to it, or hides it.</summary>
    public static void Show(this Clickable icon, bool isShown)
    {
        if (!icon.Gone)
            icon.Node.Parent!.Active = isShown;
    }

    private static Clickable Create(Node parent, Vector3 place, ClickableType type, string picture)
    {
        Resources resources = parent.World.Resources;
        Node root = resources.Load<Template>(Template)!.Build(parent: parent, configure: static node => node.Active = false);
        root.LocalPosition = place;
        Clickable icon = root.Find("AnimObject")!.Get<Clickable>()!;
        icon.clickType = type;
        icon.iconSprite?.Get<PictureRenderer>()?.Sprite = resources.Load<Sprite>(Pictures + picture);
        return icon;
    }
}
