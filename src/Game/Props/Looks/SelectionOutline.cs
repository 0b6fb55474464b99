namespace Velbrand;

/// <summary>
/// The outline around a thing that the hero can use where he stands, or hack through his glasses. It is behind all pictures of the object, so
/// that only its shape as a whole has one.
/// </summary>
public sealed class SelectionOutline
{
    private const float Width = 0.2f;

    public static readonly Colour highlightColor = new(0, 1, 23 / 255f);

    private readonly List<Node> rims = [];
    private readonly Material outline = new() { Amount = Width, Colour = highlightColor };

    /// <param name="shape">The object, including its hidden parts.</param>
    public SelectionOutline(Node shape)
        : this(shape.GetAllBelow<PictureRenderer>(hidden: true))
    {
    }

    public SelectionOutline(IEnumerable<PictureRenderer> pictures)
    {
        foreach (PictureRenderer picture in pictures)
            rims.Add(Behind(picture));
        if (rims.Count == 0)
            Log.Write("material With Silhoutte Shader not found");
    }

    /// <summary>Green unless another colour is set.</summary>
    public Colour Colour
    {
        set => outline.Colour = value;
    }

    public void Show(bool status)
    {
        foreach (Node rim in rims)
            rim.Active = status;
    }

    /// <summary>For cameras that show only some things.</summary>
    public void MoveTo(Layer layer)
    {
        foreach (Node rim in rims)
            rim.Layer = layer;
    }

    /// <summary>The same picture once more, one order lower; it moves and vanishes with it.</summary>
    private Node Behind(PictureRenderer picture)
    {
        var rim = new Node("rim", picture.Node) { Layer = picture.Node.Layer, Active = false };
        PictureRenderer copy = rim.Add<PictureRenderer>();
        (copy.Sprite, copy.Size, copy.Order, copy.SortingLayer) = (picture.Sprite, picture.Size, picture.Order - 1, picture.SortingLayer);
        copy.Outline = outline;
        return rim;
    }
}
