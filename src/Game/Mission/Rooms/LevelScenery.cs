/*
 * Turns a level's table and look into a tree of nodes whose order numbers decide what covers what.
 * A RoomLayout collects pieces as its Lay methods run, and Show moves them into a renderer on a
 * node. Each layer must therefore be shown before the next is laid, or its pieces would land in
 * the next node, at the wrong order. The outside has a layout of its own.
 */
namespace Velbrand;

/// <summary>Puts the rooms of a level and their surroundings into a scene, as pictures behind and in front of the figures.</summary>
public static class LevelScenery
{
    /// <summary>How far the scenery extends around the level.</summary>
    private const float Margin = 70;

    // Far behind everything that moves; figures have the order 32.
    private const int Outside = -107, Walls = -106, Slabs = -105, Ceilings = -104, Floors = -103, Lights = -102, Sides = -101, Blocks = -100, Front = 33;

    /// <summary>Returns the object that contains everything.</summary>
    public static Node Build(World world, LevelTable level, LevelLook look)
    {
        Node scenery = BuildRooms(world, level, look);
        BuildOutside(world, level, look).Attach(scenery);
        return scenery;
    }

    /// <summary>Sky, earth, and the distance.</summary>
    public static Node BuildOutside(World world, LevelTable level, LevelLook look)
    {
        var scenery = new Node("outside", world: world);
        var layout = new RoomLayout(world.Resources, level, look);
        LevelThing whole = level.Extents;
        layout.LayOutside(new(whole.X0 - Margin, whole.Y0 - Margin, whole.X1 + Margin, whole.Y1 + Margin));
        Show(scenery, layout, Outside);
        Report(level, layout);
        return scenery;
    }

    public static Node BuildRooms(World world, LevelTable level, LevelLook look)
    {
        var scenery = new Node("scenery", world: world);
        var layout = new RoomLayout(world.Resources, level, look);
        foreach (LevelRoom room in level.Rooms)
        {
            layout.LayWall(room);
            Show(room.Id, Walls);
            // The mirrors share the order of the slabs, -105: over the wall at -106, behind the
            // ceiling at -104. Room and Order are set before Add because Created copies them into
            // the reflections.
            if (look.Rooms.GetValueOrDefault(room.Id) is { Mirrors: true })
                new Node("mirrors", scenery).Add(new Mirrors { Room = new(new(room.X0, room.Floor), new(room.X1, room.Top)), Order = Slabs });
            layout.LayCeiling(room);
            Show(room.Id, Ceilings);
            layout.LayFloors(room);
            Show(room.Id, Floors);
            layout.LayLight(room);
            Show(room.Id, Lights);
            layout.LayFront(room);
            Show(room.Id, Front);
        }
        // Slabs, sides and blocks belong to no single room, so each layer is laid once for the
        // whole level.
        layout.LaySlabs();
        Show("slabs", Slabs);
        layout.LaySides();
        Show("sides", Sides);
        // A block becomes masonry only if the table "things" is missing or yields null or an empty
        // text for its look.
        foreach (LevelThing block in level["blocks"])
            if (world.Resources.Load<ThingLooks>("things")?.Find("blocks", block.Look) is null or "")
                layout.LayBlock(new(block.X0, block.Y0, block.X1, block.Y1));
        Show("blocks", Blocks);
        Report(level, layout);
        return scenery;

        void Show(string name, int order) => LevelScenery.Show(new Node(name, scenery), layout, order);
    }

    private static void Show(Node node, RoomLayout layout, int order)
    {
        // Take empties the layout even here; a layer without pieces leaves its node without a
        // renderer.
        if (layout.Take() is not { Count: > 0 } pieces)
            return;
        SceneryRenderer renderer = node.Add<SceneryRenderer>();
        renderer.Order = order;
        renderer.Show(pieces);
    }

    private static void Report(LevelTable level, RoomLayout layout)
    {
        foreach (string missing in layout.Missing)
            Log.Write($"{level.Name}: nobody has drawn \"{missing}\"");
    }
}
