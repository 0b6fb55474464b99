namespace Velbrand.Engine;

public sealed partial class TextBlock
{
    /// <summary>Adds the letters that are seen.</summary>
    /// <param name="place">Takes units of the text, y down, to where it is drawn.</param>
    /// <param name="colour">The colour of all that has none of its own; its alpha counts for everything.</param>
    internal void Draw(QuadBatch quads, in Matrix3x2 place, Colour colour)
    {
        var ink = new Ink(colour);
        foreach (Line line in lines)
        {
            float x = line.At.X;
            for (int i = line.Start; i < line.End; i++)
            {
                Letter letter = letters[i];
                if (letter.At >= Shown)
                    return;
                if (letter.Face is { } face)
                    quads.Add(face, letter.Glyph, Size * letter.Part, new(x, line.At.Y), place,
                        letter.Colour is { } own ? new(own with { A = own.A * colour.A }) : ink);
                x += letter.Advance * Size + style.Spacing;
            }
        }
    }
}
