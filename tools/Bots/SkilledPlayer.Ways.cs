namespace Velbrand.Bots;

// Ways that are neither floor nor ladder.
public sealed partial class SkilledPlayer
{
    /// <summary>Rides a lift, or takes the stairs, to the stop at that height.</summary>
    public void Ride(float stop, float y)
    {
        Walk(stop);
        game.Until(() => Offers(ClickableType.kActionElevator) || IconHere(ClickableType.kActionElevator) is not null, 5, "waits for the lift");
        if (Offers(ClickableType.kActionElevator))
            Press();
        else
            TapOn(IconHere(ClickableType.kActionElevator)!);
        game.Until(() => Hero.playerInsiderElevator, 5, "steps into the lift");
        while (MathF.Abs(Y - y) > 2)
        {
            float before = Y;
            // Stairs need no further choice.
            Push(0, MathF.Sign(y - Y), () => MathF.Abs(Y - before) > 2, 8);
            if (MathF.Abs(Y - before) < 2)
                throw new StuckException($"the lift does not move, {game.Place()}");
            game.Until(() => Hero.Node.Active, 5, "waits for the lift to stop");
            game.Wait(0.5f);
        }
        for (double end = game.Now + 8; Hero.playerInsiderElevator || !Hero.IsActive; game.Wait(0.3f))
        {
            if (game.Now > end)
                throw new StuckException($"does not get out of the lift, {game.Place()}");
            if (Offers(ClickableType.kActionElevator))
                Press();
        }
    }

    /// <summary>Leaps at an edge or a wall to hold on to, and pulls himself up.</summary>
    public void Grab(float x, float y)
    {
        const float runUp = 20, least = 7;
        if (MathF.Abs(X - x) < least)
            Walk(x - runUp * MathF.Sign(x - X));
        WaitForLull(new(x, y));
        // Something may cancel the aim, such as a radio call: then the player aims again.
        for (int tries = 3; !LeapTo(x, y); tries--)
            if (tries == 0)
                throw new StuckException($"does not leap, {game.Place()}");
        game.Until(() => Hero.InClingEffect || (!Hero.IsJumping && Hero.IsGrounded), 5, "catches the edge");
        game.Wait(0.4f);
        PullUp(y);
    }

    private bool LeapTo(float x, float y)
    {
        Listen();
        Vector2 start = EmptySpot(), best = default;
        hand.Down(start);
        game.Wait(Rest);
        float nearest = 4;
        foreach (float up in (ReadOnlySpan<float>)[82, 76, 70, 62, 55, 45])
            for (float along = 4; along <= 40; along += 3)
            {
                Vector2 drag = new Vector2(along * MathF.Sign(x - X), up) / Sensitivity * Scale;
                hand.Move(start + drag);
                game.Frame();
                game.Frame();
                if (MissesBy(new(x, y - 1)) is var miss && miss < nearest)
                    (nearest, best) = (miss, drag);
            }
        hand.Move(start + best);
        game.Frame();
        game.Frame();
        hand.Up();
        if (best == default)
            throw new StuckException(FormattableString.Invariant($"no jump leads to the edge at ({x}, {y}), {game.Place()}"));
        for (double end = game.Now + 1; !Hero.IsJumping && game.Now < end;)
            game.Frame();
        return Hero.IsJumping;
    }

    /// <summary>Jumps into a column of air, which lifts the hero to an edge.</summary>
    public void Soar(float x, float edge, float y)
    {
        Walk(x);
        Vector2 start = EmptySpot();
        hand.Down(start);
        game.Wait(Rest);
        hand.Move(start + new Vector2(6 * MathF.Sign(edge - x), 82) / Sensitivity * Scale);
        game.Frame();
        game.Frame();
        hand.Up();
        game.Until(() => Hero.InClingEffect, 40, "floats up to the edge");
        game.Wait(0.4f);
        PullUp(y);
    }

    /// <summary>Crawls through a duct and out at the other end.</summary>
    public void Crawl(float from, float to)
    {
        int side = MathF.Sign(to - from);
        Walk(from - 2.5f * side);
        if (!Push(side, 0, () => (X - to) * side > 0 && !Hero.IsInAirVent, 30))
            throw new StuckException($"does not get through the duct, {game.Place()}");
        game.Until(() => Hero.IsGrounded && Hero.CanPlayerMoveUsingJoystick(), 5, "climbs out of the duct");
    }

    /// <summary>Passes beams that go out in turn, each while it is dark.</summary>
    public void Weave(IReadOnlyList<Node> beams, float to)
    {
        int side = MathF.Sign(to - X);
        bool wasCrossing = isCrossing;
        isCrossing = true;
        foreach (Node beam in side > 0 ? beams.OrderBy(static beam => beam.Place.X) : beams.OrderByDescending(static beam => beam.Place.X))
        {
            Walk(beam.Place.X - 4 * side);
            game.Until(() => beam.IsShown, 30, "waits for a beam to come on");
            game.Until(() => !beam.IsShown, 30, "waits for a beam to go out");
            Walk(beam.Place.X + 4 * side);
        }
        isCrossing = wasCrossing;
        Walk(to);
    }

    /// <summary>Waits for a moving floor, and crosses it or rides it to its other end.</summary>
    public void TakePlatform(MovingPlatform platform, float to, bool rides)
    {
        Node floor = platform.platform!;
        bool IsHere() => MathF.Abs(floor.Place.Y - Y) < 0.5f;
        Box Size() => floor.Get<BoxCollider>()!.Bounds;
        Walk(Size().Centre.X > X ? Size().Min.X - 2 : Size().Max.X + 2);
        game.Until(() => !IsHere(), 20, "waits until the platform leaves");
        game.Until(IsHere, 20, "waits for the platform");
        if (rides)
        {
            float start = Y, way = platform.height;
            Walk(Size().Centre.X);
            game.Until(() => MathF.Abs(Y - start) > way - 0.5f, 30, "rides the platform");
        }
        Walk(to);
    }

    /// <summary>The hero has stepped over an edge by mistake and holds on to it.</summary>
    public void ClimbBack()
    {
        if (Hero.InClingEffect)
            Push(0, 1, () => !Hero.InClingEffect, 5);
    }

    private void PullUp(float y)
    {
        if (Hero.IsGrounded && MathF.Abs(Y - y) < 1)
            return;
        if (!Hero.InClingEffect || !Push(0, 1, () => Y > y - 1 && !Hero.InClingEffect, 5))
            throw new StuckException($"does not get up to {y}, {game.Place()}");
        game.Until(() => Hero.IsGrounded && Hero.CanPlayerMoveUsingJoystick(), 5, "stands up there");
    }

    /// <summary>How near the drawn arc comes to a place.</summary>
    private float MissesBy(Vector2 place)
    {
        float nearest = float.PositiveInfinity;
        if (Hero.Node.Get<Trajectory>()?.Arc is { } arc)
            for (int i = 0; i < arc.Count; i++)
                nearest = MathF.Min(nearest, Vector2.Distance(arc[i], place));
        return nearest;
    }
}
