namespace Velbrand;

// The guard goes over the edge of a floor. Nobody survives that.
public sealed partial class EnemyPatrol
{
    private const float PastEdge = 2;

    public void StartEnemyFallingInAir()
    {
        LetGo();
        float way = WayOverEdge;
        float speedX = way > 10 ? way * 2 : way * 2.5f;
        bool toRight = falldownPosition != Vector3.Zero ? Node.Position.X <= falldownPosition.X : deed is not Toppling { Wound.FromRight: true };
        rigidBody.Velocity = new(toRight ? speedX : -speedX, way > 10 ? 12 : 11);
        playerDetected = false;
        enemyController.EndFightIfOver();
        falldownPosition = Vector3.Zero;
        Cry("sfx_enemy_falling");
        enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
    }

    public void StartEnemyFallingInAirAfterDeath()
    {
        if (canFallFromBalcony)
            return;
        enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
        LetGo();
        float way = WayOverEdge, factor = 5, up = 5;
        // The hero's last quiet kill says nothing about any other death.
        if (deed is Killed { Wound.IsQuiet: true } && player is { QuietKill: QuietKill.Split or QuietKill.Slash })
        {
            factor = way > 4 ? 3 : 8;
            up = way > 4 ? 12 : 5;
            if (way == 0)
                way = 1;
        }
        else if (way == 0)
            way = enemyBehaviour.IsEnemyHadrikType() ? 2 : 1;
        rigidBody.Velocity = new(deathFallLeftSide ? -factor * way : factor * way, up);
        falldownPosition = Vector3.Zero;
        enemyController.EndFightIfOver();
    }

    /// <summary>The clip has taken the guard over the edge.</summary>
    public void TriggerEnemyFallDownFromBalcony()
    {
        if (deed is not Killed { FallsSoon: true } dead)
            return;
        StartEnemyFallingInAirAfterDeath();
        dead.FallsSoon = false;
    }

    /// <summary>Whether a floor is right under the guard. A falling guard is put on it.</summary>
    public bool CheckForGround()
    {
        Vector3 place = Node.Position;
        Vector2 feet = new(place.X, place.Y);
        if (!World.Physics.Find(Probe.Line(feet, feet - new Vector2(0, 2)), Layers.Ground, out Hit hit) || hit.Node.Tag == Tags.Obstacles)
            return false;
        rigidBody.Velocity = Vector2.Zero;
        if (!canFallFromBalcony)
            return true;
        if (hit.Node.Angle != 0)
        {
            Node.Position = place with { Y = hit.Point.Y + 0.8f };
            Node.Angle = hit.Node.Angle;
        }
        else
        {
            Node.Position = place with { Y = hit.Collider.Bounds.Centre.Y + 1 };
        }
        return true;
    }

    public void StopEnemyFallingAtGround()
    {
        animator.On = true;
        if (deed is Floored fall)
        {
            if (attackedByGun || player is { IsPlayerInCombatMode: true })
                enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
            if (!outsideBuilding)
                Sound.Play("sfx_body_hit_floor");
            Die(fall.Wound with { Clip = fall.Clip ?? DeathClip.Stab });
        }
        if (isEnemyDied)
            effectsManager?.ShowEffect(EffectType.kBloodPool, true);
        (deed as Toppling)?.Land();
    }

    /// <summary>Called by clips: the guard's body hits the floor. After a blow over an edge the floor is still to come.</summary>
    public void PlayEnemyFallDownSound()
    {
        if (deed is not Floored { Falls: true })
            Sound.Play("sfx_enemy_fall");
    }

    /// <summary>A guard who slid past the edge himself needs no leap.</summary>
    private float WayOverEdge => falldownPosition == Vector3.Zero ? PastEdge : MathF.Abs(Node.Position.X - falldownPosition.X);

    private void LetGo()
    {
        if (deed is not Toppling)
            Do(new Floored(this));
        ((Toppling)deed).GoOverEdge();
    }
}
