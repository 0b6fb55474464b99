using System.Runtime.CompilerServices;

namespace Velbrand;

/// <summary>Reads which layers push each other and which only notice each other. Each pair is listed once, under either layer.</summary>
public static class LayerRules
{
    private sealed class Rule
    {
        public string[] pushes = [], notices = [];
    }

    /// <summary>Throws <see cref="FormatException"/> with the name of the layer when a document does not fit.</summary>
    public static void AddTo(LayerPairs pairs, string document)
    {
        RuntimeHelpers.RunClassConstructor(typeof(Layers).TypeHandle); // so that their names are known
        foreach ((string name, Rule rule) in JsonFields.Read<Dictionary<string, Rule>>(document))
        {
            pairs.Push(Known(name, name), All(rule.pushes, name));
            pairs.Notice(Known(name, name), All(rule.notices, name));
        }
    }

    private static Layer All(string[] names, string at) => names.Aggregate(Layer.None, (layers, name) => layers | Known(name, at));

    private static Layer Known(string name, string at) =>
        Layer.Knows(name) ? Layer.Named(name) : throw new FormatException($"layers.json, \"{at}\": there is no layer \"{name}\"");
}
