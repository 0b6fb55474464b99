using static StbTrueTypeSharp.StbTrueType;

namespace Velbrand.Engine;

/// <summary>The shapes and measures of one font file. All lengths are parts of the letter size (em).</summary>
internal sealed unsafe class FontFace
{
    private readonly stbtt_fontinfo font;
    private readonly float unit;

    /// <param name="width">Letters are drawn at this part of their own width.</param>
    /// <param name="size">Letters are drawn at this part of the size asked for.</param>
    public FontFace(byte[] file, float width = 1, float size = 1)
    {
        int first;
        fixed (byte* data = file)
            first = file.Length < 16 ? -1 : stbtt_GetFontOffsetForIndex(data, 0); // of a collection
        font = (first < 0 ? null : CreateFont(file, first)) ?? throw new InvalidDataException("This is no TrueType font.");
        unit = stbtt_ScaleForMappingEmToPixels(font, 1) * size;
        Width = width;
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(font, &ascent, &descent, &gap);
        (Ascent, Descent) = (ascent * unit, -descent * unit);
    }

    private float Width { get; }

    /// <summary>How far letters reach above and below the line that they stand on.</summary>
    public float Ascent { get; }

    public float Descent { get; }

    /// <summary>0 = the font has no such letter.</summary>
    public int Glyph(int letter) => stbtt_FindGlyphIndex(font, letter);

    /// <summary>From the beginning of a letter to that of the next.</summary>
    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(font, glyph, &advance, &bearing);
        return advance * unit * Width;
    }

    /// <summary>How much closer than usual two letters stand.</summary>
    public float Kerning(int glyph, int next) => stbtt_GetGlyphKernAdvance(font, glyph, next) * unit * Width;

    /// <summary>The pixels that a letter takes around its origin, y down.</summary>
    public (int Left, int Top, int Width, int Height) Measure(int glyph, float size, float shift)
    {
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(font, glyph, size * unit * Width, size * unit, shift, 0, &left, &top, &right, &bottom);
        return (left, top, right - left, bottom - top);
    }

    /// <summary>Draws a letter into bytes of coverage.</summary>
    public void Draw(int glyph, float size, float shift, Span<byte> coverage, int width, int height)
    {
        fixed (byte* to = coverage)
            stbtt_MakeGlyphBitmapSubpixel(font, to, width, height, width, size * unit * Width, size * unit, shift, 0, glyph);
    }
}
