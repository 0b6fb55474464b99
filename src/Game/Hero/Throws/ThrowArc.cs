namespace Velbrand;

/// <summary>The arc in which a mine or a grenade flies from the hero's hand to the tapped point, as far as there is room for it.</summary>
internal readonly struct ThrowArc(PlayerControl hero)
{
    private const float Fastest = 30;

    private readonly PhysicsSpace physics = hero.World.Physics;

    /// <summary>What lies behind a wall, a floor or a ceiling is out of reach. The hero throws towards it: otherwise the thing would fall at his feet.</summary>
    public Vector2 SpeedFor(Vector2 from, Vector2 to)
    {
        if (!FindArc(from, to, out Vector2 speed))
            FindArc(from, OnOwnFloor(to.X), out speed);
        return speed;
    }

    /// <summary>The place on the hero's floor, also if he is in the air above it, or in front of the wall that is in the way.</summary>
    private Vector2 OnOwnFloor(float x)
    {
        const float chest = 3, room = 1;
        Vector2 feet = hero.Node.Place, middle = feet + new Vector2(0, chest);
        if (physics.Find(Probe.Ray(middle, -Vector2.UnitY), Layers.Ground, out Hit floor))
            feet = floor.Point;
        return IsBarred(middle, middle with { X = x }, out Hit wall) ? feet with { X = wall.Point.X - MathF.CopySign(room, x - feet.X) } : feet with { X = x };
    }

    /// <summary>
    /// Two arcs lead there, a low one and a high one. The hero throws midway between them; below a ceiling or through a door, as high as there is room.
    /// </summary>
    private bool FindArc(Vector2 from, Vector2 to, out Vector2 speed)
    {
        const int lower = 4;
        var radius = new Vector2(0, 0.7f);
        Vector2 way = to - from;
        float gravity = -physics.Gravity.Y, fastest = MathF.Min(way.Length(), Fastest);
        float reach = fastest * fastest - way.Y * gravity;
        float spread = MathF.Sqrt(MathF.Max(0, reach * reach - way.LengthSquared() * gravity * gravity));
        float low = MathF.Sqrt(2 * MathF.Abs(reach - spread)) / gravity, high = MathF.Sqrt(2 * MathF.Abs(reach + spread)) / gravity;
        speed = default;
        for (int i = 0; i <= lower; i++)
        {
            float time = float.Lerp((low + high) / 2, low, (float)i / lower);
            speed = Start(way, time, fastest);
            if (IsFree(from + radius, speed, time) && IsFree(from - radius, speed, time))
                return true;
        }
        return false;
    }

    /// <summary>The speed with which a thing is there after that time. If that is too fast, it falls short.</summary>
    private Vector2 Start(Vector2 way, float time, float fastest)
    {
        if (time <= 0)
            return Vector2.Zero;
        Vector2 speed = way / time - physics.Gravity * (time / 2);
        return speed.Length() > fastest ? Vector2.Normalize(speed) * fastest : speed;
    }

    /// <summary>Nothing is in the way of a point that flies so long.</summary>
    private bool IsFree(Vector2 from, Vector2 speed, float time)
    {
        const int pieces = 12;
        Vector2 last = from;
        // The last piece ends on the floor.
        for (int i = 1; i < pieces; i++)
        {
            float passed = time * i / pieces;
            Vector2 next = from + speed * passed + physics.Gravity * (passed * passed / 2);
            if (IsBarred(last, next, out _))
                return false;
            last = next;
        }
        return true;
    }

    /// <summary>Whatever does not break is in the way.</summary>
    private bool IsBarred(Vector2 from, Vector2 to, out Hit wall)
    {
        foreach (Hit hit in physics.FindAll(Probe.Line(from, to), Layers.Ground))
        {
            if (hit.Node.GetAbove<GlassScattering>() is not null)
                continue;
            wall = hit;
            return true;
        }
        wall = default;
        return false;
    }
}
