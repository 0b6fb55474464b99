namespace Velbrand;

// Rooms, floors and walls.
public sealed partial class LevelDocument
{
    private const float Thick = 2, Storey = 30, CoverOrder = 37;

    /// <summary>The volume that tells everything which room it is in.</summary>
    private Thing Room(LevelRoom room)
    {
        float middle = (room.X0 + room.X1) / 2;
        Thing volume = new Thing(room.Id, middle, room.Floor - 1).Id(room.Id).On("Room")
            .Zone(room.X0, room.X1, room.Floor - 1, room.Floor - 1 + room.Height)
            .With("RoomBounds", room.Boss ? new { L5VantrelSpawnRoom = true } : null);
        if (!room.Untagged)
            volume.Tagged("RoomBounds");
        if (!room.Dark)
            return volume;
        Patch cover = RoomLayout.CoverOf(room);
        IEnumerable<string> next = level.Rooms.Where(other => other.Dark && other.X0 == room.X1 && other.Floor < room.Top && other.Top > room.Floor).Select(CoverId);
        return volume.With("DarkRoomBehaviour", new { darkCubeRend = "./cover" })
            .Holds(new Thing("cover", middle, cover.Y0).Id(CoverId(room))
                .With("CoverRenderer", new { order = CoverOrder, size = new[] { cover.X1 - cover.X0, cover.Y1 - cover.Y0 }, next, holes = HolesAbove(room) }));
    }

    /// <summary>Between the pieces of floor over a room, in pairs.</summary>
    private float[] HolesAbove(LevelRoom room)
    {
        LevelThing[] above = level.Floors.Where(floor => floor.Y == room.Top && floor.X1 > room.X0 && floor.X0 < room.X1).OrderBy(static floor => floor.X0).ToArray();
        return [.. above.Zip(above.Skip(1)).Where(static pair => pair.Second.X0 > pair.First.X1)
            .SelectMany(static pair => new[] { pair.First.X1, pair.Second.X0 })];
    }

    private static string CoverId(LevelRoom room) => room.Id + " cover";

    /// <summary>A hatch belongs to the ladder that comes up through it.</summary>
    private static Thing Floor(LevelThing row)
    {
        bool isHatch = row.Flag("hatch");
        Thing floor = new Thing(isHatch ? "hatch" : "floor", row.X0, row.Y).On("Ground").Solid(row.X0, row.X1, row.Y - Thick, row.Y);
        return isHatch ? floor.Id(HatchId(row)) : floor;
    }

    private static string HatchId(LevelThing hatch) => $"hatch {hatch.X0} {hatch.Y}";

    private static Thing Wall(LevelThing row) =>
        new Thing("wall", row.X, row.Y0).On("Ground").Solid(row.X - Thick / 2, row.X + Thick / 2, row.Y0, row.Y1);

    private Thing Block(LevelThing row)
    {
        Thing block = new Thing(NameOf(row), row.X0, row.Y0).Id(row.Name).On("Ground").Solid(row.X0, row.X1, row.Y0, row.Y1);
        return looks.Find("blocks", row.Look) switch
        {
            // Masonry is shown with the rooms.
            "" => block,
            // Drawn together with its lower part.
            "-" => block,
            "duct_roof" when row.Y1 - row.Y0 > 6 => block.Holds(Picture("duct_roof_tall", row.Middle, row.Y0)),
            var duct when duct.StartsWith("block_duct", StringComparison.Ordinal) => block.Holds(Tiles(duct, row.X0, row.X1, row.Y0)),
            var picture => block.Holds(Picture(picture, row.Middle, row.Y0)),
        };
    }

    /// <summary>Guards turn round here; the hero walks through.</summary>
    private static Thing Blocker(LevelThing row) =>
        new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("EnemyBlocker").Zone(row.X - 0.5f, row.X + 0.5f, row.Y, row.Y + 2);

    /// <summary>A patrol ends here because the floor does.</summary>
    private static Thing Edge(LevelThing row) =>
        new Thing("edge", row.X, row.Y).Id(row.Name).On("Clinging").Zone(row.X - 0.5f, row.X + 0.5f, row.Y, row.Y + 2);

    /// <summary>
    /// Outdoors there are only low walls and hedges: where no room follows, nobody gets any farther. Nor does anybody get onto the roof of the
    /// next building, unless that is a room too. Over a room outdoors that is lower, such as a lane between two roofs, the sky is free.
    /// </summary>
    private IEnumerable<Thing> Ends()
    {
        foreach (LevelRoom room in level.Rooms.Where(static room => room.Open))
        {
            for (float y = room.Floor; y < room.Top; y += Storey)
            {
                float top = Math.Min(y + Storey, room.Top);
                if (!Following(room.X0, -1, y, top).Any() && !HasSky(room.X0, -1, top))
                    yield return End(room.X0, 1, y, top);
                if (!Following(room.X1, 1, y, top).Any() && !HasSky(room.X1, 1, top))
                    yield return End(room.X1, -1, y, top);
            }
            float sky = level.Extents.Y1 + Storey;
            if (!HasSky(room.X0, -1, room.Top))
                yield return End(room.X0, 1, room.Top, sky);
            if (!HasSky(room.X1, 1, room.Top))
                yield return End(room.X1, -1, room.Top, sky);

            // Half of a low wall stands in the room, and so does the whole edge of a roof beside it: nobody gets onto either.
            Thing End(float x, int inwards, float y0, float y1)
            {
                float middle = y0 > room.Floor ? x + inwards * Thick / 2 : x;
                return new Thing("end", middle - Thick / 2, y0).On("Ground").Solid(middle - Thick / 2, middle + Thick / 2, y0, y1);
            }

            bool HasSky(float x, float way, float top) => Following(x, way, room.Floor, top).Any(static other => other.Open);
        }

        IEnumerable<LevelRoom> Following(float x, float way, float y0, float y1) =>
            level.Rooms.Where(other => other.X0 < x + way * 4 && other.X1 > x + way * 4 && other.Floor < y1 && other.Top > y0);
    }
}
