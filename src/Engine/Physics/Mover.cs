namespace Velbrand.Engine;

/// <summary>
/// Moves one body at a time through a world that stands still. This game has no stacks and no joints, so a body needs nothing
/// but its way: up to the first thing it hits, then on along it.
/// </summary>
internal sealed class Mover(PhysicsSpace space, Contacts contacts)
{
    /// <summary>
    /// Bodies keep this distance from solids. A runner's foot then passes above the joints of flush floors, and his vertical
    /// velocity stays exactly 0.
    /// </summary>
    public const float Skin = 0.005f;

    /// <summary>What is slower than this after a hit is at rest.</summary>
    private const float Rest = 0.01f;

    /// <summary>A body inside a solid leaves it by at most this much a step: pushed out, not thrown.</summary>
    private const float MostPush = 0.5f;

    /// <summary>Two hits on a way that lie no further apart than this come at the same time.</summary>
    private const float AtOnce = 0.001f;

    private const int MostHits = 5;

    private float Step => space.World.Time.StepLength;

    /// <summary>Something in the way: what, and after which part of the way.</summary>
    private record struct Obstacle(Collider Own, Collider Other, bool Solid, float Time, Vector2 Normal);

    public void Move(Body body)
    {
        Vector2 push = body.TakePush();
        if (body.Kind == BodyKind.Static)
            return;
        if (body.Kind == BodyKind.Dynamic)
        {
            float kept = 1 - body.Drag * Step;
            body.Velocity = body.Velocity * kept + (space.Gravity * body.GravityScale + push) * Step;
            body.Spin *= kept;
        }
        body.Velocity *= body.Freedom;
        if ((body.Frozen & Axes.Rotation) != 0)
            body.Spin = 0;

        if (body.Kind == BodyKind.Kinematic)
            body.Shift(body.Velocity * Step);
        else
            Travel(body);
        if (body.Spin != 0)
            body.Turn(body.Spin * Step);
    }

    private void Travel(Body body)
    {
        KeepClear(body);
        float time = Step;
        Vector2 way = body.Velocity * time;
        for (int hits = 0; hits < MostHits && way != Vector2.Zero;)
        {
            if (!FindObstacle(body, way, out Obstacle obstacle))
            {
                body.Shift(way);
                return;
            }
            body.Shift(way * obstacle.Time);
            space.Settle();
            time *= 1 - obstacle.Time;
            contacts.Note(obstacle.Own, obstacle.Other, obstacle.Normal);
            if (body.Swept && !TellOnTheWay(body, obstacle.Own))
                return;

            if (obstacle.Solid)
            {
                hits++;
                Rebound(body, obstacle);
            }
            way = body.Velocity * time;
            if (obstacle.Solid)
                way -= obstacle.Normal * MathF.Min(0, Vector2.Dot(way, obstacle.Normal));
        }
    }

    /// <summary>A swept body tells its contacts where they happen, and goes on unless a handler spent or moved it.</summary>
    private bool TellOnTheWay(Body body, Collider own)
    {
        (Vector2 place, int life) = (body.Node.Place, own.Life);
        contacts.TellBegins();
        return own.Life == life && body.Node.Place == place && body.Kind == BodyKind.Dynamic;
    }

    private bool FindObstacle(Body body, Vector2 way, out Obstacle first)
    {
        space.Settle();
        first = new() { Time = float.PositiveInfinity };
        foreach (Collider own in body.Colliders)
        {
            if (own.Life == 0 || (own.Trigger && !body.Swept))
                continue;
            foreach (Collider other in space.Grid.Near(own.Place.Along(way), own.MeetsAtAll))
            {
                bool solid = own.Pushes(other);
                bool counts = solid || (body.Swept && !contacts.Knows(own, other));
                if (!counts || !IsForeign(body, other))
                    continue;
                if (!other.Outline.Stops(own.Outline, way, out float time, out Vector2 normal) || Vector2.Dot(way, normal) >= 0)
                    continue; // free, or on its way out
                Obstacle found = new(own, other, solid, time, normal);
                if (first.Other is null || IsBefore(found, first, way))
                    first = found;
            }
        }
        if (first.Solid)
            first.Time = MathF.Max(0, first.Time + Skin / Vector2.Dot(way, first.Normal));
        return first.Other is not null;
    }

    /// <summary>
    /// What is hit first. Along a wall of flush boxes, the corner of the next one comes at the same time as the wall itself: then
    /// the wider contact counts, or the joint would hold up who falls along it.
    /// </summary>
    private static bool IsBefore(in Obstacle one, in Obstacle other, Vector2 way)
    {
        float between = (one.Time - other.Time) * way.Length();
        if (one.Solid && other.Solid && MathF.Abs(between) < AtOnce)
            return Width(one, way) > Width(other, way);
        return between < 0 || (between == 0 && one.Other.Id < other.Other.Id);
    }

    private static float Width(in Obstacle hit, Vector2 way) =>
        hit.Other.Outline.SharedWidth(hit.Own.Outline, way * hit.Time, hit.Normal);

    /// <summary>
    /// Restores the distance to solids. Floors close, doors shut and lifts rise while a body is in their way: it leaves by
    /// the nearest side, without speed.
    /// </summary>
    private void KeepClear(Body body)
    {
        float left = MostPush;
        for (int pushes = 0; pushes < MostHits && left > 0; pushes++)
        {
            space.Settle();
            float nearest = Skin / 2;
            Vector2 wayOut = default;
            foreach (Collider own in body.Colliders)
            {
                if (own.Life == 0 || own.Trigger)
                    continue;
                foreach (Collider other in space.Grid.Near(own.Place.Grown(Skin), own.SolidWith))
                {
                    if (other.Trigger || !IsForeign(body, other))
                        continue;
                    float gap = other.Outline.Gap(own.Outline, out Vector2 normal);
                    if (gap < nearest)
                        (nearest, wayOut) = (gap, normal);
                }
            }
            if (wayOut == default)
                return;
            float push = MathF.Min(left, Skin - nearest);
            body.Shift(wayOut * push);
            left -= push;
        }
    }

    /// <summary>A body does not block itself, and bullets block nothing.</summary>
    private static bool IsForeign(Body body, Collider other) => other.Carrier != body && other.Carrier is not { Swept: true };

    /// <summary>Changes velocity and spin by a hit, as if the body had mass 1. What it hits does not give way.</summary>
    private void Rebound(Body body, in Obstacle hit)
    {
        Vector2 normal = hit.Normal, along = new(-normal.Y, normal.X), freedom = body.Freedom, middle = body.Node.Place;
        Vector2 arm = hit.Other.Outline.LeaningPoint(hit.Own.Outline, normal, middle, out bool flat) - middle;
        float turning = (body.Frozen & Axes.Rotation) != 0 ? 0 : 1 / hit.Own.Outline.Inertia;
        float spin = float.DegreesToRadians(body.Spin);
        Vector2 speed = body.Velocity + spin * new Vector2(-arm.Y, arm.X); // of the point that hits

        float stop = KickToStop(normal);
        if (stop <= 0)
            return;
        // What gravity adds in a step or two must not bounce, or nothing would ever lie still.
        float calm = 2 * Step * (space.Gravity * body.GravityScale).Length();
        float bounce = -Vector2.Dot(speed, normal) > calm ? body.Bounce : 0;
        float grip = stop * body.Friction;
        Vector2 kick = normal * stop * (1 + bounce) + along * Math.Clamp(KickToStop(along), -grip, grip);

        Vector2 velocity = body.Velocity + kick * freedom;
        body.Velocity = new(MathF.Abs(velocity.X) < Rest ? 0 : velocity.X, MathF.Abs(velocity.Y) < Rest ? 0 : velocity.Y);
        body.Spin = flat ? 0 : float.RadiansToDegrees(spin + Cross(arm, kick) * turning);

        float KickToStop(Vector2 direction)
        {
            float lever = Cross(arm, direction);
            float give = Vector2.Dot(direction * direction, freedom) + lever * lever * turning;
            return give > 0 ? -Vector2.Dot(speed, direction) / give : 0;
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
