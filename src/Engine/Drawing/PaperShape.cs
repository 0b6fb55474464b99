namespace Velbrand.Engine;

/// <summary>A convex shape that quads are cut to, as with scissors. It keeps its memory from frame to frame.</summary>
public sealed class PaperShape
{
    private Vector2[] corners = new Vector2[16], spare = new Vector2[16];
    private int count;

    public ReadOnlySpan<Vector2> Corners => corners.AsSpan(0, count);

    /// <summary>Takes the shape with these corners, which run around it either way.</summary>
    public void Set(ReadOnlySpan<Vector2> shape, in Matrix3x2 place)
    {
        count = shape.Length;
        for (int i = 0; i < count; i++)
            corners[i] = Vector2.Transform(shape[i], place);
        float area = 0;
        for (int i = 0; i < count; i++)
            area += Cross(corners[i], corners[(i + 1) % count]);
        if (area < 0)
            corners.AsSpan(0, count).Reverse();
    }

    /// <summary>Leaves only what lies in the other shape too.</summary>
    public void CutTo(PaperShape other)
    {
        ReadOnlySpan<Vector2> edges = other.Corners;
        for (int i = 0; i < edges.Length && count > 0; i++)
        {
            (Vector2 from, Vector2 along) = (edges[i], edges[(i + 1) % edges.Length] - edges[i]);
            if (corners.Length < count + 2)
                (corners, spare) = (Grown(corners), Grown(spare));
            int kept = 0;
            for (int j = 0; j < count; j++)
            {
                (Vector2 a, Vector2 b) = (corners[j], corners[(j + 1) % count]);
                (float insideA, float insideB) = (Cross(along, a - from), Cross(along, b - from));
                if (insideA >= 0)
                    spare[kept++] = a;
                if (insideA >= 0 != insideB >= 0)
                    spare[kept++] = Vector2.Lerp(a, b, insideA / (insideA - insideB));
            }
            (corners, spare, count) = (spare, corners, kept);
        }
    }

    internal static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private static Vector2[] Grown(Vector2[] list)
    {
        Array.Resize(ref list, list.Length * 2);
        return list;
    }
}
