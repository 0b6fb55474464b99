namespace Velbrand;

// Whom he would hit: the nearest in sight ahead of him. Gunmen come before everything else.
public sealed partial class QVPlayerControl
{
    /// <summary>What he aims at.</summary>
    public Node? TargtedEnemy;
    public Vector3 shootTargetPos;

    private static EnemyController Director => Mission!.enemyController;

    private Vector2 Middle => PlayerBoxCollider.Bounds.Centre;

    /// <summary>What a shot would be for.</summary>
    private readonly record struct Target(Node Node, Vector2 Place, string Kind, QVEnemyPatrol? Gunman = null);

    /// <summary>His line follows the target while he runs.</summary>
    public void TargetObjects()
    {
        if (!CanHitFromAfar || isShooting)
            return;
        Target? target = FindTarget();
        TargtedEnemy = target?.Node;
        shootTargetPos = target is { } found ? new(found.Place, Node.Position.Z) : default;
    }

    /// <param name="tappedPosition">Not needed: he finds his targets himself.</param>
    public void CheckAndShootNearestEnemy(Vector2 tappedPosition)
    {
        if (!CanHitFromAfar || !CanShoot)
            return;
        if (FindTarget() is { } target)
            Shoot(target);
        else
            Shoot();
    }

    public bool CheckForObstruction(Vector2 fromPosition, Vector2 toPosition) => World.Physics.Find(Probe.Line(fromPosition, toPosition), Layers.Ground, out _);

    private Target? FindTarget()
    {
        (Target? best, float distance) = (null, float.PositiveInfinity);
        foreach (QVEnemyPatrol gunman in Director.qvEnemiesList)
            if (gunman is { Gone: false, isEnemyDied: false } && gunman.IsVisible() && IsNearer(gunman.Node, ref distance)
                && !CheckForObstruction(Middle, gunman.boxCollider.Bounds.Centre))
                best = new(gunman.Node, gunman.boxCollider.Bounds.Centre, ShotAt.Enemy, gunman);
        if (best is not null || !IsGunEquipped)
            return best;

        foreach (SentryGun gun in Director.sentryGunsList)
            if (gun is { Gone: false, isSentryGunDied: false, isSentryGunHacked: false } && gun.IsVisible() && !gun.CheckForGround(Middle)
                && IsNearer(gun.Node, ref distance))
                best = new(gun.GunBoxCollider.Node, gun.GunBoxCollider.Bounds.Centre, ShotAt.SentryGun);
        foreach (WallTurret turret in Director.wallTurretsList)
            if (turret is { Gone: false, isTurretDead: false, isTurretHacked: false } && turret.IsVisible()
                && !turret.CheckForGround(Middle) && IsNearer(turret.Node, ref distance))
                best = new(turret.Node, turret.turretBoxCollider.Bounds.Centre, ShotAt.WallTurret);
        foreach (ExplosiveBarrel barrel in Director.explosiveBarrels)
            if (barrel is { Gone: false, canShoot: true } && barrel.IsVisible() && barrel.CanSeeBarrel() && IsNearer(barrel.Node.Parent!, ref distance))
                best = new(barrel.Node.Parent!, barrel.parentBounds.Centre, ShotAt.Explosive);
        foreach (ShootableProp prop in Director.shootableProps)
            if (prop is { Gone: false, canShoot: true } && prop.IsVisible() && prop.CanSeeProp() && IsNearer(prop.Node, ref distance))
                best = new(prop.Node, prop.bounds.Centre, ShotAt.Explosive);
        return best;
    }

    /// <summary>Ahead of him, and nearer than all before.</summary>
    private bool IsNearer(Node thing, ref float distance)
    {
        if (thing.Place.X <= Node.Place.X || Vector2.Distance(thing.Place, Node.Place) is var now && now >= distance)
            return false;
        distance = now;
        return true;
    }
}
