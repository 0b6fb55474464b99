using System.Globalization;

namespace Velbrand;

/// <summary>
/// An object of the game-info document. It knows its place, so a missing or unfit value is named in a
/// <see cref="FormatException"/>. A number may be written as a number or as its text.
/// </summary>
public sealed class GameInfoNode
{
    private readonly Dictionary<string, object?> values;
    private readonly string place;

    private GameInfoNode(Dictionary<string, object?> values, string place)
    {
        this.values = values;
        this.place = place;
    }

    public static GameInfoNode Parse(string text, string name)
    {
        if (!JsonTree.TryRead(text, out object? tree, out string? error))
            throw new FormatException($"{name}: {error}");
        return new GameInfoNode(tree as Dictionary<string, object?> ?? throw new FormatException($"{name}: should be an object"), name);
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string Text(string key) => JsonTree.Text(Value(key));

    /// <summary>A value that only counts when it is written as text; anything else reads as empty.</summary>
    public string Quoted(string key) => values.GetValueOrDefault(key) as string ?? "";

    /// <summary>The text of a required key. Anything but text reads as empty.</summary>
    public string RequiredText(string key) => Value(key) as string ?? "";

    /// <summary>The texts of a list.</summary>
    public List<string> Texts(string key) =>
        Value(key) is List<object?> items ? [.. items.OfType<string>()] : throw Unfit(key, "a list", Text(key));

    public int Int(string key) => ToInt(Text(key), key);

    /// <summary>0 where the document leaves the value empty.</summary>
    public int IntOrZero(string key) => Text(key) is { Length: > 0 } text ? ToInt(text, key) : 0;

    public float Float(string key) => ToFloat(Text(key), key);

    public float FloatOrZero(string key) => Text(key) is { Length: > 0 } text ? ToFloat(text, key) : 0;

    /// <summary>An enumeration by the name of its member, the default where the document leaves the value empty.</summary>
    public T Member<T>(string key, T whenEmpty = default) where T : struct, Enum
    {
        string name = Text(key);
        if (name.Length == 0)
            return whenEmpty;
        return char.IsLetter(name[0]) && Enum.TryParse<T>(name, out T member) && Enum.IsDefined(member)
            ? member
            : throw Unfit(key, $"the name of a {typeof(T).Name}", name);
    }

    public GameInfoNode? ObjectOrNone(string key) =>
        Value(key) is Dictionary<string, object?> fields ? new GameInfoNode(fields, $"{place}.{key}") : null;

    public GameInfoNode Object(string key) => ObjectOrNone(key) ?? throw Unfit(key, "an object", Text(key));

    /// <summary>The first object of a list; null when there is no such list.</summary>
    public GameInfoNode? FirstOrNone(string key) => Value(key) is List<object?> and [Dictionary<string, object?> fields, ..]
        ? new GameInfoNode(fields, $"{place}.{key}[0]")
        : null;

    /// <summary>The objects of a list.</summary>
    public List<GameInfoNode> List(string key) => [.. Each(key)];

    /// <summary>The same one by one: those before an unfit one can be used.</summary>
    public IEnumerable<GameInfoNode> Each(string key) =>
        (Value(key) as List<object?> ?? throw Unfit(key, "a list", Text(key))).Select((item, i) => item is Dictionary<string, object?> fields
            ? new GameInfoNode(fields, $"{place}.{key}[{i}]")
            : throw Unfit($"{key}[{i}]", "an object", JsonTree.Text(item)));

    /// <summary>Whole numbers joined by a separator, such as "1,2,2,3".</summary>
    public int[] Ints(string key, char separator) => [.. Text(key).Split(separator).Select(part => ToInt(part, key))];

    /// <summary>Pairs of a code and a number, such as "o17-30" joined by "," .</summary>
    public IEnumerable<(string Code, int Number)> Pairs(string key, char separator)
    {
        foreach (string pair in Text(key).Split(separator))
        {
            string[] parts = pair.Split('-');
            yield return parts.Length == 2
                ? (parts[0], ToInt(parts[1], key))
                : throw Unfit(key, "codes with their numbers, such as \"o17-30\"", pair);
        }
    }

    public FormatException Unfit(string key, string expected, string found) =>
        new($"{place}: \"{key}\" should be {expected}, not \"{found}\"");

    private object? Value(string key) =>
        values.TryGetValue(key, out object? value) ? value : throw new FormatException($"{place}: \"{key}\" is missing");

    private int ToInt(string text, string key) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw Unfit(key, "a whole number", text);

    private float ToFloat(string text, string key) =>
        Invariant.TryFloat(text, out float number) ? number : throw Unfit(key, "a number", text);
}
