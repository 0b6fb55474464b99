namespace Velbrand;

/// <summary>
/// The guard has noticed something. He stops for a second to make sure, goes nearer if he is not, and then either finds the hero or forgets it.
/// </summary>
internal sealed class Wondering(EnemyPatrol guard) : OnDuty(guard)
{
    private const float LookTime = 1, WalkTime = 2, Hurry = 1.5f;

    private bool walks, isHeldUp;

    public override EnemyState? State => EnemyState.Aware;

    public override bool Stands => !walks || Guard.idleByDefault;

    public override bool HoldsStill => isHeldUp;

    public override bool MayHang => true;

    public override void Begin()
    {
        Guard.timeManager.RemoveAllTimers(Guard.Node);
        Guard.RemoveModeIndicator();
        Guard.animator.On = true;
        Guard.ResetAnimationTriggers();
        Guard.SetPatrolIdleAnimation(1);
        bool isClose = Guard.CanSeePlayerInPrimaryScope();
        Soon(LookTime, isClose || Guard.idleByDefault ? Guard.OnAwareStateCompletion : Guard.MoveEnemyToAwareWalkMode);
        if (!isClose)
            Guard.ShowModeIndicator(LookTime);
    }

    public void GoNearer()
    {
        Guard.ResetAnimationTriggers();
        if (!Guard.canSeePlayer || Guard.player is not { } hero || !(hero.IsGrounded || hero.InClingEffect || hero.IsInLadder || hero.IsInRopeWalk))
        {
            Guard.SetEnemyState(EnemyState.Search);
        }
        else if (Guard.CanSeePlayerInPrimaryScope())
        {
            Decide();
        }
        else if (Guard.IsWithinPatrol((int)Guard.Node.Position.X) || Guard.CanEnemyMoveInForwardDirection())
        {
            walks = true;
            Guard.Pose(AnimationState.Walk);
            Guard.UpdateWalkSpeed(Hurry);
            Soon(WalkTime, Guard.OnAwareStateCompletion);
            hero.IsPlayerInCombatMode = true;
        }
        else
        {
            Guard.SetPatrolIdleAnimation(0);
            isHeldUp = true;
            Soon(LookTime, Guard.OnAwareStateCompletion);
        }
    }

    public void Decide()
    {
        if (!Guard.isPlayerVisible)
        {
            Guard.playerDetected = false;
            // The leap that took the hero out of sight may have begun a fight.
            Guard.enemyController.EndFightIfOver();
        }
        Guard.SetEnemyState(Guard.isPlayerVisible ? EnemyState.Alert : EnemyState.NormalWalk);
    }
}
