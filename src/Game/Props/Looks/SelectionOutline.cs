namespace Velbrand;

/// <summary>
/// The green rim around what the hero can use where he stands. It lies behind all pictures of the object, so that only its shape as a
/// whole has one.
/// </summary>
public sealed class SelectionOutline
{
    private const float Width = 0.2f;

    public static readonly Colour highlightColor = new(0, 1, 23 / 255f);

    private readonly List<Node> rims = [];

    /// <param name="shape">Its pictures, those of hidden parts too.</param>
    public SelectionOutline(Node shape)
    {
        foreach (var picture in shape.GetAllBelow<PictureRenderer>(hidden: true))
            rims.Add(Behind(picture));
        if (rims.Count == 0)
            Log.Write("material With Silhoutte Shader not found");
    }

    public void Show(bool status)
    {
        foreach (var rim in rims)
            rim.Active = status;
    }

    /// <summary>The same picture once more, one order lower; it moves and vanishes with it.</summary>
    private static Node Behind(PictureRenderer picture)
    {
        var rim = new Node("rim", picture.Node) { Layer = picture.Node.Layer, Active = false };
        var copy = rim.Add<PictureRenderer>();
        (copy.Sprite, copy.Size, copy.Order, copy.SortingLayer) = (picture.Sprite, picture.Size, picture.Order - 1, picture.SortingLayer);
        copy.Outline = new Material { Amount = Width, Colour = highlightColor };
        return rim;
    }
}
