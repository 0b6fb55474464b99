using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Velbrand.Engine;

/// <summary>
/// Letters as pictures, each drawn when it is first needed at its size on the screen, so that text is sharp in every window.
/// </summary>
internal sealed class LetterPages(GraphicsDevice device) : IDisposable
{
    private const int Side = 1024, Gap = 2, MostPages = 8;

    private readonly Dictionary<(FontFace, int Glyph, int Size, int Shift), Picture> known = [];
    private readonly List<Texture2D> pages = [];
    private byte[] coverage = [];
    private uint[] pixels = [];
    private int x = Side, y, rowHeight = Side;

    /// <param name="Offset">From the letter's origin to the upper left corner of its pixels.</param>
    internal readonly record struct Picture(Texture2D? Page, Cut Cut, Vector2 Offset, Vector2 Size);

    /// <param name="shift">Thirds of a pixel that the letter stands to the right of a whole one.</param>
    public Picture Find(FontFace face, int glyph, int size, int shift) =>
        known.TryGetValue((face, glyph, size, shift), out Picture picture) ? picture : known[(face, glyph, size, shift)] = Draw(face, glyph, size, shift);

    /// <summary>Between two frames: sizes of long ago are thrown away when they have filled too much.</summary>
    public void Tidy()
    {
        if (pages.Count <= MostPages)
            return;
        Dispose();
        pages.Clear();
        known.Clear();
        (x, y, rowHeight) = (Side, 0, Side);
    }

    private Picture Draw(FontFace face, int glyph, int size, int shift)
    {
        (int left, int top, int width, int height) = face.Measure(glyph, size, shift / 3f);
        if (width <= 0 || height <= 0)
            return default;
        if (coverage.Length < width * height)
            (coverage, pixels) = (new byte[width * height * 2], new uint[width * height * 2]);
        Array.Clear(coverage, 0, width * height);
        face.Draw(glyph, size, shift / 3f, coverage, width, height);
        for (int i = 0; i < width * height; i++)
            pixels[i] = coverage[i] * 0x01010101u;

        FindRoom(width + Gap, height + Gap);
        Texture2D page = pages[^1];
        page.SetData(0, new Rectangle(x, y, width, height), pixels, 0, width * height);
        var picture = new Picture(page, new(new Vector2(x, y) / Side, new Vector2(x + width, y + height) / Side), new(left, top), new(width, height));
        x += width + Gap;
        return picture;
    }

    /// <summary>Letters stand in rows; the highest one makes the row.</summary>
    private void FindRoom(int width, int height)
    {
        if (x + width > Side)
            (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + height > Side)
        {
            var page = new Texture2D(device, Side, Side);
            page.SetData(new uint[Side * Side]);
            pages.Add(page);
            (x, y, rowHeight) = (0, 0, 0);
        }
        rowHeight = Math.Max(rowHeight, height);
    }

    public void Dispose()
    {
        foreach (Texture2D page in pages)
            page.Dispose();
    }
}
