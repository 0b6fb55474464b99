namespace Velbrand.Engine;

/// <summary>All pictures of the game by name. Reading it takes no pixels: pages are loaded when something on them is to be drawn.</summary>
public sealed class PictureIndex
{
    private readonly Dictionary<string, Sprite> sprites = new(StringComparer.OrdinalIgnoreCase);

    public PictureIndex(ContentFolder content)
    {
        List<PicturePage> pages = [];
        foreach (string file in content.List("pictures", PictureFile.Ending))
        {
            using Stream input = content.Open(file);
            PictureFile.Read(input, content, Path.ChangeExtension(file, PictureFile.PixelEnding), pages, sprites);
        }
    }

    /// <summary>A picture by its path, "Art/props/crate", or one of its parts, "Art/loading/dial#ring"; null when there is no such picture.</summary>
    /// <param name="variant">The wall colours of a room, or the code of a cut-scene: its pictures are taken apart where its lines ask for it,
    /// and are as fine as they are shown. A picture without that variant is the same everywhere.</param>
    public Sprite? Find(string name, string? variant = null) => name.IndexOf('#') is >= 0 and var cut
        ? Find(name[..cut], variant)?.Parts.FirstOrDefault(part => part.Name.Equals(name[(cut + 1)..], StringComparison.OrdinalIgnoreCase))?.Sprite
        : (variant is null ? null : sprites.GetValueOrDefault($"{name}@{variant}")) ?? sprites.GetValueOrDefault(name);

    public Sprite this[string name] => Find(name) ?? throw new KeyNotFoundException($"There is no picture \"{name}\".");
}
