namespace Velbrand.Engine;

/// <summary>A figure in a mirror behind it: further off, so smaller and higher up, beside it, and as dark as the glass.</summary>
public sealed class Reflection : Renderer
{
    private const float Size = 0.84f, Higher = 1.6f, Aside = 3.6f;

    private readonly FigureBrush brush = new() { Rim = FigureBrush.Moon with { A = 0.3f } };

    /// <summary>The figure in front of the mirror; null: nobody.</summary>
    public FigureRenderer? Of { get; set; }

    /// <summary>Where the mirror begins.</summary>
    public float Floor { get; set; }

    public override Box Bounds => Of is { Gone: false } figure ? figure.Bounds.Through(Way(figure)) : new(Node.Place, Node.Place);

    protected internal override void Draw(QuadBatch quads)
    {
        if (Of is not { Gone: false, IsRunning: true, Stance: { } stance } figure)
            return;
        Matrix3x2 sheet = FigureRenderer.Sheet(figure.Node) * Way(figure);
        brush.Draw(stance, quads, sheet, Size / PictureRenderer.UnitsPerWorld * MathF.Abs(figure.Node.WorldScale.Y), Ink);
    }

    private Matrix3x2 Way(FigureRenderer figure) =>
        new(Size, 0, 0, Size, figure.Node.Place.X * (1 - Size) + Aside, Floor * (1 - Size) + Higher);
}
