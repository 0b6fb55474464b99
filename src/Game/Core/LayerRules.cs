using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Velbrand;

/// <summary>Reads which layers push each other and which only notice each other. Each pair is listed once, under either layer.</summary>
public static class LayerRules
{
    /// <summary>Throws <see cref="FormatException"/> with the name of a layer that does not exist.</summary>
    public static void AddTo(LayerPairs pairs, string document)
    {
        RuntimeHelpers.RunClassConstructor(typeof(Layers).TypeHandle); // so that their names are known
        using JsonDocument rules = JsonTree.Open(document);
        foreach (JsonProperty rule in rules.RootElement.EnumerateObject())
        {
            Layer layer = Known(rule.Name, rule.Name);
            pairs.Push(layer, All(rule, "pushes"));
            pairs.Notice(layer, All(rule, "notices"));
        }
    }

    private static Layer All(JsonProperty rule, string key)
    {
        Layer layers = Layer.None;
        if (rule.Value.TryGetProperty(key, out JsonElement names))
            foreach (JsonElement name in names.EnumerateArray())
                layers |= Known(name.GetString()!, rule.Name);
        return layers;
    }

    private static Layer Known(string name, string at) =>
        Layer.Knows(name) ? Layer.Named(name) : throw new FormatException($"layers.json, \"{at}\": there is no layer \"{name}\"");
}
