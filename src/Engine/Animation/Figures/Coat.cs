namespace Velbrand.Engine;

/// <summary>A coat hangs, trails behind the movement a little late, and swings past its place.</summary>
internal sealed class Coat
{
    private const float Pull = 340, Drag = 15, Length = 80, LongestStep = 0.04f;

    private float? angle;
    private float speed;

    /// <param name="velocity">Units a second, ahead and up.</param>
    public void Swing(Stance stance, Vector2 velocity, float seconds)
    {
        float goal = Goal(stance.Angles[Bone.Pelvis], velocity), now = angle ?? goal;
        // In long frames the swing would build itself up.
        for (float left = seconds; left > 0; left -= LongestStep)
        {
            float step = Math.Min(left, LongestStep);
            speed += ((goal - now) * Pull - speed * Drag) * step;
            now += speed * step;
        }
        angle = now;
    }

    /// <summary>Lying and upside down it goes along the body; else it hangs, blown back by speed, up by falling.</summary>
    private static float Goal(float hips, Vector2 velocity)
    {
        hips -= MathF.Round(hips / 360) * 360;
        float lying = Stance.Lying(hips), wind = Math.Clamp(-2.1f * velocity.X, -52, 16);
        if (velocity.Y < 0)
            wind += (-96 - wind) * Math.Clamp(-velocity.Y / 60, 0, 1);
        else
            wind *= 1 - Math.Clamp(velocity.Y / 60, 0, 0.7f);
        return (-4 + wind) * (1 - lying) + hips * lying - hips;
    }

    public void Hang(Stance stance)
    {
        if (!stance.Figure.Has(Bone.Coat) || angle is not { } hangs)
            return;
        float coat = stance.Angles[Bone.Pelvis] + hangs;
        // Its tip lies on the ground, never below.
        if (stance.Grounded && -stance.Joints[Bone.Coat].Y is var high && high < Length)
        {
            float least = float.RadiansToDegrees(MathF.Acos(Math.Max(0, high) / Length));
            if (Math.Abs(coat) < least)
                coat = coat > 0 ? least : -least;
        }
        stance.Turn(Bone.Coat, coat);
    }
}
