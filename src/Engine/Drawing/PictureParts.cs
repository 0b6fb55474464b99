namespace Velbrand.Engine;

/// <summary>
/// Shows a picture that is drawn in parts: each becomes an object of its name below this one, with the point about which it turns as
/// its place, so that animations and code can move, turn and hide it. A part's object may stand in the document already, to carry
/// more than a picture; an object that is called like a marked point of the drawing, "muzzle", is put there.
/// </summary>
public sealed class PictureParts : Component
{
    private readonly List<PictureRenderer> pictures = [];

    /// <summary>"Art/devices/camera"</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Sorting order of all parts; later parts of the drawing cover earlier ones.</summary>
    public int Order { get; set; }

    /// <summary>One for each part, hidden ones too.</summary>
    public IReadOnlyList<PictureRenderer> Pictures => pictures;

    public override void Created()
    {
        if (Sprite is not { } drawn)
            return;
        foreach (SpritePart part in drawn.Parts)
            if (part.Sprite.Page is not null)
                Show(part);
        if (drawn.Parts.Count == 0)
            Put(Node.GetOrAdd<PictureRenderer>(), drawn);
        foreach ((string name, Vector2 point) in drawn.Marks)
            if (Below(Node, name) is { } marked)
                marked.Place = Node.ToWorld(InWorld(point));
    }

    private void Show(SpritePart part)
    {
        Node? own = part.Name == "" ? null : Below(Node, part.Name);
        own ??= new(part.Name, Node);
        own.Layer = Node.Layer;
        own.Position = new(Node.ToWorld(InWorld(part.Pivot)), Node.Position.Z);
        Put(own.GetOrAdd<PictureRenderer>(), part.Sprite.Around(part.Pivot));
        if (part.IsHidden)
            own.Active = false;
    }

    private void Put(PictureRenderer picture, Sprite sprite)
    {
        (picture.Sprite, picture.Order) = (sprite, Order);
        pictures.Add(picture);
    }

    private static Vector2 InWorld(Vector2 drawn) => new Vector2(drawn.X, -drawn.Y) / PictureRenderer.UnitsPerWorld;

    private static Node? Below(Node node, string name)
    {
        foreach (Node child in node.Children)
        {
            Node? found = child.Name == name ? child : Below(child, name);
            if (found is not null)
                return found;
        }
        return null;
    }
}
