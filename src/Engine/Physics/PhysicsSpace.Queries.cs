namespace Velbrand.Engine;

/// <summary>Queries find solids and triggers alike, and everything as it stands at this moment.</summary>
public sealed partial class PhysicsSpace
{
    private Hit[] all = new Hit[16];

    /// <summary>The nearest hit.</summary>
    public bool Find(in Probe probe, Layer layers, out Hit hit, params ReadOnlySpan<Collider> except)
    {
        hit = default;
        return Find(probe, layers, new Span<Hit>(ref hit), except) > 0;
    }

    /// <summary>All hits, nearest first.</summary>
    public Hit[] FindAll(in Probe probe, Layer layers, params ReadOnlySpan<Collider> except)
    {
        int count;
        while ((count = Find(probe, layers, all, except)) == all.Length)
            all = new Hit[2 * count];
        return all[..count];
    }

    /// <summary>As many of the nearest hits as the buffer holds, in order; returns how many. Allocates nothing.</summary>
    public int Find(in Probe probe, Layer layers, Span<Hit> hits, params ReadOnlySpan<Collider> except)
    {
        Settle();
        Outline shape = probe.Draw(stackalloc Vector2[4]);
        float length = probe.Way.Length();

        // A long way is searched in pieces, and only until the buffer is full of hits that nothing further on can beat.
        int pieces = 1 + (int)(length / Grid.CellSize), count = 0;
        Box area = shape.Bounds.Along(probe.Way / pieces);
        for (int piece = 1; piece <= pieces; piece++, area = area.Moved(probe.Way / pieces))
        {
            foreach (Collider collider in Grid.Near(area, layers, goOn: piece > 1))
            {
                if (except.Contains(collider) || !Meets(collider, shape, probe.Way, out float time, out Vector2 normal))
                    continue;
                Insert(new(collider, probe.Start + probe.Way * time, normal, length * time), hits, ref count);
            }
            if (count == hits.Length && hits[^1].Distance <= length * piece / pieces)
                break;
        }
        return count;
    }

    /// <summary>What lies under a place that was tapped: the smallest depth first, which is also the distance of the hit.</summary>
    public int Tap(Vector2 place, Layer layers, Span<Hit> hits) => Tap(Grid, place, layers, hits);

    /// <summary>Taps volumes, which <see cref="Tap(Vector2, Layer, Span{Hit})"/> does not find.</summary>
    public int TapVolumes(Vector2 place, Layer layers, Span<Hit> hits) => Tap(Volumes, place, layers, hits);

    private int Tap(Grid grid, Vector2 place, Layer layers, Span<Hit> hits)
    {
        Settle();
        Outline point = new([place], 0);
        int count = 0;
        foreach (Collider collider in grid.Near(new(place, place), layers))
            if (collider.Outline.Gap(point, out Vector2 normal) <= 0)
                Insert(new(collider, place, normal, collider.Node.Position.Z), hits, ref count);
        return count;
    }

    private static bool Meets(Collider collider, Outline shape, Vector2 way, out float time, out Vector2 normal)
    {
        if (way != Vector2.Zero)
            return collider.Outline.Stops(shape, way, out time, out normal);
        time = 0;
        return collider.Outline.Gap(shape, out normal) <= 0;
    }

    private static void Insert(in Hit hit, Span<Hit> hits, ref int count)
    {
        int place = count;
        while (place > 0 && IsBefore(hit, hits[place - 1]))
            place--;
        if (place == hits.Length)
            return;
        count = Math.Min(count + 1, hits.Length);
        hits[place..(count - 1)].CopyTo(hits[(place + 1)..]);
        hits[place] = hit;
    }

    /// <summary>At one distance the older collider comes first, so that the same question always has the same answer.</summary>
    private static bool IsBefore(in Hit one, in Hit other) =>
        one.Distance < other.Distance || (one.Distance == other.Distance && one.Collider.Id < other.Collider.Id);
}
