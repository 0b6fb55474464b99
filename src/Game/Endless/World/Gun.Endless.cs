namespace Velbrand;

// Shots of the endless mode: nobody has turns, and the next shot waits for the last. Bullets are as fast as elsewhere: slow ones would never meet a
// hero who runs.
public sealed partial class Gun
{
    private const float FireInterval = 0.5f, DartInterval = 0.05f;

    /// <summary>Waits for the end of the hero's shot.</summary>
    private Routine? end;

    private static QVPlayerControl? Runner => LevelManager.Instance?.qvPlayerController;

    /// <param name="isChopper">Not used.</param>
    public void ShootInEndlessMode(bool isChopper)
    {
        if (Runner is not { isDead: false } runner)
            return;
        if (Node.GetAbove<QVPlayerControl>() is not null)
        {
            Aim aim = LoadForRunner(runner);
            StartRoutine(FireOnTheRun(runner, aim));
            end = StartRoutine(StopShootInEndlessMode(aim.Bullets > 1 ? aim.Interval : FireInterval, aim.Bullets));
        }
        else if (LoadAgainst(runner) is { } shot)
            Send(shot);
    }

    public void ShootPoisonDartInEndlessMode()
    {
        if (Runner is not { isDead: false } runner || poisonDart is not { } template)
            return;
        var aim = new Aim((runner.effectsManager?.GunEffect_anim ?? Node).Place, Flat(runner.shootTargetPos), runner.IsFacingRight, Layers.HeroBullet);
        PoisonDart dart = Send(template, aim, aim.Direction * Speed).Get<PoisonDart>()!;
        (dart.owner, dart.target) = (runner.Node, runner.TargtedEnemy);
        PlayDart();
        end = StartRoutine(StopShootInEndlessMode(DartInterval, 1));
    }

    /// <summary>The hero shoots as often as the player taps, not at the pace of the slow world, also if he leaps right after a shot.</summary>
    public IEnumerator<Wait> StopShootInEndlessMode(float fireRate, int bullets)
    {
        for (float left = fireRate * bullets; left > 0; left -= World.Time.PlayedDelta)
            yield return Wait.Frame;
        Runner?.ShootingFinished();
    }

    /// <summary>The hero's shot is over, before its time if something has cut it short.</summary>
    internal void ForgetShot() => end?.Stop();

    private void Send(in Aim aim)
    {
        if (owner_c?.Get<QVEnemyProperties>() is { currentEnemyType: QVEnemyType.kGrennick1 or QVEnemyType.kGrennick2 })
            InstantiateBazookaRocket(aim);
        else if (aim.Bullets > 1)
            StartRoutine(ShootBulletWithDelay(aim));
        else
            InstantiateBullet(aim, bulletIndex);
    }

    private Aim LoadForRunner(QVPlayerControl runner)
    {
        (owner_c, target_c) = (runner.Node, runner.TargtedEnemy);
        WeaponShot shot = ShotOf(runner.usedWeapon);
        Node? muzzle = Flash(runner.effectsManager, shot, isArmRaised: false);
        Vector2 end = Flat(runner.shootTargetPos);
        return new(Muzzle(runner, muzzle ?? Node, end), end, runner.IsFacingRight, Layers.HeroBullet, shot.Bullets, GameConstants.ZUVEK_RIFLE_ROF);
    }

    /// <summary>A gunman who stands nearer than the muzzle is hit too.</summary>
    private static Vector2 Muzzle(QVPlayerControl runner, Node muzzle, Vector2 end) =>
        (end.X - muzzle.Place.X) * (runner.IsFacingRight ? 1 : -1) < PointBlank ? muzzle.Place with { X = runner.Node.Place.X } : muzzle.Place;

    /// <summary>
    /// Each bullet of a burst leaves where the hero's barrel is by then. While he leaps, he may have fired at something else before the last one leaves.
    /// </summary>
    private IEnumerator<Wait> FireOnTheRun(QVPlayerControl runner, Aim aim)
    {
        (Node? target, string? weapon) = (runner.TargtedEnemy, runner.usedWeapon);
        Node muzzle = runner.effectsManager?.Find(FlashOf(ShotOf(weapon), isArmRaised: false)) ?? Node;
        for (int i = 0; i < aim.Bullets && BulletPool.instance is { } pool; i++)
        {
            Vector2 start = Muzzle(runner, muzzle, aim.End);
            // Once the hero has passed his target, he fires on straight ahead.
            bool hasPassed = (aim.End.X - start.X) * aim.Way.X < 0;
            aim = aim with { Muzzle = start, End = hasPassed ? start + aim.Way : aim.End };
            Bullet bullet = pool.GetBullet();
            bullet.Launch(start, aim.Angle, aim.Layer, aim.Direction * Speed, runner.Node, target, i);
            bullet.Weapon = weapon;
            yield return aim.Interval;
        }
    }

    private Aim? LoadAgainst(QVPlayerControl runner)
    {
        if (Node.GetAbove<QVEnemyPatrol>() is { } gunman)
        {
            (owner_c, target_c) = (gunman.Node, gunman.targetedToBarrel ? gunman.targetBarrel : runner.Node);
            PlayGunmanSound(gunman.propertiesComponent.currentEnemyType);
            return new(Flat(gunman.GetGunPoint()), Flat(gunman.playerShootPosition), gunman.IsFacingRight, Layers.EnemyBullet);
        }
        Vector2 muzzle = Flat(enemyGunPosition);
        if (Node.GetAbove<SentryGun>() is { } sentry)
        {
            (owner_c, target_c) = (sentry.Node, runner.Node);
            return Burst(muzzle, Flat(sentry.targetPosition), Layers.SentryGunBullet, GameConstants.SENTRY_ROF);
        }
        if (Node.GetAbove<WallTurret>() is { } turret)
        {
            (owner_c, target_c) = (turret.Node, runner.Node);
            return Burst(muzzle, Flat(turret.targetPosition), Layers.WallTurretBullet, GameConstants.TURRET_ROF);
        }
        return null;
    }

    private static void PlayGunmanSound(QVEnemyType kind)
    {
        (string sound, float spread) = kind switch
        {
            QVEnemyType.kHadrik or QVEnemyType.kTamsk => ("sfx_rifle_single", 0.15f),
            QVEnemyType.kOslan or QVEnemyType.kOslan2 => ("sfx_minigun", 0.1f),
            QVEnemyType.kGrennick1 or QVEnemyType.kGrennick2 => ("sfx_bazooka", 0.1f),
            _ => ("sfx_handgun", 0.15f),
        };
        Play(sound, spread);
    }
}
