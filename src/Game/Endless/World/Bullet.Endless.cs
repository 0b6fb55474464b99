namespace Velbrand;

// What a bullet hurts in the tower: the hero's bullet the first target in its way, a gunman's only the hero, a machine's anybody.
public sealed partial class Bullet
{
    /// <summary>What the hero held when the bullet left. While he leaps it flies for so long that he may have drawn and fired something else.</summary>
    internal string? Weapon { get; set; }

    private bool HitsInEndlessMode(QVPlayerControl runner, Collider other)
    {
        Node node = other.Node;
        if (node.Get<GlassScattering>() is { glassBroken: false } glass)
            glass.TentativeCollisionCheck(Node.Place.X - startPos.X);
        QVEnemyPatrol? gunman = node.Layer == Layers.HitBox && node.Tag == Tags.Enemy ? node.GetAbove<QVEnemyPatrol>() : null;
        if (gunman is { isEnemyDied: true } or { isCollapsed: true })
            return false;
        if (!IsHeros)
            return gunman is not null ? Node.Layer != Layers.EnemyBullet && !gunman.IsEnemyFallDown && KillsGunman(gunman)
                : node.Layer == Layers.HitBox && node.Tag == Tags.Player ? HitsRunner(runner)
                : node.Layer == Layers.Explosives && node == target && SetsOff(node);
        if (node.Layer == Layers.HitBox)
            return gunman is not null && HitsGunman(runner, gunman);
        if (other is not BoxCollider || node != target)
            return false;
        if (node.Layer == Layers.SentryGun && node.GetBelow<SentryGun>() is { isSentryGunDied: false } gun)
            gun.CheckAndDie(DamageOf(runner));
        else if (node.Layer == Layers.WallTurret && node.Get<WallTurret>() is { isTurretDead: false } turret)
            turret.CheckAndDie(DamageOf(runner));
        else
            return node.Layer == Layers.Explosives && SetsOff(node);
        return true;
    }

    /// <summary>Bullets of a burst share its damage.</summary>
    private int DamageOf(QVPlayerControl runner) => runner.GetDamageCount(Weapon) / Gun.ShotOf(Weapon).Bullets;

    private bool HitsGunman(QVPlayerControl runner, QVEnemyPatrol gunman)
    {
        gunman.bulletHit = true;
        gunman.CheckAndDie(new(DamageOf(runner)));
        return true;
    }

    private bool KillsGunman(QVEnemyPatrol gunman)
    {
        gunman.CheckAndDie(new(gunman.propertiesComponent.lives) { FromRight = startPos.X > gunman.Node.Place.X, Clip = DeathClip.BigGun });
        return true;
    }

    private bool HitsRunner(QVPlayerControl runner)
    {
        // The bullet left before the hero did: nobody is hit in the air.
        if (runner.isDead || runner.IsJumping)
            return false;
        bool isGun = Node.Layer != Layers.EnemyBullet;
        int damage = owner?.Get<QVEnemyPatrol>() is { } gunman ? gunman.ShotDamage
            : (owner?.Get<SentryGun>()?.GetSentryGunDamageValue() ?? owner?.Get<WallTurret>()?.GetTurretDamageValue() ?? 0) / 4;
        runner.CheckAndDie(new(damage) { From = owner, Effect = isGun ? EffectType.kTurretDeath : EffectType.kHitBlood, Staggers = true });
        return true;
    }

    private static bool SetsOff(Node thing)
    {
        if (thing.GetBelow<ExplosiveBarrel>() is { canShoot: true } barrel)
            barrel.StartExplosion(0);
        else if (thing.GetBelow<ShootableProp>() is { canShoot: true } prop)
            prop.OnPropShot();
        else
            return false;
        return true;
    }
}
