namespace Velbrand;

/// <summary>What the heroes feel under their feet, and what stairs and deep falls do to them.</summary>
internal static class Footing
{
    public const float Reach = 2, StairsGravity = 8;
    private const float StairsSpeed = 15;

    /// <summary>Stairs are climbed without a fall at every step.</summary>
    /// <returns>The hero's speed from now on.</returns>
    public static float Change(Body body, bool toStairs)
    {
        body.GravityScale = toStairs ? StairsGravity : PlayerControl.UsualGravity;
        if (toStairs)
            body.Velocity = Vector2.Zero;
        else
            body.Frozen = Axes.Rotation;
        return toStairs ? StairsSpeed : PlayerControl.UsualSpeed;
    }

    /// <summary>The direction of a walk over a slope.</summary>
    /// <param name="way">To the right above 0, to the left below.</param>
    public static Vector2 Along(float slope, float way)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(slope));
        return new Vector2(cos, sin) * MathF.Sign(way);
    }

    /// <summary>The damage of a leap that ended this far below its start.</summary>
    public static int HarmOfFall(float depth) => depth >= 85 ? 750 : depth >= 55 ? 300 : 0;

    /// <param name="isNarrow">For a hero who falls straight down, who must not catch on edges.</param>
    /// <param name="isClimbing">The hero's feet may still be a little higher.</param>
    /// <param name="found">Buffer for what the hero stands on.</param>
    /// <param name="slope">In degrees, 0 to 360.</param>
    /// <returns>Whether the hero stands.</returns>
    public static bool Feel(World world, Vector2 feet, Layer ground, bool isOnStairs, bool isNarrow, bool isClimbing, Span<Hit> found, out float slope)
    {
        bool isFloorNear = world.Physics.Find(Probe.Line(feet, feet - new Vector2(0, Reach)), ground, out Hit floor);
        slope = isFloorNear ? Turn(Vector2.UnitY, floor.Normal) : 0;
        if (isOnStairs)
            return isFloorNear;
        Vector2 size = new(isNarrow ? 1 : 1.5f, isClimbing ? 1 : 0.5f);
        return world.Physics.Find(Probe.Box(feet - new Vector2(0, size.Y / 2), size), ground, found) > 0;
    }

    /// <summary>Counter-clockwise from one direction to the other, 0 to 360.</summary>
    public static float Turn(Vector2 from, Vector2 to)
    {
        float angle = Maths.AngleBetween(from, to);
        return from.X * to.Y - from.Y * to.X < 0 ? (360 - angle) % 360 : angle;
    }
}
