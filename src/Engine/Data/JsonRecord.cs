namespace Velbrand.Engine;

/// <summary>
/// A JSON object read through typed getters. An absent key or a value of another type reads as 0, false, empty text or an
/// empty list, never as a failure. Keys are written in the order in which they were first put.
/// </summary>
public sealed class JsonRecord
{
    // Nothing is ever removed, so the dictionary keeps the order of its keys.
    internal Dictionary<string, object?> Fields { get; }

    public JsonRecord() => Fields = [];

    /// <summary>A view on a part of a JSON tree: changes go to the tree.</summary>
    public JsonRecord(Dictionary<string, object?> tree) => Fields = tree;

    /// <summary>The object a text holds; an empty one when the text is damaged or something else.</summary>
    public static JsonRecord Parse(string? text) => TryParse(text, out JsonRecord? record) ? record : new JsonRecord();

    /// <summary>False, and an empty record, when the text is no JSON object.</summary>
    public static bool TryParse(string? text, out JsonRecord record)
    {
        bool isObject = JsonTree.TryRead(text, out object? tree, out _) && tree is Dictionary<string, object?>;
        record = isObject ? new JsonRecord((Dictionary<string, object?>)tree!) : new JsonRecord();
        return isObject;
    }

    /// <summary>True when a text is a whole JSON object, so that it can be trusted as a saved file.</summary>
    public static bool IsSound(string? text) => TryParse(text, out _);

    public IEnumerable<string> Keys => Fields.Keys;

    public bool Has(string key) => Fields.ContainsKey(key);

    public string Text(string key) => Fields.GetValueOrDefault(key) as string ?? "";

    public bool Flag(string key) => Fields.GetValueOrDefault(key) is true;

    public int Int(string key) => Narrow(Long(key));

    public long Long(string key) => Whole(Fields.GetValueOrDefault(key));

    public float Float(string key) => (float)Double(key);

    public double Double(string key) => Fields.GetValueOrDefault(key) switch
    {
        int value => value,
        long value => value,
        float value => value,
        double value => value,
        _ => 0,
    };

    public JsonRecord Record(string key) => AsRecord(Fields.GetValueOrDefault(key)) ?? new JsonRecord();

    /// <summary>The objects of a list; entries of another kind are left out.</summary>
    public List<JsonRecord> Records(string key) => Items(key, AsRecord);

    public List<string> Texts(string key) => Items(key, item => item as string);

    public List<int> Ints(string key) => [.. List(key).Select(item => Narrow(Whole(item)))];

    public JsonRecord Put(string key, string? value) => Set(key, value);

    public JsonRecord Put(string key, bool value) => Set(key, value);

    public JsonRecord Put(string key, int value) => Set(key, value);

    public JsonRecord Put(string key, long value) => Set(key, value);

    public JsonRecord Put(string key, float value) => Set(key, value);

    public JsonRecord Put(string key, double value) => Set(key, value);

    public JsonRecord Put(string key, JsonRecord? value) => Set(key, value?.Fields);

    public JsonRecord Put(string key, IEnumerable<JsonRecord> values) => Set(key, values.Select(object? (value) => value.Fields).ToList());

    public JsonRecord Put(string key, IEnumerable<string> values) => Set(key, values.ToList<object?>());

    public JsonRecord Put(string key, IEnumerable<int> values) => Set(key, values.Select(object? (value) => value).ToList());

    public JsonRecord PutNull(string key) => Set(key, null);

    /// <summary>Adds what only the other record has.</summary>
    public JsonRecord Complete(JsonRecord other)
    {
        foreach ((string key, object? value) in other.Fields)
            Fields.TryAdd(key, value);
        return this;
    }

    public override string ToString() => JsonTree.Write(Fields);

    private JsonRecord Set(string key, object? value)
    {
        Fields[key] = value;
        return this;
    }

    private List<object?> List(string key) => Fields.GetValueOrDefault(key) as List<object?> ?? [];

    private List<T> Items<T>(string key, Func<object?, T?> read) where T : class => [.. List(key).Select(read).OfType<T>()];

    private static JsonRecord? AsRecord(object? value) => value is Dictionary<string, object?> fields ? new JsonRecord(fields) : null;

    private static int Narrow(long whole) => whole is >= int.MinValue and <= int.MaxValue ? (int)whole : 0;

    private static long Whole(object? value) => value switch
    {
        int whole => whole,
        long whole => whole,
        float real => (long)real,
        double real => (long)real,
        _ => 0,
    };
}
