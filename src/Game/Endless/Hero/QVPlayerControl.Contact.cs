namespace Velbrand;

// A gunman whom the hero leaps into falls over. One whom he runs into kicks him.
public sealed partial class QVPlayerControl
{
    /// <summary>The gunman whose kick threw the hero down.</summary>
    public QVEnemyPatrol? enemyKicked;
    public bool isNearToExplosiveBarrel => nearExplosiveBarrel is not null;
    public IExplosive? nearExplosiveBarrel;

    private bool fallDown;

    public bool IsPlayerFallDown
    {
        get => fallDown;
        set => fallDown = value;
    }

    public void CheckForEnemyHit(Collider other)
    {
        if (isDead || IsInLift || other.Node.GetAbove<QVEnemyPatrol>() is not { isEnemyDied: false, canFallFromBalcony: false, IsEnemyFallDown: false } gunman)
            return;
        if (IsJumping || isDashing)
        {
            if (!enemyHitAnimationOnlyOnce || !MeetsHisBody(gunman, Node.Place))
                return;
            (zuvekHitEnemy, enemyHitAnimationOnlyOnce) = (true, false);
            gunman.FallDown(GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0, 0);
            rigidBody.Velocity = Vector2.Zero;
        }
        else if (!fallDown && !inAirVent && !inAirVentJump && isGrounded && gunman.CanKick && IsBefore(gunman))
        {
            enemyKicked = gunman;
            EndShot();
            inBulletImpact = isOpeningDoor = inJumpEndAnim = false;
            animator.Set("IdleState", 0);
            animator.Fire("GoToIdle");
            gunman.KickPlayer();
            rigidBody.Velocity = Vector2.Zero;
        }
    }

    /// <summary>The kick has landed.</summary>
    /// <param name="endPosition">Where the hero slides to.</param>
    public void FallDown(QVEnemyPatrol enemy, Vector3 endPosition, int damage)
    {
        stopPlayerTween();
        enemyKicked = enemy;
        if (IsFacingRight == enemy.IsFacingRight)
            IsFacingRight = !IsFacingRight;
        animator.Reset("BulletImpact");
        animator.Reset("GoToIdle");
        animator.Fire("FallDown");
        Sound.Play(physicalAudio, "sfx_body_hit_floor", Sound.AnyPitch);
        fallDown = true;
        CheckAndDie(new(damage) { ThrowsBack = true });
    }

    /// <summary>The hero is up again.</summary>
    public void StoodBack()
    {
        if (isDead)
            return;
        fallDown = false;
        IsFacingRight = true;
        enemyKicked?.MeleeKickFinished();
        enemyKicked = null;
        SetRunState();
        if (leapsWhenUp)
            Leap();
        leapsWhenUp = false;
    }

    /// <summary>In the air the hero stretches a leg towards a gunman whom he is about to hit.</summary>
    private void CheckForJumpAttack()
    {
        if (!playerAttackAnimationOnlyOnce || isShooting || weaponType != QVWeaponType.Gun
            || Nearest(Director.qvEnemiesList, static (gunman, hero) => hero.IsEnemyInJumpAttackRange(gunman)) is null)
            return;
        playerAttackAnimationOnlyOnce = false;
        animator.Set("JumpAttackState", 0);
        animator.Fire("JumpAttackWithoutShoeKnife");
    }

    private bool IsEnemyInJumpAttackRange(QVEnemyPatrol gunman)
    {
        const float reach = 5;
        float way = gunman.Node.Place.X - Node.Place.X, time = way / rigidBody.Velocity.X;
        if (gunman is not { isEnemyDied: false, IsEnemyFallDown: false } || way > reach || rigidBody.Velocity.X <= 0)
            return false;
        Vector2 there = Node.Place + rigidBody.Velocity * time + World.Physics.Gravity * (rigidBody.GravityScale * time * time / 2);
        return there.Y > gunman.Node.Place.Y && MeetsHisBody(gunman, there);
    }

    /// <param name="place">Where the hero is, or will be.</param>
    private static bool MeetsHisBody(QVEnemyPatrol gunman, Vector2 place)
    {
        const float wide = 2.2f, high = 6.2f;
        Vector2 way = Vector2.Abs(gunman.Node.Place - place);
        return way.X <= wide && way.Y <= high;
    }

    /// <summary>Whether the gunman stands ahead, near enough to kick the hero.</summary>
    private bool IsBefore(QVEnemyPatrol gunman)
    {
        const float reach = 4.5f, step = 3;
        Vector2 way = gunman.Node.Place - Node.Place;
        return way.X >= 0 && way.X <= reach && MathF.Abs(way.Y) <= step;
    }
}
