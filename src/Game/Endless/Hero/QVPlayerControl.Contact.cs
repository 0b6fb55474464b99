namespace Velbrand;

// Whoever he leaps into falls over. Whoever he runs into kicks him.
public sealed partial class QVPlayerControl
{
    /// <summary>Whose kick threw him down.</summary>
    public QVEnemyPatrol? enemyKicked;
    public bool isNearToExplosiveBarrel;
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
            if (!enemyHitAnimationOnlyOnce || !MeetsHisBody(gunman))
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
    /// <param name="endPosition">Where he slides to.</param>
    public void FallDown(QVEnemyPatrol enemy, Vector3 endPosition, int damage)
    {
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

    /// <summary>He is up again.</summary>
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

    private bool MeetsHisBody(QVEnemyPatrol gunman)
    {
        const float wide = 2.2f, high = 6.2f;
        Vector2 way = Vector2.Abs(gunman.Node.Place - Node.Place);
        return way.X <= wide && way.Y <= high;
    }

    /// <summary>Near enough for his foot.</summary>
    private bool IsBefore(QVEnemyPatrol gunman)
    {
        const float reach = 4.5f, step = 3;
        Vector2 way = gunman.Node.Place - Node.Place;
        return way.X >= 0 && way.X <= reach && MathF.Abs(way.Y) <= step;
    }
}
