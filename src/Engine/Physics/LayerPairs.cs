namespace Velbrand.Engine;

/// <summary>Which layers push each other, and which only notice each other; the game fills it. Queries do not ask here.</summary>
public sealed class LayerPairs
{
    // One entry for each layer, and a last, empty one for objects without any.
    private readonly Layer[] solid = new Layer[33], any = new Layer[33];

    /// <summary>Solids of these layers push each other; triggers report.</summary>
    public void Push(Layer one, Layer others)
    {
        Pair(solid, one, others);
        Pair(any, one, others);
    }

    /// <summary>Colliders on these layers report contacts with each other and are never pushed.</summary>
    public void Notice(Layer one, Layer others) => Pair(any, one, others);

    internal Layer SolidWith(Layer layer) => solid[layer.Index];

    internal Layer MeetsAtAll(Layer layer) => any[layer.Index];

    private static void Pair(Layer[] table, Layer one, Layer others)
    {
        table[one.Index] |= others;
        for (int i = 0; i < 32; i++)
            if (others.Meets(new(1u << i)))
                table[i] |= one;
    }
}
