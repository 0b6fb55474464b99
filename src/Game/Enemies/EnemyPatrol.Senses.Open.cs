/*
 * Gives the boss's dashes, jumps, mid-air attacks and talk members to call, with bodies that only
 * go to Open.Seam. They read no argument and set none of the guard's fields, such as the isJumping
 * and isDashing that make EachFrame skip the deed's step.
 */
namespace Velbrand;

// The boss. Replace by the real ones.
public sealed partial class EnemyPatrol
{
    public void TriggerVantrelDashAction() => Open.Seam();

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

    /// <summary>
    /// Passes true where IsVantrelPaused passes false; the caller gets whatever Open.Seam returns
    /// for it.
    /// </summary>
    public bool IsVantrelGrounded() => Open.Seam(true);
}
