namespace Velbrand;

// The rim that shows that the hero can hide here.
public sealed partial class PlayerHider
{
    private static readonly Colour highlightColor = new(0, 1, 23 / 255f);

    private readonly List<Material> outlines = [];
    private bool highlighted;

    /// <summary>The hero stands in front of it.</summary>
    public bool Highlighted
    {
        get => highlighted;
        set
        {
            if (highlighted == value)
                return;
            highlighted = value;
            UpdateOutlines();
        }
    }

    private void FindOutlines()
    {
        foreach (Node part in Node.Children)
            if (part.Get<PictureRenderer>() is { } picture)
                outlines.Add(picture.Outline ??= new Material());
        if (outlines.Count == 0)
            Log.Write("material With Silhoutte Shader not found");
        UpdateOutlines();
    }

    private void UpdateOutlines()
    {
        bool isShown = highlighted && !playerInside;
        foreach (Material outline in outlines)
            (outline.Amount, outline.Colour) = isShown ? (0.2f, highlightColor) : (0, default);
    }
}
