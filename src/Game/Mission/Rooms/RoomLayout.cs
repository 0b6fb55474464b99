namespace Velbrand;

/// <summary>
/// Works out which pictures make up the rooms of a level and where they go, back to front: wall, things, ceiling, floor, darkness, lights, near
/// furniture, cut walls; then come usable things and figures; the front last.
/// </summary>
public sealed partial class RoomLayout(Resources resources, LevelTable level, LevelLook look)
{
    private const float Thick = 2, Storey = 30, DoorHeight = 10, SkyTile = 40;

    /// <summary>From the middle of a cut wall to its faces.</summary>
    private const float HalfWall = 0.55f;

    private static readonly RoomLook plain = new(), open = new() { Wall = "sky", Floor = "road", Ceiling = "none" };

    private readonly Scenery scenery = new();

    /// <summary>Pictures that the looks name and that do not exist.</summary>
    public HashSet<string> Missing { get; } = [];

    private RoomLook LookOf(LevelRoom room) => look.Rooms.GetValueOrDefault(room.Id) ?? (room.Open ? open : plain);

    /// <summary>Everything that was laid since the last call, back to front.</summary>
    public List<SceneryPiece> Take() => scenery.Take();

    /// <summary>Sky and earth around the building, over a part of the world.</summary>
    public void LayOutside(in Patch part)
    {
        (float x0, float y0, float x1, float y1) = part;
        float from = MathF.Floor(x0 / SkyTile) * SkyTile, to = MathF.Ceiling(x1 / SkyTile) * SkyTile;
        if (y1 > look.Ground)
            LaySky(look.Sky, new(x0, MathF.Max(y0, look.Ground), x1, y1));
        scenery.Within(new(x0, y0, x1, look.Ground), () =>
        {
            for (float y = look.Ground - Storey; y > y0 - Storey; y -= Storey)
                LayRow("soil", null, from, to, y);
        });
        LayRow("floor_earth", look.Sky, from, to, look.Ground);
        foreach (string air in look.Open)
        {
            string[] words = air.Split(' ');
            LaySky(words.ElementAtOrDefault(4) ?? look.Sky, ReadArea(words));
        }
        LayThings(0, 0, look.Sky, look.Around, dim: false);
        foreach (string block in look.Solid)
            LayBlock(ReadArea(block.Split(' ')));
    }

    /// <summary>Masonry that nobody enters.</summary>
    public void LayBlock(Patch block) => scenery.Within(block, () =>
    {
        for (float y = block.Y0; y < block.Y1; y += Storey)
            LayRow("solid", null, block.X0, block.X1, y);
    });

    /// <summary>What is visible through a room, its wall, and what stands in front of that.</summary>
    public void LayWall(LevelRoom room) => Inside(room, 0, () =>
    {
        LayThings(room, LookOf(room).Far, dim: false);
        LayWalls(room);
        LayThings(room, LookOf(room).Things, dim: true);
    });

    /// <summary>Floors without a room above them: only their cut side is visible.</summary>
    public void LaySlabs()
    {
        foreach (LevelThing floor in level.Floors)
            if (level.Rooms.Any(r => r.Top == floor.Y && Meet(floor, r)))
                scenery.Within(SeenOf(floor), () => LayRow("slab", null, floor.X0, floor.X1, floor.Y));
    }

    /// <summary>Floors reach under the outer walls and farther; what would stick out of the building is left out.</summary>
    private Patch SeenOf(LevelThing floor)
    {
        (float x0, float x1) = (floor.X0, floor.X1);
        foreach (LevelRoom room in level.Rooms.Where(r => (r.Floor == floor.Y || r.Top == floor.Y) && Meet(floor, r)))
        {
            if (room.X0 > floor.X0 && room.X0 <= floor.X0 + Thick)
                x0 = room.X0 - HalfWall;
            if (room.X1 < floor.X1 && room.X1 >= floor.X1 - Thick)
                x1 = room.X1 + HalfWall;
        }
        return new(x0, floor.Y - Thick, x1, floor.Y);
    }

    /// <summary>Darkness over the wall, lights over the darkness, and the furniture in front of them.</summary>
    public void LayLight(LevelRoom room) => Inside(room, 0.35f, () =>
    {
        if (LookOf(room).Dark > 0)
            scenery.Fill(new(room.X0, room.Floor, room.X1, room.Top - Thick), Void with { A = LookOf(room).Dark });
        LayThings(room, LookOf(room).Lights, dim: false);
        LayThings(room, LookOf(room).Near, dim: true);
    });

    /// <summary>Things nearer to the camera than the figures.</summary>
    public void LayFront(LevelRoom room) => Inside(room, Thick, () => LayThings(room, LookOf(room).Front, dim: false));

    /// <summary>What hides a room that the hero has not entered yet.</summary>
    public static Patch CoverOf(LevelRoom room) => new(room.X0 + 0.5f, room.Floor - 0.28f, room.X1 - 0.5f, room.Top - Thick);

    internal static Colour Void => Colour.TryParse("void", out Colour colour) ? colour : Colour.Black;

    private static bool Meet(LevelThing floor, LevelRoom room) => floor.X1 > room.X0 && floor.X0 < room.X1;

    private static Patch ReadArea(string[] words) =>
        new(Invariant.Float(words[0]), Invariant.Float(words[1]), Invariant.Float(words[2]), Invariant.Float(words[3]));

    private void Inside(LevelRoom room, float below, Action lay) =>
        scenery.Within(new(room.X0, room.Floor - below, room.X1, room.Top), lay);

    /// <summary>Sky tiles are on one grid of the world, so that neighbours go together.</summary>
    private void LaySky(string colours, Patch part) => scenery.Within(part, () =>
    {
        float from = MathF.Floor(part.X0 / SkyTile) * SkyTile;
        float to = from + MathF.Ceiling((part.X1 - from) / SkyTile) * SkyTile;
        float low = MathF.Min(look.Horizon ?? look.Ground, part.Y0);
        for (float y = low; y < part.Y1; y += Storey)
            LayRow(y == low ? "wall_sky" : "wall_sky_up", colours, from, to, y);
    });

    private void LayWalls(LevelRoom room)
    {
        (string wall, string colours) = (LookOf(room).Wall, LookOf(room).Colours);
        if (LookOf(room).IsOpen)
        {
            LaySky(colours, new(room.X0, room.Floor, room.X1, room.Top));
            return;
        }
        for (float up = 0; up < room.Height; up += Storey)
            LayRow(up == 0 ? "wall_" + wall : $"wall_{wall}_up", colours, room.X0, room.X1, room.Floor + up);
        if (room.Open)
            return;
        Lay("room_end", colours, room.X1 - 0.55f, room.Floor, height: room.Height / Storey);
        Lay("room_end", colours, room.X0 + 0.55f, room.Floor, flip: true, height: room.Height / Storey);
    }

    /// <summary>The underside of every floor piece above the room; where the floor is missing the wall goes on.</summary>
    public void LayCeiling(LevelRoom room)
    {
        if (LookOf(room).Ceiling == "none")
            return;
        foreach (LevelThing floor in level.Floors)
            if (floor.Y == room.Top && Meet(floor, room))
                scenery.Within(new(MathF.Max(floor.X0, room.X0), room.Floor, MathF.Min(floor.X1, room.X1), room.Top),
                    () => LayRow("ceiling_" + LookOf(room).Ceiling, LookOf(room).Colours, room.X0, room.X1, room.Top - Thick));
    }

    /// <summary>The floors on which people stand in a room, galleries too.</summary>
    public void LayFloors(LevelRoom room)
    {
        RoomLook own = LookOf(room);
        foreach (LevelThing floor in level.Floors)
        {
            if (floor.Y < room.Floor || floor.Y >= room.Top || !Meet(floor, room))
                continue;
            bool isGallery = floor.Y != room.Floor;
            float x0 = MathF.Max(floor.X0, room.X0), x1 = MathF.Min(floor.X1, room.X1);
            scenery.Within(new(x0, floor.Y - Thick, x1, floor.Y + 8), () =>
            {
                if (isGallery)
                    LayRow("gallery_" + own.Gallery, own.Colours, x0, x1, floor.Y);
                else
                    LayRow("floor_" + own.Floor, own.Colours, room.X0, room.X1, floor.Y);
            });
            string edge = isGallery ? "gallery_edge_" + own.Gallery : "edge_" + own.Edge;
            if (IsFree(floor.X1))
                Lay(edge, own.Colours, floor.X1, floor.Y);
            if (IsFree(floor.X0))
                Lay(edge, own.Colours, floor.X0, floor.Y, flip: true);

            bool IsFree(float x) => x > room.X0 + 1 && x < room.X1 - 1
                && !level.Floors.Any(f => f != floor && f.Y == floor.Y && (f.X0 == x || f.X1 == x));
        }
    }

    /// <summary>Cut walls: the solid ones, and the piece over every door opening.</summary>
    public void LaySides()
    {
        foreach (LevelThing wall in level.Walls)
        {
            if (wall.Look == "barrier")
            {
                Lay("barrier", null, wall.X, wall.Y0);
                continue;
            }
            LayCut(wall.X, wall.Y0, wall.Y1);
            if (wall.Look.StartsWith("barred", StringComparison.Ordinal))
                Lay("cut_window", ColoursAt(wall.X, wall.Y0), wall.X, wall.Y0);
            else if (wall.Look.Length > 0)
                Lay("cut_cap", null, wall.X, wall.Y1);
        }
        foreach (LevelThing door in level["doors"].Concat(level["laserDoors"]))
            LayCut(door.X, door.Y + DoorHeight, door.Y + Storey - Thick);
    }

    private void LayCut(float x, float y0, float y1)
    {
        float top = y1 % Storey == 8 && !IsUnderFloor(x, y1 + Thick) ? y1 + Thick - 0.4f : y1;
        scenery.Within(new(x - 1, y0 - 0.4f, x + 1, top), () =>
        {
            for (float y = MathF.Floor(y0 / Storey) * Storey + 10 - Storey; y < y1; y += Storey)
                Lay("cut_wall", null, x, y);
        });
    }

    /// <summary>The floor over a wall goes on to both sides, and no wall stands on it there.</summary>
    private bool IsUnderFloor(float x, float y) =>
        HasFloor(x - Thick - 1, y) && HasFloor(x + Thick + 1, y) && !level.Walls.Any(wall => wall.X == x && wall.Y0 == y);

    private bool HasFloor(float x, float y) => level.Floors.Any(floor => floor.Y == y && floor.X0 <= x && floor.X1 >= x);
}
