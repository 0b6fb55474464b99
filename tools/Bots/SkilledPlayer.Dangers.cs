namespace Velbrand.Bots;

// Dangers on the floor, and how the player gets past them.
public sealed partial class SkilledPlayer
{
    private bool isCrossing;

    /// <summary>Deals with the next danger before a place.</summary>
    /// <returns>Whether there was one.</returns>
    private bool GetPastDanger(float to)
    {
        if (isCrossing)
            return false;
        isCrossing = true;
        try
        {
            return LeapStrip(to) || WaitForPress(to) || PassBeams(to);
        }
        finally
        {
            isCrossing = false;
        }
    }

    /// <summary>Whether the hero could run there: no gap or basin is in between.</summary>
    private bool HasFloorTo(float to)
    {
        const float step = 4, above = 1, below = 3;
        int side = MathF.Sign(to - X);
        for (float x = X; (to - x) * side > 0; x += step * side)
            if (!game.World.Physics.Find(Probe.Line(new(x, Y + above), new(x, Y - below)), Layers.Ground, out _))
                return false;
        return true;
    }

    /// <summary>Leaps over the next gap on the way to a place.</summary>
    /// <returns>False if the far side is out of reach.</returns>
    private bool LeapGap(float to)
    {
        const float reach = 40, room = 10, bobbing = 6;
        int side = MathF.Sign(to - X);
        float edge = X, near, far;
        while (IsFloor(edge))
            edge += side;
        for (near = edge; !IsFloor(near); near += side)
            if (MathF.Abs(near - X) > reach)
                return false;
        for (far = near; IsFloor(far + side) && MathF.Abs(far - near) < room;)
            far += side;
        game.Think("leaps over a gap");
        Jump(MathF.Min(near, far), MathF.Max(near, far), Y);
        return true;

        bool IsFloor(float x) => game.World.Physics.Find(Probe.Line(new(x, Y + bobbing), new(x, Y - bobbing)), Layers.Ground, out _);
    }

    /// <summary>Whether a step to that side may end in a beam.</summary>
    private bool IsBeamNext(int side)
    {
        const float near = 5, level = 4;
        return game.World.FindAll<OnOffLaseTrap>().Exists(row => !row.isLocked
            && Array.Exists(row.laserBeams, beam => MathF.Abs(beam.Place.Y - Y) < level && (beam.Place.X - X) * side is > 0 and < near));
    }

    /// <summary>Whether a place is in gas, where the hero cannot wait.</summary>
    public bool IsInFog(Vector2 place) => game.World.FindAll<GasRoomHandler>().Exists(fog => fog.Node.Get<BoxCollider>() is { } zone
        && place.X > zone.Bounds.Min.X && place.X < zone.Bounds.Max.X && place.Y + 1 > zone.Bounds.Min.Y && place.Y < zone.Bounds.Max.Y);

    /// <summary>Leaps over saws, spikes and fire.</summary>
    private bool LeapStrip(float to)
    {
        const float widest = 16, runUp = 4;
        int side = MathF.Sign(to - X);
        foreach (Component danger in (IEnumerable<Component>)[.. game.World.FindAll<SawBlade>(), .. game.World.FindAll<InTriggerDPS>(), .. game.World.FindAll<SpikeWall>()])
        {
            if (danger is SpikeWall { isSpikeWall: true } || danger.Node.Get<BoxCollider>() is not { } zone)
                continue;
            Box box = zone.Bounds;
            float near = side > 0 ? box.Min.X : box.Max.X, far = side > 0 ? box.Max.X : box.Min.X;
            if (box.Size.X > widest || box.Min.Y > Y + 4 || box.Max.Y < Y - 1 || (near - X) * side < 0 || (to - near) * side < 0)
                continue;
            Walk(near - runUp * side);
            LeapPast(far, side);
            return true;
        }
        return false;
    }

    /// <summary>Lands a little beyond a place, on the same floor.</summary>
    private void LeapPast(float place, int side)
    {
        const float least = 3, most = 15;
        Jump(MathF.Min(place + least * side, place + most * side), MathF.Max(place + least * side, place + most * side), Y);
    }

    /// <summary>Gets over a crate on the way to a place. In a fight that may take two turns.</summary>
    /// <returns>Whether there was one.</returns>
    private bool GetOverCrate(float to)
    {
        const float reach = 12, least = 2.5f, runUp = 6;
        int side = MathF.Sign(to - X);
        Vector2 knee = Hero.Node.Place + Vector2.UnitY, ahead = new(MathF.Min(reach, MathF.Abs(to - X)) * side, 0);
        if (!game.World.Physics.Find(Probe.Line(knee, knee + ahead), Layers.Ground, out Hit hit) || hit.Node.Tag != Tags.MovingCrate)
            return false;
        // No leap from right beside the crate clears it.
        if (hit.Distance < least && Hero.IsPlayerInCombatMode)
        {
            Dash(-runUp * side);
            return true;
        }
        if (hit.Distance < least)
            Walk(X - runUp * side, stopAtThings: true);
        LeapPast(side > 0 ? hit.Collider.Bounds.Max.X : hit.Collider.Bounds.Min.X, side);
        return true;
    }

    /// <summary>Steps on the plate, and goes on when the hammer has come down.</summary>
    private bool WaitForPress(float to)
    {
        const float blow = 1.5f;
        int side = MathF.Sign(to - X);
        foreach (HammerPlatform plate in game.World.FindAll<HammerPlatform>())
        {
            float x = plate.Node.Place.X;
            if (MathF.Abs(plate.Node.Place.Y - Y) > 2 || (x - X) * side < 1 || (to - x) * side < 1 || (plate.trap!.Node.Place.X - x) * side < 0)
                continue;
            Walk(x);
            game.Wait(blow);
            return true;
        }
        return false;
    }

    private bool PassBeams(float to)
    {
        int side = MathF.Sign(to - X);
        foreach (OnOffLaseTrap row in game.World.FindAll<OnOffLaseTrap>())
        {
            float[] xs = [.. row.laserBeams.Select(static beam => beam.Place.X)];
            if (row.isLocked || MathF.Abs(row.laserBeams[0].Place.Y - Y) > 4 || !xs.All(x => (x - X) * side > 0 && (to - x) * side > 0))
                continue;
            Weave(row.laserBeams, side > 0 ? xs.Max() + 4 : xs.Min() - 4);
            return true;
        }
        return false;
    }
}
