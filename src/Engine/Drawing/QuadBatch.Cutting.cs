/*
 * Trims quads to a convex shape before their corners are stored. While Shape is set, Add sends its
 * quads through AddCut, which cuts them along one edge of the shape after another and hands the
 * rest to Write. Shape stays in force until it is set again; Begin does not clear it.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Velbrand.Engine;

// Quads that are cut to a shape before they are drawn.
public sealed partial class QuadBatch
{
    private const int MostCorners = 32;

    /// <summary>Cuts the quads that follow to a shape; null = not at all.</summary>
    public PaperShape? Shape { get; set; }

    /// <summary>Adds a whole shape in one colour.</summary>
    public void Fill(ReadOnlySpan<Vector2> corners, in Ink ink)
    {
        // A fan from corner 0, two triangles to a quad. Five corners give 0,1,2,3 and 0,3,4,4, the
        // last half empty.
        for (int i = 1; i + 1 < corners.Length; i += 2)
            Add(corners[0], corners[i], corners[i + 1], corners[Math.Min(i + 2, corners.Length - 1)], ink);
    }

    private readonly record struct Cutting(Vector2 Place, Vector2 On)
    {
        public static Cutting Between(Cutting a, Cutting b, float part) =>
            new(Vector2.Lerp(a.Place, b.Place, part), Vector2.Lerp(a.On, b.On, part));
    }

    private void AddCut(PaperShape shape, Texture2D from, ReadOnlySpan<Cutting> quad, in Ink ink)
    {
        Span<Cutting> now = stackalloc Cutting[MostCorners], next = stackalloc Cutting[MostCorners];
        quad.CopyTo(now);
        int count = quad.Length;
        ReadOnlySpan<Vector2> edges = shape.Corners;
        if (edges.Length == 0)
            return;
        for (int i = 0; i < edges.Length && count > 0; i++)
        {
            (Vector2 start, Vector2 along) = (edges[i], edges[(i + 1) % edges.Length] - edges[i]);
            int kept = 0;
            // One step may keep two corners, so room for both is checked first.
            for (int j = 0; j < count && kept + 2 < MostCorners; j++)
            {
                (Cutting a, Cutting b) = (now[j], now[(j + 1) % count]);
                float insideA = PaperShape.Cross(along, a.Place - start), insideB = PaperShape.Cross(along, b.Place - start);
                if (insideA >= 0)
                    next[kept++] = a;
                // The signs differ here, so the divisor is not 0; distances 3 and -1 cut at 3/4.
                if (insideA >= 0 != insideB >= 0)
                    next[kept++] = Cutting.Between(a, b, insideA / (insideA - insideB));
            }
            next[..kept].CopyTo(now);
            count = kept;
        }
        for (int i = 1; i + 1 < count; i += 2)
        {
            (Cutting a, Cutting b, Cutting c, Cutting d) = (now[0], now[i], now[i + 1], now[Math.Min(i + 2, count - 1)]);
            // Not Add, which would cut again without end.
            Write(from, a.Place, b.Place, c.Place, d.Place, new(Cut.Pack(a.On), Cut.Pack(b.On), Cut.Pack(c.On), Cut.Pack(d.On)), ink);
        }
    }
}
