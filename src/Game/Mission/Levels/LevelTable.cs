using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand;

/// <summary>
/// A level as its author writes it: one row for each thing, in units of the world with y pointing up.
/// The tables in <c>content/levels</c> are the master copy; the game builds its objects from them.
/// </summary>
public sealed class LevelTable
{
    internal static readonly JsonSerializerOptions Options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        IncludeFields = true,
    };

    private static readonly LevelThing[] nothing = [];

    private readonly Dictionary<string, LevelThing[]> read = [];

    public string Name { get; set; } = "";

    public int Chapter { get; set; }

    public LevelThing? Start { get; set; }

    /// <summary>Everything that the camera may ever show.</summary>
    public LevelThing Extents { get; set; } = new();

    public LevelRoom[] Rooms { get; set; } = [];

    public LevelThing[] Floors { get; set; } = [];

    public LevelThing[] Walls { get; set; } = [];

    /// <summary>All other lists: "doors", "ladders", "guards" …</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement> Others { get; set; } = [];

    /// <summary>The rows of another kind; empty when the level has no such list.</summary>
    public LevelThing[] this[string kind]
    {
        get
        {
            if (read.TryGetValue(kind, out LevelThing[]? things))
                return things;
            return read[kind] = Others.TryGetValue(kind, out JsonElement list) ? Rows(kind, list) : nothing;
        }
    }

    /// <summary>All lists that the game has asked for.</summary>
    public IReadOnlyDictionary<string, LevelThing[]> Read => read;

    /// <summary>Lists of things that the game has not asked for.</summary>
    public IEnumerable<string> Unread => Others
        .Where(list => list.Value.ValueKind == JsonValueKind.Array && !read.ContainsKey(list.Key) && list.Value.EnumerateArray().Any(IsThing))
        .Select(static list => list.Key);

    private static bool IsThing(JsonElement row) => row.ValueKind == JsonValueKind.Object
        && (row.TryGetProperty("id", out _) || row.TryGetProperty("x", out _) || row.TryGetProperty("x0", out _));

    /// <summary>What a rule makes of the rows of a list; one that it cannot use is named.</summary>
    public IEnumerable<T> Each<T>(string kind, Func<LevelThing, T> rule) => this[kind].Select(row =>
    {
        try
        {
            return rule(row);
        }
        catch (Exception wrong) when (wrong is not InvalidDataException)
        {
            throw new InvalidDataException($"{Name}, {kind}, {row.Name}: {wrong.Message}", wrong);
        }
    });

    private LevelThing[] Rows(string kind, JsonElement list)
    {
        try
        {
            return list.Deserialize<LevelThing[]>(Options)!;
        }
        catch (JsonException wrong)
        {
            throw new InvalidDataException($"{Name}, {kind}{wrong.Path?.TrimStart('$')}: {wrong.Message.Split(" Path:")[0]}", wrong);
        }
    }

    /// <summary>Reads a level; a fault names the file and the place in it.</summary>
    public static LevelTable Parse(string file, string json)
    {
        try
        {
            return JsonSerializer.Deserialize<LevelTable>(json, Options) ?? throw new InvalidDataException($"{file} is empty");
        }
        catch (JsonException wrong)
        {
            throw new InvalidDataException($"{file}, {wrong.Path}, line {wrong.LineNumber + 1}: {wrong.Message}", wrong);
        }
    }
}

/// <summary>A room of a level: where it is, and what kind of place it is.</summary>
public sealed class LevelRoom
{
    public string Id { get; set; } = "";

    public string Name { get; set; } = "";

    public float X0 { get; set; }

    public float X1 { get; set; }

    public float Floor { get; set; }

    public float Height { get; set; } = 30;

    /// <summary>Under the open sky.</summary>
    public bool Open { get; set; }

    /// <summary>Covered until it is opened.</summary>
    public bool Dark { get; set; }

    /// <summary>Without the tag of room bounds.</summary>
    public bool Untagged { get; set; }

    /// <summary>Where the boss of the tower enters.</summary>
    public bool Boss { get; set; }

    public float Top => Floor + Height;

    public bool Holds(float x, float y) => x >= X0 && x <= X1 && y >= Floor && y < Top;
}

/// <summary>Anything else that is placed in a level: at X, Y, or from X0, Y0 to X1, Y1. Most fields are for some kinds only.</summary>
public sealed class LevelThing
{
    private readonly HashSet<string> read = [];

    /// <summary>A word; for guards a number.</summary>
    public JsonElement Id { get; set; }

    public string Kind { get; set; } = "";

    public float X { get; set; }

    public float Y { get; set; }

    public float X0 { get; set; }

    public float X1 { get; set; }

    public float Y0 { get; set; }

    public float Y1 { get; set; }

    /// <summary>Its name in the game, where that is not its id: some things are found by name.</summary>
    [JsonPropertyName("name")]
    public string GameName { get; set; } = "";

    /// <summary>Its looks, in words; the first known one selects the picture.</summary>
    public string Look { get; set; } = "";

    public string Facing { get; set; } = "";

    public string Side { get; set; } = "";

    /// <summary>Absent until that computer is hacked or that safe opened.</summary>
    public string After { get; set; } = "";

    /// <summary>Removed after that computer is hacked or that safe opened.</summary>
    public string Until { get; set; } = "";

    /// <summary>What a door or computer waits for.</summary>
    public LevelLock? Lock { get; set; }

    /// <summary>Settings of its component by their exact names.</summary>
    public JsonElement Set { get; set; }

    /// <summary>Every other field of the row.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement> More { get; set; } = [];

    /// <summary>Other fields that the game has not asked for.</summary>
    [JsonIgnore]
    public IEnumerable<string> Unread => More.Keys.Except(read);

    [JsonIgnore]
    public string Name => Id.ValueKind == JsonValueKind.Undefined ? "" : Id.ToString();

    [JsonIgnore]
    public float Middle => X1 > X0 ? (X0 + X1) / 2 : X;

    [JsonIgnore]
    public float Bottom => Y + Y0 + Number("foot") + Number("low");

    /// <summary>Undefined when the row does not have the field.</summary>
    public JsonElement Find(string field)
    {
        read.Add(field);
        return More.GetValueOrDefault(field);
    }

    public string Text(string field) => Find(field).ToString();

    public float Number(string field, float otherwise = 0) => Find(field) is { ValueKind: JsonValueKind.Number } value ? value.GetSingle() : otherwise;

    public bool Flag(string field) => Find(field).ValueKind == JsonValueKind.True;

    /// <summary>A field that the row cannot do without.</summary>
    public JsonElement List(string field) =>
        Find(field) is { ValueKind: JsonValueKind.Array } list && list.GetArrayLength() > 0 ? list : throw new FormatException($"it needs a list \"{field}\"");

    public float[] Numbers(string field) => [.. List(field).EnumerateArray().Select(static n => n.GetSingle())];

    public LevelThing[] Rows(string field) => List(field).Deserialize<LevelThing[]>(LevelTable.Options)!;
}

/// <summary>What a door or computer waits for.</summary>
public sealed class LevelLock
{
    public LockKind Kind { get; set; }

    /// <summary>How many things the lock takes.</summary>
    public int Count { get; set; } = 1;

    /// <summary>The computer whose hack opens a door.</summary>
    public string By { get; set; } = "";
}

/// <summary>Key cards and retina keys open doors, drives open computers; a trigger is a hack elsewhere.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<LockKind>))]
public enum LockKind
{
    Key, Retina, Drive, Trigger
}
