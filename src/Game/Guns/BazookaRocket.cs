/*
 * Turns a rocket's first decisive contact into one blast. Launch notes who fired, at what, and how
 * strong the hit is; TouchBegan then decides whether a contact ends the flight, and StartExplosion
 * deals the damage, shows the blast and stops the rocket. Launch has to come before the first
 * contact, because the owner's aim decides whether the hero or a barrel can be hit. Once exploded
 * is set, TouchBegan ignores further contacts.
 */
namespace Velbrand;

/// <summary>A heavy guard's rocket. It explodes at the first wall, at the hero, or at the barrel that it was aimed at.</summary>
public sealed class BazookaRocket : Explosive
{
    public Node? explosion, rocketSprite;
    public Node? target;
    /// <summary>The smoke behind the rocket: thin and bright, thick and dark.</summary>
    public Particles? trail1, trail2;
    public bool exploded, isPlayerEffected;

    private EnemyPatrol? owner;
    /// <summary>The guard of the tower who fired the rocket.</summary>
    private QVEnemyPatrol? gunman;
    private Body body = null!;
    private BoxCollider thisBoxCollider = null!;
    private float startXPos;

    protected override Vector2 Centre => thisBoxCollider.Bounds.Centre;

    protected override bool ReachesHero
    {
        // Shares one value with the public field, so whatever is set through this property is what
        // DamageEffectedUnits reads.
        get => isPlayerEffected;
        set => isPlayerEffected = value;
    }

    public override void Created()
    {
        body = Node.Get<Body>()!;
        thisBoxCollider = Node.Get<BoxCollider>()!;
        explosion?.Active = false;
    }

    public void Launch(Node owner, Node? target)
    {
        this.owner = owner.Get<EnemyPatrol>();
        this.target = target;
        gunman = owner.Get<QVEnemyPatrol>();
        // The tower guard's own shot damage comes first, then that of an ordinary guard; an owner
        // with neither component leaves 0.
        damage = gunman?.ShotDamage ?? this.owner?.propertiesComponent.playerDamage ?? 0;
        startXPos = Node.Place.X;
    }

    public override bool IsExploded() => exploded;

    public override bool IsEnemyInRange() => false;

    public override Node? GetParentGameObject() => null;

    public override void TouchBegan(in Contact contact)
    {
        if (exploded)
            return;
        Node other = contact.Other.Node;
        // A rocket meant for a barrel ignores the hero's hit box: only that barrel or something
        // solid ends its flight.
        bool isForBarrel = owner is { targetedToBarrel: true } || gunman is { targetedToBarrel: true };
        if (contact.Solid)
        {
            // Only these two layers place and turn the blast; any other solid thing still sets the
            // rocket off.
            if (other.Layer == Layers.Ground || other.Layer == Layers.Default)
                SetExplosionEffectPos(contact, Node.Position.Z);
            StartExplosion(0);
        }
        else if (other.Layer == Layers.HitBox && other.Tag == Tags.Player)
        {
            // In the tower a hero in the air is not hit.
            if (!isForBarrel && Mission.qvPlayerController is not { IsJumping: true })
                StartExplosion(0);
        }
        else if (other.Layer == Layers.Explosives)
        {
            if (!isForBarrel || other != target)
                return;
            // Before its own blast sets the acid off.
            other.GetBelow<ShootableProp>()?.OnPropShot();
            StartExplosion(0);
        }
        else if (other.Get<GlassScattering>() is { glassBroken: false } glass)
            glass.TentativeCollisionCheck(Node.Place.X - startXPos);
    }

    /// <summary>The blast is placed on what the rocket has hit.</summary>
    public void SetExplosionEffectPos(in Contact contact, float zPos)
    {
        if (explosion is not { } blast)
            return;
        blast.Position = new(contact.Point, zPos);
        // Turns the blast's upward axis along the surface normal: a floor with normal (0, 1) gives
        // 0 degrees, a wall on the right with normal (-1, 0) gives 90.
        blast.Angle = MathF.Atan2(-contact.Normal.X, contact.Normal.Y) * (180 / MathF.PI);
    }

    public override void StartExplosion(float delay)
    {
        // Set before any damage is done, so that a contact arising from the blast finds the rocket
        // already spent.
        exploded = true;
        CheckEffectedObjects();
        if (delay > 0)
            Later(delay, DamageEffectedUnits);
        else
            DamageEffectedUnits();
        rocketSprite?.Active = false;
        trail1?.Stop();
        trail2?.Stop();
        explosion?.Active = true;
        // The node is still needed to show the explosion, so its body is held in place instead of
        // flying on.
        body.Frozen = Axes.All;
        body.Velocity = Vector2.Zero;
        Sound.Play("sfx_bazooka_explosion");
        CameraShake.Blast();
        Node.Destroy(1);
    }

    private void DamageEffectedUnits()
    {
        foreach (EnemyPatrol guard in effectedEnemies)
            if (!guard.isEnemyDied)
                Hurt(guard);
        if (IsEndless)
        {
            HurtGunmen();
            if (isPlayerEffected)
                HurtHero(gunman?.Node);
        }
        else if (isPlayerEffected && Mission.playerController is { isDead: false } hero)
        {
            // The hero takes the whole result of DamageTo, while a guard takes a quarter of it.
            int strength = DamageTo(hero.Node);
            hero.CheckAndTriggerTurnAction();
            hero.CheckAndDie(new(strength) { From = owner?.Node, Effect = EffectType.kExplosionDeath, Clip = "BazookaDeath" });
        }
        HurtDevices(partOfOthers: 8);
        SetOffOthers();
        BreakGlass();
    }

    private void Hurt(EnemyPatrol guard)
    {
        guard.propertiesComponent.searchTimerFactor = 1.5f;
        Mission.objectiveController.UpdateObjective(ObjectiveType.KillUsingBarrelExplosion);
        // Whole-number division: a result of 50 costs the guard 12.
        guard.CheckAndDie(BlastOn(guard, DamageTo(guard.Node) / 4));
    }
}
