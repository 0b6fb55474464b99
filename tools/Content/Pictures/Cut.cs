using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using SkiaSharp;

namespace Velbrand.Content;

/// <summary>Some elements of a drawing on their way to a page: drawn, freed from empty edges, then placed.</summary>
internal sealed class Cut(Drawing drawing, IReadOnlyCollection<XElement> elements, float scale)
{
    private byte[]? packed;
    private SKSizeI sheetSize;
    private SKRectI kept;

    public int Width => kept.Width;
    public int Height => kept.Height;
    public PicturePage? Page { get; private set; }
    public int X { get; private set; }
    public int Y { get; private set; }
    public float Scale => scale;
    /// <summary>Where the kept pixels lie in the drawing.</summary>
    public Vector2 Corner => new Vector2(drawing.Sheet.Left, drawing.Sheet.Top) + new Vector2(kept.Left, kept.Top) / scale;

    /// <summary>Until its page is written only its own pixels are kept, and packed: all sheets at once would take gigabytes.</summary>
    public void Draw()
    {
        if (elements.Count == 0)
            return;
        (int width, int height) = ((int)MathF.Ceiling(drawing.Sheet.Width * scale), (int)MathF.Ceiling(drawing.Sheet.Height * scale));
        using var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        sheet.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(sheet);
        // the last pixels are whole ones too, or a thin gap would show between tiles
        canvas.Scale(width / drawing.Sheet.Width, height / drawing.Sheet.Height);
        canvas.Translate(-drawing.Sheet.Left, -drawing.Sheet.Top);
        canvas.ClipRect(drawing.Sheet);
        Brush.Draw(canvas, elements);
        canvas.Flush();
        (kept, sheetSize) = (FindDrawn(sheet), new(width, height));
        packed = Pack(sheet);
    }

    public void Place(PicturePage page, int x, int y) => (Page, X, Y) = (page, x, y);

    /// <summary>Copies the pixels to where they have been placed, and lets go of them.</summary>
    /// <param name="seam">
    /// How far a side that the sheet has cut off is continued: tiles laid in a row would show a thin gap where smaller copies
    /// of the page mix their last pixels with the emptiness beside them.
    /// </param>
    public void CopyTo(Span<uint> pixels, int seam)
    {
        (int above, int below) = (kept.Top == 0 ? seam : 0, kept.Bottom == sheetSize.Height ? seam : 0);
        (int left, int right) = (kept.Left == 0 ? seam : 0, kept.Right == sheetSize.Width ? seam : 0);
        using var unpacked = new DeflateStream(new MemoryStream(packed!), CompressionMode.Decompress);
        Span<uint> RowAt(Span<uint> page, int row) => page.Slice((Y + row) * Page!.Width + X - left, left + Width + right);
        for (int row = 0; row < Height; row++)
        {
            Span<uint> to = RowAt(pixels, row);
            unpacked.ReadExactly(MemoryMarshal.AsBytes(to.Slice(left, Width)));
            to[..left].Fill(to[left]);
            to[(left + Width)..].Fill(to[left + Width - 1]);
        }
        for (int row = -above; row < 0; row++)
            RowAt(pixels, 0).CopyTo(RowAt(pixels, row));
        for (int row = Height; row < Height + below; row++)
            RowAt(pixels, Height - 1).CopyTo(RowAt(pixels, row));
        packed = null;
    }

    private byte[] Pack(SKBitmap sheet)
    {
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(sheet.GetPixelSpan());
        var written = new MemoryStream();
        using (var packing = new DeflateStream(written, CompressionLevel.Fastest))
            for (int y = kept.Top; y < kept.Bottom; y++)
                packing.Write(MemoryMarshal.AsBytes(pixels.Slice(y * sheet.Width + kept.Left, Width)));
        return written.ToArray();
    }

    /// <summary>The smallest rectangle that holds everything that can be seen.</summary>
    private static SKRectI FindDrawn(SKBitmap bitmap)
    {
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        (int left, int top, int right, int bottom) = (bitmap.Width, -1, 0, 0);
        for (int y = 0; y < bitmap.Height; y++)
        {
            Span<uint> row = pixels.Slice(y * bitmap.Width, bitmap.Width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            if (top < 0)
                top = y;
            bottom = y + 1;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
        }
        return top < 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }
}
