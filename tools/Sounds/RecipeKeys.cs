using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Velbrand.Sounds;

/// <summary>
/// A key for each clip that changes with everything the clip is made of: its own recipe, the head of its family, the other clips
/// that it plays, the workshop and the band, and the synthesiser itself.
/// </summary>
internal sealed class RecipeKeys
{
    private static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly StringBuilder shared;
    private readonly Dictionary<string, string> recipes = [];

    /// <param name="stamp">Stands for the synthesiser.</param>
    public RecipeKeys(string folder, string stamp)
    {
        shared = new(stamp);
        foreach (string file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            using var book = JsonDocument.Parse(File.ReadAllBytes(file), options);
            string family = book.RootElement.TryGetProperty("family", out JsonElement head) ? head.GetRawText() : "";
            foreach (JsonProperty part in book.RootElement.EnumerateObject())
                if (part.Name == "clips")
                    foreach (JsonProperty clip in part.Value.EnumerateObject())
                        recipes[clip.Name] = family + clip.Value.GetRawText();
                else if (part.Name is not ("about" or "family"))
                    shared.Append(part.Value.GetRawText());
        }
    }

    public Dictionary<string, string> Of(Studio studio) => recipes.Keys.ToDictionary(name => name, name =>
    {
        var all = new StringBuilder(shared.ToString());
        Collect(studio, name, all);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToString())))[..32];
    });

    private void Collect(Studio studio, string name, StringBuilder all)
    {
        all.Append(name).Append(recipes[name]);
        foreach (Layer layer in studio.Clip(name).Layers)
            if (recipes.ContainsKey(layer.Play))
                Collect(studio, layer.Play, all);
    }
}
