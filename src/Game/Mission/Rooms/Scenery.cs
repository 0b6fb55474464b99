namespace Velbrand;

/// <summary>A picture of a room, cut to its visible part.</summary>
/// <param name="Sprite">Null: a plain colour.</param>
/// <param name="Place">Its place in the world.</param>
/// <param name="Part">Which part of the sprite's pixels that is, from 0 to 1: left, top, right, bottom; left greater than right: mirrored.</param>
public readonly record struct SceneryPiece(Sprite? Sprite, Patch Place, Vector4 Part, Colour Colour);

/// <summary>Collects pieces in the order in which they are drawn.</summary>
internal sealed class Scenery
{
    /// <summary>Furniture is a little darker, so that usable things stand out.</summary>
    private static readonly Colour dimmed = new(0xC4 / 255f, 0xCA / 255f, 0xD6 / 255f);

    private const float Unit = 40;

    private Patch window = Patch.Everywhere;

    public List<SceneryPiece> Pieces { get; private set; } = [];

    public List<SceneryPiece> Take()
    {
        List<SceneryPiece> taken = Pieces;
        Pieces = [];
        return taken;
    }

    /// <summary>Lays things of which only the part inside an area is visible.</summary>
    public void Within(in Patch area, Action lay)
    {
        Patch before = window;
        window = window.Cut(area);
        lay();
        window = before;
    }

    public void Fill(in Patch area, Colour colour)
    {
        Patch seen = area.Cut(window);
        if (!seen.IsEmpty)
            Pieces.Add(new(null, seen, default, colour));
    }

    /// <param name="width">Stretches it; negative mirrors it about its origin.</param>
    public void Lay(Sprite sprite, float x, float y, float width = 1, float height = 1, float opacity = 1, bool dim = false)
    {
        Vector2 corner = sprite.Corner / Unit, extent = sprite.Extent / Unit;
        float from = x + corner.X * width, to = x + (corner.X + extent.X) * width, top = y - corner.Y * height;
        var whole = new Patch(MathF.Min(from, to), top - extent.Y * height, MathF.Max(from, to), top);
        Patch seen = whole.Cut(window);
        if (seen.IsEmpty || sprite.Page is null)
            return;

        float left = (seen.X0 - whole.X0) / (whole.X1 - whole.X0), right = (seen.X1 - whole.X0) / (whole.X1 - whole.X0);
        if (width < 0)
            (left, right) = (1 - left, 1 - right);
        float up = (whole.Y1 - seen.Y1) / (whole.Y1 - whole.Y0), down = (whole.Y1 - seen.Y0) / (whole.Y1 - whole.Y0);
        Colour colour = (dim ? dimmed : Colour.White) with { A = opacity };
        Pieces.Add(new(sprite, seen, new(left, up, right, down), colour));
    }
}
