namespace Velbrand.Engine;

/// <summary>A smooth line through points.</summary>
public static class Curve
{
    /// <summary>The place after a part of the way, 0 to 1; each stretch between two points takes the same time.</summary>
    public static Vector3 At(IReadOnlyList<Vector3> points, float part)
    {
        int last = points.Count - 1;
        float along = Math.Clamp(part, 0, 1) * last;
        int at = Math.Min((int)along, Math.Max(0, last - 1));
        float t = along - at;
        Vector3 before = points[Math.Max(0, at - 1)], from = points[at], to = points[Math.Min(last, at + 1)], after = points[Math.Min(last, at + 2)];
        // The line leaves each point in the direction that leads from the point before it to the one behind it.
        return from + t / 2 * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * (3 * from - before - 3 * to + after)));
    }
}
