namespace Velbrand;

// What ledges, walls and the stick ask of a hero who holds on.
public sealed partial class PlayerControl
{
    public bool InClingEffect => deed is Holding;

    public bool inClingEffect => deed is Holding;

    public bool isClinging => deed is Holding { IsWall: true } or PullingUp { IsWall: true };

    public bool isHanging => deed is Holding { IsWall: false } or PullingUp { IsWall: false };

    public bool ClimbingUp => deed is PullingUp or SwingingUp;

    /// <summary>The hero is on his way out of a hold or a dash, up or down.</summary>
    public bool FallingFromHang => deed is PullingUp or SwingingUp or Falling or Diving { IsOutOfHold: true, HasMet: false } or Landing { Leap: null };

    public Vector3 hangOrClingPosition => (deed as Holding)?.Place ?? default;

    public Vector3 climbUpPosition => (deed as Holding)?.Top ?? default;

    /// <param name="hangPosition">Where the hero holds on.</param>
    /// <param name="endPosition">Where the hero will stand once he has climbed up.</param>
    /// <param name="flip">The hero looks to the right.</param>
    public void MovePlayerToHangingOrClingingEffect(Vector3 hangPosition, Vector3 endPosition, bool clinging, bool flip)
    {
        if (inClingEffect || ClimbingUp)
            return;
        bool leaps = IsJumping;
        Do(new Holding(this, hangPosition, endPosition) { IsWall = clinging, FacesRight = flip, IsCaught = leaps || deed is Dashing or Falling });
        if (leaps)
            TellJumpEnd();
    }

    /// <summary>The stick is held.</summary>
    public void OnMovingInClingingEffect(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection direction)
    {
        if (touchState == TouchState.Touching && direction != JoyStickDirection.None)
            deed.Push(direction);
    }

    public void ClimbPlayerUp() => (deed as Holding)?.ClimbUp();

    internal void ClimbUpAndStab(EnemyPatrol enemy) => (deed as Holding)?.ClimbUp(enemy);

    public void ClimbPlayerDown() => (deed as Holding)?.LetGoAndFall();

    public void ExitClingMode(JoyStickDirection direction)
    {
        if (direction == JoyStickDirection.Down)
            ClimbPlayerDown();
    }

    /// <summary>Climbs up in two steps, without a swing: first to a place beside the edge, then onto it.</summary>
    public IEnumerator<Wait> ClingToLand(Vector3 toPos, float delay)
    {
        yield return delay;
        if (inClingEffect)
            GoToPosition(toPos, MoveHorizontal, 0.36f);
    }

    public void MoveHorizontal()
    {
        if (deed is Holding hold)
            GoToPosition(hold.Top + new Vector3(0, 0.5f, 0), hold.StepOff, 0.24f);
    }

    /// <param name="isRoom">Off a wall and through an opening, not over a ledge.</param>
    public void MovePlayerInClimbUpFromCling(bool isRoom) => (deed as PullingUp)?.Swing(isRoom);
}
