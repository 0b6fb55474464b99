namespace Velbrand.Content;

/// <summary>All pictures that people have drawn, by their paths without ending.</summary>
internal sealed class Drawings
{
    private static readonly string[]
        roomFolders = ["Art/", "Art/rooms/", "Art/dressing/", "Art/props/", "Art/devices/"],
        storyFolders = ["Art/figures/", "Art/held/", "Art/stories/", "Art/", ""];

    private readonly Dictionary<string, string> texts;

    public Drawings(string content)
    {
        Palette = JsonText.Use(Path.Combine(content, "palette.json"), written => new Palette(written));
        string root = Path.Combine(content, "pictures");
        texts = Directory.EnumerateFiles(root, "*.svg", SearchOption.AllDirectories).AsParallel()
            .ToDictionary(f => Path.GetRelativePath(root, f)[..^4].Replace('\\', '/'), File.ReadAllText);
        Repainted = texts.Where(t => Palette.HasWallColours(t.Value)).Select(t => t.Key).ToHashSet();
    }

    public Palette Palette { get; }
    public IReadOnlyCollection<string> Names => texts.Keys;
    /// <summary>Those that look different in each building.</summary>
    public IReadOnlySet<string> Repainted { get; }

    /// <summary>The text of a picture; it tells whether anything about the picture has changed.</summary>
    public string this[string picture] => texts[picture];

    public Drawing Read(string picture, string colours = "") =>
        new(picture, colours == "" ? texts[picture] : Palette.Paint(texts[picture], colours));

    /// <summary>The path of a picture by the bare name that room looks use; null = nobody has drawn it.</summary>
    public string? FindForRoom(string name) => Find(name, roomFolders);

    /// <summary>The path of a picture by the name that cut-scenes use.</summary>
    public string? FindForStory(string name) => Find(name, storyFolders);

    private string? Find(string name, string[] folders) => folders.Select(f => f + name).FirstOrDefault(texts.ContainsKey);
}
