/*
 * Ends whatever the guard was doing, walk, fight or held shot, before he collapses, and lets one
 * number of seconds drive both the dart timer and the ActivateEnemy routine.
 */
namespace Velbrand;

// Put to sleep by a dart.
public sealed partial class EnemyPatrol
{
    public void MoveEnemyToCollapseMode()
    {
        if (player is not { } hero)
            return;
        ForgetStun();
        LetGoOfHero();
        inCombatMode = spawnEnemyWalking = isEnemySpawnedAtLift = inAttack = playerDetected = inForceSusipiciousMode = false;
        DestoryTrajectoryPath();
        RemoveAllTimers();
        // While isCollapsed is set, Decide and OfferStab return early, so neither offers a blow or
        // shot at the sleeper.
        isCollapsed = forceWalkCompleted = true;
        EnableOrDisableVisionCone(false);
        enemyController.CanEnemiesTargetPlayer();
        enemyBehaviour.EnableOrDisableTurnIndicator(false);
        enemyBehaviour.SetVisibilityStatusForPoisonDartButton(false);
        DropShot();
        if (animator.On)
            DisableHandsWithDelay(false);
        // Orders still waiting, such as Walk or StandBack, could otherwise pull him out of the
        // collapse.
        ResetAnimationTriggers();
        int seconds = hero.GetDamageCount(Constants.POISON_DART, null);
        ShowDartTimer(seconds);
        if (!Kind.IsLivingDog)
        {
            // Both looking right gives 1, hit from behind; face to face gives 0.
            fallDownDirection = hero.IsFacingRight == IsFacingRight ? 1 : 0;
            animator.Set("CollapseDirection", fallDownDirection);
        }
        animator.Fire("Collapse");
        StartRoutine(ActivateEnemy(seconds));
    }
}
