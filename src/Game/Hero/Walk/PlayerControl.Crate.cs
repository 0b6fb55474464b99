namespace Velbrand;

// What crates ask of him.
public sealed partial class PlayerControl
{
    public bool standingOnBox;

    public MovingBox? currentMovingBox => (deed as AtCrate)?.Crate;

    public bool playerHoldingBox => deed is AtCrate;

    public bool isInBoxMovingMode => deed is AtCrate { IsReady: true };

    /// <summary>Nothing lies ahead of the crate.</summary>
    public bool canPlayerMoveBox => currentMovingBox is not { canMove: false };

    /// <summary>He stands as he pushed.</summary>
    public void SetPlayerVelocityZeroInBoxMovingMode() => (deed as AtCrate)?.Stop();

    /// <param name="state">0 pulls.</param>
    public void TriggerBoxMovingAnimation(int state)
    {
        animator.Fire("BoxMoving");
        animator.Set("BoxMovingState", state == 0 ? 0 : 1);
    }

    /// <summary>He lets go of it.</summary>
    public void ResetMovingBoxParameters() => (deed as AtCrate)?.LetGo();
}
