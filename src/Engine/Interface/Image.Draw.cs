/*
 * Draws an image by picking one way to lay its sprite into the area, or a plain field when there
 * is none. The cases are asked in order and the first that fits wins: with a Fit other than
 * Stretch, Disc, Snip and a partial Fill have no effect. Plain fields and stretched sprites share
 * FilledPart, which turns Fill into a part of the rectangle.
 */
namespace Velbrand.Engine;

// How a picture gets into its rectangle. Lengths are units of the interface from the upper left corner, y down.
public sealed partial class Image
{
    internal override void Draw(QuadBatch quads, in Matrix3x2 place, in Look look)
    {
        Sprite? sprite = Node.Button?.Face ?? Sprite;
        Colour colour = look.Fade(Colour);
        if (colour.A <= 0 || Fill <= 0)
            return;
        var ink = new Ink(colour, Grey ? 1 : 0);
        Vector2 size = Area.Size;
        if (sprite is null)
        {
            DrawPlain(quads, place, size, ink);
            return;
        }
        // A sprite without a page leaves the place empty instead of showing the plain field; a
        // size of 0 would break the division below.
        if (sprite.Page is not { } page || sprite.Size.X <= 0 || sprite.Size.Y <= 0)
            return;

        var sheet = new Sheet(sprite, page, place, ink);
        if (Fit != Fit.Stretch)
        {
            Vector2 free = size / sprite.Size;
            // A 100 x 100 sprite in a 200 x 100 area has free = (2, 1): Inside takes 1 and leaves
            // 100 units of width over, Cover takes 2 and stands out by 100 in height.
            float scale = Fit == Fit.Inside ? MathF.Min(free.X, free.Y) : MathF.Max(free.X, free.Y);
            // What is cut off or left free lies around the area's pivot.
            Vector2 corner = (size - sprite.Size * scale) * new Vector2(Area.Pivot.X, 1 - Area.Pivot.Y);
            sheet.DrawPiece(quads, Vector2.Zero, sprite.Size, corner, corner + sprite.Size * scale);
        }
        else if (Disc)
            sheet.DrawDisc(quads, size);
        else if (Snip > 0)
            sheet.DrawSnipped(quads, size, Snip);
        else if (Fill < 1 && FillWay == FillWay.Round)
            sheet.DrawSector(quads, size, Fill);
        else if (Fill < 1 && Slanted)
            sheet.DrawSlanted(quads, size, size.X * Fill, size.Y / 2);
        else if (sprite.Border > 0 && Fill == 1)
            sheet.DrawPanel(quads, size);
        else
            DrawFilled(quads, sheet, sprite.Size, size);
    }

    private void DrawPlain(QuadBatch quads, in Matrix3x2 place, Vector2 size, in Ink ink)
    {
        (Vector2 min, Vector2 max) = FilledPart;
        (min, max) = (min * size, max * size);
        quads.Add(Vector2.Transform(min, place), Vector2.Transform(new(max.X, min.Y), place), Vector2.Transform(max, place),
            Vector2.Transform(new(min.X, max.Y), place), ink);
    }

    private void DrawFilled(QuadBatch quads, in Sheet sheet, Vector2 whole, Vector2 size)
    {
        (Vector2 min, Vector2 max) = FilledPart;
        // The same fractions cut sprite and area, so a partly filled bar is cropped, not squeezed.
        sheet.DrawPiece(quads, min * whole, max * whole, min * size, max * size);
    }

    /// <summary>
    /// As y points down, FromBottom with Fill 0.25 spans y from 0.75 to 1. Round gives the whole,
    /// so a plain field ignores it unless Fill is 0.
    /// </summary>
    private (Vector2 Min, Vector2 Max) FilledPart => FillWay switch
    {
        FillWay.FromLeft => (Vector2.Zero, new(Fill, 1)),
        FillWay.FromRight => (new(1 - Fill, 0), Vector2.One),
        FillWay.FromTop => (Vector2.Zero, new(1, Fill)),
        FillWay.FromBottom => (new(0, 1 - Fill), Vector2.One),
        _ => (Vector2.Zero, Vector2.One),
    };
}
