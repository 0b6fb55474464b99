namespace Velbrand;

// He has kicked the hero away and goes after him.
public sealed partial class EnemyPatrol
{
    public void MoveEnemyToForceAlertedState(bool fromEnemyKick)
    {
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        Collect();
        patrolDisable = false;
        if (forceWalkCompleted || isEnemyPaused || isCollapsed)
            return;
        if (isEnemyDied || shooting || enemyFallDown)
        {
            forceWalkCompleted = true;
            return;
        }
        if (player is not { IsActive: true, IsPlayerHidden: false })
        {
            forceWalkCompleted = true;
            SetEnemyState(EnemyState.NormalWalk);
            return;
        }
        if (isBulletShooted)
        {
            isBulletShooted = false;
            enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
        }
        animator.On = true;
        TargetHeroCharcter();
        if (canSeePlayer && CanSeePlayerInTertiaryScope())
        {
            playerDetected = forceWalkCompleted = true;
            MoveEnemyToNearPlayerForShooting();
        }
        else
        {
            UpdateEnemyPositionToEnd(fromEnemyKick);
        }
    }

    /// <summary>He is there, or sees the hero again.</summary>
    public void OnForceWalkCompletion()
    {
        forceWalkCompleted = true;
        Collect();
        if (shooting)
            return;
        if (!canSeePlayer || player is not { } hero || !hero.CanPlayerTargeted() || !CanSeePlayerInTertiaryScope())
        {
            SetEnemyState(EnemyState.Search);
            return;
        }
        playerDetected = true;
        TargetHeroCharcter();
        MoveEnemyToNearPlayerForShooting();
    }
}
