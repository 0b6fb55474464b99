using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Velbrand.Sounds;

/// <summary>
/// A key for each clip that changes with everything the clip is made of: its own recipe, the head of its family, the synthesiser
/// itself, and whatever the recipe names: other clips, materials, rooms, players and their instruments.
/// </summary>
internal sealed partial class RecipeKeys
{
    private static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly string stamp;
    private readonly List<string> clips = [];
    /// <summary>What recipes can name. A room and a material may share a name: then a clip that uses one counts as using both.</summary>
    private readonly Dictionary<string, string> texts = [];

    /// <param name="stamp">Stands for the synthesiser.</param>
    public RecipeKeys(string folder, string stamp)
    {
        this.stamp = stamp;
        foreach (string file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            using var book = JsonDocument.Parse(File.ReadAllBytes(file), options);
            string family = book.RootElement.TryGetProperty("family", out JsonElement head) ? head.GetRawText() : "";
            foreach (JsonProperty part in book.RootElement.EnumerateObject().Where(p => p.Name is not ("about" or "family")))
                foreach (JsonProperty thing in part.Value.EnumerateObject())
                {
                    string recipe = Description().Replace(thing.Value.GetRawText(), "");
                    if (part.Name == "clips")
                    {
                        clips.Add(thing.Name);
                        recipe += family;
                    }
                    texts[thing.Name] = $"{texts.GetValueOrDefault(thing.Name)} {part.Name} {recipe}";
                }
        }
    }

    /// <summary>"oak 220 .3", "0:a .2:o"</summary>
    [GeneratedRegex("""[^\s":]+""")]
    private static partial Regex Word();

    [GeneratedRegex("\"made\":\\s*\"[^\"]*\"")]
    private static partial Regex Description();

    public Dictionary<string, string> All() => clips.ToDictionary(name => name, name =>
    {
        var used = new SortedSet<string>(StringComparer.Ordinal);
        Collect(name, used);
        string all = $"{stamp} {name} {string.Join('\n', used.Select(thing => $"{thing} {texts[thing]}"))}";
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)))[..32];
    });

    private void Collect(string name, SortedSet<string> used)
    {
        if (!used.Add(name))
            return;
        foreach (ValueMatch word in Word().EnumerateMatches(texts[name]))
            if (texts.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(texts[name].AsSpan(word.Index, word.Length), out string? found, out _))
                Collect(found, used);
    }
}
