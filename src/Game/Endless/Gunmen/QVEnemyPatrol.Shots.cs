namespace Velbrand;

// A shot: he straightens, which is the warning, and fires if the hero is still on his feet.
public sealed partial class QVEnemyPatrol
{
    private const float LevelShot = 2, Warning = 0.2f;

    public Vector3 playerShootPosition;
    /// <summary>A barrel beside the hero, which the gunman shoots instead.</summary>
    public Node? targetBarrel;

    /// <summary>Game seconds until the gunman may shoot. They pass only while he sees the hero.</summary>
    private float combatDelayTimer;

    private static Tower? House => Tower.Instance;

    private float FirstShot => House?.Plan.ShotsOf(propertiesComponent.currentEnemyType)[0] ?? 0.7f;

    private float NextShot => House?.Plan.ShotsOf(propertiesComponent.currentEnemyType)[1] ?? 1.2f;

    /// <summary>The gunman straightens, so the hero can see it coming.</summary>
    public bool IsAboutToShoot => deed is Shooting { HasFired: false } || (IsUp && isPlayerVisible && combatDelayTimer < Warning);

    /// <summary>What one of the gunman's bullets costs the hero.</summary>
    public int ShotDamage => (int)(propertiesComponent.playerDamage * (House?.Plan.Harm ?? 1));

    public void Shoot()
    {
        if (deed is HoldingPost && animator.State != "ShootNew")
            Do(new Shooting(this));
    }

    /// <summary>The last moment to hold fire: no gunman hits the hero in the air.</summary>
    public void PausePreShoot()
    {
        if (deed is not Shooting shot)
            return;
        if (isPlayerVisible && Hero is { IsGrounded: true, IsJumping: false })
            shot.Fire();
        else
            Do(onPost);
    }

    public void ShootBullet()
    {
        if (deed is not Shooting shot)
            return;
        // The gunman's aim follows a running hero.
        shot.Aim();
        gun?.ShootInEndlessMode(false);
    }

    public void ShootingFinished()
    {
        if (deed is Shooting)
            Do(onPost);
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

    internal sealed class Shooting(QVEnemyPatrol gunman) : GunmanDeed(gunman)
    {
        /// <summary>The gunman shoots at the barrel beside the hero.</summary>
        public bool IsAtBarrel { get; private set; }

        /// <summary>The gunman has not held fire. Until he is done the others hold still.</summary>
        public bool HasFired { get; private set; }

        public override void Begin()
        {
            Gunman.animator.On = true;
            Aim();
            float above = Gunman.playerShootPosition.Y - Gunman.GunOrigin.Y;
            Gunman.animator.Set("ShootState", MathF.Abs(above) <= LevelShot ? 0 : MathF.Sign(above));
            Gunman.animator.Fire("ShootNew");
        }

        public void Fire()
        {
            HasFired = true;
            Mission?.timeManager.Pause(this);
        }

        public void Aim()
        {
            const int lowest = 2, highest = 3;
            if (Hero is not { } hero)
                return;
            IsAtBarrel = hero is { nearExplosiveBarrel: { } barrel } && !barrel.IsEnemyInRange();
            Gunman.targetBarrel = IsAtBarrel ? hero.nearExplosiveBarrel!.GetParentGameObject() : null;
            Gunman.playerShootPosition = Gunman.targetBarrel?.Get<BoxCollider>() is { } box
                ? new(box.Bounds.Centre, hero.Node.Position.Z)
                : new(hero.bounds.Centre.X, hero.Node.Place.Y + Gunman.World.Random.Next(lowest, highest + 1), hero.Node.Position.Z);
        }

        protected override void End(bool isCutOff)
        {
            Gunman.combatDelayTimer = Gunman.NextShot;
            if (HasFired)
                Mission?.timeManager.Resume(this);
        }
    }
}
