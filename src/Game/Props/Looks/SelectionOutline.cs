namespace Velbrand;

/// <summary>The green rim around what the hero can use where he stands. Every picture of the object has it, or none.</summary>
public sealed class SelectionOutline
{
    private const float Width = 0.2f;

    public static readonly Colour highlightColor = new(0, 1, 23 / 255f);

    private readonly List<Material> rims = [];

    /// <param name="shape">Its pictures, those of hidden parts too.</param>
    public SelectionOutline(Node shape)
    {
        foreach (var picture in shape.GetAllBelow<PictureRenderer>(hidden: true))
            rims.Add(picture.Outline ??= new Material());
        if (rims.Count == 0)
            Log.Write("material With Silhoutte Shader not found");
        Show(false);
    }

    public void Show(bool status)
    {
        foreach (var rim in rims)
            (rim.Amount, rim.Colour) = status ? (Width, highlightColor) : (0, Colour.Clear);
    }
}
