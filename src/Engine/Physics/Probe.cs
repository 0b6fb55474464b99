/*
 * Each factory stores a start, a way and a half size or radius; a query has Draw make the outline
 * at the start, then sweeps it along the way, or tests for overlap if the way is zero.
 */
namespace Velbrand.Engine;

/// <summary>What a query feels its way with: a point, circle or box, at one place or moving in a straight line.</summary>
public readonly record struct Probe
{
    /// <summary>Longer than any level.</summary>
    public const float Unlimited = 2000;

    internal Vector2 Start { get; private init; }
    internal Vector2 Way { get; private init; }
    private Vector2 Half { get; init; }
    private float Radius { get; init; }

    public static Probe Point(Vector2 place) => new() { Start = place };

    public static Probe Circle(Vector2 centre, float radius) => new() { Start = centre, Radius = radius };

    public static Probe Box(Vector2 centre, Vector2 size) => new() { Start = centre, Half = size / 2 };

    public static Probe Line(Vector2 from, Vector2 to) => new() { Start = from, Way = to - from };

    /// <summary>
    /// Only the heading of a nonzero direction counts: (3, 4) with length 10 gives the way (6, 8).
    /// </summary>
    public static Probe Ray(Vector2 from, Vector2 direction, float length = Unlimited) =>
        new() { Start = from, Way = Vector2.Normalize(direction) * length };

    /// <summary>
    /// The outline points into the caller's buffer, which must be exactly four long because a box
    /// passes it on whole.
    /// </summary>
    internal Outline Draw(Span<Vector2> corners)
    {
        if (Half == Vector2.Zero)
        {
            corners[0] = Start;
            return new(corners[..1], Radius);
        }
        (corners[0], corners[1]) = (Start - Half, Start + new Vector2(Half.X, -Half.Y));
        (corners[2], corners[3]) = (Start + Half, Start + new Vector2(-Half.X, Half.Y));
        // Counterclockwise from the lower left, as Outline needs for its outward normals.
        return new(corners, Radius);
    }
}
