/*
 * Checks the shape cast of collider outlines against a slow distance calculation, over 5000 random
 * pairs of boxes, circles, capsules and polygons. A round builds two colliders near the same
 * place, compares the sign of both gap functions, then samples the way up to the stop that the
 * cast reports. Gap, Between, Holds and Cross form the reference: they take only corners and
 * radius from the outlines and keep no state.
 */
namespace Velbrand.Engine.Tests;

public sealed class ShapeTests
{
    /// <summary>Any two shapes, anyhow turned: the cast stops exactly where slow and simple geometry sees them meet.</summary>
    [Fact]
    public void Casts_agree_with_plain_geometry()
    {
        // The fixed seed repeats the same sequence of draws. The local Any draws from it too, so
        // one more draw anywhere changes the later rounds.
        Random random = new(3);
        using var world = new World();
        int met = 0;
        for (int i = 0; i < 5000; i++)
        {
            Collider one = Any(new(300, 50)), other = Any(new(300 + random.Next(-8, 8), 50 + random.Next(-8, 8)));
            Vector2 way = new(random.NextSingle() * 20 - 10, random.NextSingle() * 20 - 10);
            world.Physics.Settle();
            float gap = Gap(one, other, default);
            Assert.Equal(gap > 0, other.Outline.Gap(one.Outline, out _) > 0);
            // Overlapping pairs have a negative gap and are left out here, along with pairs that
            // almost touch: the cast is tried from a clear start.
            if (gap < 0.02f)
                continue;

            float free = 1;
            if (other.Outline.Stops(one.Outline, way, out float time, out Vector2 normal))
            {
                met++;
                free = time;
                // Moved to the stop and then 0.02 back along the normal, the shape must stand
                // about 0.02 away, which tests time and normal together.
                Assert.InRange(Gap(one, other, way * time + normal * 0.02f), 0.01f, 0.03f);
            }
            // Shrunk to 98 %, the shape may touch at the stop without counting as a hit.
            for (float part = 0; part < free; part += 0.04f)
                Assert.True(Gap(one, other, way * part, size: 0.98f) > 0, "went through");
        }
        Assert.InRange(met, 500, 4500);

        Collider Any(Vector2 place)
        {
            var node = new Node { Place = place, Angle = random.Next(3) * 45 + random.Next(2) * random.Next(90) };
            Vector2 size = new(random.NextSingle() * 4 + 0.2f, random.NextSingle() * 4 + 0.2f);
            switch (random.Next(4))
            {
                case 0:
                    BoxCollider box = node.Add<BoxCollider>();
                    box.Size = size;
                    return box;
                case 1:
                    CircleCollider circle = node.Add<CircleCollider>();
                    circle.Radius = size.X / 2;
                    return circle;
                case 2:
                    CapsuleCollider capsule = node.Add<CapsuleCollider>();
                    capsule.Size = size;
                    return capsule;
                default:
                    PolygonCollider polygon = node.Add<PolygonCollider>();
                    // Counter-clockwise and convex for the sizes drawn here, as Holds requires.
                    polygon.Points = [new(-1, -size.Y), new(size.X, 0), new(0, 2), new(-2, 1)];
                    return polygon;
            }
        }
    }

    /// <summary>Distance of the sides, or -1 when one holds a corner of the other.</summary>
    private static float Gap(Collider one, Collider other, Vector2 way, float size = 1)
    {
        Vector2[] a = one.Outline.Corners.ToArray(), b = other.Outline.Corners.ToArray();
        Vector2 middle = a.Aggregate(Vector2.Add) / a.Length;
        a = [.. a.Select(corner => middle + (corner - middle) * size + way)];
        // One corner of each is enough: if neither outline lies inside the other, overlapping ones
        // have crossing sides, and Between gives 0.
        if (Holds(a, b[0]) || Holds(b, a[0]))
            return -1;
        float nearest = float.PositiveInfinity;
        for (int i = 0; i < a.Length; i++)
            for (int j = 0; j < b.Length; j++)
                nearest = MathF.Min(nearest, Between(a[i], a[(i + 1) % a.Length], b[j], b[(j + 1) % b.Length]));
        return nearest - one.Outline.Radius * size - other.Outline.Radius;
    }

    private static bool Holds(Vector2[] outline, Vector2 point) =>
        outline.Length > 2 && outline.Zip(outline.Skip(1).Append(outline[0]))
            .All(side => Cross(side.Second - side.First, point - side.First) >= 0);

    private static float Between(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        bool crossing = Cross(b - a, c - a) * Cross(b - a, d - a) < 0 && Cross(d - c, a - c) * Cross(d - c, b - c) < 0;
        return crossing ? 0 : new[] { To(a, c, d), To(b, c, d), To(c, a, b), To(d, a, b) }.Min();

        static float To(Vector2 point, Vector2 from, Vector2 to)
        {
            // A side without length would divide zero by zero, so its single point is taken.
            float part = from == to ? 0 : Math.Clamp(Vector2.Dot(point - from, to - from) / (to - from).LengthSquared(), 0, 1);
            return Vector2.Distance(point, from + (to - from) * part);
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
