namespace Velbrand.Engine;

/// <summary>The few formulas that many parts of a game need.</summary>
public static class Maths
{
    /// <summary>A part of the way, which is never left at either end.</summary>
    public static float Mix(float from, float to, float part) => from + (to - from) * Math.Clamp(part, 0, 1);

    public static Vector3 Mix(Vector3 from, Vector3 to, float part) => Vector3.Lerp(from, to, Math.Clamp(part, 0, 1));

    /// <summary>Some things go a part of the rest of their way in each frame of 1/60 s. This is the part for a frame of another length.</summary>
    public static float Share(float part, float time) => 1 - MathF.Pow(1 - Math.Clamp(part, 0, 1), 60 * time);

    /// <summary>
    /// Follows a target as if by a spring that never swings over: it sets off gently, also when the target jumps, and reaches a target
    /// at rest in about twice the smooth time.
    /// </summary>
    /// <param name="velocity">Kept by the caller from frame to frame, 0 at first.</param>
    public static Vector3 Follow(Vector3 from, Vector3 to, ref Vector3 velocity, float smoothTime, float time)
    {
        float pull = 2 / MathF.Max(smoothTime, 0.0001f), left = MathF.Exp(-pull * time);
        Vector3 away = from - to, gain = (velocity + pull * away) * time;
        velocity = (velocity - pull * gain) * left;
        return to + (away + gain) * left;
    }

    public static float Follow(float from, float to, ref float velocity, float smoothTime, float time)
    {
        var speed = new Vector3(velocity, 0, 0);
        float reached = Follow(new(from, 0, 0), new Vector3(to, 0, 0), ref speed, smoothTime, time).X;
        velocity = speed.X;
        return reached;
    }

    /// <summary>0 to 180 degrees, 0 where one of the two has no direction.</summary>
    public static float AngleBetween(Vector2 one, Vector2 other) =>
        float.RadiansToDegrees(MathF.Atan2(MathF.Abs(one.X * other.Y - one.Y * other.X), Vector2.Dot(one, other)));
}
