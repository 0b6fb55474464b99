namespace Velbrand;

// Replace by the real ones.
public sealed partial class EnemyAttackBehaviour
{
    // Icons
    public void CreateButtons() => Open.Seam();

    public void CheckAndAdjustWeaponIconPosition() => Open.Seam();

    public void SetVisibilityStatusForStabButton(bool status) => Open.Seam();

    public void SetVisibilityStatusForKickActionButton(bool status) => Open.Seam();

    public void SetVisibilityStatusForShootButton(bool status) => Open.Seam();

    public void SetVisibilityStatusForPoisonDartButton(bool status) => Open.Seam();

    public void SetVisibilityStatusForHandActionButton(bool status) => Open.Seam();

    public void SetVisibilityStatusForKnifeButton(bool status) => Open.Seam();

    public void SetVisibilityStatusForShoeKnifeButton(bool status) => Open.Seam();

    public void DisableStatusForButtons(Clickable? except) => Open.Seam();

    public void EnableOrDisableTurnIndicator(bool status) => Open.Seam();

    public bool CanShowEnemyArrow() => Open.Seam(false);

    public void ShowTutorialArrow() => Open.Seam();

    public void DisableTutorialArrow(bool showNextStep) => Open.Seam();

    public void DisableArrowOnWeaponChange() => Open.Seam();

    // Poses
    public void SetEnemyAnimationState(AnimationState state) => animator.Fire(state.ToString());

    // Hits
    public void EnemyStabbed(string triggerName, int damage) => Open.Seam();

    public void EnemyPunchedByPlayer(int damage) => Open.Seam();

    public void EnemyMeleePunchedByPlayer(int damage) => Open.Seam();

    public void StabEnemyFromBalcony(string triggerName, int damage) => Open.Seam();

    public string GetVantrelAttackSound() => Open.Seam(answer: "");

    // Close quarters
    public string? GetCinematicEffectTirggerName() => Open.Seam<string?>(null);

    public void ShowCinematicEffect() => Open.Seam();

    public void TriggerFallAfterStealthAttack() => Open.Seam();

    public void TriggerHadrikEnemyCinematicTurn() => Open.Seam();

    public void TriggerWallStealthAnimationForHadrik() => Open.Seam();

    public void TriggerTurnMovement() => Open.Seam();

    public void OslanStealthKick() => Open.Seam();

    public void CheckAndTargetPlayerAfterStealthKill() => Open.Seam();

    public void PauseAnimatorForBalconyDeathFallDown() => Open.Seam();

    public bool CheckForGroundForStealthAttackNearWall() => Open.Seam(false);

    public bool CheckForBalconyEndForKinfeAttack(bool stealth) => Open.Seam(false);

    public Vector3 GetColliderPoint(Vector3 from, Vector3 to, Layer layer) => Open.Seam(Vector3.Zero);

    public Vector3 GetGlassColliderPoint(Vector3 from, Vector3 to) => Open.Seam(Vector3.Zero);

    public float GetGroundColliderYPoint(Vector3 from, Vector3 to, Layer layer) => Open.Seam(0f);
}
