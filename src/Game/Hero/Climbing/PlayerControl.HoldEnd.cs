/*
 * Ends a hold on a ledge or wall by a climb or a drop, tracked in flags that the methods share. A
 * push on the stick leads to ClimbPlayerUp or ClimbPlayerDown; the climb follows a curve to
 * climbUpPosition and finishes in MakeClingEffectFlagFalse, which clears the flags and restores
 * weight and movement. ClingToLand reaches the same finish in two moves, through MoveHorizontal.
 * FallingFromHang is set as soon as he leaves, so a stick that is still held starts no second
 * exit.
 */
namespace Velbrand;

// From a hold he climbs up or lets go. Both end his turn.
public sealed partial class PlayerControl
{
    /// <summary>Towards the ledge is up, away from it is down.</summary>
    public void OnMovingInClingingEffect(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection direction)
    {
        if (touchState != TouchState.Touching)
            return;
        deed.Push(direction);
        if (!inClingEffect || FallingFromHang)
            return;
        switch (direction)
        {
            case JoyStickDirection.Up:
            case JoyStickDirection.Right when IsFacingRight:
            case JoyStickDirection.Left when !IsFacingRight:
                ClimbPlayerUp();
                break;
            // A touch without a direction leaves him hanging.
            case not JoyStickDirection.None:
                ClimbPlayerDown();
                break;
        }
    }

    public void ClimbPlayerUp()
    {
        inClingEffect = false;
        FallingFromHang = ClimbingUp = true;
        // From a ledge the swing starts at once. From a wall only the clip starts here: the swing,
        // and with it the end of the turn, needs a separate call to MovePlayerInClimbUpFromCling.
        if (isHanging)
        {
            animator.Fire("ClimbUp");
            MovePlayerInClimbUpFromCling(isRoom: false);
        }
        else
            animator.Fire("ClingToClimbUp");
        PlayClimbSound(0);
    }

    /// <param name="isRoom">Off a wall and through an opening, not over a ledge.</param>
    public void MovePlayerInClimbUpFromCling(bool isRoom)
    {
        rigidBody.GravityScale = 0;
        SetVelocityZero();
        Vector3 here = Node.Position;
        // The bend is taken from climbUpPosition before that is shifted to the final goal. Over a
        // ledge, facing right from X 10 with the top at (12, 8), he bends through (8.5, 11) and
        // arrives at (12.3, 8.15).
        Vector3 control = climbUpPosition with { X = here.X - (isRoom ? 2 : 1.5f) * Ahead, Z = here.Z };
        control.Y += isRoom ? 5 : 3;
        climbUpPosition += isRoom ? new Vector3(Ahead, 1.1f, 0) : new Vector3(0.3f * Ahead, 0.15f, 0);
        StartRoutine(isRoom
            ? GoToPositionBezier(here, control, climbUpPosition, 0.34f, 0, MakeClingEffectFlagFalse, 0.075f)
            : GoToPositionBezier(here, control, climbUpPosition, SwingOver, PullUp, MakeClingEffectFlagFalse, 0.12f));
        TriggerEnemyShoot();
        HandlePlayersTurnCompletion();
    }

    /// <summary>He stands on top.</summary>
    public void MakeClingEffectFlagFalse()
    {
        inClingEffect = FallingFromHang = ClimbingUp = isClinging = isHanging = false;
        rigidBody.GravityScale = Weight;
        rigidBody.Frozen = Axes.Rotation;
        SetIdleState();
        // The stab comes last, once the hold's flags are cleared and he is idle.
        if (stabFallEnemyFromCling && enemyToBeStabbed is { } enemy)
            StabEnemy(enemy, 1);
    }

    public void ClimbPlayerDown()
    {
        inClingEffect = false;
        LetGo();
        canFallFromBalcony = true;
        TriggerEnemyShoot();
        HandlePlayersTurnCompletion();
    }

    public void ExitClingMode(JoyStickDirection direction)
    {
        if (direction == JoyStickDirection.Down && !FallingFromHang)
            ClimbPlayerDown();
    }

    /// <summary>Climbs in two steps: up to a point, then onto the ledge.</summary>
    public IEnumerator<Wait> ClingToLand(Vector3 toPos, float delay)
    {
        yield return delay;
        GoToPosition(toPos, MoveHorizontal, 0.36f, false);
    }

    public void MoveHorizontal()
    {
        climbUpPosition.Y += 0.5f;
        GoToPosition(climbUpPosition, MakeClingEffectFlagFalse, 0.24f, false);
    }

    private void LetGo()
    {
        FallingFromHang = true;
        animator.Fire("HangToFall");
        animator.Set("ClingOrHangToFall", HangOrCling);
        rigidBody.Frozen = Axes.Rotation;
    }
}
