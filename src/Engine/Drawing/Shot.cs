using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>The pixels of a drawn picture, rows from the top.</summary>
public sealed class Shot
{
    private readonly uint[] pixels;
    private readonly byte[] file;

    internal Shot(RenderTarget2D from)
    {
        (Width, Height) = (from.Width, from.Height);
        pixels = new uint[Width * Height];
        from.GetData(pixels);
        using var png = new MemoryStream();
        from.SaveAsPng(png, Width, Height);
        file = png.ToArray();
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>The colour at a point that is counted, like touches, from the lower left corner.</summary>
    public Colour this[int x, int y]
    {
        get
        {
            uint pixel = pixels[(Height - 1 - y) * Width + x];
            return new((pixel & 0xff) / 255f, (pixel >> 8 & 0xff) / 255f, (pixel >> 16 & 0xff) / 255f, (pixel >> 24) / 255f);
        }
    }

    /// <summary>Writes it as a PNG, and makes the folder if need be.</summary>
    public void Save(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        File.WriteAllBytes(path, file);
    }
}
