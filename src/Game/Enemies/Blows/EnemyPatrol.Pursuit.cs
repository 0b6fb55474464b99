/*
 * Sends the guard after a hero he has lost from view by the end of his kick. EnemyKickFinished
 * starts the Hurrying deed and then calls MoveEnemyToForceAlertedState, which closes in for a
 * shot, walks on or gives up. OnForceWalkCompletion decides again between search and shooting.
 */
namespace Velbrand;

// The guard has kicked the hero away and goes after him.
public sealed partial class EnemyPatrol
{
    public void MoveEnemyToForceAlertedState(bool fromEnemyKick)
    {
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        // Hurrying must already be the deed: without it, or while paused, only the timers and the
        // mode indicator are cleared.
        if (deed is not Hurrying || isEnemyPaused)
            return;
        if (player is not { IsActive: true, IsPlayerHidden: false })
        {
            SetEnemyState(EnemyState.NormalWalk);
            return;
        }
        if (isBulletShooted)
        {
            // Cleared with the alarm, so the same shot does not alert the floor again on the next
            // call.
            isBulletShooted = false;
            enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
        }
        animator.On = true;
        TargetHeroCharcter();
        if (canSeePlayer && CanSeePlayerInTertiaryScope())
        {
            playerDetected = true;
            MoveEnemyToNearPlayerForShooting();
        }
        else
        {
            UpdateEnemyPositionToEnd(fromEnemyKick);
        }
    }

    /// <summary>The guard has arrived, or sees the hero again.</summary>
    public void OnForceWalkCompletion()
    {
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
