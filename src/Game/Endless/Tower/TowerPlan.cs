using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand;

/// <summary>The parts of the tower and its rules: heights, segments, gas. See content/levels/Tower.json.</summary>
public sealed class TowerPlan
{
    public TowerCourse Course { get; set; } = new();

    public TowerView View { get; set; } = new();

    public TowerGas Gas { get; set; } = new();

    /// <summary>Factor for the damage of shots and kicks.</summary>
    public float Harm { get; set; } = 1;

    /// <summary>Game seconds: from first sight to the first shot, and between shots.</summary>
    public Dictionary<string, float[]> Shots { get; set; } = [];

    public Dictionary<string, int[]> Kinds { get; set; } = [];

    public TowerFinds Finds { get; set; } = new();

    public TowerHeight[] Heights { get; set; } = [];

    /// <summary>The segments of the first floors, for players who are new to the tower.</summary>
    public string[][] Lessons { get; set; } = [];

    public TowerSegment[] Segments { get; set; } = [];

    public LevelThing Start { get; set; } = new();

    public static TowerPlan Read(LevelTable level)
    {
        TowerPlan plan = JsonSerializer.SerializeToElement(level.Others).Deserialize<TowerPlan>(LevelTable.Options)!;
        plan.Start = level.Start ?? new();
        return plan;
    }

    public TowerHeight HeightOf(int floor) => Heights.Last(height => height.From <= floor);

    public float[] ShotsOf(QVEnemyType kind) => Shots[Kinds.First(pair => pair.Value.Contains((int)kind)).Key];
}

/// <summary>Where the segments are on a floor, and after them a weapon and a medikit.</summary>
public sealed class TowerCourse
{
    public float X0 { get; set; }

    public float X1 { get; set; }

    public float Weapon { get; set; }

    public float Medikit { get; set; }
}

/// <summary>Weapons to be found, one kind after the other: on the floor <see cref="First"/>, and on every <see cref="Each"/>th from there.</summary>
public sealed class TowerFinds
{
    public int First { get; set; }

    public int Each { get; set; }

    public TowerFind[] Kinds { get; set; } = [];

    public TowerFind? On(int floor) =>
        Kinds.Length > 0 && floor >= First && (floor - First) % Each == 0 ? Kinds[(floor - First) / Each % Kinds.Length] : null;
}

/// <param name="Look">The name of its picture in "Art/held".</param>
public sealed record TowerFind(string Code, string Look);

/// <summary>How much is visible, and where the middle of the picture is relative to the hero's feet.</summary>
public sealed class TowerView
{
    public float Wide { get; set; }

    public float High { get; set; }

    public float Ahead { get; set; }

    public float Above { get; set; }
}

/// <summary>Seconds until the gas reaches the first floor, and from floor to floor.</summary>
public sealed class TowerGas
{
    public float First { get; set; }

    public float Each { get; set; }

    public float Less { get; set; }

    public float Least { get; set; }

    /// <summary>Seconds after which the gas reaches a floor.</summary>
    public float TimeOf(int floor)
    {
        float time = First;
        for (int below = 1; below < floor; below++)
            time += MathF.Max(Least, Each - Less * below);
        return time;
    }
}

/// <summary>Some consecutive floors that look alike.</summary>
public sealed class TowerHeight
{
    public string Id { get; set; } = "";

    public int From { get; set; }

    /// <summary>Looks of its rooms; two neighbours never look the same.</summary>
    public string[] Looks { get; set; } = [];

    public bool Ceiling { get; set; }

    /// <summary>Chance that a guard is a heavy one.</summary>
    public float Heavies { get; set; }

    /// <summary>A medikit appears once in this many floors.</summary>
    public int Medikit { get; set; }

    /// <summary>The difficulty of its floors, one after the other; the last number is for all that follow.</summary>
    public int[] Danger { get; set; } = [];

    /// <summary>The height whose segments it uses, if not its own.</summary>
    public string Segments { get; set; } = "";

    public string SegmentsOf => Segments.Length > 0 ? Segments : Id;
}

/// <summary>A piece of a floor: an obstacle, and the gunmen behind it. Its places are relative to its left end.</summary>
public sealed class TowerSegment
{
    public string Id { get; set; } = "";

    public string Height { get; set; } = "";

    public float Long { get; set; }

    public int Danger { get; set; }

    [JsonExtensionData]
    public Dictionary<string, JsonElement> Lists { get; set; } = [];

    public LevelThing[] this[string kind] => Lists.TryGetValue(kind, out JsonElement rows) ? rows.Deserialize<LevelThing[]>(LevelTable.Options)! : [];
}
