namespace Velbrand;

/// <summary>A plain dark sheet over a room that nobody has seen yet, from the middle of its lower edge upwards.</summary>
public sealed class CoverRenderer : Renderer
{
    public CoverRenderer() => Colour = RoomLayout.Void;

    public Vector2 Size { get; set; }

    public override Box Bounds => new(Node.Place - new Vector2(Size.X / 2, 0), Node.Place + new Vector2(Size.X / 2, Size.Y));

    protected override void Draw(QuadBatch quads)
    {
        if (Colour.A <= 0)
            return;
        var (min, max) = (Bounds.Min, Bounds.Max);
        quads.Add(min, new Vector2(max.X, min.Y), max, new Vector2(min.X, max.Y), Ink);
    }
}
