using System.Text.Json;

namespace Velbrand;

/// <summary>Which picture a thing has, by its kind and the words that describe it. See <c>content/things.json</c>.</summary>
public sealed class ThingLooks
{
    private readonly Dictionary<string, KeyValuePair<string, string>[]> kinds = [];

    public static ThingLooks Parse(string file, string json)
    {
        using JsonDocument document = JsonTree.Open(json);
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

    /// <summary>False: nothing in that look chooses a picture, and the thing gets that of things without a look.</summary>
    public bool Knows(string kind, string look) => look.Length == 0 || Choose(kind, look) is not { Key: "" };

    /// <summary>The name of the picture; empty: the thing has no picture of its own.</summary>
    public string Find(string kind, string look) => Choose(kind, look).Value ?? "";

    /// <summary>The first word that occurs in the look, and its picture. The last word may be empty, which occurs in any look.</summary>
    private KeyValuePair<string, string> Choose(string kind, string look) =>
        Array.Find(kinds.GetValueOrDefault(kind, []), word => look.Contains(word.Key, StringComparison.Ordinal));
}
