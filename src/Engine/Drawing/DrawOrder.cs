namespace Velbrand.Engine;

/// <summary>
/// Keeps renderers in the order in which they are drawn: sorting layer, order, far before near, older before younger. The order
/// lasts from frame to frame; all four are one whole number, and mostly a look at the numbers shows that nothing has changed.
/// </summary>
internal sealed class DrawOrder
{
    private const int SlotBits = 20, DepthBits = 27, OrderBits = 16;
    private const ulong SlotMask = (1 << SlotBits) - 1;
    private const int FewMoves = 24;

    /// <summary>What each renderer says, by its place in the list; and the same in order, as of the last sorting.</summary>
    private ulong[] own = [], keys = [];
    private int[] slots = [];
    private int count;

    /// <summary>Forgets the order, because renderers got new places in their list.</summary>
    public void Clear() => count = 0;

    /// <summary>Notes where a renderer belongs.</summary>
    /// <param name="slot">Its place in the list.</param>
    public void Note(Renderer renderer, int slot)
    {
        if (slot >= own.Length)
        {
            Array.Resize(ref own, Math.Max(256, slot * 2));
            Array.Resize(ref keys, own.Length);
            Array.Resize(ref slots, own.Length);
        }
        own[slot] = Key(renderer, slot);
    }

    /// <summary>The places in the list, back to front.</summary>
    /// <param name="noted">How many renderers there are.</param>
    public ReadOnlySpan<int> Sort(int noted)
    {
        bool hasChanged = count != noted;
        for (; count < noted; count++)
            keys[count] = (ulong)count;

        int outOfPlace = 0;
        ulong last = 0;
        foreach (ref ulong key in keys.AsSpan(0, count))
        {
            key = own[key & SlotMask];
            if (key < last)
                outOfPlace++;
            last = key;
        }
        if (outOfPlace > FewMoves)
            Array.Sort(keys, 0, count);
        else if (outOfPlace > 0)
            Repair();
        if (hasChanged || outOfPlace > 0)
            for (int i = 0; i < count; i++)
                slots[i] = (int)(keys[i] & SlotMask);
        return slots.AsSpan(0, count);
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
