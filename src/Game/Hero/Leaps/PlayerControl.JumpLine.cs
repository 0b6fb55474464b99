namespace Velbrand;

// He flies along the curve that was aimed and comes down exactly where it ended. The curve is drawn from the middle of his body; he
// pulls up his legs, so that his feet clear whatever the curve cleared.
public sealed partial class PlayerControl
{
    /// <summary>Height of the curve above his feet where it begins, and the time in which they reach it.</summary>
    private const float LineHeight = 3, LegsUp = 0.2f;

    /// <summary>Time between two points of the curve.</summary>
    private const float LineStep = 0.05f;

    /// <summary>Further away he has been stopped by something, and falls.</summary>
    private const float FarOff = 3;

    /// <summary>Where he will stand.</summary>
    private Vector2? mark;
    private Vector2 lineStart, lineSpeed;
    private float lineTime, lineLift;
    private bool followsLine;

    /// <param name="isAimed">A new curve; otherwise he flies on to the mark that he had.</param>
    private void TakeLine(Vector2 speed, Vector2 curveEnd, bool isAimed)
    {
        (lineStart, lineSpeed, lineTime, lineLift) = (Node.Place, speed, 0, isAimed ? LineHeight : 0);
        followsLine = true;
        if (isAimed)
            mark = FloorBelow(curveEnd);
        if (mark is { } goal && TimeToFallTo(goal.Y) is > 0 and var time)
            lineSpeed.X = (goal.X - lineStart.X) / time;
    }

    private void FollowLine()
    {
        Vector2 missed = PlaceOnLine(lineTime += Clock.Step) - Node.Place;
        followsLine = missed.Length() < FarOff && !inAirBlowerRoom && !playerKickedEnemy;
        if (followsLine)
            rigidBody.Velocity = (missed + PlaceOnLine(lineTime + Clock.Step) - PlaceOnLine(lineTime)) / Clock.Step
                + new Vector2(0, Weighs * Clock.Step);
    }

    private Vector2 PlaceOnLine(float time)
    {
        float legs = 1 - MathF.Min(1, time / LegsUp);
        return lineStart + lineSpeed * time + new Vector2(0, lineLift * (1 - legs * legs) - Weighs * time * time / 2);
    }

    private float TimeToFallTo(float height)
    {
        float speed = lineSpeed.Y * lineSpeed.Y + 2 * Weighs * (lineStart.Y + lineLift - height);
        return speed < 0 ? 0 : (lineSpeed.Y + MathF.Sqrt(speed)) / Weighs;
    }

    /// <summary>From the height of the last point but one down: the last may already lie in the floor.</summary>
    private Vector2? FloorBelow(Vector2 curveEnd)
    {
        float speed = MathF.Max(0, lineSpeed.Y * lineSpeed.Y + 2 * Weighs * (lineStart.Y + LineHeight - curveEnd.Y));
        float lastStep = LineStep * MathF.Sqrt(speed) - Weighs * LineStep * LineStep / 2;
        Vector2 above = curveEnd + new Vector2(0, MathF.Max(lastStep, FootReach));
        // A curve that ends at an edge may end beside it.
        var beside = new Vector2(MathF.CopySign(2, lineSpeed.X), 0);
        return FloorBelowPoint(above) ?? FloorBelowPoint(above + beside) ?? FloorBelowPoint(above - beside);
    }

    private Vector2? FloorBelowPoint(Vector2 place) =>
        World.Physics.Find(Probe.Line(place, place - new Vector2(0, 11)), Layers.Ground, out Hit floor) && floor.Distance > 0 ? floor.Point : null;

    /// <summary>What pulls him down, in units a second each second.</summary>
    private float Weighs => -World.Physics.Gravity.Y * rigidBody.GravityScale;
}
