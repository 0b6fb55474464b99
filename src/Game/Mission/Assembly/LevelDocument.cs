namespace Velbrand;

/// <summary>
/// Writes the layout of a level as the engine builds it: for each row of the tables its objects, with colliders, layers, pictures and components.
/// One rule for each kind of row, in the files beside this one: a row of "doors" is built by <see cref="Door"/>.
/// </summary>
public sealed partial class LevelDocument
{
    private readonly LevelTable level;
    private readonly RoomLayout rooms;
    private readonly ThingLooks looks;

    private LevelDocument(LevelTable level, RoomLayout rooms, ThingLooks looks) =>
        (this.level, this.rooms, this.looks) = (level, rooms, looks);

    /// <summary>The whole level; faults in its tables are reported when this is read.</summary>
    public static string Write(Resources resources, LevelTable level)
    {
        LevelLook? look = resources.Load<LevelLook>(level.Name);
        var rooms = new RoomLayout(resources, level, look ?? new LevelLook());
        var document = new LevelDocument(level, rooms, resources.Load<ThingLooks>("things") ?? new ThingLooks());
        // The tower writes its rows floor by floor.
        if (level.Others.ContainsKey("segments"))
            return document.Frame().Json.ToJsonString();
        if (look is null)
            Faults.Report(level.Name, "", "its rooms are not drawn: content/rooms has no document of its name");
        string text = document.Layout().Json.ToJsonString();
        document.ReportFaults();
        return text;
    }

    private void ReportFaults()
    {
        foreach (string missing in rooms.Missing)
            Faults.Report(level.Name, "", $"nobody has drawn \"{missing}\"");
        foreach (string fault in LevelCheck.Run(level, looks))
            Faults.Report(level.Name, "", fault);
    }

    private Thing Layout() => new Thing(level.Name, 0, 0)
        .Holds(new Thing("Extents", 0, 0).Zone(level.Extents.X0, level.Extents.X1, level.Extents.Y0, level.Extents.Y1))
        .Holds(new Thing("LevelAssets", 0, 0).Holds(All()))
        .Holds(new Thing("Rooms", 0, 0).With("LevelRooms", new { level = level.Name }))
        .Holds(Wiring());

    private IEnumerable<Thing> All() =>
    [
        // The building
        .. level.Rooms.Select(Room),
        .. level.Floors.Select(Floor),
        .. level.Walls.Select(Wall),
        .. Ends(),
        .. Each("blocks", Block),
        .. Each("blockers", Blocker),
        .. Each("edges", Edge),
        // Ways
        .. Each("doors", Door),
        .. Each("glass", Glass),
        .. Each("ladders", Ladder),
        .. Each("lifts", Lift),
        .. Each("ledges", Ledge),
        .. Each("vents", Vent),
        .. Each("platforms", Platform),
        .. Each("floats", Float),
        .. Each("blowers", Blower),
        // Things to use and to take
        .. Each("hides", Hide),
        .. Each("crates", Crate),
        .. Each("safes", Safe),
        .. Each("medikits", Medikit),
        .. Each("collectibles", Collectible),
        .. Each("props", Prop),
        // Devices
        .. Each("computers", Computer),
        .. Each("cameras", SecurityCamera),
        .. Each("turrets", Turret),
        .. Each("sentries", Sentry),
        // Dangers
        .. Each("lasers", Lasers),
        .. Each("presses", Press),
        .. Each("saws", Saw),
        .. Each("spikes", Spikes),
        .. Each("fires", Fire),
        .. Each("acid", Acid),
        .. Each("gas", Gas),
        .. Each("barrels", Barrels),
        .. Each("loads", Load),
        .. Helicopter(),
        // Zones
        .. Each("checkpoints", Checkpoint),
        .. Each("zones", Zone),
        // These lie in front of whatever has the same depth and order
        .. Each("terminals", Terminal),
        .. Each("laserDoors", LaserDoor),
        .. Each("chemicals", Chemicals),
        .. Each("ropes", Rope),
        .. Each("swings", Swing),
        .. Each("hops", Hop),
        .. Each("stages", Stage),
        .. Each("ramps", Slope),
        .. Each("teeth", Teeth),
        .. Each("beams", Beam),
        .. Each("floods", Flood),
        .. Each("skylights", Skylight),
        .. Each("grounds", Ground),
    ];

    private IEnumerable<Thing> Each(string kind, Func<LevelThing, Thing> rule) => level.Each(kind, rule);

    /// <summary>The row's name in the game: many things are found by name.</summary>
    private static string NameOf(LevelThing row) => row.GameName.Length > 0 ? row.GameName : row.Name;

    /// <summary>A text field of the row; null when the row has none.</summary>
    private static string? Given(LevelThing row, string field) => row.Text(field) is { Length: > 0 } value ? value : null;

    // Pictures: the rooms are below -100, figures have the order 32.
    private const int Behind = -60, Things = -50, Before = -40, FrontOfFigures = 34;

    /// <summary>A picture at a place, in the colours of the room there.</summary>
    /// <param name="closed">The picture hides a hero who steps behind it.</param>
    private Thing Picture(string name, float x, float y, float z = 0, int order = Things, bool flip = false, bool closed = false) =>
        new Thing(name.Split(" #")[0], x, y, z).Mirrored(flip).With("PictureRenderer", new { sprite = rooms.PathOf(name, x, y), order, closed });

    /// <summary>A picture whose parts move.</summary>
    private Thing Parts(string picture, float x, float y, int order = Things, string? name = null) =>
        new Thing(name ?? picture, x, y).With("PictureParts", new { sprite = rooms.PathOf(picture, x, y), order });

    /// <summary>Copies of a picture, one every few units.</summary>
    private IEnumerable<Thing> Row(string name, float from, float to, float step, float y, int order = Things)
    {
        for (float x = from; x < to; x += step)
            yield return Picture(name, x, y, order: order);
    }

    private IEnumerable<Thing> Column(string name, float x, float from, float to, float step, int order = Things)
    {
        for (float y = from; y < to; y += step)
            yield return Picture(name, x, y, order: order);
    }

    /// <summary>The nearest floor below a place.</summary>
    private float FloorBelow(float x, float y) =>
        level.Floors.Where(floor => floor.X0 <= x && floor.X1 >= x && floor.Y <= y).Select(static floor => floor.Y).DefaultIfEmpty(y).Max();
}
