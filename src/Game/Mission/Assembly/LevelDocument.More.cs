using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velbrand;

// Terminals and laser doors, acid barrels, tightropes, things to hurl, cranes, steps, stages, teeth, low beams, floods, skylights, and how
// floors sound.
public sealed partial class LevelDocument
{
    private IEnumerable<Thing> More() =>
    [
        .. Each("terminals", Terminal),
        .. Each("laserDoors", LaserDoor),
        .. Each("chemicals", Chemicals),
        .. Each("ropes", Rope),
        .. Each("swings", Swing),
        .. Each("hops", Hop),
        .. Each("stages", Stage),
        .. Each("teeth", Teeth),
        .. Each("beams", Beam),
        .. Each("floods", Flood),
        .. Each("skylights", Skylight),
        .. Each("grounds", Ground),
    ];

    /// <summary>The settings of a computer, with what names it in its own row: "after", "until" and "crane".</summary>
    private JsonElement SettingsOf(LevelThing computer)
    {
        JsonObject set = JsonNode.Parse(computer.Set.GetRawText())!.AsObject();
        LevelThing[] told = level["floods"].Concat(level["beams"]).ToArray();
        Add("effectedObjects", [.. told.Where(row => row.After == computer.Name).Select(static row => row.Name), .. CranesOf(computer.Name)]);
        Add("objectsToLock", told.Where(row => row.Until == computer.Name).Select(static row => row.Name));
        return JsonSerializer.SerializeToElement(set);

        void Add(string list, IEnumerable<string> names)
        {
            foreach (string name in names)
            {
                if (set[list] is not JsonArray all)
                    set[list] = all = [];
                all.Add(name);
            }
        }
    }

    /// <summary>Its first picture is the red screen: a hack takes that away, and the mint one below it appears.</summary>
    private Thing Terminal(LevelThing row)
    {
        return new Thing(NameOf(row), row.X, row.Y).Id(row.Name).With("ComputerHack", new { eventSource = "./point", healthBar = "./bar" })
            .Holds(Part("screen", Things + 1)).Holds(Part("still", Things)).Holds(Part("screen-hacked", Things))
            .Holds(new Thing("point", row.X, row.Y + 0.9f).From("Prefabs/Ingame_Prefabs/EventSource"))
            .Holds(new Thing("bar", row.X, row.Y + 10).From("Prefabs/Ingame_Prefabs/AR/TimeIndicatorBar"));

        Thing Part(string part, int order) =>
            new Thing(part, row.X, row.Y).With("PictureRenderer", new { sprite = $"{rooms.PathOf("terminal", row.X, row.Y)}#{part}", order });
    }

    /// <summary>Stands inside a room, below a wall of its own. Its places are places of the world.</summary>
    private Thing LaserDoor(LevelThing row)
    {
        (float x, float y) = (row.X, row.Y);
        return new Thing("laser doorway", x, y)
            .Holds(new Thing("wall", x, y + DoorHeight).On("Ground").Solid(x - 1, x + 1, y + DoorHeight, y + Storey - Thick))
            .Holds(Picture("door_frame", x, y, order: Behind))
            .Holds(new Thing("LaserDoor", x, y).From("Prefabs/Ingame_Prefabs/LaserDoor").Id(row.Name).With("LaserDoor", new
            {
                hackTriggers = row.More["by"], closedState = new[] { new[] { x, y, 0 } }, openState = new[] { new[] { x, y + DoorHeight, 0 } },
            }));
    }

    /// <summary>As drums of fuel, but shot as a prop.</summary>
    private Thing Chemicals(LevelThing row)
    {
        float[] drums = Enumerable.Range(0, (int)row.Number("n", 1)).Select(i => row.X + i * 4).ToArray();
        Thing group = new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("Explosives").Zone(row.X - 2, drums[^1] + 2, row.Y, row.Y + 6)
            .With("ShootableProp", new { visibilityCheckMesh = "./drum0/whole", shootIconLocalPos = new[] { (drums.Length - 1) * 2, 9, 0 } })
            .Holds(new Thing("acid", row.X, row.Y).With("ChemicalBarrel", new { barrels = drums.Select((_, i) => $"../drum{i}").ToArray() }, row.Set));
        foreach ((int i, float x) in drums.Index())
        {
            group.Holds(Parts("barrel_chemical", x, row.Y, name: $"drum{i}").With("Barrels", new { actualObj = "./whole", effectedObj = "./wreck" })
                .Holds(new Thing("whole", x, row.Y).With("PictureRenderer")).Holds(new Thing("wreck", x, row.Y)));
        }
        return group;
    }

    /// <summary>A stop of a lift that waits for a computer shows it as doors do.</summary>
    private static object Lock(string stop, string computer) =>
        new { triggersList = new[] { computer }, doorLockImage = $"{stop} locked", doorUnlockImage = $"{stop} open", doorLockText = $"{stop} words" };

    private IEnumerable<Thing> LockSigns(string stop, float x, float y) =>
        new[] { "still", "locked", "open" }.Select(part => new Thing(part, x, y + DoorHeight + 0.6f).Id($"{stop} {part}").Hidden(part == "open")
            .With("PictureRenderer", new { sprite = $"{rooms.PathOf("door_sign", x, y)}#{part}", order = Before }))
            .Append(new Thing("words", x, y + DoorHeight + 2.4f).Id($"{stop} words").Hidden().From("Prefabs/Ingame_Prefabs/TextPopUp")
                .With("TextMeshLocalizer", new { TargetKeys = new[] { "locked" } }));

    /// <summary>A rope ladder, and the rope that it hangs from: there he balances between two posts. The rest stands in the wiring.</summary>
    private Thing Rope(LevelThing row)
    {
        // Where his feet come to rest when he has climbed to a stop at that height
        const float high = 23.6f, stop = 29;
        (float x, float foot) = (row.X, row.Number("foot"));
        float y = foot + high;
        return new Thing($"{row.Name} ladder", x, foot)
            .Holds(new Thing("LadderStop", x, foot + stop).From("Prefabs/Ingame_Prefabs/LadderStop").Id(row.Name)
                .Zone(x - 2, x + 2, foot + stop - 2, foot + stop + 4).With("LadderStop", null, row.Set))
            .Holds(Column("rope_ladder", x, y - 20, y - 1, 10, Behind))
            .Holds(new Thing("line", x, y).Id($"{row.Name} line").Holds(Tiles("rope", row.X0, row.X1, y)))
            .Holds(Picture("rope_post", row.X0, foot, order: Behind)).Holds(End(row.X0))
            .Holds(Picture("rope_post", row.X1, foot, order: Behind, flip: true)).Holds(End(row.X1));

        Thing End(float at) => new Thing("end", at, y).On("Ground").Solid(at - 0.5f, at + 0.5f, y - 0.5f, y + 8);
    }

    /// <summary>It turns about its middle when it flies: about its foot it would strike the floor.</summary>
    private Thing Swing(LevelThing row)
    {
        const float half = 1.4f;
        (float x, float y) = (row.X, row.Y);
        return new Thing(NameOf(row), x, y + half).Id(row.Name).On("Swingable").Zone(x - 1, x + 1, y, y + 2 * half)
            .With("Body", new { kind = "Dynamic", gravityScale = 0 })
            .With("Swingable", new { beforeHit = "./look/whole", afterHit = "./look/broken" })
            .Holds(Parts(looks.Find("swings", row.Look), x, y, name: "look").Holds(new Thing("whole", x, y)).Holds(new Thing("broken", x, y)));
    }

    /// <summary>The cranes that a computer sets going, or the zone from which the camera shows them.</summary>
    private string[] CranesOf(string starter) => [.. level["crates"].Where(crate => crate.Text("crane") == starter).Select(CraneId)];

    private static string CraneId(LevelThing crate) => crate.Name + " crane";

    /// <summary>The crate hangs above its place until then.</summary>
    private Thing Crane(LevelThing crate) => new Thing(CraneId(crate), crate.X + 3, crate.Y + 27).From("Prefabs/Ingame_Prefabs/Crane").Id(CraneId(crate))
        .Change("hook/crate", new Thing("", 0, 0).Id(crate.Name).With("MovingBox", new { startRoomTransform = RoomAt(crate.X, crate.Y) }, crate.Set));

    /// <summary>Whoever leans against the step pulls himself up. "Side" tells where its top lies.</summary>
    private static Thing Hop(LevelThing row)
    {
        const float near = 0.8f, wide = 1.5f;
        float x = row.Side == "right" ? row.X - near : row.X + near - wide;
        return new Thing(NameOf(row), x, row.Y).Id(row.Name).On("Trigger").Zone(x, x + wide, row.Y, row.Y + row.Number("up")).With("MovingJumpComponent");
    }

    /// <summary>A raised floor; "left" and "right" are the lengths of the stairs to it.</summary>
    private Thing Stage(LevelThing row)
    {
        (float y, float up, float left, float right) = (row.Y, row.Number("up"), row.Number("left"), row.Number("right"));
        (float from, float to) = (row.X0 + left, row.X1 - right);
        Thing stage = new Thing(NameOf(row), row.X0, y).Id(row.Name)
            .Holds(new Thing("floor", from, y).On("Ground").Solid(from, to, y, y + up)).Holds(Tiles("stage", from, to, y));
        if (left > 0)
            stage.Holds(Stairs(row.X0, from));
        return right > 0 ? stage.Holds(Stairs(row.X1, to)) : stage;

        Thing Stairs(float foot, float top) => new Thing("stairs", foot, y).On("Ground")
            .With("PolygonCollider", new { points = new[] { new[] { 0f, 0 }, [top - foot, up], [top - foot, 0] } })
            .Holds(new Thing("zone", (foot + top) / 2, y).On("Trigger").Zone(Math.Min(foot, top), Math.Max(foot, top), y, y + up + 3).With("Staircase"))
            .Holds(Picture("stairs", foot, y, flip: top < foot));
    }

    /// <summary>At a wall, or on a grating that hangs so low that only a dash passes below it.</summary>
    private Thing Teeth(LevelThing row)
    {
        const float length = 1.6f;
        if (row.Kind != "wall")
        {
            return new Thing(NameOf(row), row.Middle, row.Y).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, row.Y, row.Y + 2)
                .With("SpikeWall", new { isSpikeWall = true, sideWall = false }).Holds(Picture("spike_gate", row.Middle, row.Y));
        }
        bool isLeft = row.Side == "left";
        float x0 = isLeft ? row.X - length : row.X;
        return new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("Trigger").Mirrored(isLeft).Zone(x0, x0 + length, row.Y, row.Y + 22)
            .With("SpikeWall", new { isSpikeWall = true }).Holds(Picture("spike_wall", row.X, row.Y));
    }

    /// <summary>Along the floor between two posts: one jumps over it.</summary>
    private Thing Beam(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, row.Y, row.Y + 2.4f)
        .With("LaserTrap", new { currentLaserType = nameof(LaserType.GROUND) })
        .Holds(Picture("laser_post", row.X0, row.Y)).Holds(Picture("laser_post", row.X1, row.Y, flip: true))
        .Holds(Picture("laser_beam", row.X0, row.Y + 1.8f).Stretched((row.X1 - row.X0) / 10));

    /// <summary>Acid that rises from the floor once a computer lets it in.</summary>
    private Thing Flood(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Hidden()
        .Zone(row.X0, row.X1, row.Y0, row.Y1).With("AcidRoomHandler", new { willRise = true, rippleEffect = "./splash" }, row.Set)
        .With("Animator", new { controller = "animation/acidRising" })
        .Holds(Tiles("acid_pool", row.X0, row.X1, row.Y1, "animation/acid"))
        .Holds(new Thing("splash", row.Middle, row.Y1 - 3).Hidden().With("Animator", new { controller = "animation/acidSplash" })
            .With("PictureParts", new { sprite = rooms.PathOf("acid_splash", row.Middle, row.Y1), order = FrontOfFigures }));

    /// <summary>Glass in a hole of the roof. It carries nobody.</summary>
    private Thing Skylight(LevelThing row)
    {
        (float x, float y) = (row.Middle, row.Y);
        return new Thing($"{row.Name} pane", x, y)
            .Holds(Pane("still"))
            .Holds(new Thing("whole", x, y).Id($"{row.Name} whole").Holds(Pane("whole")))
            .Holds(new Thing("broken", x, y).Id($"{row.Name} broken").Hidden().Holds(Pane("broken")))
            .Holds(Pane("still2"))
            .Holds(new Thing(row.Name, x, y).Id(row.Name).On("Default").Zone(row.X0, row.X1, y - 1, y + 1)
                .With("GlassScattering", new { inclined = true, glassObj = $"{row.Name} whole", brokenGlassObj = $"{row.Name} broken" }, row.Set)
                .Holds(new Thing("pane", x, y).On("Ground").Tagged("Obstacles").Solid(row.X0, row.X1, y - Thick, y)));

        Thing Pane(string part) => new Thing(part, x, y).With("PictureRenderer", new { sprite = $"{rooms.PathOf("skylight_pane", x, y)}#{part}", order = Things });
    }

    private static Thing Ground(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, row.Y0, row.Y1)
        .With("FootstepsSFX", new { surfaceType = row.Kind == "snow" ? nameof(FootstepSFXType.Snow) : nameof(FootstepSFXType.Soft) });
}
