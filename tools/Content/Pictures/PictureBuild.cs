using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Content;

/// <summary>Works out which pictures the game needs, in which size and colours, and keeps their pages up to date.</summary>
internal sealed class PictureBuild
{
    /// <summary>How folders of pictures are drawn, and with what they lie on a page.</summary>
    private static readonly (string Folder, float Scale, string Group)[] folders =
    [
        ("Art/figures/", 2, "figures"),
        ("Art/held/", 2, "figures"),
        ("Art/props/", 1, "props"),
        ("Art/devices/", 1, "props"),
        ("Art/rooms/", 1, "rooms"),
        ("Art/dressing/", 1, "rooms"),
        ("Art/stories/", 1, "stories"),
        ("Art/interface/", 1.5f, "interface"),
        ("Art/icons/", 1.5f, "interface"),
        ("InGame/", 1.5f, "interface"),
        ("Sprites/sp_icons/", 1.5f, "interface"),
        ("Sprites/new Icons/", 1.5f, "interface"),
        ("", 1.5f, "menus"),
    ];
    private static readonly string[]
        roomFolders = ["Art/", "Art/rooms/", "Art/dressing/", "Art/props/", "Art/devices/"],
        storyFolders = ["Art/figures/", "Art/held/", "Art/stories/", "Art/", ""];

    /// <summary>A large picture of a room is kept to about so many pixels: it is a broad light or lies far away.</summary>
    private const float RoomPixels = 1_000_000;
    /// <summary>The longest side of a picture that fills the screen.</summary>
    private const float LongestSide = 2048;

    private readonly string root, output;
    private readonly Palette palette;
    private readonly Dictionary<string, string> texts;
    private readonly List<string> faults = [];

    public PictureBuild(string content, string output)
    {
        (root, this.output) = (Path.Combine(content, "pictures"), Path.Combine(output, "pictures"));
        palette = new(JsonText.Read(Path.Combine(content, "palette.json")));
        texts = Directory.EnumerateFiles(root, "*.svg", SearchOption.AllDirectories).AsParallel()
            .ToDictionary(f => Path.GetRelativePath(root, f)[..^4].Replace('\\', '/'), File.ReadAllText);
        Groups = [.. Plan(content).GroupBy(p => p.Group, p => p.Order).Select(g => new PictureGroup(g.Key, [.. g.OrderBy(o => o.Name, StringComparer.Ordinal)]))];
    }

    public IReadOnlyList<PictureGroup> Groups { get; }
    /// <summary>What documents ask for and nobody has drawn.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>Draws the groups of which a picture, or the way of drawing, has changed.</summary>
    /// <param name="tool">Changes whenever the way of drawing does.</param>
    public void Run(string tool)
    {
        Directory.CreateDirectory(output);
        foreach (var group in Groups)
        {
            var stamp = StampOf(group, tool);
            var stampFile = Path.Combine(output, group.Name + ".stamp");
            if (File.Exists(stampFile) && File.ReadAllText(stampFile) == stamp)
                continue;
            foreach (var old in Directory.EnumerateFiles(output, group.Name + ".*"))
                File.Delete(old);
            var pages = group.Build(Read, output);
            File.WriteAllText(stampFile, stamp);
            Console.WriteLine($"  {group.Orders.Count} pictures of {group.Name} on {pages} pages");
        }
        var names = Groups.Select(g => g.Name).ToHashSet();
        foreach (var old in Directory.EnumerateFiles(output).Where(f => !names.Contains(Path.GetFileName(f).Split('.')[0])))
            File.Delete(old);
    }

    public Drawing Read(Order order) =>
        new(order.Picture, order.Colours == "" ? texts[order.Picture] : palette.Paint(texts[order.Picture], order.Colours));

    private string StampOf(PictureGroup group, string tool)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        void Add(string text) => hash.AppendData(Encoding.UTF8.GetBytes(text + "\0"));
        Add(tool);
        foreach (var order in group.Orders)
        {
            Add($"{order.Name} {order.Scale:R} {order.Whole} {string.Join(' ', (order.Named ?? new HashSet<string>()).Order(StringComparer.Ordinal))}");
            Add(order.Colours == "" ? "" : string.Join(' ', palette.Rooms[order.Colours]));
            Add(texts[order.Picture]);
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    private string? Find(string name, string[] folders) => folders.Select(f => f + name).FirstOrDefault(texts.ContainsKey);

    private IEnumerable<(string Group, Order Order)> Plan(string content)
    {
        var inRooms = FindInRooms(content);
        foreach (var ((picture, colours), levels) in inRooms)
            yield return (levels.Count == 1 ? levels[0] : "rooms", new(picture, RoomScale(picture), colours, colours));
        var shown = inRooms.Keys.Select(k => k.Picture).ToHashSet();
        foreach (var picture in texts.Keys.Where(p => !shown.Contains(p) && !p.StartsWith("Art/stories/")))
        {
            var (_, scale, group) = folders.First(f => picture.StartsWith(f.Folder, StringComparison.Ordinal));
            yield return (group, new(picture, group is "rooms" or "props" ? RoomScale(picture) : Fit(picture, scale), Whole: !picture.StartsWith("Art/figures/")));
        }
        foreach (var file in Directory.EnumerateFiles(Path.Combine(content, "stories"), "*.json").Where(f => !f.EndsWith(".clips.json")))
        {
            var code = Path.GetFileNameWithoutExtension(file);
            var use = new StoryUse(code, JsonText.Read(file), name => Find(name, storyFolders), faults.Add);
            foreach (var (picture, (size, named)) in use.Pictures)
            {
                var isFigure = picture.StartsWith("Art/figures/");
                // play has figures at twice their size
                if (!isFigure || size > 2.2f)
                    yield return (code, new(picture, size, code, Whole: false, Named: isFigure ? null : named));
            }
        }
    }

    /// <summary>Every picture of a room, with the colours it has there, and the levels that show it so.</summary>
    private Dictionary<(string Picture, string Colours), List<string>> FindInRooms(string content)
    {
        var repainted = texts.Where(t => palette.HasWallColours(t.Value)).Select(t => t.Key).ToHashSet();
        // hiding places and floating platforms lie among the dressing, but levels place them like props
        var placed = repainted.Where(p => p.StartsWith("Art/props/") || p.StartsWith("Art/devices/")
            || p.StartsWith("Art/dressing/hide_") || p.StartsWith("Art/dressing/floating_")).Order(StringComparer.Ordinal).ToList();
        var found = new Dictionary<(string, string), List<string>>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(content, "rooms"), "*.json").Order(StringComparer.Ordinal))
        {
            var level = Path.GetFileNameWithoutExtension(file);
            var use = new RoomUse(level, JsonText.Read(file), name => Find(name, roomFolders), placed, faults.Add);
            foreach (var (picture, colours) in use.Pictures.Select(p => (p.Picture, repainted.Contains(p.Picture) ? p.Colours : "")).Distinct())
            {
                if (colours != "" && !palette.Rooms.ContainsKey(colours))
                {
                    faults.Add($"rooms/{level}.json: there are no colours \"{colours}\"");
                    continue;
                }
                if (!found.TryGetValue((picture, colours), out var levels))
                    found[(picture, colours)] = levels = [];
                levels.Add(level);
            }
        }
        return found;
    }

    private (float Width, float Height) SizeOf(string picture)
    {
        var sheet = new Drawing(picture, texts[picture]).Sheet;
        return (sheet.Width, sheet.Height);
    }

    private float RoomScale(string picture)
    {
        var (width, height) = SizeOf(picture);
        return Math.Min(Fit(picture, 1), MathF.Sqrt(RoomPixels / (width * height)));
    }

    private float Fit(string picture, float scale)
    {
        var (width, height) = SizeOf(picture);
        return Math.Min(scale, LongestSide / Math.Max(width, height));
    }
}
