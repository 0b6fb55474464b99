namespace Velbrand;

// The straight line of a dash: level or downwards, never up.
public sealed partial class Trajectory
{
    private const float LongestDash = 35;

    /// <summary>A finger that only rests on the screen, or has come back to where it began, aims at nothing.</summary>
    private const float ShortestDash = 5;

    private void AimDash(Vector2 drag)
    {
        isDash = true;
        trajectoryEndPoint?.Active = false;
        Vector2 from = hero.Node.Place, chest = from + new Vector2(0, Chest);
        Vector2 way = new Vector2(drag.X, MathF.Min(drag.Y, 0)) * DashSensitivity;
        if (way.Length() > LongestDash)
            way = Vector2.Normalize(way) * LongestDash;
        else if (way.Length() < ShortestDash)
            way = Vector2.Zero;
        if (way != Vector2.Zero && (hero.InClingEffect || hero.isPaused))
            way = Drop(way, hero.InClingEffect && way.X > 0 ? 40 : 28);

        Vector2 end = DashEnd(chest, way);
        end.Y = MathF.Min(end.Y, chest.Y);
        finalPosition = end with { Y = MathF.Min(end.Y, from.Y) };
        trajectoryVector = way == Vector2.Zero || end == from ? Vector2.Zero : Vector2.Normalize(end - from) * 3;

        line.Set(chest, end);
        line.Dashes = MathF.Max(Vector2.Distance(from, end) / 2, 3);
        line.Gradient = alphaGradient;
    }

    /// <summary>From a hold or the mid-air pause the hero always dashes downwards and as far as he can, at this angle or steeper.</summary>
    private static Vector2 Drop(Vector2 way, float steepness)
    {
        float down = Math.Clamp(MathF.Atan2(-way.Y, MathF.Abs(way.X)) * (180 / MathF.PI), steepness, 90) * (MathF.PI / 180);
        return LongestDash * new Vector2(MathF.CopySign(MathF.Cos(down), way.X), -MathF.Sin(down));
    }

    /// <summary>The first thing in the hero's way stops him, unless it is a door that gives way.</summary>
    private Vector2 DashEnd(Vector2 chest, Vector2 way)
    {
        if (way == Vector2.Zero || !World.Physics.Find(Probe.Line(chest, chest + way), Layers.Ground, out Hit hit))
            return chest + way;
        if (hit.Node.Get<DoorCollider>() is null
            || hit.Node.Parent?.GetBelow<TwoPanelDoor>() is not { isDoorLocked: false, openDoorByDash: true })
            return hit.Point;
        return new(hit.Collider.Bounds.Centre.X + (hero.IsFacingRight ? 4 : -4), hit.Point.Y);
    }
}
