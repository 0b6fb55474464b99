/*
 * Turns the hazards of a level table into trees of Things: a zone on the Trigger layer that
 * carries the component which hurts, with its pictures as children. Deadly makes that zone for
 * beams, Danger for several hazards that fill a rectangle, and a method for one kind of row adds
 * the visible parts. Components refer to other Things by relative paths such as "./splash" or
 * "../../base", or by the name of a row, so the names and the nesting of children are a contract:
 * rename or move one and its path must change too. Nothing is shared between calls except the
 * level, the looks and the rooms, which are only read here.
 */
using System.Text.Json;

namespace Velbrand;

// What hurts the hero.
public sealed partial class LevelDocument
{
    /// <summary>Beams, one of which is dark at a time: upright, crossed or along the floor.</summary>
    private Thing Lasers(LevelThing row)
    {
        // Needs at least one number, because the first also places the whole group and its hum.
        float[] xs = row.Numbers("xs");
        // The paths are built from the positions in xs: two numbers give "./beam0/on" and
        // "./beam1/on". The loop below must therefore name its beams beam0, beam1 and so on, and
        // each shape must have a child called "on".
        Thing lasers = new Thing(NameOf(row), xs[0], row.Y).Id(row.Name)
            .With("OnOffLaseTrap", new { laserBeams = xs.Select((_, i) => $"./beam{i}/on").ToArray(), laserSound = new[] { "./hum" } }, row.Set)
            .Holds(new Thing("hum", xs[0], row.Y)
                .With("SoundSource")
                .With("AudioPlayerOnStart", new { clipName = "sfx_laser_loop" })
                .With("AudioAttenuation", new { zeroDistance = 40, maxVolume = 0.4f }));
        foreach ((int i, float x) in xs.Index())
        {
            // A kind other than "cross" or "flat" gives upright beams, and only those take their
            // picture from the row's look.
            lasers.Holds(row.Kind switch
            {
                "cross" => Crossed($"beam{i}", x, row.Y),
                "flat" => Flat($"beam{i}", x, row.Y),
                _ => Upright($"beam{i}", row, x, 28, LaserType.ONOFFVERTICAL),
            });
        }
        return lasers;
    }

    /// <summary>
    /// The zone starts at y and reaches upwards, while the Thing itself stands midway between x0
    /// and x1. The type is handed over as text.
    /// </summary>
    private static Thing Deadly(string name, float x0, float x1, float y, float height, LaserType type) =>
        new Thing(name, (x0 + x1) / 2, y).On("Trigger").Zone(x0, x1, y, y + height).With("LaserTrap", new { currentLaserType = $"{type}" });

    /// <summary>
    /// The zone is one unit wide with x in its middle. Of the two states, "on" is shown at first
    /// and "off" is hidden. A mast uses this too, with a height of 14 instead of 28.
    /// </summary>
    private Thing Upright(string name, LevelThing row, float x, float height, LaserType type) => Deadly(name, x - 0.5f, x + 0.5f, row.Y, height, type)
        .With("PictureParts", new { sprite = rooms.PathOf(looks.Find("lasers", row.Look), x, row.Y), order = Things })
        .Holds(new Thing("on", x, row.Y)).Holds(new Thing("off", x, row.Y).Hidden());

    /// <summary>Two beams from corner to corner of the passage.</summary>
    private Thing Crossed(string name, float x, float y)
    {
        const float half = 3, height = 28;
        // The passage is 6 wide and 28 high, so a diagonal is the root of 36 + 784, about 28.6,
        // and rises at about 77.9 degrees. The four heads stand in the corners and face along the
        // diagonals: 77.9 and 102.1 degrees from below, -102.1 and -77.9 from above.
        float length = MathF.Sqrt(4 * half * half + height * height), slope = float.RadiansToDegrees(MathF.Atan2(height, 2 * half));
        (float X, float Y, float Angle)[] heads =
        [
            (x - half, y + 0.5f, slope), (x + half, y + 0.5f, 180 - slope), (x + half, y + height, slope - 180), (x - half, y + height, -slope),
        ];
        // The heads exist twice. The "still" ones are outside "on" and so stay when it is switched
        // off; the others go dark together with the two beams.
        return Deadly(name, x - half, x + half, y, height, LaserType.CROSS)
            .Holds(heads.Select(head => Head("still", head)))
            .Holds(new Thing("on", x, y).Holds(heads.Select(head => Head("on", head))).Holds(Slanted(x - half, slope)).Holds(Slanted(x + half, 180 - slope)));

        // The picture is scaled from a length of 10, as in Ray, so a diagonal of 28.6 stretches it
        // about 2.86 times. It is placed by its lower end, from which it leans.
        Thing Slanted(float from, float angle) => Picture("laser_beam", from, y).Stretched(length / 10).Tilted(angle);

        // The same word names the Thing and, after the "#", the part of the drawing it shows, so
        // "still" and "on" must both be parts of laser_node.
        Thing Head(string part, (float X, float Y, float Angle) at) => new Thing(part, at.X, at.Y).Tilted(at.Angle)
            .With("PictureRenderer", new { sprite = $"{rooms.PathOf("laser_node", at.X, at.Y)}#{part}", order = Things });
    }

    /// <summary>Low enough to leap over while it is on.</summary>
    private Thing Flat(string name, float x, float y)
    {
        const float half = 1;
        // The zone is 2 wide and 2.4 high, with the ray at 1.8 inside it. Only the ray is below
        // "on"; the posts remain visible while it is off.
        return Deadly(name, x - half, x + half, y, 2.4f, LaserType.ONOFFHORIZONTAL)
            .Holds(new Thing("on", x, y).Holds(Ray(x - half, x + half, y)))
            .Holds(Picture("laser_post", x - half, y)).Holds(Picture("laser_post", x + half, y, flip: true));
    }

    /// <summary>
    /// Starts at x0 and grows to the right: from 0 to 25 the stretch is 2.5.
    /// </summary>
    private Thing Ray(float x0, float x1, float y) => Picture("laser_beam", x0, y + 1.8f).Stretched((x1 - x0) / 10);

    /// <summary>A hammer over its base; stepping on the plate lets it fall.</summary>
    private Thing Press(LevelThing row)
    {
        (float x, float y, float[] plate) = (row.Middle, row.Y, row.Numbers("plate"));
        // The hammer is two levels down, below "ceiling", hence "../../" in its paths to the base
        // and the smoke. The base and the plate find it by the row's name instead, which is also
        // its Id. "plate" needs two numbers, left and right: 10 and 14 put the plate's middle at
        // 12.
        return new Thing($"{row.Name} press", x, y)
            .Holds(new Thing("ceiling", x, y + 26).Holds(new Thing(NameOf(row), x, y + 26).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, y + 22, y + 26)
                .With("HammerTrap", new { HammerBase = "../../base", smokeObject = "../../smoke" }, row.Set)
                .With("Animator", new { controller = "animation/hammer" }).Restful().With("PictureParts", new { sprite = rooms.PathOf("hammer", x, y), order = Things })))
            .Holds(Parts("hammer_base", x, y, Behind).Holds(new Thing("blood", x, y)))
            .Holds(new Thing("base", x, y).On("Trigger").Zone(row.X0, row.X1, y, y + 1)
                .With("HammerBase", new { trap = row.Name, bloodBase = "../hammer_base/blood", bloodDrip = "../drip" }))
            .Holds(new Thing("drip", x, y + 20).With("Particles", new
            {
                sprite = "Art/props/fx_blood_drop", rate = 1.5f, loop = true, order = FrontOfFigures, area = new[] { 3, 0.2f }, life = new[] { 1, 1.2f },
                speed = new[] { 0, 0.1f }, gravity = 30, size = new[] { 0.4f, 0.6f },
            }))
            .Holds(new Thing("smoke", x, y).Hidden().With("Particles", new
            {
                sprite = "Art/props/fx_dust", burst = 12, duration = 0.05f, order = FrontOfFigures, area = new[] { row.X1 - row.X0, 0.2f }, life = new[] { 0.3f, 0.7f },
                speed = new[] { 3, 10 }, direction = new[] { 0, 180 }, drag = 4, size = new[] { 0.5f, 1 }, growth = 1.6f,
            }))
            .Holds(new Thing("plate", plate.Average(), y).On("Trigger").Zone(plate[0], plate[1], y, y + 1).With("HammerPlatform", new { trap = row.Name })
                .Holds(Picture("pressure_plate", plate.Average(), y)));
    }

    /// <summary>
    /// Like the other users of Danger, it starts hidden if the row has an "after".
    /// </summary>
    private Thing Saw(LevelThing row)
    {
        string picture = looks.Find("saws", row.Look);
        // The animation depends on the picture, not on the row: only saw_drums has its own, and
        // other looks run as a belt.
        return Danger(row, "SawBlade").Holds(Parts(picture, row.Middle, row.Y0)
            .With("Animator", new { controller = picture == "saw_drums" ? "animation/sawDrums" : "animation/sawBelt" }).Restful());
    }

    /// <summary>Plates of 6 units, stretched a little to fill the whole length.</summary>
    private Thing Spikes(LevelThing row)
    {
        Thing spikes = Danger(row, "SpikeWall", new { isSpikeWall = false });
        // A length of 20 gives 3 plates of about 6.67, stretched 1.11 times. A length of 2 would
        // round to none, so one is the least. Exact halves round to the even number: 15 gives 2
        // plates of 7.5.
        int count = Math.Max(1, (int)MathF.Round((row.X1 - row.X0) / 6));
        float step = (row.X1 - row.X0) / count;
        for (int i = 0; i < count; i++)
        {
            // Plates are placed by their middle, hence the half step: for a length of 20 they
            // stand at about 3.3, 10 and 16.7 from X0.
            spikes.Holds(Parts("spike_plate", row.X0 + (i + 0.5f) * step, row.Y0).Stretched(step / 6)
                .With("Animator", new { controller = "animation/spikePlate" }).Restful());
        }
        return spikes;
    }

    /// <summary>
    /// The flames span a fixed 8.1 units about the middle, but the zone that hurts runs from X0 to
    /// X1. A wider row burns farther without showing more fire.
    /// </summary>
    private Thing Fire(LevelThing row) => Danger(row, "InTriggerDPS").Holds(Row("fire", row.Middle - 4, row.Middle + 4.1f, 2.6f, row.Y0));

    /// <summary>The splash comes up from three units below the surface.</summary>
    private Thing Acid(LevelThing row) => Danger(row, "AcidRoomHandler", new { rippleEffect = "./splash" })
        .Holds(Pool(row))
        .Holds(new Thing("splash", row.Middle, row.Y1 - 3).Hidden().With("Animator", new { controller = "animation/acidSplash" })
            .With("PictureParts", new { sprite = rooms.PathOf("acid_splash", row.Middle, row.Y1), order = FrontOfFigures }));

    /// <summary>Whoever falls in sinks behind its surface. A tile is 4 deep.</summary>
    private IEnumerable<Thing> Pool(LevelThing row) =>
        Tiles("acid_pool", row.X0, row.X1, row.Y1, "animation/acid", FrontOfFigures, high: (row.Y1 - row.Y0) / 4);

    /// <summary>
    /// The cloud's tiles are placed at the bottom of the zone, unlike those of a pool, which are
    /// placed at its surface.
    /// </summary>
    private Thing Gas(LevelThing row) =>
        Danger(row, "GasRoomHandler").Holds(Tiles("gas_cloud", row.X0, row.X1, row.Y0, "animation/gas"));

    /// <summary>A zone that hurts whoever is in it.</summary>
    private static Thing Danger(LevelThing row, string component, object? fields = null) =>
        new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Hidden(row.After.Length > 0)
            .Zone(row.X0, row.X1, row.Y0, row.Y1).With(component, fields, row.Set);

    /// <summary>On a wall, or on a grating that hangs so low that only a dash passes below it.</summary>
    private Thing Teeth(LevelThing row)
    {
        const float length = 1.6f;
        if (row.Kind != "wall")
        {
            // The row's whole width hurts, but only 2 units upwards from Y.
            return new Thing(NameOf(row), row.Middle, row.Y).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, row.Y, row.Y + 2)
                .With("SpikeWall", new { isSpikeWall = true, sideWall = false }).Holds(Picture("spike_gate", row.Middle, row.Y));
        }
        bool isLeft = row.Side == "left";
        // X is the face of the wall, and the teeth stick out from it: at X = 10 the zone is 8.4 to
        // 10 for "left", and 10 to 11.6 for any other side.
        float x0 = isLeft ? row.X - length : row.X;
        return new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("Trigger").Mirrored(isLeft).Zone(x0, x0 + length, row.Y, row.Y + 22)
            .With("SpikeWall", new { isSpikeWall = true }).Holds(Picture("spike_wall", row.X, row.Y));
    }

    /// <summary>Always on: along the floor between two posts, where the hero jumps over it, or from a mast.</summary>
    private Thing Beam(LevelThing row) => row.Kind == "mast" ? Upright(NameOf(row), row, row.X, 14, LaserType.NORMAL).Id(row.Name)
        : Deadly(NameOf(row), row.X0, row.X1, row.Y, 2.4f, LaserType.GROUND).Id(row.Name)
            .Holds(Picture("laser_post", row.X0, row.Y)).Holds(Picture("laser_post", row.X1, row.Y, flip: true)).Holds(Ray(row.X0, row.X1, row.Y));

    /// <summary>Acid that rises from the floor once a computer lets it in.</summary>
    private Thing Flood(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Hidden()
        .Zone(row.X0, row.X1, row.Y0, row.Y1).With("AcidRoomHandler", new { willRise = true, rippleEffect = "./splash" }, row.Set)
        .With("Animator", new { controller = "animation/acidRising" })
        .Holds(Pool(row))
        .Holds(new Thing("splash", row.Middle, row.Y1 - 3).Hidden().With("Animator", new { controller = "animation/acidSplash" })
            .With("PictureParts", new { sprite = rooms.PathOf("acid_splash", row.Middle, row.Y1), order = FrontOfFigures }));

    /// <summary>One helicopter flies in, another one fights; neither is there at the start.</summary>
    private IEnumerable<Thing> Helicopter()
    {
        // A level without a helicopter yields nothing. With one, x, y, z, name and entry must all
        // be there, since GetProperty throws on a missing one, and does so only when the result is
        // enumerated.
        if (!level.Others.TryGetValue("helicopter", out JsonElement row))
            yield break;
        (float x, float y, float z) = (row.GetProperty("x").GetSingle(), row.GetProperty("y").GetSingle(), row.GetProperty("z").GetSingle());
        (string fighting, string entry) = (row.GetProperty("name").GetString()!, row.GetProperty("entry").GetString()!);
        // The one that flies in knows the fighting one by its Id, so the two names have to differ.
        yield return Body(entry).With("Chopper", new { chopperInstance = fighting })
            .With("Animator", new { controller = "animation/helicopterEntry" }).With("AnimationEventDispatcher");
        // These paths follow the nesting in Body. Only "aim" is added here, directly below the
        // helicopter and outside "afar", because the one that flies in has no gun to aim.
        yield return Body(fighting)
            .With("Chopper", new { leftGun = "./aim", bulletPos = "./afar/SM_Chopper/gun/muzzle", gunFire = "./afar/SM_Chopper/gun/fire" })
            .Holds(new Thing("aim", x, y, z).Tagged("Chopper").With("Gun"));

        Thing Body(string name) => new Thing(name, x, y, z).Id(name).Hidden()
            .Holds(new Thing("afar", x, y, z)
                .Holds(new Thing("SM_Chopper", x, y, z).With("Animator", new { controller = "animation/helicopter" })
                    .With("PictureParts", new { sprite = rooms.PathOf("helicopter", x, y), order = 31 })
                    // The helicopter's real search light moves.
                    .Holds(new Thing("light", x, y, z).Hidden())
                    .Holds(new Thing("gun", x, y, z).Holds(new Thing("muzzle", x, y, z)).Holds(new Thing("fire", x, y, z)))));
    }
}
