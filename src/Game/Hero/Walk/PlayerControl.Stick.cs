namespace Velbrand;

// What the stick asks of the hero.
public sealed partial class PlayerControl
{
    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (jumpTutorialTrajectory is not null)
            return;
        joyStickDirection = dir;
        switch (touchState)
        {
            case TouchState.Began:
                movementDirection = Vector2.Zero;
                isValidMove = true;
                break;
            case TouchState.Touching when !isValidMove:
                return;
            case TouchState.Touching:
                LeaveGuardAlone(moveDirection.X);
                movementDirection = timeManager is { IsPaused: true } ? Vector2.Zero : moveDirection;
                AnswerStick();
                break;
            default:
                isValidMove = false;
                movementDirection = Vector2.Zero;
                break;
        }
        CountHold(dir);
    }

    /// <summary>For how many updates the stick has been held in one direction. Things react to a push, not to a touch.</summary>
    public int GetJoyStickDirectionThresholdValue() => holdTime;

    private void CountHold(JoyStickDirection direction)
    {
        if (tempDir == JoyStickDirection.None)
            tempDir = direction;
        else if (tempDir == direction)
            holdTime++;
        else
            (tempDir, holdTime) = (direction, 0);
    }

    /// <summary>The hero turns and sets off in the frame of the touch; his body follows with the next physics step.</summary>
    private void AnswerStick()
    {
        if (movementDirection.X == 0 || deed is not OnFoot || !isGrounded || IsWalkBlocked)
            return;
        CheckAndFlip(movementDirection.X);
        if (stepsWalked == 0)
            animator.Set(Speed, maxSpeed);
    }
}
