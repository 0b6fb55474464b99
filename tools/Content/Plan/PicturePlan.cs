using SkiaSharp;

namespace Velbrand.Content;

/// <summary>Works out which pictures the game needs, in which size and colours, and which of them lie together.</summary>
internal sealed class PicturePlan
{
    /// <summary>How folders of pictures are drawn, and with what small ones share their pages; the first that fits counts.</summary>
    private static readonly (string Folder, float Scale, string Group)[] folders =
    [
        ("Art/figures/", 2, "figures"),
        ("Art/held/", 2, "figures"),
        ("Art/props/", 1, "props"),
        ("Art/devices/", 1, "props"),
        ("Art/rooms/", 1, "rooms"),
        ("Art/dressing/", 1, "rooms"),
        ("Art/interface/", 1.5f, "interface"),
        ("Art/icons/", 1.5f, "interface"),
        ("InGame/", 1.5f, "interface"),
        ("Sprites/sp_icons/", 1.5f, "interface"),
        ("Sprites/new Icons/", 1.5f, "interface"),
        ("", 1.5f, "menus"),
    ];

    /// <summary>A large picture of a room is kept to about so many pixels: it is a broad light or lies far away.</summary>
    private const float RoomPixels = 1_000_000;
    /// <summary>The longest side of a picture that fills the screen: with its edges it is half as wide as a texture.</summary>
    private const float LongestSide = 2032;
    /// <summary>Cut-scenes have figures of their own where they show them larger than this, in pixels to a unit.</summary>
    private const float SizeInPlay = 2.2f;

    private readonly Drawings drawings;
    private readonly List<string> faults = [];

    public PicturePlan(string content, Drawings drawings)
    {
        this.drawings = drawings;
        var rooms = new RoomPlan(content, drawings, faults.Add);
        InRooms = rooms.Keys.Select(static use => use.Picture).ToHashSet();
        var orders = ForRooms(rooms).Concat(ForAll()).Concat(ForStories(content));
        Groups = [.. orders.GroupBy(o => o.Group, o => o.Order).Select(g => new PictureGroup(g.Key, [.. g.OrderBy(o => o.Name, StringComparer.Ordinal)]))];
    }

    public IReadOnlyList<PictureGroup> Groups { get; }
    /// <summary>Pictures that rooms show.</summary>
    public IReadOnlySet<string> InRooms { get; }
    /// <summary>What documents ask for and nobody has drawn.</summary>
    public IReadOnlyList<string> Faults => faults;

    private IEnumerable<(string Group, Order Order)> ForRooms(RoomPlan rooms) =>
        from use in rooms
        let picture = use.Key.Picture
        select (use.Value.Count == 1 ? use.Value.Min! : "rooms", new Order(picture, RoomScale(picture), use.Key.Colours, use.Key.Colours));

    private IEnumerable<(string Group, Order Order)> ForAll() =>
        from picture in drawings.Names
        where !InRooms.Contains(picture) && !picture.StartsWith("Art/stories/")
        let folder = folders.First(f => picture.StartsWith(f.Folder, StringComparison.Ordinal))
        let scale = folder.Group is "rooms" or "props" ? RoomScale(picture) : Fit(picture, folder.Scale)
        select (folder.Group, new Order(picture, scale, Whole: !picture.StartsWith("Art/figures/")));

    private IEnumerable<(string Group, Order Order)> ForStories(string content) =>
        from file in Directory.GetFiles(Path.Combine(content, "stories"), "*.json")
        where !file.EndsWith(".clips.json")
        let code = Path.GetFileNameWithoutExtension(file)
        from shown in JsonText.Use(file, story => new StoryUse(code, story, drawings, faults.Add).Pictures)
        let isFigure = shown.Key.StartsWith("Art/figures/")
        where !isFigure || shown.Value.Size > SizeInPlay
        select (code, new Order(shown.Key, shown.Value.Size, code, Whole: false, Named: isFigure ? null : shown.Value.Named));

    private float RoomScale(string picture)
    {
        SKRect sheet = drawings.Read(picture).Sheet;
        return Math.Min(Fit(picture, 1), MathF.Sqrt(RoomPixels / (sheet.Width * sheet.Height)));
    }

    private float Fit(string picture, float scale)
    {
        Drawing drawing = drawings.Read(picture);
        float detail = drawing.Number("data-detail") is > 0 and var share ? share : 1;
        return detail * Math.Min(scale, LongestSide / Math.Max(drawing.Sheet.Width, drawing.Sheet.Height));
    }
}
