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

    /// <summary>The lists of the level, with the stops of its ladders and lifts by name.</summary>
    private Thing Wiring()
    {
        var lists = new Dictionary<string, object>();
        var loader = new Thing("ComponentsLoader", 0, 0);
        if (!level.Others.TryGetValue("wiring", out JsonElement wiring))
            return loader.With("ComponentsLoader");
        foreach (JsonProperty list in wiring.EnumerateObject())
        {
            if (list.Name is not ("LaddersList" or "ElivatorsList" or "extendedLevel"))
                lists[list.Name] = list.Value;
        }
        lists["LaddersList"] = level["ladders"].Select(ladder => (object)new
        {
            balconies = ladder.Numbers("stops").Select(y => StopId(ladder, y)).ToArray(),
            ladderheight = (int)(ladder.Numbers("stops")[0] - ladder.Number("foot")),
        }).Concat(level["ropes"].Select(static rope => (object)new
        {
            balconies = new[] { rope.Name }, ladderheight = 30, ropeLadder = true, ropeComponent = $"{rope.Name} line",
        })).ToArray();
        lists["ElivatorsList"] = level["lifts"].Select(lift => new
        {
            isStairCase = lift.Flag("stairs"), stairCaseDarkEffect = lift.Flag("dark"),
            elevatorStops = Inner(lift, "stops").Select((_, i) => $"{lift.Name} {i}").ToArray(),
        }).ToArray();
        if (wiring.TryGetProperty("extendedLevel", out JsonElement next))
        {
            lists["extendedLevel"] = "./" + next.GetString();
            loader.Holds(new Thing(next.GetString()!, 0, 0));
        }
        return loader.With("ComponentsLoader", lists);
    }

    /// <summary>As many tiles as fit best, stretched to fill the whole length.</summary>
    /// <param name="controller">The component that moves their parts.</param>
    private IEnumerable<Thing> Tiles(string name, float x0, float x1, float y, string? controller = null)
    {
        if (rooms.LengthOf(name, x0, y) is not { } length)
            yield break;
        int count = Math.Max(1, (int)MathF.Round((x1 - x0) / length));
        float step = (x1 - x0) / count;
        for (int i = 0; i < count; i++)
        {
            float x = x0 + i * step;
            yield return (controller is null ? Picture(name, x, y) : Parts(name, x, y).With("Animator", new { controller }).Restful()).Stretched(step / length);
        }
    }

    private static Thing Ground(LevelThing row) => new Thing(NameOf(row), row.Middle, row.Y0).Id(row.Name).On("Trigger").Zone(row.X0, row.X1, row.Y0, row.Y1)
        .With("FootstepsSFX", new { surfaceType = row.Kind == "snow" ? nameof(FootstepSFXType.Snow) : nameof(FootstepSFXType.Soft) });
}
