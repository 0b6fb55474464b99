using System.IO.Compression;

namespace Velbrand.Engine;

/// <summary>One texture full of pictures that are drawn together.</summary>
public sealed class PicturePage(Func<Stream> open, string file, int width, int height)
{
    /// <summary>The path of its pixels in the content.</summary>
    public string File { get; } = file;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Its pixels on the graphics card, once something on it has been drawn.</summary>
    internal Microsoft.Xna.Framework.Graphics.Texture2D? Texture { get; set; }

    /// <summary>The bytes of its pixels: red, green, blue and alpha, the colours already multiplied by alpha, rows from the top.</summary>
    public int ByteCount => Width * Height * 4;

    /// <summary>Unpacks the pixels into the beginning of a buffer; takes a few milliseconds, on any thread.</summary>
    public void Read(Span<byte> pixels)
    {
        using var packed = new DeflateStream(open(), CompressionMode.Decompress);
        packed.ReadExactly(pixels[..ByteCount]);
    }
}
