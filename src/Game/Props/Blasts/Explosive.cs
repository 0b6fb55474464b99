namespace Velbrand;

/// <summary>
/// The blast of barrels, mines and grenades. First it finds everybody in reach and not behind a wall; when it explodes, each takes damage by his
/// distance at that moment: all of it near the centre, a quarter at the edge.
/// </summary>
public abstract partial class Explosive : Component, IExplosive
{
    public const float explosionRadius = 10, maxDamageRadius = 4;

    private const float BodyHeight = 3, EdgePart = 0.25f;

    private static readonly Layer reached =
        Layers.Explosives | Layers.HitBox | Layers.Weapon | Layers.WallTurret | Layers.SentryGun | Layers.Default;

    public int damage = 400;

    // Guards in reach. A guard found twice is hurt twice.
    public readonly List<EnemyPatrol> effectedEnemies = [];
    public readonly List<IExplosive> effectedExplosives = [];
    public readonly List<SentryGun> effectedSentries = [];
    public readonly List<WallTurret> effectedWallTurrets = [];
    public readonly List<CCCameraController> effectedCCTVs = [];
    public readonly List<GlassScattering> effectedGlass = [];

    /// <summary>The middle of the blast.</summary>
    protected abstract Vector2 Centre { get; }

    /// <summary>The point from which lines of sight are checked: a wall protects whoever is behind it.</summary>
    protected virtual Vector2 Origin => Centre;

    /// <summary>The hero is in reach of the blast.</summary>
    protected abstract bool ReachesHero { get; set; }

    protected static LevelManager Mission => LevelManager.Instance!;

    protected static bool IsEndless => GameManager.Instance.isInfiniteLevel;

    public abstract bool IsExploded();

    public abstract bool IsEnemyInRange();

    public abstract Node? GetParentGameObject();

    public abstract void StartExplosion(float delay);

    public int GetApplicableDamage(float distance)
    {
        float part = Math.Clamp((distance - maxDamageRadius) / (explosionRadius - maxDamageRadius), 0, 1);
        return (int)(damage + (EdgePart * damage - damage) * part);
    }

    /// <summary>Finds who and what is in reach.</summary>
    public void CheckEffectedObjects()
    {
        effectedEnemies.Clear();
        effectedExplosives.Clear();
        effectedSentries.Clear();
        effectedWallTurrets.Clear();
        effectedCCTVs.Clear();
        effectedGlass.Clear();
        Hit[] found = World.Physics.FindAll(Probe.Circle(Centre, explosionRadius), reached);
        // The next query uses the same buffer for its results.
        foreach (Collider collider in found.Select(static hit => hit.Collider).Reverse().ToArray())
        {
            if (!IsBehindWall(collider))
                Note(collider);
        }
    }

    /// <summary>A pane of glass is solid too, but does not protect itself.</summary>
    protected bool IsBehindWall(Collider collider) =>
        World.Physics.Find(Probe.Line(Origin, collider.Bounds.Centre), Layers.Ground, out Hit hit) && hit.Node.Parent != collider.Node;

    protected int DamageTo(Node figure) => GetApplicableDamage(Vector2.Distance(Centre, figure.Place + new Vector2(0, BodyHeight)));

    protected Wound BlastOn(EnemyPatrol guard, int strength) =>
        new(strength) { By = HitBy.Barrel, FromRight = Centre.X > guard.Node.Place.X, Clip = DeathClip.Mine };

    /// <param name="from">The one who fired it, or null.</param>
    protected void HurtHero(Node? from = null)
    {
        if (IsEndless)
        {
            // In the air only gas hurts the hero of the tower.
            if (Mission.qvPlayerController is { isDead: false, IsJumping: false } runner)
                runner.CheckAndDie(new(DamageTo(runner.Node)) { From = from, Effect = EffectType.kExplosionDeath, Clip = "ExplosiveBarrelEffect", Staggers = true });
        }
        else if (Mission.playerController is { isDead: false } hero)
        {
            int strength = DamageTo(hero.Node);
            hero.CheckAndTriggerTurnAction();
            hero.CheckAndDie(new(strength) { Effect = EffectType.kExplosionDeath, Clip = "ExplosiveBarrelEffect", Staggers = true });
        }
    }

    /// <summary>Devices take half of the damage, turrets and cameras even less.</summary>
    protected void HurtDevices(int partOfOthers = 2)
    {
        foreach (SentryGun gun in effectedSentries)
        {
            if (!gun.isSentryGunDied)
                gun.CheckAndDie(DamageTo(gun.GunBoxCollider) / 2);
        }
        foreach (WallTurret turret in effectedWallTurrets)
        {
            if (!turret.isTurretDead)
                turret.CheckAndDie(DamageTo(turret.turretBoxCollider) / partOfOthers);
        }
        foreach (CCCameraController camera in effectedCCTVs)
        {
            if (!camera.isCameraDead)
                camera.CheckAndDie(DamageTo(camera.cameraBoxCollider) / partOfOthers);
        }
    }

    protected void BreakGlass()
    {
        foreach (GlassScattering glass in effectedGlass)
            glass.TentativeCollisionCheck(glass.Node.Position.X - Centre.X);
    }

    /// <summary>Every other explosive in reach explodes a moment later.</summary>
    protected void SetOffOthers()
    {
        // These explosives search their own surroundings, which may change the list.
        foreach (IExplosive other in effectedExplosives.ToArray())
        {
            if (!other.IsExploded())
                other.StartExplosion(GameConstants.CHAIN_EXPLOSION_DELAY);
        }
    }

    private int DamageTo(BoxCollider device) => GetApplicableDamage(Vector2.Distance(Centre, device.Bounds.Centre));

    private void Note(Collider collider)
    {
        Node node = collider.Node;
        if (node.Layer == Layers.Explosives)
            Add(effectedExplosives, node.GetBelow<IExplosive>());
        else if (node.Layer == Layers.Weapon)
        {
            if (!collider.Trigger && node.Tag is Tags.Granade or Tags.CufflinkMine)
                Add(effectedExplosives, node.Get<IExplosive>());
        }
        else if (node.Layer == Layers.WallTurret)
            Add(effectedWallTurrets, node.Get<WallTurret>());
        else if (node.Layer == Layers.SentryGun)
            Add(effectedSentries, node.GetBelow<SentryGun>());
        else if (node.Layer == Layers.Default)
            Add(effectedGlass, node.Get<GlassScattering>());
        else if (node.Tag == Tags.Enemy)
            Add(effectedEnemies, node.GetAbove<EnemyPatrol>());
        else if (node.Tag == Tags.CCCamera)
            Add(effectedCCTVs, node.Get<CCCameraHolder>()?.targetCameraController);
        else if (node.Tag == Tags.Player)
            ReachesHero = true;
    }

    private static void Add<T>(List<T> list, T? found) where T : class
    {
        if (found is not null)
            list.Add(found);
    }
}
