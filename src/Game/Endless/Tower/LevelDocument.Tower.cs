/*
 * Turns the table of a tower floor into the text of a template, a tree of Things with places,
 * solids, trigger zones and components. WriteFloor joins the things from All with those from
 * OfTower and serialises them under one root. OfTower reads the lists that FloorTable writes and
 * has a builder make a Thing from each row. Heights count from the floor's own ground, and
 * Tower.Build later lifts the whole floor to its storey.
 */
namespace Velbrand;

// Things that only the floors of the tower have.
public sealed partial class LevelDocument
{
    /// <summary>
    /// Width and height of a step, and also the height of the zone in which the hero climbs.
    /// </summary>
    private const float StepHeight = 6;

    /// <summary>Writes one floor at height 0, to be attached where it belongs.</summary>
    public static string WriteFloor(Resources resources, LevelTable floor, LevelLook look)
    {
        var document = new LevelDocument(floor, new RoomLayout(resources, floor, look), resources.Load<ThingLooks>("things") ?? new ThingLooks());
        string text = new Thing(floor.Name, 0, 0).Holds(document.All()).Holds(document.OfTower()).Json.ToJsonString();
        document.ReportFaults();
        return text;
    }

    /// <summary>The tower writes its floors while the game runs.</summary>
    private Thing Frame() => new Thing(level.Name, 0, 0)
        .Holds(new Thing("Extents", 0, 0).Zone(level.Extents.X0, level.Extents.X1, level.Extents.Y0, level.Extents.Y1))
        .Holds(new Thing("LevelAssets", 0, 0).With("Tower", new { level = level.Name }))
        .Holds(new Thing("ComponentsLoader", 0, 0).With("ComponentsLoader"));

    /// <summary>
    /// The names must match the lists of FloorTable, where crates, lasers and ramps have become
    /// steps, gates and stairs. A brink lies at the upper edge of a hole, so its climbing zone is
    /// moved down by StepHeight: for a brink at 0 it reaches from -6 to 0.
    /// </summary>
    private IEnumerable<Thing> OfTower() =>
    [
        .. Each("steps", HighStep),
        .. Each("gaps", Pan),
        .. Each("brinks", row => Climbed(row.X, row.Y - StepHeight)),
        .. Each("stairs", row => Ramp(row, "ramp_site")),
        .. Each("decks", Deck),
        .. Each("gates", Gate),
        .. Each("gunmen", Gunman),
        .. Each("finds", Find),
        .. Each("mines", static row => new Thing(row.Name, row.X, row.Y).On("Trigger").Zone(row.X - 1, row.X + 1, row.Y, row.Y + 1).With("LaidMine")),
        .. Each("turrets", row => Picture("turret_post", row.X, 0, order: Behind)),
        .. level["loads"].Where(static load => load.Flag("bridge")).Select(Bridge),
    ];

    /// <summary>The hero leaps over the step, or climbs it when he runs into it.</summary>
    private Thing HighStep(LevelThing row) => new Thing(row.Name, row.X, row.Y).On("Ground").Solid(row.X, row.X + StepHeight, row.Y, row.Y + StepHeight)
        .Holds(Picture(looks.Find("crates", row.Look), row.X, row.Y)).Holds(Climbed(row.X, row.Y));

    /// <summary>
    /// The zone lies mostly left of x, where a hero running to the right meets the wall; y is its
    /// lower end.
    /// </summary>
    private static Thing Climbed(float x, float y) =>
        new Thing("climbed", x, y).On("Trigger").Zone(x - 1, x + 0.5f, y, y + StepHeight).With("ClimbUp", new { height = StepHeight });

    /// <summary>A hole with a bottom. The hero climbs out at its right end.</summary>
    private Thing Pan(LevelThing row)
    {
        // The depth is positive in the table: 6 puts the bottom at -6. The side walls end at
        // -Thick, the underside of a slab like those of Deck and Bridge, and the bottom reaches
        // under both walls so that the corners are closed.
        float bottom = -row.Number("deep");
        return new Thing("pan", row.X0, 0)
            .Holds(Block("bottom", row.X0 - Thick, row.X1 + Thick, bottom - Thick, bottom))
            .Holds(Block("left", row.X0 - Thick, row.X0, bottom, -Thick)).Holds(Block("right", row.X1, row.X1 + Thick, bottom, -Thick))
            .Holds(Climbed(row.X1, bottom)).Holds(Picture("hole_pan", row.X0, 0));

        static Thing Block(string name, float x0, float x1, float y0, float y1) => new Thing(name, x0, y0).On("Ground").Solid(x0, x1, y0, y1);
    }

    /// <summary>
    /// Y is the surface to walk on; the solid part lies below it.
    /// </summary>
    private Thing Deck(LevelThing row) => new Thing("deck", row.X0, row.Y).On("Ground").Solid(row.X0, row.X1, row.Y - Thick, row.Y)
        .Holds(Tiles("deck_site", row.X0, row.X1, 0));

    /// <summary>One steady beam. If it has a box above it, a shot at that turns it off.</summary>
    private Thing Gate(LevelThing row)
    {
        const float thin = 0.3f, half = 1.5f;
        // Only the first x counts. The box is given by the height of its middle, so 12 makes a
        // target from 10.5 to 13.5, and 0 means that there is none.
        float x = row.Numbers("xs")[0], high = row.Number("high"), box = row.Number("box");
        Thing look = Parts(looks.Find("lasers", row.Look), x, 0, name: "look").Holds(new Thing("on", x, 0)).Holds(new Thing("off", x, 0).Hidden());
        // The beam starts at the row's Y and is "high" long: 2 and 8 give 2 to 10. One that starts
        // at exactly 0 is of the ground type.
        Thing beam = new Thing("beam", x, row.Y).On("Trigger").Zone(x - thin, x + thin, row.Y, row.Y + high)
            .With("LaserTrap", new { currentLaserType = row.Y == 0 ? nameof(LaserType.GROUND) : nameof(LaserType.ONOFFVERTICAL) });
        Thing gate = new Thing(row.Name, x, 0).Holds(beam);
        // Without a box, the gate gets neither ShootableProp nor LaserGate, so no shot turns it
        // off.
        if (box == 0)
            return gate.Holds(look);
        // The paths point to children by the names given here, so rename both together. The dark
        // parts start hidden and are the counterparts of the lit ones.
        return gate.On("Explosives").Zone(x - half, x + half, box - half, box + half)
            .With("ShootableProp", new { visibilityCheckMesh = "./look/box" })
            .With("LaserGate", new { beam = "./beam", lit = new[] { "./look/on", "./look/box" }, dark = new[] { "./look/off", "./look/box-wreck" } })
            .Holds(look.Holds(new Thing("box", x, 0).With("PictureRenderer")).Holds(new Thing("box-wreck", x, 0).Hidden()));
    }

    /// <summary>A gangway that has come down is a floor.</summary>
    private static Thing Bridge(LevelThing row) => new Thing("bridge", row.X0, 0).With("Bridge", new { load = row.Name, floor = "./floor" })
        .Holds(new Thing("floor", row.X0, 0).On("Ground").Hidden().Solid(row.X0, row.X1, -Thick, 0));

    /// <summary>A weapon upright in an open case.</summary>
    private Thing Find(LevelThing row)
    {
        // The picture comes from the row's look, but the weapon handed to FoundWeapon from its
        // code. FloorTable fills both from the same find.
        const float high = 1.2f;
        Thing weapon = new Thing("weapon", row.X, row.Y + high).With("PictureRenderer", new { sprite = $"Art/held/{row.Look}", order = Things }).Tilted(60);
        return new Thing(row.Name, row.X, row.Y).On("Trigger").Zone(row.X - 2, row.X + 2, row.Y, row.Y + 6)
            .With("FoundWeapon", new { weapon = row.Text("code") }).Holds(Picture("weapon_case", row.X, row.Y)).Holds(weapon);
    }

    /// <summary>
    /// The kind is part of the prefab's path. FloorTable.KindOf writes it as the name of a
    /// QVEnemyType, so renaming a member there needs a prefab of the same name.
    /// </summary>
    private static Thing Gunman(LevelThing row) =>
        new Thing(row.Name, row.X, row.Y, Depths.Guards).From($"Prefabs/Lvl_Prefabs/Gunmen/{row.Kind}").Mirrored();
}
