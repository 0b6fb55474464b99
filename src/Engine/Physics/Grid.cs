using System.Runtime.InteropServices;

namespace Velbrand.Engine;

/// <summary>The cells a collider lies in.</summary>
internal record struct Cells(int Left, int Bottom, int Right, int Top);

/// <summary>
/// Knows what is near a place. The plane is rolled up: cells that lie a whole roll apart share their list, so levels have no
/// limits, and the bounds sort out what is far away.
/// </summary>
internal sealed class Grid
{
    public const float CellSize = 8;

    private const int Columns = 128, Rows = 64;

    /// <summary>A collider in the list of a cell, and the place of the next one; 0: none.</summary>
    private struct Entry
    {
        public Collider? Collider;
        public int Next;
    }

    // All lists lie in one array, so that nothing is allocated when something moves into an empty cell.
    private readonly int[] first = new int[Columns * Rows];
    private readonly List<Collider> found = [];
    private Entry[] entries = new Entry[256];
    private int used = 1, free, search;

    public void Place(Collider collider)
    {
        Cells cells = Under(collider.Place);
        if (cells == collider.Cells)
            return;
        Remove(collider);
        collider.Cells = cells;
        for (int y = cells.Bottom; y < cells.Top; y++)
            for (int x = cells.Left; x < cells.Right; x++)
                Add(collider, ref First(x, y));
    }

    public void Remove(Collider collider)
    {
        Cells cells = collider.Cells;
        collider.Cells = default;
        for (int y = cells.Bottom; y < cells.Top; y++)
            for (int x = cells.Left; x < cells.Right; x++)
                Remove(collider, ref First(x, y));
    }

    /// <summary>
    /// The colliders whose bounds meet an area, each once; good until the next call. A search that goes on leaves out what
    /// it has already found.
    /// </summary>
    public ReadOnlySpan<Collider> Near(in Box area, Layer layers, bool goOn = false)
    {
        found.Clear();
        if (!goOn)
            search++;
        Cells cells = Under(area);
        for (int y = cells.Bottom; y < cells.Top; y++)
            for (int x = cells.Left; x < cells.Right; x++)
                for (int at = First(x, y); at != 0; at = entries[at].Next)
                {
                    Collider collider = entries[at].Collider!;
                    if (collider.Search == search || !collider.Layer.Meets(layers) || !collider.Place.Meets(area))
                        continue;
                    collider.Search = search;
                    found.Add(collider);
                }
        return CollectionsMarshal.AsSpan(found);
    }

    private void Add(Collider collider, ref int list)
    {
        int at = free;
        if (at != 0)
            free = entries[at].Next;
        else
        {
            if (used == entries.Length)
                Array.Resize(ref entries, 2 * used);
            at = used++;
        }
        entries[at] = new() { Collider = collider, Next = list };
        list = at;
    }

    private void Remove(Collider collider, ref int list)
    {
        ref int link = ref list;
        while (!ReferenceEquals(entries[link].Collider, collider))
            link = ref entries[link].Next;
        int at = link;
        link = entries[at].Next;
        entries[at] = new() { Next = free };
        free = at;
    }

    /// <summary>More than one full roll would only come back to the same lists.</summary>
    private static Cells Under(in Box area)
    {
        int left = (int)MathF.Floor(area.Min.X / CellSize), right = (int)MathF.Floor(area.Max.X / CellSize) + 1;
        int bottom = (int)MathF.Floor(area.Min.Y / CellSize), top = (int)MathF.Floor(area.Max.Y / CellSize) + 1;
        return new(left, bottom, Math.Min(right, left + Columns), Math.Min(top, bottom + Rows));
    }

    private ref int First(int x, int y) => ref first[(y & (Rows - 1)) * Columns + (x & (Columns - 1))];
}
