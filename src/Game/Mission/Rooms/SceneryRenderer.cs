namespace Velbrand;

/// <summary>Draws a part of a level that never moves: many pictures as one.</summary>
public sealed class SceneryRenderer : Renderer
{
    private SceneryPiece[] pieces = [];
    private Box bounds;

    /// <summary>Sets what it shows, back to front, in places relative to its object.</summary>
    public void Show(IReadOnlyList<SceneryPiece> scenery)
    {
        pieces = [.. scenery];
        if (pieces.Length == 0)
            return;
        bounds = new(new(pieces.Min(static p => p.Place.X0), pieces.Min(static p => p.Place.Y0)),
            new(pieces.Max(static p => p.Place.X1), pieces.Max(static p => p.Place.Y1)));
    }

    public override Box Bounds => new(bounds.Min + Node.Place, bounds.Max + Node.Place);

    protected override void Draw(QuadBatch quads)
    {
        Vector2 home = Node.Place;
        foreach (ref readonly SceneryPiece piece in pieces.AsSpan())
        {
            (float x0, float y0, float x1, float y1) = (piece.Place.X0 + home.X, piece.Place.Y0 + home.Y, piece.Place.X1 + home.X, piece.Place.Y1 + home.Y);
            // What surrounds a building is one piece of scenery from end to end.
            if (!quads.Sees(new(x0, y0), new(x1, y1)))
                continue;
            var ink = new Ink(piece.Colour);
            if (piece.Sprite is not { Page: { } page } sprite)
            {
                quads.Add(new(x0, y0), new(x1, y0), new Vector2(x1, y1), new(x0, y1), ink);
                continue;
            }
            Vector2 first = new(sprite.X, sprite.Y), size = new(sprite.Width, sprite.Height);
            quads.Add(page, new(x0, y1), new(x1, y0), first + size * new Vector2(piece.Part.X, piece.Part.Y),
                first + size * new Vector2(piece.Part.Z, piece.Part.W), Matrix3x2.Identity, ink);
        }
    }
}
