/*
 * Gives the rest of the guard's code members to call, each with a body that only goes to Open.Seam
 * and reads none of its arguments. SetUp comes here for the health display, the facing and, as its
 * last step, the removal of the mode indicator. Watch and the state changes come here during play,
 * and SetEnemyState stores the new state before it calls in.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyPatrol
{
    // Life
    public void SetEnemyPatrolActive(bool status) => Open.Seam();

    public void UpdateFacingDirection() => Open.Seam();

    /// <summary>
    /// Watch can call this frame after frame while the hero can be targeted. After a pause
    /// FaceHeroAgain calls it just before SetEnemyState(Alert), so currentState is then still the
    /// old one.
    /// </summary>
    public void TargetHeroCharcter() => Open.Seam();

    public void UpdateHealth(int damageCount) => Open.Seam();

    public void UpdateHealthProgress() => Open.Seam();

    public void ShowModeIndicator(float time, bool forceSearch) => Open.Seam();

    public void RemoveModeIndicator() => Open.Seam();

    /// <summary>
    /// EachFrame passes false in each frame of a calm guard, so repeating the same value must do no
    /// harm.
    /// </summary>
    public void EnableOrDisableVisionCone(bool status) => Open.Seam();

    public void DisableHandsWithDelay(bool status) => Open.Seam();

    // Patrol ends and rooms
    public void CalculateBounds(float yPos) => Open.Seam();

    public void GetRoomBounds() => Open.Seam();

    public void CheckForWoodenBox() => Open.Seam();

    public void ScopeControls() => Open.Seam();

    public void CheckEnemyIsInPlayerRoom(bool playerTargeted) => Open.Seam();

    // Down and dead
    public void FallDown(int damageCount, float fallDirection) => Open.Seam();

    public void SetDeathAnimation(string triggerName, string? triggerDirection, Vector3 targetPos, float direction, float duration) => Open.Seam();

    public void GoToPosition(Vector3 target, Action? OnTargetReached, float timeDuration) => Open.Seam();

    public void CheckAndFlipEnemyAtEdges() => Open.Seam();

    public void EnableAnimator(bool status) => Open.Seam();

    public void EnemyHalfStandAnimationCompleted() => Open.Seam();

    public void StandBack() => Open.Seam();

    public void OnEnemyStanding() => Open.Seam();

    public void OnEnemyStand() => Open.Seam();

    public void OnEnemyStandAfterPoisonDartAttack() => Open.Seam();

    public void StartEnemyFallingInAir() => Open.Seam();

    public void StartEnemyFallingInAirAfterDeath() => Open.Seam();

    public void TriggerEnemyFallDownFromBalcony() => Open.Seam();

    public bool CheckForGround() => Open.Seam(false);

    public void StopEnemyFallingAtGround() => Open.Seam();

    public void Die(string? triggerName, bool stealthKill, float direction) => Open.Seam();

    public void StartEscapeSequenceForVantrel() => Open.Seam();

    public void ResetAnimationTriggers() => Open.Seam();

    public void ThessinHandPunchCompleted() => Open.Seam();

    /// <summary>
    /// The call only builds the iterator: the body runs at the first MoveNext, which returns false
    /// without having yielded a Wait.
    /// </summary>
    public IEnumerator<Wait> GetUpWithDelay(float delay)
    {
        Open.Seam();
        // Without a yield the method would be no iterator, and would have to return an IEnumerator
        // itself.
        yield break;
    }

    public IEnumerator<Wait> ActivateEnemy(float delay)
    {
        Open.Seam();
        yield break;
    }

    public IEnumerator<Wait> Burn(int damage, float interval)
    {
        Open.Seam();
        yield break;
    }

    // Turns and scripted moves
    public void UpdateEnemyTurn() => Open.Seam();

    public void UpdatePlayersTurn(bool fromFall) => Open.Seam();

    public void ShootingFinished() => Open.Seam();

    public void MoveEnemyToSearchState() => Open.Seam();

    public void MoveTowardsCufflinkMine(Vector3 minePosition) => Open.Seam();

    public void ResumeEnemy() => Open.Seam();

    /// <summary>
    /// SetEnemyState(NormalWalk) comes here with currentState already changed,
    /// MoveEnemyToNormalWalkState with currentState left as it was.
    /// </summary>
    public void StartUpdateAgain() => Open.Seam();

    /// <summary>
    /// TakeFirstPose calls this for a spawned guard only if he is not idle by default; an idle one
    /// gets LiftPose instead.
    /// </summary>
    public void SetStateForSpawnedEnemy() => Open.Seam();

    public void MoveEnemyFromLiftWithDelay() => Open.Seam();

    /// <summary>
    /// By way of SetEnemyState currentState is already MidAirJump here; FaceHeroAgain calls
    /// directly and leaves the state alone.
    /// </summary>
    public void StartJump(bool spawned) => Open.Seam();

    public void ResetDashParameters() => Open.Seam();

    public void CheckAndUpdatePositionOnNormalPath() => Open.Seam();

    // Close attacks on him
    public void EnableStabButton(int index) => Open.Seam();

    public void ShowNearAttackWeapons(bool enemyAbovePlayer) => Open.Seam();

    public void OnStabButtonAction(Node obj) => Open.Seam();

    public void StartMeleeAttack() => Open.Seam();

    public void StartMeleeAttackWithDelay() => Open.Seam();

    public void DisableStabButton() => Open.Seam();

    public void DisableStealthKillStabButton() => Open.Seam();

    public void EnemyStabbed(string triggerName, int damage) => Open.Seam();

    public void EnemyMeleePunchedByPlayer(int damage) => Open.Seam();
}
