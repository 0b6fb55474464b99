namespace Velbrand;

// What the hero passes, climbs, rides and crawls through.
public sealed partial class LevelDocument
{
    /// <summary>Behind a person who stands in a lift.</summary>
    private const float CabinDepth = 32;
    private const float FrontDepth = 20;

    /// <summary>The upper stops; the foot is built with the wiring. Each stop carries the rungs below it.</summary>
    private Thing Ladder(LevelThing row)
    {
        var ladder = new Thing($"{row.Name} ladder", row.X, row.Number("foot"));
        float below = row.Number("foot");
        foreach (float y in row.Numbers("stops"))
        {
            LevelThing? hatch = level.Floors.FirstOrDefault(floor => floor.Flag("hatch") && floor.Y == y && floor.X0 <= row.X && floor.X1 >= row.X);
            Thing stop = new Thing(StopId(row, y), row.X, y).From("Prefabs/Ingame_Prefabs/LadderStop").Id(StopId(row, y))
                .Zone(row.X - 2, row.X + 2, y - 2, y + 4)
                .With("LadderStop", new
                {
                    topBaseCollider = hatch is null ? null : HatchId(hatch), ladderDoorAnim = hatch is null ? null : "./hatch",
                    // A ladder that hangs there from the start does not drop when another one does.
                    ladderDropingAnim = row.After.Length == 0 ? null : "./rungs",
                }, row.Set)
                .Holds(new Thing("rungs", row.X, y).With("LadderDropSound").With("Animator", new { on = false, controller = "animation/ladderDrop" })
                    .Holds(Column("ladder", row.X, below, y, 10, Behind)));
            if (hatch is not null)
            {
                string lid = rooms.GalleryAt(row.X, y) == "iron" ? "ladder_hatch_iron" : "ladder_hatch";
                stop.Holds(new Thing("hatch", row.X, y).With("Animator", new { on = false, controller = "animation/ladderHatch" })
                    .With("PictureParts", new { sprite = rooms.PathOf(lid, row.X, y), order = Behind }));
            }
            ladder.Holds(stop.Holds(Picture("ladder_top", row.X, y, order: Behind)));
            below = y;
        }
        return row.After.Length == 0 ? ladder : ladder.Holds(Picture("ladder_folded", row.X, below - 2, order: Behind));
    }

    /// <summary>The first stop has the same name as the ladder, because locking one locks the other.</summary>
    private static string StopId(LevelThing ladder, float y) => y == ladder.Numbers("stops")[0] ? ladder.Name : $"{ladder.Name} {y}";

    private Thing Lift(LevelThing row)
    {
        LevelThing[] stops = row.Rows("stops");
        bool isStairs = row.Flag("stairs");
        var lift = new Thing($"{row.Name} lift", stops[0].X, stops[0].Y);
        foreach ((int i, LevelThing stop) in stops.Index())
        {
            (float x, float y) = (stop.X, stop.Y);
            bool isTruck = stop.Flag("truckPortal");
            Thing entrance = new Thing($"{row.Name} {i}", x, y, -20).From("Prefabs/Ingame_Prefabs/ElevatorStop")
                .Change("FloorStop", new Thing("", x, y).Id($"{row.Name} {i}").Zone(x - 3, x + 3, y, y + 6)
                    .With("ElevatorStop", isTruck ? new { truckPortal = true, EffectedObjects = stop.List("EffectedObjects") }
                        : Given(stop, "by") is { } computer ? Lock($"{row.Name} {i}", computer) : null));
            if (Given(stop, "by") is not null)
                lift.Holds(LockSigns($"{row.Name} {i}", x, y));
            if (isTruck)
                lift.Holds(Truck(x, y).Id(row.Name));
            else if (isStairs)
                lift.Holds(Picture(i == 0 ? "stairs_portal_up" : "stairs_portal_down", x, y, order: Behind));
            else
            {
                string kind = row.Name.Contains("gold", StringComparison.Ordinal) ? "_gold" : "";
                entrance.Change("Door", new Thing("", x, y).With("PictureParts", new { sprite = rooms.PathOf("lift_stop" + kind, x, y), order = Behind }));
                lift.Holds(Picture("lift_cabin", x, y, z: CabinDepth, order: Behind))
                    .Holds(Picture("lift_front" + kind, x, y + 9.2f, z: FrontDepth, order: Behind))
                    .Holds(Picture("lift_front" + kind, x, y + 18.4f, z: FrontDepth, order: Behind));
            }
            lift.Holds(entrance);
        }
        return lift;
    }

    /// <summary>Its doors, shut, hide the hero, who stands deeper.</summary>
    private Thing Truck(float x, float y) => new Thing("truck_portal", x, y, FrontDepth)
        .With("PictureParts", new { sprite = rooms.PathOf("truck_portal", x, y), order = Behind })
        .With("Animator", new { on = false, controller = "animation/truck" })
        .Holds(((string[])["still", "door_left", "door_right"]).Select(part => new Thing(part, x, y).With("PictureRenderer", new { closed = part != "still" })));

    /// <summary>An edge at which the hero pulls himself up. "Side" says where the floor is.</summary>
    private Thing Ledge(LevelThing row)
    {
        bool isRight = row.Side == "right";
        Thing group = new Thing($"{row.Name} edge", row.X, row.Y).Turned(isRight && !row.Flag("cling"));
        if (row.Flag("cling"))
        {
            return group.Holds(new Thing(row.Name, row.X, row.Y).Id(row.Name).On("Trigger").Mirrored(isRight)
                .Zone(isRight ? row.X - 4 : row.X, isRight ? row.X : row.X + 4, row.Y - 5, row.Y + 7)
                .With("ClingComponent", new { insideRoom = true }, row.Set));
        }
        // Drawn for a floor on its right, where the group is turned: mirrored, it lies on the floor on both sides.
        return group.Holds(Picture("ledge_edge", row.X, row.Y, order: Before, flip: true))
            .Holds(new Thing(row.Name, row.X, row.Y).Id(row.Name).On("Balcony")
                .Zone(row.X, row.X + 4, row.Y - 8, row.Y)
                .With("BalconyComponent", new { balcony = ".." }, row.Set));
    }

    /// <summary>A duct; "base" is the height of its mouths.</summary>
    private Thing Vent(LevelThing row)
    {
        float foot = row.Number("base", row.Y);
        Thing vent = new Thing(NameOf(row), row.X0, foot).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, foot, row.Y + 7)
            .With("Airvent", new
            {
                clingPosL = new[] { row.X0 - 1.5f, foot }, endPosL = new[] { row.X0 + 2, row.Y },
                clingPosR = new[] { row.X1 + 1.5f, foot }, endPosR = new[] { row.X1 - 2, row.Y },
            }, row.Set);
        return row.Name switch
        {
            "tube" => vent.Holds(Picture("boiler_tube", row.Middle, row.Y)),
            "grate" => vent.Holds(Picture("vent_grate", row.Middle, row.Y)),
            // The room shows the pipe.
            "pipe" => vent,
            _ when row.Flag("bare") => vent,
            _ => vent.Holds(Tiles("vent_duct", row.X0, row.X1, row.Y)).Holds(Picture("vent_mouth", row.X0, row.Y, order: Before))
                .Holds(Picture("vent_mouth", row.X1, row.Y, order: Before, flip: true)),
        };
    }

    /// <summary>A hack starts the relay; the floor and the zone that carries riders travel on it.</summary>
    private Thing Platform(LevelThing row)
    {
        (float low, float high) = (row.Number("low"), row.Number("high"));
        return new Thing($"{row.Name} rail", row.Middle, low).Holds(Column("platform_rail", row.Middle, low, high, 10, Behind))
            .Holds(new Thing(row.Name, row.Middle, low).Id(row.Name)
                .With("Animator", new { controller = "animation/platform" })
                .With("MovingPlatformAnimationEventDIspatcher", new { platform = "./floor/riders" })
                .Holds(new Thing("floor", row.Middle, low).On("Ground").Solid(row.X0, row.X1, low - Thick, low)
                    .Holds(Picture(looks.Find("platforms", row.Look), row.Middle, low))
                    .Holds(new Thing("riders", row.Middle, low).On("Trigger").Zone(row.X0, row.X1, low, low + 6)
                        .With("MovingPlatform", new { platform = "..", animator = "../..", height = high - low }, row.Set))));
    }

    /// <summary>Bobs around its height.</summary>
    private Thing Float(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y).Id(row.Name).On("Ground")
        .Solid(row.X0, row.X1, row.Y - Thick, row.Y).With("Body", new { kind = "Kinematic" }).With("FloatingBase", null, row.Set)
        .Holds(Picture(row.Name.StartsWith("pont", StringComparison.Ordinal) ? "floating_pontoon" : looks.Find("floats", row.Look), row.Middle, row.Y));

    private Thing Blower(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Hidden(row.After.Length > 0)
        .Zone(row.X0, row.X1, row.Y0, row.Y1).With("AirBlowers", null, row.Set)
        .Holds(Column("air_column", row.Middle, row.Y0, row.Y1, 10).Select(static air => air.With("UVAnim", new { scrollSpeed = -1.2f, scrollSpeed2 = 0 })))
        .Holds(Picture("air_blower", row.Middle, row.Y0));

    /// <summary>A rope ladder, and the rope that it hangs from: there the hero balances between two posts. The rest is in the wiring.</summary>
    private Thing Rope(LevelThing row)
    {
        // Where the hero's feet come to rest when he has climbed to a stop at that height
        const float high = 23.6f, stop = 30;
        // Of a post, above the rope: whoever leaps onto one stands there.
        const float head = 2;
        (float x, float foot) = (row.X, row.Number("foot"));
        float y = foot + high;
        return new Thing($"{row.Name} ladder", x, foot)
            .Holds(new Thing("LadderStop", x, foot + stop).From("Prefabs/Ingame_Prefabs/LadderStop").Id(row.Name)
                .Zone(x - 2, x + 2, foot + stop - 3, foot + stop + 3).With("LadderStop", null, row.Set))
            .Holds(Column("rope_ladder", x, y - 20, y - 1, 10, Behind))
            .Holds(new Thing("line", x, y).Id($"{row.Name} line").Holds(Tiles("rope", row.X0, row.X1, y)))
            .Holds(Picture("rope_post", row.X0, foot, order: Behind)).Holds(End(row.X0))
            .Holds(Picture("rope_post", row.X1, foot, order: Behind, flip: true)).Holds(End(row.X1));

        Thing End(float at) => new Thing("end", at, y).On("Ground").Solid(at - 0.5f, at + 0.5f, y - 0.5f, y + head);
    }

    /// <summary>A hero who leans against the step pulls himself up. "Side" says where its top is.</summary>
    private static Thing Hop(LevelThing row)
    {
        const float near = 0.8f, wide = 1.5f;
        float x = row.Side == "right" ? row.X - near : row.X + near - wide;
        return new Thing(NameOf(row), x, row.Y).Id(row.Name).On("Trigger").Zone(x, x + wide, row.Y, row.Y + row.Number("up")).With("MovingJumpComponent");
    }

    /// <summary>Boards that rise to the right. Guards stay at their foot: on top there is room for the hero alone, and they can shoot at him there.</summary>
    private Thing Slope(LevelThing row) => Ramp(row, "ramp_boards").Id(row.Name)
        .Holds(new Thing("whole", row.X0, row.Y0).On("Trigger").Zone(row.X0, row.X1, row.Y0, row.Y1)
            .Holds(new Thing("slope", row.X0, row.Y0).On("Trigger").Zone(row.X0, row.X1, row.Y0, row.Y1 + 3).With("Staircase", new { InclinedPath = true })));

    private Thing Ramp(LevelThing row, string picture)
    {
        float wide = row.X1 - row.X0, high = row.Y1 - row.Y0;
        return new Thing(row.Name, row.X0, row.Y0).On("Ground").With("PolygonCollider", new { points = new[] { new[] { 0f, 0 }, [wide, high], [wide, 0] } })
            .Holds(new Thing("steps", row.X0, row.Y0).On("Trigger").Zone(row.X0, row.X1, row.Y0, row.Y1 + 3).With("Staircase"))
            .Holds(Picture(picture, row.X0, row.Y0));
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
}
