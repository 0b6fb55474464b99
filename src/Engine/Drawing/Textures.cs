using System.Buffers;
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>The pages of pictures on the graphics card, with smaller copies of themselves so that what is far away stays smooth.</summary>
internal sealed class Textures : IDisposable
{
    private readonly GraphicsDevice device;
    private readonly List<PicturePage> loaded = [];

    public Textures(GraphicsDevice device)
    {
        this.device = device;
        White = new(device, 1, 1);
        White.SetData([0xffffffffu]);
    }

    public Texture2D White { get; }

    public Texture2D Of(PicturePage page) => page.Texture ?? Load(page);

    /// <summary>Gives back the memory of all pages; they are loaded anew when they are drawn again.</summary>
    public void Release()
    {
        foreach (PicturePage page in loaded)
        {
            page.Texture?.Dispose();
            page.Texture = null;
        }
        loaded.Clear();
    }

    private Texture2D Load(PicturePage page)
    {
        byte[] pixels = ArrayPool<byte>.Shared.Rent(page.ByteCount);
        page.Read(pixels);
        var texture = new Texture2D(device, page.Width, page.Height, mipmap: true, SurfaceFormat.Color);
        (int width, int height) = (page.Width, page.Height);
        for (int level = 0; level < texture.LevelCount; level++)
        {
            texture.SetData(level, null, pixels, 0, width * height * 4);
            if (level + 1 < texture.LevelCount)
                Halve(pixels, ref width, ref height);
        }
        ArrayPool<byte>.Shared.Return(pixels);
        loaded.Add(page);
        return page.Texture = texture;
    }

    /// <summary>Shrinks a picture in place: each pixel becomes the middle of four.</summary>
    private static void Halve(byte[] pixels, ref int width, ref int height)
    {
        ReadOnlySpan<uint> from = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(pixels);
        Span<uint> to = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        int smallWidth = Math.Max(1, width / 2), smallHeight = Math.Max(1, height / 2);
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        for (int y = 0, at = 0; y < smallHeight; y++)
            for (int x = 0; x < smallWidth; x++, at++)
            {
                int first = (height > 1 ? 2 * y : y) * width + (width > 1 ? 2 * x : x);
                to[at] = Middle(from[first], from[first + right], from[first + below], from[first + right + below]);
            }
        (width, height) = (smallWidth, smallHeight);
    }

    /// <summary>Two of the four bytes at a time, with room between them for the sums.</summary>
    private static uint Middle(uint a, uint b, uint c, uint d)
    {
        const uint even = 0x00ff00ff, half = 0x00020002;
        uint low = ((a & even) + (b & even) + (c & even) + (d & even) + half) >> 2 & even;
        uint high = ((a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half) >> 2 & even;
        return low | high << 8;
    }

    public void Dispose()
    {
        Release();
        White.Dispose();
    }
}
