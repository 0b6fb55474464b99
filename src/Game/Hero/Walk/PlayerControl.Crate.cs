namespace Velbrand;

// He pushes and pulls a crate.
public sealed partial class PlayerControl
{
    private const float PushSpeed = 5;

    public void UpdateBoxMovement()
    {
        float way = movementDirection.X;
        if (way == 0 || joyStickDirection is not (JoyStickDirection.Left or JoyStickDirection.Right) || !canPlayerMoveBox
            || currentMovingBox is { } crate && (crate.IsOnStairs && !crate.CanMoveBoxNearStairs() || crate.CheckForWall()))
        {
            SetPlayerVelocityZeroInBoxMovingMode();
            return;
        }
        float speed = MathF.Abs(velocity.X);
        if (!animator.On && speed > 0.01f)
            animator.On = true;
        else if (speed == 0)
            animator.On = false;
        rigidBody.Velocity = new(MathF.CopySign(PushSpeed, way), 0);
    }

    /// <summary>He stands as he pushed.</summary>
    public void SetPlayerVelocityZeroInBoxMovingMode()
    {
        rigidBody.Velocity = Vector2.Zero;
        animator.On = false;
    }

    /// <param name="state">0 pulls.</param>
    public void TriggerBoxMovingAnimation(int state)
    {
        isInIdleState = false;
        animator.Fire("BoxMoving");
        animator.Set("BoxMovingState", state == 0 ? 0 : 1);
    }

    /// <summary>He lets go of it.</summary>
    public void ResetMovingBoxParameters()
    {
        isInBoxMovingMode = false;
        SetIdleState();
        playerHoldingBox = false;
        holdTime = 0;
        currentMovingBox = null;
        canPlayerMoveBox = true;
    }
}
