namespace Velbrand;

// The hero or a blast has knocked the gunman down: he slides away, lies, and gets up again. Where there is no floor he falls.
public sealed partial class QVEnemyPatrol
{
    private const float SlideTime = 0.15f, FallSpeed = 70;

    /// <summary>The gunman falls through the air.</summary>
    public bool canFallFromBalcony;

    private bool enemyFallDown, falldownCompleted = true;
    /// <summary>How the gunman lies: 0 on his back, 1 on his face.</summary>
    private float fallDownDirection;
    private Vector2? atWall;

    public bool IsEnemyFallDown => enemyFallDown;

    public void FallDown(int damageCount, float fallDirection)
    {
        if (!kickingAnimationFinished || enemyFallDown || isEnemyDied || Hero is not { } hero)
            return;
        hero.playerKickedEnemy = true;
        if (damageCount > 0)
            UpdateHealth(damageCount);
        if (propertiesComponent.lives <= 0)
            Die(null);
        else
            ThrowDown(hero.IsFacingRight ? 1 : -1);
    }

    private void ThrowDown(float side)
    {
        const float far = 8;
        EndShot();
        animator.On = true;
        (enemyFallDown, falldownCompleted, kickingAnimationFinished, atWall) = (true, false, true, null);
        fallDownDirection = IsFacingRight == side > 0 ? 1 : 0;
        if (World.Physics.Find(Probe.Ray(Node.Place + new Vector2(0, 0.4f), new(side, 0), far), Layers.Ground, out Hit wall))
        {
            atWall = Node.Place + new Vector2(side * MathF.Max(0, wall.Distance - 1.5f), 0);
            animator.Set("WallHitDirection", 1 - fallDownDirection);
            animator.Fire("WallHit");
            return;
        }
        animator.Set("FallDownDirection", fallDownDirection);
        animator.Fire("FallDown");
        Slide(Node.Place + new Vector2(side * far, 0));
    }

    /// <summary>The gunman is thrown against the wall.</summary>
    public void EnableOrDisableAnimatorForWallHit()
    {
        if (atWall is { } place)
            Slide(place);
        atWall = null;
    }

    public void PlayEnemyFallDownSound() => Play("sfx_enemy_fall", 0);

    public void EnemyFallDownComplete()
    {
        if (isEnemyDied || isCufflinkMineFalldown)
            return;
        animator.Set("HalfStandDirection", fallDownDirection);
        animator.Fire("HalfStand");
        falldownCompleted = true;
    }

    public void StandBack()
    {
        if (!falldownCompleted || !enemyFallDown || isEnemyDied)
            return;
        falldownCompleted = false;
        animator.Set("GetUpState", fallDownDirection);
        animator.Fire("StandBack");
    }

    public void OnEnemyStand()
    {
        if (canFallFromBalcony || isEnemyDied)
            return;
        (enemyFallDown, falldownCompleted, isCufflinkMineFalldown) = (false, true, false);
        TurnToHero();
        ResumeEnemy();
    }

    /// <summary>A gunman who was shot dead may be at an edge.</summary>
    public void TriggerEnemyFallDownFromBalcony() => FallWhereNoFloorIs();

    private void Slide(Vector2 to) => Node.MoveTo(to, SlideTime).Then(FallWhereNoFloorIs);

    private void FallWhereNoFloorIs()
    {
        if (canFallFromBalcony || FindFloor(Footing.Reach, out _))
            return;
        canFallFromBalcony = true;
        if (!isEnemyDied)
            animator.Fire(fallDownDirection == 0 ? "FallDownDeath" : "BalconyFallFromBackHit");
        (body.Kind, body.Frozen, body.GravityScale) = (BodyKind.Kinematic, Axes.Rotation, 0);
        body.Velocity = new(0, -FallSpeed);
        Play("sfx_enemy_falling", 0);
    }

    private void Fall()
    {
        if (!FindFloor(FallSpeed * World.Time.StepLength + 0.5f, out Hit floor))
            return;
        (body.Velocity, body.Frozen, canFallFromBalcony) = (Vector2.Zero, Axes.All, false);
        Node.Place = Node.Place with { Y = floor.Point.Y };
        Play("sfx_body_hit_floor", 0);
        if (!isEnemyDied)
            Die(DeathClip.Stab);
        effectsManager?.ShowEffect(EffectType.kBloodPool, true);
    }

    private bool FindFloor(float depth, out Hit floor)
    {
        Vector2 feet = Node.Place + new Vector2(0, 0.3f);
        return World.Physics.Find(Probe.Line(feet, feet - new Vector2(0, depth + 0.3f)), Layers.Ground, out floor);
    }
}
