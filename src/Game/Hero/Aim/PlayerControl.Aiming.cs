namespace Velbrand;

// When the player may aim a jump or a dash, and how the hero stands meanwhile.
public sealed partial class PlayerControl
{
    internal const string JumpAnticipation = "JumpAnticipation";
    private const string JumpAnticipationState = "JumpAnticipationState";

    /// <summary>False while the player aims: the finger may end on the action button.</summary>
    public bool canTouchUIObject = true;

    /// <summary>Takes the pose in which the hero waits for the finger to be lifted.</summary>
    public void SetJumpStartTrigger(bool isDash)
    {
        if (inClingEffect || fallDown)
            return;
        LeaveStealthPose();
        if (!isInLadder)
            AimJump(0);
        else if (isDash)
            SetLadderIdleState();
        else
            AimJump(isRopeWalk ? 3 : IsFacingRight ? 1 : 2);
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
