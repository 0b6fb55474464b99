namespace Velbrand;

// How he perceives, decides and walks. Replace by the real ones.
public sealed partial class EnemyPatrol
{
    // States
    public void MoveEnemyToAwareModeInSearchState() => Open.Seam();

    public void MoveEnemyToPatrolIdleInSearchState() => Open.Seam();

    public void MoveEnemyToForceAlertSuspiciousMode(bool isCurrentEnemy) => Open.Seam();

    public void MoveEnemyToForceAlertedState(bool fromEnemyKick) => Open.Seam();

    public void BulletImpactFinished() => Open.Seam();

    // Search
    public void CheckAndSetSearchState(bool playerVisible) => Open.Seam();

    public bool CheckAndTargetPlayerInSearchState(bool playerVisible) => Open.Seam(false);

    public void ResumeEnemyFromSearchState() => Open.Seam();

    public void ResumeWalkFromPatrolIdleInSearchState() => Open.Seam();

    public void OnForceWalkCompletion() => Open.Seam();

    public void CheckAndAlertEnemyIfEncounteredWithDeadBody() => Open.Seam();

    public void CheckAndEnableStealthKillStabButton(bool playerVisible) => Open.Seam();

    /// <summary>What is said over his body when the hero comes near.</summary>
    public void CheckForStoryDialogue() => Open.Seam();

    // Alarms
    public void AlertCurrentEnemy(bool fromDeadEnemy) => Open.Seam();

    public void AlertPlayer() => Open.Seam();

    public void AlertEnemyByCamera(bool soundAlert) => Open.Seam();

    public void AlertEnemyFromMovingBox() => Open.Seam();

    public void CheckAndMoveEnemyToNormalState() => Open.Seam();

    // Story and checkpoints
    public void CreateEnemyAfterCheckPoint() => Open.Seam();

    public void CombatTutorialOneFinished() => Open.Seam();

    public void FallEnemyDuringPlayerKick() => Open.Seam();

    public void CheckAndDisplayMidairTutorialStep() => Open.Seam();

    public void DismissPhoneTutorilStepAction() => Open.Seam();

    public void StartCinematicJump() => Open.Seam();

    // The boss
    public void UpdateJump() => Open.Seam();

    public void VantrelDeathSequenceFinished() => Open.Seam();

    public void AttackPlayerInMidAir() => Open.Seam();

    public void AttackPlayerInMidAirAfterZuvekShoot() => Open.Seam();

    public void OnDashEnd(bool playerCollided) => Open.Seam();

    public void MoveVantrel(bool isCufflinkMine, string triggerName) => Open.Seam();

    public void EndPauseState() => Open.Seam();

    public void VantrelStabbedByPlayer() => Open.Seam();

    public void SetVantrelParametersAfterPlayerAutomaticTurnCompletion() => Open.Seam();

    public void VantrelMidAirAttackCompleted() => Open.Seam();

    public void VantrelMidAirDamageCompleted() => Open.Seam();

    public void VantrelTalkCompleted() => Open.Seam();

    public void VantrelBulletBlockAnimationFinished() => Open.Seam();

    public void StartTalkAnimation() => Open.Seam();

    public void StartJumpAfterDelay() => Open.Seam();

    public void ResetCameraZoom() => Open.Seam();

    public bool IsVantrelPaused() => Open.Seam(false);

    public bool IsVantrelGrounded() => Open.Seam(true);
}
