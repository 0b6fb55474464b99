namespace Velbrand;

// How the hero answers the stick, and the names by which the rest of the game asks what it wants.
public sealed partial class PlayerControl
{
    internal Stick Stick => field ??= new(this);

    public Vector2 movementDirection { get => Stick.Way; set => Stick.Way = value; }
    public JoyStickDirection joyStickDirection => Stick.Direction;
    public int holdTime { get => Stick.HeldFor; set => Stick.HeldFor = value; }

    /// <summary>A push to the side takes the hero out of where he is. Once he is on his way out, the player already means what comes next.</summary>
    internal bool LeavesWhenPushed => deed is Hiding { IsLeaving: false } or InLift { IsLeaving: false } or OnLadder { IsLeaving: false };

    public Vector2 GetMovementDirection() => movementDirection;

    public JoyStickDirection GetJoyStickDirection() => joyStickDirection;

    /// <summary>Things react to a push, not to a touch.</summary>
    public int GetJoyStickDirectionThresholdValue() => holdTime;

    public bool IsValidMove() => Stick.IsHeld;

    public void ResetPlayerDirection() => movementDirection = Vector2.Zero;

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        // While a lesson shows where to jump, the hero stays where he is.
        if (!JumpArc.Binds)
            Stick.Move(moveDirection, touchState, dir);
    }

    /// <summary>The hero turns and sets off at once.</summary>
    internal void AnswerStick()
    {
        if (movementDirection.X == 0 || deed is not OnFoot || !isGrounded || IsWalkBlocked)
            return;
        CheckAndFlip(movementDirection.X);
        onFoot.SetOff();
    }
}
