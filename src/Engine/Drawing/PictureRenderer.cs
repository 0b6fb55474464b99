namespace Velbrand.Engine;

/// <summary>
/// Shows one picture in the world, with its own origin at the object's place. A picture with a border is stretched like a panel:
/// its edges keep their width.
/// </summary>
public sealed class PictureRenderer : Renderer
{
    /// <summary>Units of a drawing to one unit of the world.</summary>
    public const float UnitsPerWorld = 40;

    public Sprite? Sprite { get; set; }

    /// <summary>Width and height in the world to which the sheet is stretched; 0 = as it was drawn. The origin keeps its place on it.</summary>
    public Vector2 Size { get; set; }

    /// <summary>A wall or door: it hides what stands deeper, whatever its order.</summary>
    public bool Closed { get; set; }

    /// <summary>With its own fill: a bar's right edge is where the bar ends.</summary>
    public override Box Bounds
    {
        get
        {
            if (Sprite is not { } sprite)
                return new(Node.Place, Node.Place);
            if (IsPlain)
                return new Box(sprite.Corner, sprite.Corner + sprite.Extent).Through(Place(sprite, default));
            (Vector2 min, Vector2 max) = FilledPart(sprite);
            Vector2 size = DrawnSize(sprite);
            return new Box(min * size, max * size).Through(Place(sprite, size));
        }
    }

    /// <summary>Whether it is drawn just as it is, as nearly all pictures are.</summary>
    private bool IsPlain => IsUsual && Size == default;

    protected internal override void Draw(QuadBatch quads)
    {
        Ink ink = Ink;
        if (Sprite is not { Page: { } page } sprite || ink.IsClear)
            return;
        if (Outline is { Amount: > 0, Colour.A: > 0 } outline)
            DrawOutline(quads, sprite, outline);
        quads.Closed = Closed;
        if (IsPlain)
        {
            quads.Add(sprite, Place(sprite, default), ink);
            return;
        }
        Vector2 size = DrawnSize(sprite);
        var sheet = new Sheet(sprite, page, Place(sprite, size), ink);
        if (Material.Repeat != Vector2.One || Material.Offset != default)
            DrawTiles(quads, sheet, sprite.Size, size);
        else if (sprite.Border > 0 && Size != default)
            sheet.DrawPanel(quads, size);
        else
        {
            (Vector2 min, Vector2 max) = FilledPart(sprite);
            sheet.DrawPiece(quads, min * sprite.Size, max * sprite.Size, min * size, max * size);
        }
    }

    /// <summary>In units of the drawing.</summary>
    private Vector2 DrawnSize(Sprite sprite) => new(Size.X > 0 ? Size.X * UnitsPerWorld : sprite.Size.X, Size.Y > 0 ? Size.Y * UnitsPerWorld : sprite.Size.Y);

    /// <summary>
    /// From the drawing, where y points down, to the world. A stretched sheet counts from its corner, a plain picture from its origin.
    /// </summary>
    private Matrix3x2 Place(Sprite sprite, Vector2 size)
    {
        const float unit = 1 / UnitsPerWorld;
        Matrix3x2 place = Node.Matrix;
        place = new(place.M11 * unit, place.M12 * unit, -place.M21 * unit, -place.M22 * unit, place.M31, place.M32);
        if (size != default)
        {
            Vector2 corner = Vector2.Transform(-sprite.Origin * size / sprite.Size, place);
            (place.M31, place.M32) = (corner.X, corner.Y);
        }
        return place;
    }

    /// <summary>What is left of the sheet. It is cut from the end that lies further away from the object's place.</summary>
    private (Vector2 Min, Vector2 Max) FilledPart(Sprite sprite)
    {
        float fill = Math.Clamp(Material.Fill, 0, 1);
        return sprite.Origin.X * 2 <= sprite.Size.X ? (Vector2.Zero, new(fill, 1)) : (new(1 - fill, 0), Vector2.One);
    }

    /// <summary>Repeats the sheet, slid along by the material's offset.</summary>
    private void DrawTiles(QuadBatch quads, in Sheet sheet, Vector2 whole, Vector2 size)
    {
        Vector2 repeat = Vector2.Max(Material.Repeat, new(0.01f)), offset = Material.Offset, tile = size / repeat;
        for (int y = (int)MathF.Floor(offset.Y); y < offset.Y + repeat.Y; y++)
            for (int x = (int)MathF.Floor(offset.X); x < offset.X + repeat.X; x++)
            {
                // The part of this tile that lies inside the frame.
                Vector2 corner = new(x, y);
                Vector2 min = Vector2.Clamp(offset - corner, Vector2.Zero, Vector2.One),
                    max = Vector2.Clamp(offset + repeat - corner, Vector2.Zero, Vector2.One);
                sheet.DrawPiece(quads, min * whole, max * whole, (corner + min - offset) * tile, (corner + max - offset) * tile);
            }
    }

    private void DrawOutline(QuadBatch quads, Sprite sprite, Material outline)
    {
        Vector2 size = DrawnSize(sprite);
        Ink ink = Ink.Flat(outline.Colour);
        if (outline.Colour.A < 1)
            quads.BeginUnion(outline.Colour);
        foreach (Vector2 way in Around)
        {
            Matrix3x2 place = Place(sprite, size);
            (place.M31, place.M32) = (place.M31 + way.X * outline.Amount, place.M32 + way.Y * outline.Amount);
            new Sheet(sprite, sprite.Page!, place, ink).DrawPiece(quads, Vector2.Zero, sprite.Size, Vector2.Zero, size);
        }
        if (outline.Colour.A < 1)
            quads.EndUnion();
    }
}
