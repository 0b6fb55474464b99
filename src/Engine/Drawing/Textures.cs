using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>The pages of pictures on the graphics card, with smaller copies of themselves so that what is far away stays smooth.</summary>
internal sealed class Textures : IDisposable
{
    /// <summary>Pages that were not drawn for so many frames go, once all together take more than so many bytes.</summary>
    private const int LongAgo = 1800;
    private const long Plenty = 256 << 20;

    /// <summary>How many pages are unpacked ahead of the one that goes to the graphics card; all at once would take a gigabyte.</summary>
    private const int Ahead = 4;

    private readonly GraphicsDevice device;
    private readonly List<PicturePage> loaded = [], missing = [];
    private int frame;

    public Textures(GraphicsDevice device)
    {
        this.device = device;
        White = new(device, 1, 1);
        White.SetData([0xffffffffu]);
    }

    public Texture2D White { get; }

    /// <summary>A page that is not there yet is white until <see cref="LoadMissing"/>.</summary>
    public Texture2D Of(PicturePage page)
    {
        page.LastDrawn = frame;
        if (page.Texture is { } texture)
            return texture;
        if (!missing.Contains(page))
            missing.Add(page);
        return White;
    }

    /// <summary>Loads all pages that were asked for in vain; answers whether there were any, so that everything must be asked again.</summary>
    public bool LoadMissing()
    {
        if (missing.Count == 0)
            return false;
        var unpacking = new Queue<Task>();
        for (int i = 0; i < missing.Count; i++)
        {
            while (unpacking.Count < Ahead && i + unpacking.Count < missing.Count)
                unpacking.Enqueue(Task.Run(missing[i + unpacking.Count].Unpack));
            unpacking.Dequeue().GetAwaiter().GetResult();
            Load(missing[i]);
        }
        missing.Clear();
        return true;
    }

    /// <summary>Between two frames: gives back memory that nobody needs any more. A page that is drawn again is loaded anew.</summary>
    public void Tidy()
    {
        if (++frame % LongAgo != 0)
            return;
        long bytes = 0;
        foreach (PicturePage page in loaded)
            bytes += page.ByteCount;
        if (bytes <= Plenty)
            return;
        foreach (PicturePage page in loaded)
            if (frame - page.LastDrawn > LongAgo)
                page.Release();
        loaded.RemoveAll(static page => page.Texture is null);
    }

    private void Load(PicturePage page)
    {
        UnpackedPage unpacked = page.TakeUnpacked();
        var texture = new Texture2D(device, page.Width, page.Height, mipmap: true, SurfaceFormat.Color);
        for (int level = 0; level < texture.LevelCount; level++)
        {
            (int start, int length) = unpacked.Levels[level];
            texture.SetData(level, null, unpacked.Pixels, start, length);
        }
        if (!loaded.Contains(page))
            loaded.Add(page);
        page.Texture = texture;
    }

    public void Dispose()
    {
        foreach (PicturePage page in loaded)
            page.Release();
        White.Dispose();
    }
}
