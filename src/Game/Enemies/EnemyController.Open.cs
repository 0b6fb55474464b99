/*
 * Offers the director's entry points for loading, turns, alarms, the search countdown, mines,
 * level events, lessons and further guards. Each method hands over to Open.Seam and touches none
 * of the director's lists, timers or flags itself. Methods with a result pass false or 0 along,
 * and LoadEnemies is a routine that has to be run step by step. EnemySpawner calls SpawnEnemies
 * and SpawnVantrel from here.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyController
{
    // Loading
    public IEnumerator<Wait> LoadEnemies()
    {
        // Not reached by calling LoadEnemies alone: an iterator's body starts only when the
        // routine takes its first step.
        Open.Seam();
        // Makes the method an iterator although it never waits; the routine ends in its first
        // step.
        yield break;
    }

    public void EnableLevelFinishTrigger() => Open.Seam();

    public void RemoveDeadEnemy(EnemyPatrol enemy) => Open.Seam();

    public void DeleteEnemies() => Open.Seam();

    public void EnableAllVoiceOversFlags() => Open.Seam();

    // Turns and shots
    public void UpdateEnemiesTurn() => Open.Seam();

    public void ShootBullet() => Open.Seam();

    public void ShootBulletAfterStabAction() => Open.Seam();

    public void SetVantrelParametersAfterPlayerAutomaticTurnCompletion() => Open.Seam();

    public bool IsAnyEnemyTargetingPlayer() => Open.Seam(false);

    public bool CanEnemiesTargetPlayer() => Open.Seam(false);

    public void CheckAndUpdatePlayerDetectedTextFlag() => Open.Seam();

    // Alarms
    public void CheckAndAlertAllEnemiesInTheFloor(EnemyPatrol currentAlertedEnemy) => Open.Seam();

    /// <summary>
    /// The room may be null by its type, so a body has to cover an alarm without a room.
    /// </summary>
    public void CheckAndAlertAllEnemiesInTheCurrentFloor(Node? currentRoom, bool fromMovingCrate) => Open.Seam();

    public void CheckAndAlertAllEnemiesInTheCurrentFloorFromCamera(Node? currentRoom) => Open.Seam();

    public void CheckAndAlertAllEnemiesInteritaryScopeInTheCurrentFloor(EnemyPatrol currentAlertedEnemy) => Open.Seam();

    public int GetSameFloorDeadEnemiesCount(EnemyPatrol currentAlertedEnemy) => Open.Seam(0);

    public void CheckAndAlertSameYPositionEnemiesIfDeadBodyFound(EnemyPatrol currentAlertedEnemy) => Open.Seam();

    // Search countdown
    public void ShowSearchModeTimerDisplay(float searchtime) => Open.Seam();

    public void DisableSearchModeTimer() => Open.Seam();

    // Too close to each other
    public void CheckEnemiesAreAtSamePositionInFloor(EnemyPatrol currentAlertedEnemy) => Open.Seam();

    public void CanMoveEnemiesAtSamePositionDuringPlayerPause(EnemyPatrol currentAlertedEnemy, bool currentEnemyMovingBack, bool calledFromRaycast) =>
        Open.Seam();

    public bool CheckMultipleEnemiesAreAtSamePositionInPatrolState(EnemyPatrol currentAlertedEnemy) => Open.Seam(false);

    // Mines
    public void MoveEnemiesTowardsCufflinkMine(Vector3 minePosition, BoxCollider? roomSizeMineCollider) => Open.Seam();

    public void DisableCufflinkMode(Node? mineRoomObject, EnemyPatrol? hitEnemy) => Open.Seam();

    public void CheckAndTriggerVantrelActionAfterCufflinkMineExplosion() => Open.Seam();

    // Events of the level
    public void CheckLevelFinishWhenEnemyDies() => Open.Seam();

    public void CheckIfObjectivesCompleted() => Open.Seam();

    public bool CheckForcedShootEnemyAlive() => Open.Seam(false);

    public void BlowAllEnemiesInLevel() => Open.Seam();

    public void CreateBoundsForEnemies() => Open.Seam();

    public void CheckForWoodenBoxBoundariesAfterReload() => Open.Seam();

    public void RestoreAliveEnemiesHealth() => Open.Seam();

    public void DestroySpawnEnemiesAfterCheckPointReload() => Open.Seam();

    public void CheckAndDestroyVantrel() => Open.Seam();

    public void SetEnemiesToNormalModeAfterPlayerDeath() => Open.Seam();

    public void CheckAndMoveEnemiesToNormalStateAfterPlayerDeath() => Open.Seam();

    // Weapons and lessons
    public void CheckAndUpdateSelectedWeapon() => Open.Seam();

    public void CheckAndEnableStabButtonAfterWeaponChange() => Open.Seam();

    public void DisableStealthKillStabButton() => Open.Seam();

    public void ShowTutorialArrow() => Open.Seam();

    public void DisableTutorialArrow() => Open.Seam();

    public void DisableTutorialArrowOnWeaponChange() => Open.Seam();

    public bool CheckCombatTutorialEnemyAlive() => Open.Seam(false);

    public bool CheckTwoEnemiesAreAliveInLastCombatTutorial() => Open.Seam(false);

    public bool CheckTwoEnemiesDeadInLastCombatTutorial() => Open.Seam(false);

    public void DisableStabTutorialStepForLastCombatTutorialInFirstLevel() => Open.Seam();

    public bool CheckOnlyOneEnemyAliveInLeve2() => Open.Seam(false);

    // Further guards
    public void SpawnEnemies(int numberOfEnemies, bool isRoboticDog, BoxCollider? roomCollider, Action? onDeathAction) => Open.Seam();

    /// <summary>
    /// EnemySpawner calls this when the hero enters a boss zone neither jumping nor dashing. It
    /// marks the zone as triggered only after the call has returned, and from then on the zone does
    /// not call again until ResetTrigger.
    /// </summary>
    public void SpawnVantrel() => Open.Seam();
}
