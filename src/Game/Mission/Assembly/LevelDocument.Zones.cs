using System.Text.Json;

namespace Velbrand;

// Invisible zones, and the wiring of the level.
public sealed partial class LevelDocument
{
    /// <summary>
    /// Reaches to the ceiling, so that it also saves the progress of a hero who leaps over it. One that waits for the death of guards is wide and has
    /// no mark: nobody shall walk past it in vain.
    /// </summary>
    private Thing Checkpoint(LevelThing row)
    {
        bool isWide = row.X1 > row.X0;
        (float left, float right) = isWide ? (row.X0, row.X1) : (row.X - 2, row.X + 2);
        string[] next = [.. level["checkpoints"].Where(other => other.After == row.Name).Select(static other => other.Name)];
        Thing zone = new Thing(NameOf(row), row.X, row.Y).Id(row.Name).On("Trigger").Hidden(row.After.Length > 0)
            .Zone(left, right, row.Y - 1, row.Y + 27).With("MissionCheckPoint", new { objectsToEnable = next }, row.Set);
        return isWide ? zone : zone.Holds(Picture("checkpoint", row.X, row.Y - 1, order: Behind));
    }

    /// <summary>A zone with a parent of its own is attached to it.</summary>
    private Thing Zone(LevelThing row) => Given(row, "parent") is null ? TriggerZone(row) : new Thing($"{row.Name} elsewhere", 0, 0);

    private Thing TriggerZone(LevelThing row)
    {
        Thing zone = new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Hidden(row.After.Length > 0)
            .Zone(row.X0, row.X1, row.Y0, row.Y1)
            .With(row.Kind, CranesOf(row.Name) is { Length: > 0 } cranes ? new { animatorsToEnable = cranes } : null, row.Set);
        // The way out by air
        return row.Set.ValueKind == JsonValueKind.Object && row.Set.TryGetProperty("animator", out JsonElement rope)
            ? zone.Holds(new Thing("rope ladder", row.Middle, row.Y0 + 6).Id(rope.GetString()!).Hidden()
                .With("Animator", new { controller = "animation/ropeLadder" })
                .Holds(new Thing("rungs", row.Middle, row.Y0 + 51).Holds(Column("rope_ladder", row.Middle, row.Y0 + 1, row.Y0 + 51, 10, Before))))
            : zone;
    }

    /// <summary>What belongs together: stops to ladders and lifts, locks to doors and computers, and to each computer what its hack opens.</summary>
    private Thing Wiring()
    {
        string? next = level.Others.TryGetValue("next", out JsonElement name) ? name.GetString() : null;
        var loader = new Thing("ComponentsLoader", 0, 0);
        if (next is not null)
            loader.Holds(new Thing(next, 0, 0));
        return loader.With("ComponentsLoader", new
        {
            LaddersList = level["ladders"].Select(ladder => (object)new
            {
                balconies = ladder.Numbers("stops").Select(y => StopId(ladder, y)).ToArray(),
                ladderheight = (int)(ladder.Numbers("stops")[0] - ladder.Number("foot")),
            }).Concat(level["ropes"].Select(static rope => (object)new
            {
                balconies = new[] { rope.Name }, ladderheight = 30, ropeLadder = true, ropeComponent = $"{rope.Name} line",
            })).ToArray(),
            ElivatorsList = level["lifts"].Select(lift => new
            {
                isStairCase = lift.Flag("stairs"), stairCaseDarkEffect = lift.Flag("dark"),
                elevatorStops = lift.Rows("stops").Select((_, i) => $"{lift.Name} {i}").ToArray(),
            }).ToArray(),
            TriggerPublisherList = OpenedByHacks().GroupBy(static opened => opened.By, static opened => opened.Row.Name)
                .Where(static hack => hack.Key.Length > 0).Select(static hack => new { TriggerPublisher = hack.Key, TriggerReceivers = hack.ToArray() }).ToArray(),
            itemsLockedWithKeys = Locks("doors", LockKind.Key, "doorObject"),
            itemsLockedWithRetinaKeys = Locks("doors", LockKind.Retina, "doorObject"),
            itemsLockedWithFlashDrives = Locks("computers", LockKind.Drive, "roomObject"),
            extendedLevel = next is null ? null : "./" + next,
        });
    }

    /// <param name="locked">The field that names the door or computer.</param>
    private Dictionary<string, object>[] Locks(string list, LockKind kind, string locked) =>
        [.. level[list].Where(row => row.Lock?.Kind == kind).Select(row => new Dictionary<string, object> { ["keyCount"] = row.Lock!.Count, [locked] = row.Name })];

    /// <summary>In the order in which the camera shows them.</summary>
    private IEnumerable<(string By, LevelThing Row)> OpenedByHacks() =>
    [
        .. level["platforms"].Select(static row => (row.After, row)),
        .. level["doors"].Select(static row => (row.Lock?.By ?? "", row)),
        .. level["ladders"].Concat(level["lasers"]).Select(static row => (row.After, row)),
        .. level["props"].Select(static row => (row.Text("tour"), row)),
    ];

    /// <summary>As many tiles as fit best, stretched to fill the whole length. They overlap by a hair: whatever is behind would show between them.</summary>
    /// <param name="controller">The component that moves their parts.</param>
    private IEnumerable<Thing> Tiles(string name, float x0, float x1, float y, string? controller = null, int order = Things, float high = 1)
    {
        const float hair = 0.1f;
        if (rooms.LengthOf(name, x0, y) is not { } length)
            yield break;
        int count = Math.Max(1, (int)MathF.Round((x1 - x0) / length));
        float step = (x1 - x0) / count;
        for (int i = 0; i < count; i++)
        {
            float x = x0 + i * step;
            Thing tile = controller is null ? Picture(name, x, y, order: order) : Parts(name, x, y, order).With("Animator", new { controller }).Restful();
            yield return tile.Stretched((step + hair) / length, high);
        }
    }

    private static Thing Ground(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, row.Y0, row.Y1)
        .With("FootstepsSFX", new { surfaceType = row.Kind == "snow" ? nameof(FootstepSFXType.Snow) : nameof(FootstepSFXType.Soft) });
}
