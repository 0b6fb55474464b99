namespace Velbrand;

/// <summary>The red line from a gun to its target.</summary>
internal sealed class AimLine
{
    public const int UsualOrder = 32;

    private const float Width = 0.2f;

    public static readonly Colour Danger = new(1, 0, 0);

    private readonly LineRenderer line;

    public AimLine(Colour colour, Material? material = null, int order = UsualOrder)
    {
        line = new Node("aim").Add<LineRenderer>();
        if (material is not null)
            line.Material = material;
        (line.SortingLayer, line.Order, line.StartWidth, line.EndWidth, line.Colour) = (SortingLayer.UI, order, Width, Width, colour);
    }

    public Node Node => line.Node;

    /// <summary>How clearly the line is seen where it begins, from 0 to 1.</summary>
    public float Start
    {
        init => line.Gradient = value < 1 ? new() { Alphas = { new(0, value), new(1, 1) } } : null;
    }

    public void Show(Vector2 from, Vector2 to) => line.Set(from, to);

    public void Remove() => line.Node.Destroy();
}
