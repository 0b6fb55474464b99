using System.Text.Json;

namespace Velbrand;

/// <summary>Which picture a thing has, by its kind and the words that describe it. See <c>content/things.json</c>.</summary>
public sealed class ThingLooks
{
    private readonly Dictionary<string, KeyValuePair<string, string>[]> kinds = [];

    public static ThingLooks Parse(string file, string json)
    {
        using var document = JsonDocument.Parse(json);
        var looks = new ThingLooks();
        foreach (JsonProperty kind in document.RootElement.EnumerateObject())
        {
            if (kind.Value.ValueKind == JsonValueKind.Object)
                looks.kinds[kind.Name] = [.. kind.Value.EnumerateObject().Select(static word => KeyValuePair.Create(word.Name, word.Value.GetString()!))];
            else if (kind.Name != "note")
                throw new InvalidDataException($"{file}, {kind.Name}: expected {{ }} with words and pictures");
        }
        return looks;
    }

    /// <summary>False: it gets the picture of all others.</summary>
    public bool Knows(string kind, string look) =>
        look.Length == 0 || !kinds.TryGetValue(kind, out KeyValuePair<string, string>[]? words) || words[^1].Key.Length > 0
        || Array.Exists(words, word => word.Key.Length > 0 && look.Contains(word.Key, StringComparison.Ordinal));

    /// <summary>The name of the picture; empty: the thing has no picture of its own.</summary>
    public string Find(string kind, string look)
    {
        foreach ((string word, string picture) in kinds.GetValueOrDefault(kind, []))
        {
            if (look.Contains(word, StringComparison.Ordinal))
                return picture;
        }
        return "";
    }
}
