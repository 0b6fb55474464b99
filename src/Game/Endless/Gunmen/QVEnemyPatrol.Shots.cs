namespace Velbrand;

// A shot: he straightens, which is the warning, and fires if the hero is still on his feet.
public sealed partial class QVEnemyPatrol
{
    private const float LevelShot = 2, Warning = 0.2f;

    public Vector3 playerShootPosition;
    /// <summary>A barrel beside the hero, which the gunman shoots instead.</summary>
    public Node? targetBarrel;
    public bool targetedToBarrel;

    private bool shooting, pausePreShootCalled;
    /// <summary>Game seconds until the gunman may shoot. They pass only while he sees the hero.</summary>
    private float combatDelayTimer;

    private static Tower? House => Tower.Instance;

    private float FirstShot => House?.Plan.ShotsOf(propertiesComponent.currentEnemyType)[0] ?? 0.7f;

    private float NextShot => House?.Plan.ShotsOf(propertiesComponent.currentEnemyType)[1] ?? 1.2f;

    public bool IsShooting() => shooting;

    /// <summary>The gunman straightens, so the hero can see it coming.</summary>
    public bool IsAboutToShoot => (shooting && !pausePreShootCalled) || (isPlayerVisible && combatDelayTimer < Warning && kickingAnimationFinished && !enemyFallDown && !isEnemyDied);

    /// <summary>What one of the gunman's bullets costs the hero.</summary>
    public int ShotDamage => (int)(propertiesComponent.playerDamage * (House?.Plan.Harm ?? 1));

    public void Shoot()
    {
        if (shooting || enemyFallDown || !kickingAnimationFinished || animator.State == "ShootNew")
            return;
        shooting = true;
        animator.On = true;
        Aim();
        float above = playerShootPosition.Y - GunOrigin.Y;
        animator.Set("ShootState", MathF.Abs(above) <= LevelShot ? 0 : MathF.Sign(above));
        animator.Fire("ShootNew");
    }

    /// <summary>The last moment to hold fire: no gunman hits the hero in the air.</summary>
    public void PausePreShoot()
    {
        if (Hero is { IsGrounded: true, IsJumping: false } && isPlayerVisible && !isEnemyDied && !enemyFallDown)
        {
            pausePreShootCalled = true;
            Mission?.timeManager.Pause();
            return;
        }
        EndShot();
    }

    public void ShootBullet()
    {
        if (!shooting || isEnemyDied)
            return;
        // The gunman's aim follows a running hero.
        Aim();
        gun?.ShootInEndlessMode(false);
    }

    public void ShootingFinished()
    {
        if (isEnemyDied)
            return;
        EndShot();
        ResumeEnemy();
    }

    /// <summary>Where the shot leaves.</summary>
    public Vector3 GetGunPoint()
    {
        float height = playerShootPosition.Y - GunOrigin.Y;
        return GunPointObjects switch
        {
            [var only] => only.Position,
            [var low, var level, var high, ..] => (height < -LevelShot ? low : height > LevelShot ? high : level).Position,
            _ => new(GunOrigin, Node.Position.Z),
        };
    }

    private Vector2 GunOrigin => bounds.Centre + new Vector2(0, 1);

    private void EndShot()
    {
        if (shooting)
            combatDelayTimer = NextShot;
        shooting = targetedToBarrel = false;
        Release();
    }

    private void Release()
    {
        if (!pausePreShootCalled)
            return;
        pausePreShootCalled = false;
        Mission?.timeManager.Resume();
    }

    private void Aim()
    {
        const int lowest = 2, highest = 3;
        if (Hero is not { } hero)
            return;
        targetedToBarrel = hero is { nearExplosiveBarrel: { } barrel } && !barrel.IsEnemyInRange();
        targetBarrel = targetedToBarrel ? hero.nearExplosiveBarrel!.GetParentGameObject() : null;
        playerShootPosition = targetBarrel?.Get<BoxCollider>() is { } box
            ? new(box.Bounds.Centre, hero.Node.Position.Z)
            : new(hero.bounds.Centre.X, hero.Node.Place.Y + World.Random.Next(lowest, highest + 1), hero.Node.Position.Z);
    }
}
