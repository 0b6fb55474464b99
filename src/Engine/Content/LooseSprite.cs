using System.Runtime.InteropServices;
using StbImageSharp;

namespace Velbrand.Engine;

/// <summary>Pictures that were not built with the game: downloaded ones, or files of the player.</summary>
public static class LooseSprite
{
    private const float UnitsOfDrawing = 40;

    /// <summary>Pixels between the picture and its neighbours on the graphics card.</summary>
    private const int Edge = 8;

    /// <summary>A small file can unpack to more than the memory holds.</summary>
    private const long MostPixels = 4096 * 4096;

    /// <summary>Of a page, so that others have room beside it.</summary>
    private const int MostSide = 4096;

    /// <summary>Reads a picture from the bytes of an image file; null when they cannot be read.</summary>
    /// <param name="pivot">The point that lies on the object's place, from 0 at the lower left corner to 1.</param>
    public static Sprite? Read(byte[] file, string name, Vector2 pivot, float pixelsPerUnit)
    {
        ImageResult image;
        try
        {
            if (ImageInfo.FromStream(new MemoryStream(file)) is { } info && (long)info.Width * info.Height > MostPixels)
                throw new ArgumentException($"{info.Width} x {info.Height} is too large");
            image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
        }
        catch (Exception fault) when (fault is InvalidOperationException or IndexOutOfRangeException or ArgumentException)
        {
            Log.Write($"The picture {name} cannot be read: {fault.Message}");
            return null;
        }
        float scale = pixelsPerUnit / UnitsOfDrawing;
        Vector2 size = new Vector2(image.Width, image.Height) / scale;
        Multiply(image.Data);
        (int width, int height) = (image.Width, image.Height);
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(image.Data.AsSpan());
        for (; width > MostSide - 2 * Edge || height > MostSide - 2 * Edge; scale /= 2)
            UnpackedPage.Halve(pixels, pixels, ref width, ref height);
        (int pageWidth, int pageHeight) = (width + 2 * Edge, height + 2 * Edge);
        byte[] packed = Pack(pixels, width, height, pageWidth, pageHeight);
        Vector2 origin = size * new Vector2(pivot.X, 1 - pivot.Y);
        return new Sprite
        {
            Name = name,
            Page = new PicturePage(() => new MemoryStream(packed), name, pageWidth, pageHeight),
            X = Edge,
            Y = Edge,
            Width = width,
            Height = height,
            Scale = scale,
            Corner = -origin,
            Size = size,
            Origin = origin,
        };
    }

    /// <summary>Pages hold colours that are multiplied by alpha already.</summary>
    private static void Multiply(byte[] pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            for (int channel = i; channel < i + 3; channel++)
                pixels[channel] = (byte)((pixels[channel] * pixels[i + 3] + 127) / 255);
        }
    }

    private static byte[] Pack(ReadOnlySpan<uint> pixels, int width, int height, int pageWidth, int pageHeight)
    {
        uint[] page = new uint[pageWidth * pageHeight];
        for (int row = 0; row < height; row++)
            pixels.Slice(row * width, width).CopyTo(page.AsSpan((row + Edge) * pageWidth + Edge));
        using var packed = new MemoryStream();
        PicturePage.Write(packed, MemoryMarshal.AsBytes<uint>(page));
        return packed.ToArray();
    }
}
