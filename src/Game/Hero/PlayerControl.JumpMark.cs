namespace Velbrand;

// He comes down exactly where the aimed curve ended. The curve is drawn from the middle of his body; his feet begin below it and
// meet it at its end.
public sealed partial class PlayerControl
{
    /// <summary>Height of the curve above his feet where it begins.</summary>
    private const float LineHeight = 3;

    /// <summary>Time between two points of the curve.</summary>
    private const float LineStep = 0.05f;

    /// <summary>His feet notice the floor from this far above it.</summary>
    private const float FootReach = 0.5f;

    /// <summary>Nobody aims further off than this; such a mark is not one of his own curve.</summary>
    private const float MostCorrection = 30;

    private Vector2? mark;
    private Vector2 aimedFlight;
    private float lineAboveFeet;
    private bool isSteeringDue;

    /// <param name="isAimed">A new curve; otherwise he flies on to the mark that he had.</param>
    private void TakeMark(Vector2 flight, Vector2 curveEnd, bool isAimed)
    {
        aimedFlight = flight;
        lineAboveFeet = isAimed ? LineHeight : 0;
        if (isAimed)
            mark = FloorBelow(curveEnd);
    }

    /// <summary>From the last point but one down: the last may already lie in the floor.</summary>
    private Vector2? FloorBelow(Vector2 curveEnd)
    {
        float fallen = aimedFlight.Y * aimedFlight.Y + 2 * Weighs * (Node.Place.Y + LineHeight - curveEnd.Y);
        float lastStep = LineStep * MathF.Sqrt(MathF.Max(0, fallen)) - Weighs * LineStep * LineStep / 2;
        Vector2 above = curveEnd + new Vector2(0, MathF.Max(lastStep, FootReach));
        return World.Physics.Find(Probe.Line(above, above - new Vector2(0, 11)), Layers.Ground, out Hit floor) && floor.Distance > 0
            ? floor.Point
            : null;
    }

    /// <summary>Once, in the step after the launch.</summary>
    private void SteerToMark()
    {
        isSteeringDue = false;
        if (mark is not { } goal)
            return;
        float drop = aimedFlight.Y * aimedFlight.Y + 2 * Weighs * (jumpStartPosition.Y + lineAboveFeet - goal.Y);
        if (drop < 0)
            return;
        // Counted in whole steps, as the body moves; the first one is over.
        float steps = MathF.Max(1, MathF.Round((aimedFlight.Y + MathF.Sqrt(drop)) / Weighs / Clock.Step) - 1);
        Vector2 way = goal - Node.Place;
        float rise = way.Y / (steps * Clock.Step) + Weighs * Clock.Step * (steps + 1) / 2;
        float lastFall = (Weighs * Clock.Step * steps - rise) * Clock.Step;
        if (lastFall < FootReach && steps > 1)
            steps--;
        Vector2 flight = new(way.X / (steps * Clock.Step), rise);
        if (Vector2.Distance(flight, rigidBody.Velocity) < MostCorrection)
            rigidBody.Velocity = flight;
    }

    /// <summary>What pulls him down, in units a second each second.</summary>
    private float Weighs => -World.Physics.Gravity.Y * rigidBody.GravityScale;
}
