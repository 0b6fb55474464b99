using System.IO.Compression;

namespace Velbrand.Engine;

/// <summary>Pictures that are loaded together. Each keeps a few pixels from the edge: other pages may lie beside it on the graphics card.</summary>
public sealed class PicturePage(Func<Stream> open, string file, int width, int height)
{
    /// <summary>The path of its pixels in the content.</summary>
    public string File { get; } = file;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Where its pixels lie on the graphics card, once something on it has been drawn.</summary>
    internal BoardPlace? Place { get; set; }

    /// <summary>While it is on its way there.</summary>
    internal Delivery? Delivery { get; set; }

    /// <summary>The frame in which it was last in view.</summary>
    internal int LastDrawn { get; set; }

    /// <summary>The frame in which it was last needed; later if it was urgent, earlier if it was not.</summary>
    internal int NeededAt { get; set; }

    /// <summary>There was no room for it: until this frame it is not tried again, unless it is certain to be drawn.</summary>
    internal int RefusedUntil { get; set; }

    /// <summary>It can be drawn without a pause.</summary>
    internal bool IsReady => Place is not null || unpacked is not null;

    /// <summary>From one of its pixels to a part of the texture on which it lies.</summary>
    internal Vector2 OnTexture(Vector2 pixel) =>
        Place is { } place ? (new Vector2(place.X, place.Y) + pixel) / place.Board.Size : Vector2.Zero;

    private readonly Lock unpacking = new();
    private UnpackedPage? unpacked;

    /// <summary>Makes it ready to be drawn soon without a pause; on any thread.</summary>
    internal void Unpack()
    {
        lock (unpacking)
            if (Place is null)
                unpacked ??= new(this);
    }

    internal UnpackedPage TakeUnpacked()
    {
        lock (unpacking)
        {
            UnpackedPage taken = unpacked ?? new(this);
            unpacked = null;
            return taken;
        }
    }

    /// <summary>Gives back its memory; it is loaded again when something on it is drawn.</summary>
    internal void Release()
    {
        Forget();
        if ((Place ?? Delivery?.Place) is { } place)
            place.Board.Free(place);
        (Place, Delivery, LastDrawn, NeededAt) = (null, null, 0, 0);
    }

    /// <summary>It will not be drawn soon after all; on any thread.</summary>
    internal void Forget()
    {
        lock (unpacking)
            unpacked = null;
    }

    /// <summary>The bytes of its pixels: red, green, blue and alpha, the colours already multiplied by alpha, rows from the top.</summary>
    public int ByteCount => Width * Height * 4;

    /// <summary>Unpacks the pixels into the beginning of a buffer; takes a few milliseconds, on any thread.</summary>
    public void Read(Span<byte> pixels)
    {
        using var packed = new BrotliStream(open(), CompressionMode.Decompress);
        packed.ReadExactly(pixels[..ByteCount]);
    }

    /// <summary>Packs pixels as <see cref="Read"/> expects them. They still unpack at two gigabytes a second.</summary>
    public static void Write(Stream output, ReadOnlySpan<byte> pixels)
    {
        using var packed = new BrotliStream(output, new BrotliCompressionOptions { Quality = 5 }, leaveOpen: true);
        packed.Write(pixels);
    }
}
