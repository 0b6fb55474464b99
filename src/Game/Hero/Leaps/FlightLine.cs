namespace Velbrand;

/// <summary>
/// The hero flies along the aimed curve and comes down exactly where it ended. The curve is drawn from the middle of his body; he pulls up his
/// legs, so that his feet clear everything that the curve cleared.
/// </summary>
internal sealed class FlightLine(PlayerControl hero)
{
    /// <summary>Height of the curve's start above the hero's feet, and the time in which they reach it.</summary>
    private const float Height = 3, LegsUp = 0.2f;

    /// <summary>Time between two points of the curve.</summary>
    private const float PointTime = 0.05f;

    /// <summary>Farther away than this, the hero has been stopped by something, and falls.</summary>
    private const float FarOff = 3;

    private Vector2 start, speed;
    private float time, lift;
    private bool isLost;

    /// <summary>Where the hero will stand.</summary>
    public Vector2? Mark { get; private set; }

    /// <summary>What pulls the hero down on the aimed curve, in units a second each second.</summary>
    private float Weight => WeightAt(PlayerControl.UsualGravity);

    /// <param name="launch">The aimed velocity.</param>
    public void Begin(Vector2 launch, Vector2 curveEnd)
    {
        (start, speed, lift) = (hero.Node.Place, launch, Height);
        GoTo(FloorBelow(curveEnd));
    }

    /// <summary>Flies on after a pause, to the previous mark.</summary>
    public void GoOn(Vector2 flight, Vector2? mark)
    {
        (start, speed, lift) = (hero.Node.Place, flight, 0);
        GoTo(mark);
    }

    public void Follow()
    {
        if (isLost)
            return;
        Vector2 missed = PlaceAt(time += Clock.Step) - hero.Node.Place;
        isLost = missed.Length() >= FarOff || hero.inAirBlowerRoom || hero.playerKickedEnemy;
        if (!isLost)
            hero.rigidBody.Velocity = (missed + PlaceAt(time + Clock.Step) - PlaceAt(time)) / Clock.Step
                + new Vector2(0, WeightAt(hero.rigidBody.GravityScale) * Clock.Step);
    }

    /// <summary>Stairs make the hero lighter as soon as he flies over them.</summary>
    private float WeightAt(float scale) => -hero.World.Physics.Gravity.Y * scale;

    private void GoTo(Vector2? mark)
    {
        Mark = mark;
        if (mark is { } goal && TimeToFallTo(goal.Y) is > 0 and var flight)
            speed.X = (goal.X - start.X) / flight;
    }

    private Vector2 PlaceAt(float seconds)
    {
        float legs = 1 - MathF.Min(1, seconds / LegsUp);
        return start + speed * seconds + new Vector2(0, lift * (1 - legs * legs) - Weight * seconds * seconds / 2);
    }

    private float TimeToFallTo(float height)
    {
        float fall = speed.Y * speed.Y + 2 * Weight * (start.Y + lift - height);
        return fall < 0 ? 0 : (speed.Y + MathF.Sqrt(fall)) / Weight;
    }

    /// <summary>Looks down from the height of the last point but one: the last may already lie in the floor.</summary>
    private Vector2? FloorBelow(Vector2 curveEnd)
    {
        float fall = MathF.Max(0, speed.Y * speed.Y + 2 * Weight * (start.Y + Height - curveEnd.Y));
        float lastStep = PointTime * MathF.Sqrt(fall) - Weight * PointTime * PointTime / 2;
        Vector2 above = curveEnd + new Vector2(0, MathF.Max(lastStep, Landing.FootReach));
        // A curve that ends at an edge may end beside it.
        var beside = new Vector2(MathF.CopySign(2, speed.X), 0);
        return FloorBelowPoint(above) ?? FloorBelowPoint(above + beside) ?? FloorBelowPoint(above - beside);
    }

    private Vector2? FloorBelowPoint(Vector2 place) =>
        hero.World.Physics.Find(Probe.Line(place, place - new Vector2(0, 11)), Layers.Ground, out Hit floor) && floor.Distance > 0 ? floor.Point : null;
}
