using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// One cut of the game's typeface, "Bold", with the fonts that help out where it lacks a letter. Those are read when the first
/// such letter comes.
/// </summary>
public sealed class Typeface
{
    /// <summary>The game's typeface is drawn narrower than it comes.</summary>
    private const float LatinWidth = 0.8f;

    /// <summary>Full letters of the east look larger than capitals of the same size.</summary>
    internal const float HelperSize = 0.9f;

    /// <summary>Stands for each letter that no font has: a name of such letters could not be seen.</summary>
    private const char UnknownLetter = '□';

    /// <summary>For worlds without content: nothing is seen, but every letter takes half its size.</summary>
    internal static readonly Typeface Blank = new([]);

    private readonly Lazy<FontFace>[] faces;

    private Typeface(Lazy<FontFace>[] faces) => this.faces = faces;

    /// <summary>From one line to the next.</summary>
    internal const float LineHeight = 1.28f;

    /// <summary>From the upper edge of a line to where its letters stand.</summary>
    internal float Ascent => faces.Length > 0 ? (LineHeight + faces[0].Value.Ascent - faces[0].Value.Descent) / 2 : 1;

    /// <summary>Finds the cut "Bold" in the fonts of the content; null = there is none of that name.</summary>
    public static Typeface? Find(ContentFolder content, string name)
    {
        string own = $"fonts/Inter-{name}.ttf";
        if (!content.Has(own))
            return null;
        IEnumerable<string> helpers = content.List("fonts", ".ttf").Where(static f => !f.Contains("/Inter-"));
        return new([Face(own, LatinWidth, 1), .. helpers.Select(f => Face(f, 1, HelperSize))]);

        Lazy<FontFace> Face(string file, float width, float size) => new(() => SharedFace(content, file, width, size));
    }

    /// <summary>The fonts of the east are large, and all cuts share them.</summary>
    private static FontFace SharedFace(ContentFolder content, string file, float width, float size)
    {
        lock (shared)
            return shared.TryGetValue(file, out FontFace? face) ? face : shared[file] = new(content.ReadBytes(file), width, size);
    }

    private static readonly Dictionary<string, FontFace> shared = [];

    /// <summary>The first font that has the letter, or else the sign for it.</summary>
    internal FontFace? FaceOf(int letter, out int glyph) =>
        FaceWith(letter, out glyph) ?? (IsVisible(new(letter)) ? FaceWith(UnknownLetter, out glyph) : null);

    private static bool IsVisible(Rune letter) => Rune.IsLetterOrDigit(letter) || Rune.IsPunctuation(letter) || Rune.IsSymbol(letter);

    private FontFace? FaceWith(int letter, out int glyph)
    {
        foreach (Lazy<FontFace> face in faces)
            if ((glyph = face.Value.Glyph(letter)) != 0)
                return face.Value;
        if (faces.Length > 0)
            foreach (FontFace face in SystemFonts.Faces)
                if ((glyph = face.Glyph(letter)) != 0)
                    return face;
        glyph = 0;
        return null;
    }
}
