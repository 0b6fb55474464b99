namespace Velbrand;

// What the hero shoots at, or hurls, to hit guards.
public sealed partial class LevelDocument
{
    /// <summary>Fuel drums, four apart to the right; they blow up one after the other.</summary>
    private Thing Barrels(LevelThing row)
    {
        float[] drums = Enumerable.Range(0, (int)row.Number("n", 1)).Select(i => row.X + i * 4).ToArray();
        Thing group = new Thing($"{row.Name} group", row.X, row.Y).On("Explosives").Zone(row.X - 2, drums[^1] + 2, row.Y, row.Y + 6)
            .Holds(new Thing(NameOf(row), row.X, row.Y).Id(row.Name)
                .With("ExplosiveBarrel", new { barrels = drums.Select((_, i) => $"../drum{i}").ToArray() }, row.Set));
        foreach ((int i, float x) in drums.Index())
        {
            group.Holds(Parts("barrel_explosive", x, row.Y, name: $"drum{i}").With("Barrels", new { actualObj = "./whole", effectedObj = "./wreck" })
                .Holds(new Thing("whole", x, row.Y)).Holds(new Thing("wreck", x, row.Y)));
        }
        return group;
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

    /// <summary>Hangs until the hero shoots it down. Rope and load are parts of one drawing, and so are the remaining pieces.</summary>
    private Thing Load(LevelThing row)
    {
        const float weight = 8, overGangway = 5, underLoad = -2.5f;
        (float x, float y, float wide, string picture) = (row.Middle, row.Y, row.X1 - row.X0, looks.Find("loads", row.Look));
        // A gangway is let down so that the hero can walk on it.
        bool isBridge = row.Flag("bridge");
        string[] pieces = rooms.PartsOf(picture, x, y).Where(static part => part.StartsWith("piece", StringComparison.Ordinal)).ToArray();
        Thing load = Falling("load", x, y, wide, 2, middle: 1).With("CustomGravity", new { gravityScale = weight })
            .With("FallingPlatform", new
            {
                platform2D = isBridge ? null : "./below", rope = "../rope", whole = "./whole", dustParticles = "./dust", materialType = "Metal",
                rigidbodies = pieces.Select(static piece => "./" + piece).ToArray(),
            })
            .Holds(new Thing("whole", x, y).With("PictureRenderer"))
            .Holds(pieces.Select(piece => Falling(piece, x, y, 3, 1.4f, middle: 0)))
            .Holds(new Thing("dust", x, y).From("Prefabs/Effects/Dust"));
        if (!isBridge)
            load.Holds(new Thing("below", x, y).On("Trigger").Zone(row.X0, row.X1, y - 1, y).With("FallingPlatform2D"));
        // Loads hang where the buttons are, so their icon is below them.
        return Parts(picture, x, y, name: NameOf(row)).Id(row.Name).On("Explosives").Zone(row.X0, row.X1, y, y + 6)
            .With("ShootableProp", new { visibilityCheckMesh = "./load/whole", shootIconLocalPos = new[] { 0, isBridge ? overGangway : underLoad, 0 } }, row.Set)
            .Holds(new Thing("rope", x, y)).Holds(load);

        // The load lands on floors and touches nobody: the zone below it does. A piece is placed by its middle, about which it turns.
        static Thing Falling(string name, float x, float y, float wide, float high, float middle) => new Thing(name, x, y).On("Explosives")
            .With("Body", new { kind = "Kinematic", gravityScale = weight, friction = 1 })
            .With("VolumeCollider", new { size = new[] { wide, high, 10 }, centre = new[] { 0, middle, 0 } });
    }

    /// <summary>The thing turns about its middle when it flies; about its foot it would hit the floor.</summary>
    private Thing Swing(LevelThing row)
    {
        const float half = 1.4f;
        (float x, float y) = (row.X, row.Y);
        return new Thing(NameOf(row), x, y + half).Id(row.Name).On("Swingable").Zone(x - 1, x + 1, y, y + 2 * half)
            .With("Body", new { kind = "Dynamic", gravityScale = 0 })
            .With("Swingable", new { beforeHit = "./look/whole", afterHit = "./look/broken" })
            .Holds(Parts(looks.Find("swings", row.Look), x, y, name: "look").Holds(new Thing("whole", x, y)).Holds(new Thing("broken", x, y)));
    }
}
