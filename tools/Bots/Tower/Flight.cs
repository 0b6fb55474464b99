/*
 * Estimates a leap by moving the hero's feet through steps of 0.02 seconds against the ground
 * colliders. Try goes across first, then up or down, and asks the given Lookout about beams and
 * gunmen on the way. A deadly beam, a floor underfoot, a deep fall or the time limit ends the
 * flight.
 */
namespace Velbrand.Bots;

/// <summary>How a leap would end, as an experienced player estimates it.</summary>
internal readonly record struct Flight(bool IsClean, Vector2 End, bool IsDeadly = false)
{
    private const float Step = 0.02f, Gravity = 117.72f, Longest = 3, Deep = 12;

    private static readonly Vector2 body = new(1.8f, 5.4f);

    /// <param name="again">When the player taps again, in game seconds; 0: never.</param>
    public static Flight Try(World world, Vector2 from, float again, Lookout seen)
    {
        (Vector2 place, Vector2 speed) = (from, new(37, 47));
        bool isStopped = false, meetsSomebody = false;
        for (float time = Step; time < Longest; time += Step)
        {
            // Clearing again makes this the single second tap; its new speed also forgives an
            // earlier stop at a wall.
            if (again > 0 && time >= again)
                (speed, again, isStopped) = (new(47, 72), 0, false);
            speed.Y -= Gravity * Step;
            if (speed.X > 0 && Hits(place + new Vector2(speed.X * Step, 0)))
                (speed.X, isStopped) = (0, true);
            place.X += speed.X * Step;
            if (seen.IsDeadly(place))
                return new(false, place, IsDeadly: true);
            meetsSomebody |= seen.MeetsSomebody(place);
            float next = place.Y + speed.Y * Step;
            if (Hits(new(place.X, next)))
            {
                // Landing up to 3 below the take-off still counts as clean.
                if (speed.Y <= 0)
                    return new(!isStopped && !meetsSomebody && place.Y > from.Y - 3 && !seen.Burns(place) && !seen.IsDeadlyBehind(place), place);
                speed.Y = 0;
            }
            else
                place.Y = next;
            if (place.Y < from.Y - Deep)
                break;
        }
        return new(false, place);

        // The box starts 0.3 above the feet, so the floor underfoot is no wall. Glass does not
        // stop the flight.
        bool Hits(Vector2 feet) =>
            world.Physics.Find(Probe.Box(feet + new Vector2(0, 0.3f + body.Y / 2), body), Layers.Ground, out Hit hit) && hit.Node.GetAbove<GlassScattering>() is null;
    }
}
