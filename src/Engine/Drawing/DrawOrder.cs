namespace Velbrand.Engine;

/// <summary>
/// Keeps renderers in the order in which they are drawn: sorting layer, order, far before near, older before younger. The order
/// lasts from frame to frame; all four are one whole number, and mostly a look at the numbers shows that nothing has changed.
/// </summary>
internal sealed class DrawOrder
{
    private const int SlotBits = 20, DepthBits = 27, OrderBits = 16;
    private const int FewMoves = 24;

    private ulong[] keys = [];
    private Renderer[] sorted = [];
    private int count;

    /// <summary>Forgets the order, because renderers got new places in their list.</summary>
    public void Clear() => count = 0;

    public ReadOnlySpan<Renderer> Sort(List<Renderer> renderers)
    {
        if (keys.Length < renderers.Count)
        {
            Array.Resize(ref keys, Math.Max(256, renderers.Count * 2));
            Array.Resize(ref sorted, keys.Length);
        }
        for (; count < renderers.Count; count++)
            keys[count] = (ulong)count;

        int outOfPlace = 0;
        ulong last = 0;
        for (int i = 0; i < count; i++)
        {
            int slot = (int)(keys[i] & (1 << SlotBits) - 1);
            ulong key = Key(renderers[slot], slot);
            keys[i] = key;
            if (key < last)
                outOfPlace++;
            last = key;
        }
        if (outOfPlace > FewMoves)
            Array.Sort(keys, 0, count);
        else if (outOfPlace > 0)
            Repair();
        for (int i = 0; i < count; i++)
            sorted[i] = renderers[(int)(keys[i] & (1 << SlotBits) - 1)];
        return sorted.AsSpan(0, count);
    }

    private void Repair()
    {
        for (int i = 1; i < count; i++)
        {
            ulong key = keys[i];
            int at = i;
            for (; at > 0 && keys[at - 1] > key; at--)
                keys[at] = keys[at - 1];
            keys[at] = key;
        }
    }

    private static ulong Key(Renderer renderer, int slot)
    {
        ulong order = (ulong)(Math.Clamp(renderer.Order, short.MinValue, short.MaxValue) - short.MinValue);
        // Depth grows away from the viewer; what is far comes first.
        ulong depth = (ulong)((1 - QuadBatch.DepthPart(renderer.Node.Position.Z)) * ((1 << DepthBits) - 1));
        return (ulong)renderer.SortingLayer << SlotBits + DepthBits + OrderBits | order << SlotBits + DepthBits | depth << SlotBits | (uint)slot;
    }
}
