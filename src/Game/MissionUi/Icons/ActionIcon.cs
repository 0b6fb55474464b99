namespace Velbrand;

/// <summary>An icon over a thing in the world.</summary>
public sealed class ActionIcon
{
    private const string Template = "Prefabs/DevPrefabs/ActionIcon_Anim", Pictures = "Sprites/sp_icons/";

    private readonly Node root;

    private ActionIcon(Node root, Clickable target) => (this.root, Target) = (root, target);

    public Clickable Target { get; }

    /// <summary>The zone that a finger has to hit.</summary>
    public Vector2 Size
    {
        get => Target.Node.Get<BoxCollider>()?.Size ?? default;
        set => Target.Node.Get<BoxCollider>()?.Size = value;
    }

    /// <param name="place">Relative to the parent. The icon is readable even below a mirrored one.</param>
    public static ActionIcon? CreateButton(Node parent, Vector3 place, ClickableType type, string picture, Action<Node> tapped)
    {
        Resources resources = parent.World.Resources;
        if (resources.Load<Template>(Template)?.Build(parent: parent, configure: static node => node.Active = false) is not { } root)
            return null;
        root.Name = "Icon";
        root.LocalPosition = place;
        Facing.PutUpright(root);
        Clickable target = root.Find("AnimObject")!.Get<Clickable>()!;
        target.clickType = type;
        target.iconSprite?.Get<PictureRenderer>()?.Sprite = resources.Load<Sprite>(Pictures + picture);
        target.OnClick += tapped;
        return new ActionIcon(root, target);
    }

    /// <param name="isForButton">The action button may offer it too.</param>
    public void CheckAndEnableButton(bool status, bool isForButton = true)
    {
        if (root.Gone)
            return;
        if (root.Active != status)
            root.Active = status;
        Target.IsForButton = isForButton;
    }

    public void Destroy()
    {
        CheckAndEnableButton(false);
        root.Destroy();
    }
}
