namespace Velbrand;

// Doors and panes, and the signs that show what a lock waits for.
public sealed partial class LevelDocument
{
    private const float DoorHeight = 10;

    /// <summary>The opening in the wall, the door in it with an interaction point on either side, and the wall above.</summary>
    private Thing Door(LevelThing row)
    {
        (float x, float y) = (row.X, row.Y);
        string lamps = row.Look.Contains("three", StringComparison.Ordinal) ? "_three" : row.Look.Contains("two lamps", StringComparison.Ordinal) ? "_two" : "";
        string leaf = looks.Find("doors", row.Look);
        string cover = looks.Find("door covers", row.Look);
        Thing opening = new Thing($"{row.Name} wall", x, y).On("WallwithDoor").Zone(x - 1.5f, x + 1.5f, y, y + 6)
            .Holds(new Thing("DoorCollider", x, y).On("Ground").Solid(x - 1, x + 1, y, y + DoorHeight).With("DoorCollider"))
            .Holds(Picture("door_frame", x, y, order: Behind))
            .Holds(Parts("door_sign" + lamps, x, y + DoorHeight + 0.1f, Before).With("DoorSign", new { door = row.Name }))
            .Holds(new Thing(row.Name, x, y).From("Prefabs/Ingame_Prefabs/" + looks.Find("door templates", leaf)).Id(row.Name)
                .With("TwoPanelDoor", new { doorCollider = "../DoorCollider", darkRoomInstance = Given(row, "darkRoom"),
                    effectedObject = cover.Length > 0 ? "../cover" : null }, row.Set)
                .Change("leaf", Parts(leaf, x, y)));
        // Snow or a seal that breaks when the door is first opened.
        if (cover.Length > 0)
            opening.Holds(new Thing("cover", x, y).With("ComponentUnhider", new { targetUnhideObject = "./" + cover })
                .Holds(Picture(cover, x, y, order: Before)));
        if (ReaderOf(row) is { } reader)
            opening.Holds(Parts(reader, LeadsLeft(row) ? x + 3.4f : x - 3.4f, y + 5.5f).With("DoorSign", new { door = row.Name }));
        return new Thing("doorway", x, y).Holds(opening)
            .Holds(new Thing("wall", x, y + DoorHeight).On("Ground").Solid(x - 1, x + 1, y + DoorHeight, y + Storey - Thick));
    }

    /// <summary>What the hero shows his key card or his eye to.</summary>
    private static string? ReaderOf(LevelThing door) =>
        door.Lock?.Kind switch { LockKind.Key => "reader_card", LockKind.Retina => "reader_eye", _ => null };

    /// <summary>Whether the room that the door hides is to its left.</summary>
    private bool LeadsLeft(LevelThing door) =>
        Given(door, "darkRoom") is { } hidden && level.Rooms.Any(room => room.Id == hidden && room.X1 <= door.X);

    /// <summary>Stands inside a room, below a wall of its own. Its places are in world coordinates.</summary>
    private Thing LaserDoor(LevelThing row)
    {
        (float x, float y) = (row.X, row.Y);
        return new Thing("laser doorway", x, y)
            .Holds(new Thing("wall", x, y + DoorHeight).On("Ground").Solid(x - 1, x + 1, y + DoorHeight, y + Storey - Thick))
            .Holds(Picture("door_frame", x, y, order: Behind))
            .Holds(new Thing("LaserDoor", x, y).From("Prefabs/Ingame_Prefabs/LaserDoor").Id(row.Name).With("LaserDoor", new
            {
                hackTriggers = row.List("by"), closedState = new[] { new[] { x, y, 0 } }, openState = new[] { new[] { x, y + DoorHeight, 0 } },
            }));
    }

    /// <summary>A lift stop that waits for a computer shows this as doors do.</summary>
    private static object Lock(string stop, string computer) =>
        new { triggersList = new[] { computer }, doorLockImage = $"{stop} locked", doorUnlockImage = $"{stop} open", doorLockText = $"{stop} words" };

    private IEnumerable<Thing> LockSigns(string stop, float x, float y) =>
        new[] { "still", "locked", "open" }.Select(part => new Thing(part, x, y + DoorHeight + 0.6f).Id($"{stop} {part}").Hidden(part == "open")
            .With("PictureRenderer", new { sprite = $"{rooms.PathOf("door_sign", x, y)}#{part}", order = Before }))
            .Append(new Thing("words", x, y + DoorHeight + 2.4f).Id($"{stop} words").Hidden().From("Prefabs/Ingame_Prefabs/TextPopUp")
                .With("TextMeshLocalizer", new { TargetKeys = new[] { "locked" } }));

    /// <summary>The pane is beside its zone, which is switched off once the pane is broken.</summary>
    private Thing Glass(LevelThing row)
    {
        bool isBarrier = row.Flag("barrier");
        float wide = isBarrier ? 4 : 1.5f;
        Thing group = new Thing($"{row.Name} pane", row.X, row.Y0)
            .Holds(Pane("still"))
            .Holds(new Thing("whole", row.X, row.Y0).Id($"{row.Name} whole").Holds(Pane("whole")))
            .Holds(new Thing("broken", row.X, row.Y0).Id($"{row.Name} broken").Hidden().Holds(Pane("broken")))
            .Holds(Pane("still2"));
        if (isBarrier)
            group.Holds(new Thing("barrier", row.X, row.Y0).Id($"{row.Name} barrier").On("Ground").Solid(row.X - 1, row.X + 1, row.Y0, row.Y1));
        return group.Holds(new Thing(row.Name, row.X, row.Y0).Id(row.Name).On("Default").Zone(row.X - wide, row.X + wide, row.Y0, row.Y1)
            .With("GlassScattering", new
            {
                glassObj = $"{row.Name} whole",
                brokenGlassObj = $"{row.Name} broken",
                invisibleColldier = isBarrier ? $"{row.Name} barrier" : null,
            }, row.Set)
            .Holds(new Thing("pane", row.X, row.Y0).On("Ground").Tagged("Obstacles").Solid(row.X - 1, row.X + 1, row.Y0, row.Y1)));

        // One drawing for each storey: its frame stays, the glass in it is whole or broken.
        IEnumerable<Thing> Pane(string part)
        {
            for (float y = row.Y0; y < row.Y1; y += Storey)
                yield return new Thing(part, row.X, y)
                    .With("PictureRenderer", new { sprite = $"{rooms.PathOf(looks.Find("glass", row.Look), row.X, y)}#{part}", order = Things });
        }
    }

    /// <summary>Glass in a hole of the roof. Nobody can stand on it.</summary>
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
}
