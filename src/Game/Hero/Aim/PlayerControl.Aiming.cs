namespace Velbrand;

// When the player may aim a jump or a dash, and how the hero stands meanwhile.
public sealed partial class PlayerControl
{
    internal const string JumpAnticipation = "JumpAnticipation";
    private const string JumpAnticipationState = "JumpAnticipationState";

    /// <summary>He stands still, hangs, clings or floats in the pause, and does nothing else.</summary>
    public bool CanDrag =>
        rigidBody.Velocity == Vector2.Zero && isActive && IsPlayerAccessible
        && !IsJumping && !isDashing && !IsPlayerHidden && !playerInHideAttack
        && !isInBoxMovingMode && !inAirVent && !inAirVentJump && !playerInsiderElevator
        && !fallDown && !inBulletImpact && !isFallingFromMidAirShoot && !FallingFromHang && !ClimbingUp
        && !playerPunchedEnemy && !isInMeleeAttack && !isEnemyStabbed && !InDogAttack && !isShooting
        && !isMovingToPlaceMine && isCufflinkMinePlaced
        && !isPlayerHacking && !isOpeningDoor && !isSentryGunTargeting && !PausedByNarratveEnemy
        && Mission is { JoyStickController: not { IsVisible: true }, cameraController.currentCameraState: CameraController.CameraState.Gameplay };

    /// <summary>Takes the pose in which he waits for the finger to let go.</summary>
    public void SetJumpStartTrigger(bool isDash)
    {
        if (inClingEffect || fallDown)
            return;
        LeaveStealthPose();
        isInIdleState = false;
        if (isRopeWalk)
            AimOnRope(isDash);
        else if (!isInLadder)
            AimJump(0);
        else if (isDash)
            SetLadderIdleState();
        else
            AimJump(IsFacingRight ? 1 : 2);
    }

    private void AimOnRope(bool isDash)
    {
        if (!isDash)
        {
            animator.On = true;
            AimJump(3);
            return;
        }
        inTrajectoryAnticipation = false;
        if (animator.State != OnRope.RopeWalk)
            animator.Fire(OnRope.RopeWalk);
    }

    private void AimJump(float state)
    {
        inTrajectoryAnticipation = true;
        animator.Fire(JumpAnticipation);
        animator.Set(JumpAnticipationState, state);
    }

    private void LeaveStealthPose()
    {
        inStealthAttackPose = false;
        Mission?.cameraController?.stealthAttackEnemy = null;
    }
}
