namespace Velbrand;

/// <summary>
/// A dark sheet over a room that the hero has not entered yet, from the middle of its lower edge upwards. It lets through just enough to show
/// that the building continues behind a door.
/// </summary>
public sealed class CoverRenderer : Renderer
{
    private const float Thickness = 0.93f, Wall = 2;

    public CoverRenderer() => Colour = RoomLayout.Void;

    public Vector2 Size { get; set; }

    /// <summary>
    /// The covers to the right. The wall between two of them, and the door in it, is dark until one of the rooms has been uncovered.
    /// </summary>
    public CoverRenderer[] Next { get; set; } = [];

    /// <summary>Gaps in the floor above, as from and to: the light of the room would show in them.</summary>
    public float[] Holes { get; set; } = [];

    public override Box Bounds => new(Min, Max + new Vector2(Wall, Wall));

    private Vector2 Min => Node.Place - new Vector2(Size.X / 2, 0);

    private Vector2 Max => Node.Place + new Vector2(Size.X / 2, Size.Y);

    protected override void Draw(QuadBatch quads)
    {
        Fill(quads, Min, Max, Colour.A);
        for (int i = 0; i + 1 < Holes.Length; i += 2)
            Fill(quads, new(Holes[i], Max.Y), new(Holes[i + 1], Max.Y + Wall), Colour.A);
        foreach (CoverRenderer next in Next)
            if (next is { IsRunning: true })
                Fill(quads, new(Max.X, MathF.Max(Min.Y, next.Min.Y)), new(next.Min.X, MathF.Min(Max.Y, next.Max.Y)), MathF.Min(Colour.A, next.Colour.A));
    }

    private void Fill(QuadBatch quads, Vector2 min, Vector2 max, float alpha)
    {
        if (alpha > 0)
            quads.Add(min, new Vector2(max.X, min.Y), max, new Vector2(min.X, max.Y), new Ink(Tint with { A = alpha * Thickness }));
    }
}
