namespace Velbrand;

/// <summary>The red line from a gun to what it would hit.</summary>
internal sealed class AimLine
{
    private const int Order = 32;
    private const float Width = 0.2f;

    private static readonly Colour danger = new(1, 0, 0);

    private readonly LineRenderer line;

    /// <param name="fades">It is faint where it begins.</param>
    public AimLine(bool fades = false, Material? material = null, int order = Order)
    {
        line = new Node("aim").Add<LineRenderer>();
        if (material is not null)
            line.Material = material;
        (line.SortingLayer, line.Order, line.StartWidth, line.EndWidth, line.Colour) = (SortingLayer.UI, order, Width, Width, danger);
        if (fades)
            line.Gradient = new() { Alphas = { new(0, 0.1f), new(1, 1) } };
    }

    public Node Node => line.Node;

    public void Show(Vector2 from, Vector2 to) => line.Set(from, to);

    public void Remove() => line.Node.Destroy();
}
