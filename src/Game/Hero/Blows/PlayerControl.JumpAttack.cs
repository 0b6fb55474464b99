namespace Velbrand;

// A leap that leads through a guard becomes a flying kick shortly before the two meet.
public sealed partial class PlayerControl
{
    private const float JumpAttackRange = 5;

    public bool CheckForJumpAttack()
    {
        if (isDead || !playerAttackAnimationOnlyOnce || !isEnemyCollided)
            return false;
        if (IsEnemyInJumpAttackRange() is not { } enemy)
            return false;
        // A hero who rolls into a guard knocks him over without a kick.
        if (deed is Leaping)
            AttackEnemyDuringTrajectory(enemy);
        else
            ArmHit();
        return true;
    }

    /// <summary>The guard that the hero is about to hit.</summary>
    public EnemyPatrol? IsEnemyInJumpAttackRange() =>
        StandingGuardFrom(bounds.Centre) is { } guard
        && MathF.Abs(guard.Node.Place.X - Node.Place.X) <= JumpAttackRange && MathF.Abs(guard.Node.Place.Y - Node.Place.Y) <= JumpAttackRange
            ? guard : null;

    public bool IsEnemyInDashAttackRange() => StandingGuardFrom(Node.Place) is not null;

    public void AttackEnemyDuringTrajectory(EnemyPatrol enemy)
    {
        ArmHit();
        bool evades = enemy.IsBoss && (enemy.IsVantrelPaused() || enemy.isDashing || !enemy.IsVantrelGrounded());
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

    /// <summary>One kick and one hit in each leap.</summary>
    private void ArmHit()
    {
        playerAttackAnimationOnlyOnce = false;
        enemyHitAnimationOnlyOnce = true;
    }

    /// <summary>The first guard on the rest of the way.</summary>
    internal EnemyPatrol? StandingGuardFrom(Vector2 start)
    {
        Vector2 way = jumpFinalPosition - start;
        return way != Vector2.Zero && World.Physics.Find(Probe.Ray(start, way, way.Length()), Layers.Enemy | Layers.Ground, out Hit hit)
            && hit.Node.Layer == Layers.Enemy && hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false, IsEnemyFallDown: false } guard
            && !guard.IsEnemyDisabled() ? guard : null;
    }
}
