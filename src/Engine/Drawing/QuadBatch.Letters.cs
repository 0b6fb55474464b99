namespace Velbrand.Engine;

public sealed partial class QuadBatch
{
    private const int LargestLetter = 256;

    private readonly LetterPages letters;
    private Vector2 pixelsPerUnit;
    private bool isSharp;

    /// <summary>Adds a text.</summary>
    /// <param name="place">Takes units of the text, y down, to where it is drawn.</param>
    public void Add(TextBlock text, in Matrix3x2 place, Colour colour) => text.Draw(this, place, colour);

    /// <param name="size">Height in units of the text.</param>
    internal void Add(FontFace face, int glyph, float size, Vector2 at, in Matrix3x2 place, in Ink ink)
    {
        float scale = MathF.Sqrt(place.M21 * place.M21 + place.M22 * place.M22), wanted = size * scale * pixelsPerUnit.Y;
        if (wanted < 1)
            return;
        Vector2 origin = Vector2.Transform(at, place);
        // Upright text in pixels stands on whole ones. All other text has few sizes, or a slow zoom would draw every letter anew.
        bool sharp = isSharp && place.M12 == 0 && place.M21 == 0 && place.M11 > 0 && wanted < LargestLetter;
        int pixels = sharp ? (int)MathF.Round(wanted) : Math.Min(LargestLetter, (int)float.Exp2(MathF.Ceiling(MathF.Log2(wanted) * 3) / 3) + 1);
        int shift = 0;
        if (sharp)
        {
            float whole = MathF.Floor(origin.X + 1 / 6f);
            shift = Math.Clamp((int)((origin.X + 1 / 6f - whole) * 3), 0, 2);
            origin = new(whole, MathF.Round(origin.Y));
        }
        LetterPages.Picture letter = letters.Find(face, glyph, pixels, shift);
        if (letter.Page is null)
            return;

        Vector2 right, down;
        if (sharp)
            (right, down) = (Vector2.UnitX, new(0, MathF.Sign(place.M22)));
        else
        {
            float unit = size / pixels;
            (right, down) = (new Vector2(place.M11, place.M12) * unit, new Vector2(place.M21, place.M22) * unit);
        }
        Vector2 start = origin + right * letter.Offset.X + down * letter.Offset.Y;
        right *= letter.Size.X;
        down *= letter.Size.Y;
        Add(letter.Page, start, start + right, start + right + down, start + down, letter.Cut, ink);
    }
}
