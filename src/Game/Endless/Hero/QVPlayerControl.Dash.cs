namespace Velbrand;

// A dash: straight to a point, as long as nothing is in the way.
public sealed partial class QVPlayerControl
{
    private const float DashSpeed = 150, DashEnd = 1, DashGround = 5;

    private float previousDashDist;

    public bool CanDash() => !isDashing && !isShooting && !IsBusy;

    public void StartDash(Vector2 jumpDirection, Vector2 finalJumpPosition)
    {
        if (fallDown)
            return;
        IsOnStaircases = false;
        animator.On = true;
        ResetAnimationTriggers();
        animator.Set("JumpVelocity", 0);
        isDashing = enemyHitAnimationOnlyOnce = true;
        Sound.Play("sfx_herodash", Sound.AnyPitch);
        Mission?.enemyController.DisableStealthKillStabButton();
        (jumpFinalPosition, jumpStartPosition, JumpStartPosition) = (finalJumpPosition, Node.Place, Node.Position);
        if (Clips?.Dash is { } dash)
            animator.Fire(dash);
        CheckAndFlip(jumpDirection.X);
        previousDashDist = float.PositiveInfinity;
    }

    public void UpdateDash()
    {
        Vector2 way = jumpFinalPosition - Node.Place;
        float left = way.Length();
        if (left < DashEnd || left >= previousDashDist)
        {
            onDashEnd();
            return;
        }
        previousDashDist = left;
        rigidBody.Velocity = way / MathF.Max(left / DashSpeed, World.Time.StepLength);
    }

    /// <summary>The hero has arrived, or a wall, a door or a duct has stopped him.</summary>
    public void onDashEnd()
    {
        if (!isDashing)
            return;
        isDashing = fallDown = false;
        IsJumping = false;
        rigidBody.Velocity = Vector2.Zero;
        if (isOnStaircases || CheckForObstruction(Node.Place, Node.Place - new Vector2(0, DashGround)))
            SetRunState();
        else
            animator.Set("JumpVelocity", -0.1f);
    }
}
