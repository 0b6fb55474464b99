using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

/// <summary>The pages of pictures on the graphics card, with smaller copies of themselves so that what is far away stays smooth.</summary>
internal sealed class Textures : IDisposable
{
    private readonly GraphicsDevice device;
    private readonly List<PicturePage> loaded = [], missing = [];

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
        if (missing.Count > 1)
            Parallel.ForEach(missing, static page => page.Unpack());
        foreach (PicturePage page in missing)
            Load(page);
        missing.Clear();
        return true;
    }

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

    private void Load(PicturePage page)
    {
        UnpackedPage unpacked = page.TakeUnpacked();
        var texture = new Texture2D(device, page.Width, page.Height, mipmap: true, SurfaceFormat.Color);
        for (int level = 0; level < texture.LevelCount; level++)
        {
            (int start, int length) = unpacked.Levels[level];
            texture.SetData(level, null, unpacked.Pixels, start, length);
        }
        unpacked.Return();
        loaded.Add(page);
        page.Texture = texture;
    }

    public void Dispose()
    {
        Release();
        White.Dispose();
    }
}
