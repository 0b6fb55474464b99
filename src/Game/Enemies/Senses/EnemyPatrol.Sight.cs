namespace Velbrand;

// What a guard sees: three distances, and a line from his eyes to the hero that walls and closed doors block.
public sealed partial class EnemyPatrol
{
    private const float EyesAboveCentre = 0.75f, HeroBelowCentre = 0.5f;

    /// <summary>So near that the guard is sure at once.</summary>
    public bool CanSeePlayerInPrimaryScope() => IsWithin(propertiesComponent.primaryScopeRange);

    /// <summary>Near enough for the guard to notice something.</summary>
    public bool CanSeePlayerInSecondaryScope() => IsWithin(propertiesComponent.secondaryScopeRange);

    /// <summary>Near enough to find a hero whom the guard looks for. Guards off the screen do not find him.</summary>
    public bool CanSeePlayerInTertiaryScope() => isVisible && IsWithin(propertiesComponent.tertiaryScope);

    /// <summary>The guard has the hero in view, and the hero is not in a place that hides him.</summary>
    public bool IsPlayerVisible()
    {
        canSeePlayer = RaycastToPlayer();
        if (!canSeePlayer || player is not { } hero || LevelManager.Instance is { missionCompleted: true })
            return false;
        return IsAtWork(hero) || (hero is { isDead: false, IsActive: true, IsInRopeWalk: false, IsPlayerHidden: false, playerInsiderElevator: false }
            && (hero.InClingEffect || hero.IsPlayerClimbing() || hero.IsPlayerAccessible || (playerDetected && hero.IsStriking))
            && hero.CanTargetInAirvent());
    }

    /// <summary>Through glass the guard sees as far as he notices things; a moving crate gives away the hero behind it.</summary>
    public bool RaycastToPlayer()
    {
        if (player is not { } hero)
            return false;
        if (currentState == EnemyState.ForceMove)
            return true;
        canSeePlayerFromGlass = canSeeFromWodenBox = false;
        if (isEnemyDied)
            return false;
        (Vector2 from, Vector2 to) = LineOfSight(hero);
        if (!World.Physics.Find(Probe.Line(from, to), Layers.Hero | Layers.Ground, out Hit hit))
            return false;
        if (hit.Node.Layer == Layers.Hero)
            return CheckAndAdjustEnemyPositionIfNotAtValidAngleWithPlayer(new(from, 0), new(to, 0)) || IsAtWork(hero);
        if (hit.Node.GetAbove<GlassScattering>() is not null && roomSizeCollider is { } room && hero.Node.Position.Y <= room.Bounds.Max.Y)
            return canSeePlayerFromGlass = CanSeePlayerInSecondaryScope();
        // Only the hero right behind the crate is given away: not one behind a wall or on another floor.
        return canSeeFromWodenBox = hit.Node.Tag == Tags.MovingCrate
            && World.Physics.Find(Probe.Line(from, to), Layers.Hero | Layers.Ground, out Hit behind, hit.Collider) && behind.Node.Layer == Layers.Hero;
    }

    /// <summary>Looking ahead, the guard meets his own room before any wall or other room.</summary>
    public bool IsEnemyAndPlayerAreInSameRoom() =>
        roomSizeCollider is { } room && Look(Node.Place + new Vector2(0, Knee), Side * Vector2.UnitX, Layers.Room | Layers.Ground) == room.Node;

    public bool CheckForCufflinkMine()
    {
        const float reach = 5;
        return Look(bounds.Centre, Side * Vector2.UnitX, Layers.Weapon, reach)?.Tag == Tags.CufflinkMine;
    }

    private bool IsWithin(float range) => player is { } hero && Vector3.Distance(hero.Node.Position, Node.Position) <= range;

    /// <summary>From the guard's eyes to the hero's chest, or from head to head past an edge that the hero hangs from.</summary>
    internal (Vector2 From, Vector2 To) LineOfSight(PlayerControl hero)
    {
        Box body = hero.PlayerBoxCollider.Bounds;
        if (hero.IsPlayerClimbing() || (hero.InClingEffect && Node.Position.Y > hero.Node.Position.Y))
            return (new(bounds.Centre.X, bounds.Max.Y), new(body.Centre.X, body.Max.Y));
        return (bounds.Centre + new Vector2(0, EyesAboveCentre), body.Centre - new Vector2(0, HeroBelowCentre));
    }

    /// <summary>A hero who works on a lock or a computer cannot hide at the same time.</summary>
    private static bool IsAtWork(PlayerControl hero) => hero.isPlayerHacking;
}
