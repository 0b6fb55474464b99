namespace Velbrand;

// What crates ask of the hero.
public sealed partial class PlayerControl
{
    public bool standingOnBox;

    public MovingBox? currentMovingBox => (deed as AtCrate)?.Crate;

    public bool playerHoldingBox => deed is AtCrate;

    public bool isInBoxMovingMode => deed is AtCrate { IsReady: true };

    /// <summary>Nothing is in the crate's way.</summary>
    public bool canPlayerMoveBox => currentMovingBox is not { canMove: false };

    /// <summary>The hero stands in the pose in which he pushed.</summary>
    public void SetPlayerVelocityZeroInBoxMovingMode() => (deed as AtCrate)?.Stop();

    /// <param name="state">0: the hero pulls.</param>
    public void TriggerBoxMovingAnimation(int state)
    {
        animator.Fire("BoxMoving");
        animator.Set("BoxMovingState", state == 0 ? 0 : 1);
    }

    /// <summary>The hero lets go of the crate.</summary>
    public void ResetMovingBoxParameters() => (deed as AtCrate)?.LetGo();
}
