namespace Velbrand;

// A leap that leads through a guard becomes a flying kick shortly before the two meet.
public sealed partial class PlayerControl
{
    private const float JumpAttackRange = 5;
    /// <summary>A dash is fast: his leg needs this much way to come forward.</summary>
    private const float DashKickRange = 14;
    /// <summary>Long enough to be seen.</summary>
    private const float DashKickHold = 0.14f;

    private bool kicksInDash;
    private float kickHeld;

    public bool CheckForJumpAttack()
    {
        if (isDead || !playerAttackAnimationOnlyOnce || isPaused || !isEnemyCollided)
            return false;
        if (isDashing)
        {
            if (!IsEnemyInDashAttackRange())
                return false;
            ArmHit();
            return true;
        }
        if (IsEnemyInJumpAttackRange() is not { } enemy)
            return false;
        ArmHit();
        if (IsJumping)
            AttackEnemyDuringTrajectory(enemy);
        return true;
    }

    /// <summary>The guard he is about to hit.</summary>
    public EnemyPatrol? IsEnemyInJumpAttackRange() =>
        StandingGuardFrom(bounds.Centre) is { } guard
        && MathF.Abs(guard.Node.Place.X - Node.Place.X) <= JumpAttackRange && MathF.Abs(guard.Node.Place.Y - Node.Place.Y) <= JumpAttackRange
            ? guard : null;

    public bool IsEnemyInDashAttackRange() => StandingGuardFrom(Node.Place) is not null;

    public void AttackEnemyDuringTrajectory(EnemyPatrol enemy)
    {
        ArmHit();
        bool evades = enemy.IsBoss && (enemy.IsVantrelPaused() || enemy.isDashing || !enemy.IsVantrelGrounded());
        // Who kicks out of the roll after a leap lands once more.
        jumpEndAnimationOnlyOnce = true;
        if (HoldsShoeKnife)
        {
            if (!evades)
                animator.Fire("JumpAttackWithShoeKnife");
        }
        else if (!evades)
        {
            playerKickedEnemy = true;
            animator.Fire("JumpAttackWithoutShoeKnife");
            animator.Set("JumpAttackState", 0);
        }
    }

    /// <summary>He arrives feet first.</summary>
    private void ShowDashKick()
    {
        if (kicksInDash || !enemyHitAnimationOnlyOnce || StandingGuardFrom(Node.Place) is not { } guard
            || Vector2.Distance(guard.Node.Place, Node.Place) > DashKickRange)
            return;
        kicksInDash = true;
        kickHeld = 0;
        animator.Fire(HoldsShoeKnife ? "JumpAttackWithShoeKnife" : "JumpAttackWithoutShoeKnife");
        animator.Set("JumpAttackState", 0);
    }

    /// <summary>Whether he still stands in the air after a kick that ended his dash.</summary>
    private bool HoldDashKick()
    {
        if (!kicksInDash || kickHeld >= DashKickHold)
            return false;
        kickHeld += Clock.Step;
        rigidBody.Velocity = Vector2.Zero;
        return true;
    }

    private void LandAfterDash()
    {
        animator.Fire(kicksInDash ? JumpEnd : "HangToLanding");
        if (kicksInDash)
            animator.Set(JumpEndState, 1);
        kicksInDash = false;
    }

    /// <summary>One kick in a leap, and one hit.</summary>
    private void ArmHit()
    {
        playerAttackAnimationOnlyOnce = false;
        enemyHitAnimationOnlyOnce = true;
    }

    /// <summary>The first thing on the rest of the way.</summary>
    private EnemyPatrol? StandingGuardFrom(Vector2 start)
    {
        Vector2 way = jumpFinalPosition - start;
        return way != Vector2.Zero && World.Physics.Find(Probe.Ray(start, way, way.Length()), Layers.Enemy | Layers.Ground, out Hit hit)
            && hit.Node.Layer == Layers.Enemy && hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false, IsEnemyFallDown: false } guard
            && !guard.IsEnemyDisabled() ? guard : null;
    }
}
