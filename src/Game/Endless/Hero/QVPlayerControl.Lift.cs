namespace Velbrand;

// The lift takes the hero as he comes, and lets him out running.
public sealed partial class QVPlayerControl
{
    /// <summary>Nothing hurts the hero, and he does nothing.</summary>
    public bool IsInLift { get; private set; }

    /// <param name="cabin">Where the hero stands in the cabin.</param>
    public void EnterLift(Vector2 cabin, float seconds)
    {
        if (IsJumping)
            callJumpEnd();
        EndShot();
        IsInLift = true;
        (isOpeningDoor, inBulletImpact, inJumpEndAnim, fallingFromAir, fallDown) = (false, false, false, false, false);
        DisableTargetLine();
        (rigidBody.Kind, rigidBody.Velocity) = (BodyKind.Kinematic, Vector2.Zero);
        IsFacingRight = true;
        SetRunState();
        Node.MoveTo(cabin, seconds).Ease(Ease.Linear);
    }

    public void LeaveLift(Vector2 place)
    {
        rigidBody.Kind = BodyKind.Dynamic;
        rigidBody.MoveTo(place);
        lastPosition = Node.Position;
        IsInLift = false;
        CheckForGround();
        SetRunState();
    }
}
