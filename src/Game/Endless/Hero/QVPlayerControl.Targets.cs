namespace Velbrand;

// The hero's target: the nearest in sight ahead of him. Gunmen come first, then guns, then things that fall or explode.
public sealed partial class QVPlayerControl
{
    /// <summary>What the hero aims at.</summary>
    public Node? TargtedEnemy;
    public Vector3 shootTargetPos;

    private static EnemyController Director => Mission!.enemyController;

    private Vector2 Middle => PlayerBoxCollider.Bounds.Centre;

    /// <summary>A possible target of a shot.</summary>
    private readonly record struct Target(Node Node, Vector2 Place, string Kind, QVEnemyPatrol? Gunman = null)
    {
        /// <summary>Only a wreck is left ahead of the hero: no bullet is wasted on it.</summary>
        public bool IsWreck { get; init; }
    }

    /// <summary>The hero's line follows the target while he runs.</summary>
    public void TargetObjects()
    {
        if (!CanHitFromAfar || isShooting)
            return;
        Target? target = FindTarget();
        TargtedEnemy = target is { IsWreck: false } ? target.Value.Node : null;
        shootTargetPos = target is { } found ? new(found.Place, Node.Position.Z) : default;
    }

    /// <param name="tappedPosition">Not used: the hero finds his targets himself.</param>
    public void CheckAndShootNearestEnemy(Vector2 tappedPosition)
    {
        if (!CanHitFromAfar || !CanShoot)
            return;
        // A landing may have cut short the last shot.
        PutAwayWhatIsEmpty();
        if (StepBackFromGlass())
            return;
        if (FindTarget() is not { } target)
            Shoot();
        else if (!target.IsWreck)
            Shoot(target);
    }

    public bool CheckForObstruction(Vector2 fromPosition, Vector2 toPosition) => World.Physics.Find(Probe.Line(fromPosition, toPosition), Layers.Ground, out _);

    private Target? FindTarget()
    {
        if (Nearest(Director.qvEnemiesList, static (gunman, hero) => hero.CanAimAt(gunman)) is { } gunman)
            return new(gunman.Node, gunman.boxCollider.Bounds.Centre, ShotAt.Enemy, gunman);
        if (!IsGunEquipped)
            return null;
        if (Nearest(Director.sentryGunsList, static (gun, hero) => gun.IsVisible() && !gun.isSentryGunDied && !gun.CheckForGround(hero.Middle)) is { } sentry)
            return new(sentry.GunBoxCollider.Node, sentry.GunBoxCollider.Bounds.Centre, ShotAt.SentryGun);
        if (Nearest(Director.wallTurretsList, static (gun, hero) => gun.IsVisible() && !gun.isTurretDead && !gun.CheckForGround(hero.Middle)) is { } turret)
            return new(turret.Node, turret.turretBoxCollider.Bounds.Centre, ShotAt.WallTurret);
        if (Nearest(Director.explosiveBarrels, static (barrel, _) => barrel.IsForRunner) is { } drum)
            return new(drum.Node.Parent!, drum.parentBounds.Centre, ShotAt.Explosive);
        if (Nearest(Director.shootableProps, static (prop, _) => prop.IsForRunner) is { } prop)
            return new(prop.Node, prop.bounds.Centre, ShotAt.Explosive);
        // A wreck in front keeps nobody from shooting at what still works behind it.
        if (((DefenceGun?)Nearest(Director.sentryGunsList, IsWreckAhead) ?? Nearest(Director.wallTurretsList, IsWreckAhead)) is { } wreck)
            return new(wreck.Node, wreck.WreckPlace, "") { IsWreck = true };
        return null;
    }

    private static bool IsWreckAhead(DefenceGun gun, QVPlayerControl hero) => gun.IsWreckInView && !gun.CheckForGround(hero.Middle);

    private bool CanAimAt(QVEnemyPatrol gunman) => gunman is { isEnemyDied: false, isCollapsed: false } && gunman.IsVisible()
        && !CheckForObstruction(Middle, gunman.boxCollider.Bounds.Centre);

    /// <summary>The nearest one ahead on the floor, whichever way the hero looks.</summary>
    private T? Nearest<T>(List<T> things, Func<T, QVPlayerControl, bool> fits) where T : Component
    {
        (T? best, float distance) = (null, float.PositiveInfinity);
        foreach (T thing in things)
            if (!thing.Gone && thing.Node.Place.X > Node.Place.X && Vector2.Distance(thing.Node.Place, Node.Place) is var far && far < distance
                && fits(thing, this))
                (best, distance) = (thing, far);
        return best;
    }
}
