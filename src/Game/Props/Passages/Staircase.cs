/*
 * Marks heroes, crates and guards as standing on the slope, and clears the mark when contact ends.
 * TouchBegan sets it, and TouchStayed makes up for those not marked yet, such as a runner who was
 * jumping. Each handler takes the first match in its chain, so a contact is treated as one kind of
 * visitor only.
 */
namespace Velbrand;

/// <summary>A slope: it tells the hero, guards and crates that they stand on it, so that they follow it.</summary>
public sealed partial class Staircase : Component
{
    /// <summary>A ramp, not stairs. Its parent has the box of the whole slope.</summary>
    public bool InclinedPath;
    public bool DownWardPath;
    /// <summary>
    /// Filled in FirstFrame for an inclined path whose parent has a box. Its only reader here is
    /// the guard branch, which also needs InclinedPath.
    /// </summary>
    public Box parentBounds;

    private BoxCollider? zone;

    public override void FirstFrame()
    {
        zone = Node.Get<BoxCollider>();
        if (InclinedPath && Node.Parent?.Get<BoxCollider>() is { } slope)
            parentBounds = slope.Bounds;
    }

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Runner() is { } runner)
            Tell(runner, true);
        else if (contact.Hero() is { } hero)
            Tell(hero, true);
        else if (GuardOf(contact) is { } guard)
        {
            guard.CalculateBounds(parentBounds.Max.Y);
            Tilt(guard);
        }
    }

    public override void TouchStayed(in Contact contact)
    {
        if (contact.Runner() is { IsOnStaircases: false, IsJumping: false } runner)
            Tell(runner, true);
        else if (contact.Hero() is { } hero)
        {
            // Plain stairs only: on a ramp a hero keeps the flag from TouchBegan.
            if (!InclinedPath && !hero.IsJumping && !hero.isOnStaircases)
                hero.IsOnStaircases = true;
        }
        else if (CrateOf(contact) is { } crate)
        {
            crate.IsOnStairs = true;
            // With the zone's left edge at 4 and the crate's part at 10, the stairs count as left.
            // Without a zone the answer is false.
            crate.IsStairsOnLeft = zone is { Bounds.Min.X: var left } && left <= contact.Other.Node.Place.X;
        }
        else if (GuardOf(contact) is { } guard)
            Tilt(guard);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (contact.Runner() is { } runner)
            Tell(runner, false);
        else if (contact.Hero() is { } hero)
            Tell(hero, false);
        else if (CrateOf(contact) is { } crate)
            crate.IsOnStairs = false;
        else if (GuardOf(contact) is { } guard)
            guard.IsOnStairCases = false;
    }

    private void Tell(PlayerControl hero, bool isHere)
    {
        if (InclinedPath)
            hero.OnInclinedPath = isHere;
        else
            hero.IsOnStaircases = isHere;
    }

    private void Tilt(EnemyPatrol guard)
    {
        guard.groundElevation = Node.Angle;
        guard.IsOnStairCases = true;
    }

    /// <summary>The crate is found by one of the parts on it.</summary>
    private static MovingBox? CrateOf(in Contact contact) =>
        contact.Other.Node.Parent is { } above && above.Layer == Layers.Ground ? above.Get<MovingBox>() : null;

    /// <summary>
    /// A guard who has died no longer matches, so none of the handlers changes him.
    /// </summary>
    private EnemyPatrol? GuardOf(in Contact contact) =>
        InclinedPath && contact.Other.Node.Tag == Tags.EnemyStairCase && contact.Other.Node.Parent?.Get<EnemyPatrol>() is { isEnemyDied: false } guard
            ? guard : null;
}
