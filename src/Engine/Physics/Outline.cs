namespace Velbrand.Engine;

/// <summary>
/// A convex outline, counterclockwise, with rounded corners: every shape is one. When a mover meets an outline, the outline is
/// grown by the mover's shape and the mover shrinks to a point. So all physics comes down to two questions: how far is a point
/// from an outline, and where does a moving point come in?
/// </summary>
internal readonly ref struct Outline(ReadOnlySpan<Vector2> corners, float radius)
{
    /// <summary>Nearer than this is there.</summary>
    private const float Near = 0.00002f;

    /// <summary>What starts no deeper inside than this stands on the border: it meets the outline only if it goes in.</summary>
    private const float Border = 0.01f;

    /// <summary>
    /// Cosine of the first degrees around a corner. They still count as the face, so that nothing round feels the joint of two
    /// flush floors.
    /// </summary>
    private const float StillFlat = 0.999f;

    public ReadOnlySpan<Vector2> Corners { get; } = corners;

    public float Radius { get; } = radius;

    public Box Bounds
    {
        get
        {
            Vector2 min = Corners[0], max = Corners[0];
            foreach (Vector2 corner in Corners)
                (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
            return new Box(min, max).Grown(Radius);
        }
    }

    /// <summary>How hard a body of mass 1 with this outline is to turn: exact for discs and boxes.</summary>
    public float Inertia
    {
        get
        {
            Vector2 middle = default;
            foreach (Vector2 corner in Corners)
                middle += corner / Corners.Length;
            float spread = 0;
            foreach (Vector2 corner in Corners)
                spread = MathF.Max(spread, Vector2.DistanceSquared(corner, middle));
            return spread / 3 + Radius * Radius / 2;
        }
    }

    /// <summary>Distance to a mover, negative for an overlap, and the direction that leads the mover straight away.</summary>
    public float Gap(Outline mover, out Vector2 normal)
    {
        Span<Vector2> room = stackalloc Vector2[Corners.Length + mover.Corners.Length];
        return GrownBy(mover, room).Distance(Vector2.Zero, out normal);
    }

    /// <summary>
    /// Whether a mover meets the outline on its way, and after which part of the way (0 to 1). If it starts inside: at once.
    /// </summary>
    public bool Stops(Outline mover, Vector2 way, out float time, out Vector2 normal)
    {
        Span<Vector2> room = stackalloc Vector2[Corners.Length + mover.Corners.Length];
        return GrownBy(mover, room).Enters(way, out time, out normal);
    }

    /// <summary>
    /// Where a mover leans on this outline: of the stretch that both share, the spot nearest to the mover's middle, so that
    /// whatever stands on both feet does not tip over. Flat: there is such a stretch, and the middle is above it.
    /// </summary>
    public Vector2 LeaningPoint(Outline mover, Vector2 normal, Vector2 middle, out bool flat)
    {
        Vector2 along = new(-normal.Y, normal.X);
        Front(normal, along, out float low, out float high);
        float foot = mover.Front(-normal, along, out float footLow, out float footHigh);

        float wanted = Vector2.Dot(middle, along);
        float spot = Math.Clamp(Math.Clamp(wanted, low, high), footLow, footHigh);
        flat = spot == wanted && MathF.Min(high, footHigh) - MathF.Max(low, footLow) > Border;
        return along * spot - normal * foot;
    }

    /// <summary>How wide the stretch is on which a mover leans that has come a way; nothing or less where only corners meet.</summary>
    public float SharedWidth(Outline mover, Vector2 way, Vector2 normal)
    {
        Vector2 along = new(-normal.Y, normal.X);
        float come = Vector2.Dot(way, along);
        Front(normal, along, out float low, out float high);
        mover.Front(-normal, along, out float footLow, out float footHigh);
        return MathF.Min(high, footHigh + come) - MathF.Max(low, footLow + come);
    }

    /// <summary>How far the outline reaches in a direction, and the stretch of it that lies there.</summary>
    private float Front(Vector2 direction, Vector2 along, out float low, out float high)
    {
        float reach = float.NegativeInfinity;
        foreach (Vector2 corner in Corners)
            reach = MathF.Max(reach, Vector2.Dot(corner, direction));

        (low, high) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (Vector2 corner in Corners)
        {
            if (Vector2.Dot(corner, direction) < reach - Border)
                continue;
            float spot = Vector2.Dot(corner, along);
            (low, high) = (MathF.Min(low, spot), MathF.Max(high, spot));
        }
        return reach + Radius;
    }

    /// <summary>The outline as the mover's first corner meets it, seen from there.</summary>
    private Outline GrownBy(Outline mover, Span<Vector2> room)
    {
        // All sides of both, the mover's turned by 180 degrees, in the order of their direction.
        int own = Lowest(up: 1), other = mover.Lowest(up: -1), count = 0;
        int ownLeft = Corners.Length, otherLeft = mover.Corners.Length;
        while (ownLeft > 0 || otherLeft > 0)
        {
            room[count++] = Corners[own] - mover.Corners[other];
            Vector2 ownSide = Side(own), otherSide = -mover.Side(other);
            float turn = ownSide.X * otherSide.Y - ownSide.Y * otherSide.X;
            bool takeOwn = otherLeft == 0 || (ownLeft > 0 && turn >= 0);
            bool takeOther = ownLeft == 0 || (otherLeft > 0 && turn <= 0);
            if (takeOwn)
                (own, ownLeft) = (Next(own), ownLeft - 1);
            if (takeOther)
                (other, otherLeft) = (mover.Next(other), otherLeft - 1);
        }
        return new(room[..count], Radius + mover.Radius);
    }

    /// <summary>Distance of a point, negative inside, and the direction that leads straight away from the outline.</summary>
    private float Distance(Vector2 point, out Vector2 normal)
    {
        normal = Vector2.UnitY;
        float distance = float.NegativeInfinity;
        int face = 0;
        for (int i = 0; i < Corners.Length; i++)
        {
            Vector2 edge = Side(i);
            if (edge == Vector2.Zero)
                continue;
            Vector2 outward = Vector2.Normalize(new(edge.Y, -edge.X));
            float height = Vector2.Dot(point - Corners[i], outward);
            if (height > distance)
                (distance, normal, face) = (height, outward, i);
        }

        bool inside = Corners.Length > 2 && distance <= 0;
        if (Radius == 0 || inside)
            return distance - Radius;

        // Past the ends of its nearest face, a round outline curves around the corner.
        Vector2 side = Side(face), way = point - Corners[face];
        float along = Vector2.Dot(way, side);
        if (along > 0 && along < side.LengthSquared())
            return distance - Radius;
        if (along > 0)
            way -= side;
        float length = way.Length();
        if (distance < length * StillFlat)
            (distance, normal) = (length, length > 0 ? way / length : normal);
        return distance - Radius;
    }

    private bool Enters(Vector2 way, out float time, out Vector2 normal)
    {
        time = 0;
        float distance = Distance(Vector2.Zero, out normal);
        if (distance < -Border)
            return true;

        // The outline lies behind the line through its nearest point, so the way up to that line is free. As the outline is
        // convex, such steps never jump over it, and a step that leads away from it settles the matter.
        for (int step = 0; step < 32; step++)
        {
            float approach = -Vector2.Dot(way, normal);
            if (approach <= 0)
                return false;
            if (distance < Near)
                return true;
            time += distance / approach;
            if (time > 1)
                return false;
            distance = Distance(way * time, out normal);
        }
        return true;
    }

    private int Lowest(int up)
    {
        int lowest = 0;
        for (int i = 1; i < Corners.Length; i++)
        {
            Vector2 step = (Corners[i] - Corners[lowest]) * up;
            if (step.Y < 0 || (step.Y == 0 && step.X < 0))
                lowest = i;
        }
        return lowest;
    }

    private int Next(int corner) => corner + 1 == Corners.Length ? 0 : corner + 1;

    private Vector2 Side(int corner) => Corners[Next(corner)] - Corners[corner];
}
