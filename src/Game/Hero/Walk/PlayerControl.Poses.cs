namespace Velbrand;

// How he stands while nothing happens, or while somebody else moves him.
public sealed partial class PlayerControl
{
    internal const string GoToIdle = "GoToIdle";

    /// <summary>Rises from a landing, a dash or the end of a run.</summary>
    public Particles? dust;

    /// <summary>He stands or walks, or will in a moment.</summary>
    public bool isInIdleState => IsIdle(animator.Next);

    internal static bool IsIdle(string? clip) => clip is GoToIdle or StepDown or Sneaks;

    /// <summary>Somebody talks to him: he ends his dash, and does not roll on after a leap.</summary>
    public void Halt()
    {
        SetVelocityZero();
        canPlayerRollAfterJump &= !IsJumping;
        onDashEnd();
    }

    public void SetVelocityZero()
    {
        StandStill();
        holdTime = 0;
        movementDirection = Vector2.Zero;
    }

    /// <summary>Done with whatever he did; he can be moved again.</summary>
    public void SetIdleState()
    {
        if (!isInIdleState)
            BeIdle();
    }

    /// <summary>Also when he sneaks, or crouches for a blow.</summary>
    internal void BeIdle()
    {
        if (fallDown || isDead)
        {
            animator.Reset(GoToIdle);
            return;
        }
        inStealthAttackPose = false;
        Mission?.cameraController?.stealthAttackEnemy = null;
        animator.On = true;
        holdTime = 0;
        animator.Reset(JumpEnd);
        ResetAnimationTriggers();
        animator.Fire(GoToIdle);
        animator.Set("IdleState", 0);
    }

    /// <summary>The fire on him is out.</summary>
    public void CheckAndSetIdleState()
    {
        if (deed is OnFoot)
            BeIdle();
    }

    public void SetIdleAnimation()
    {
        animator.Set(Speed, 0);
        SetIdleState();
    }

    public void SetSitAnimation()
    {
        animator.Fire("SitAnim");
    }

    public void SetIdleStateOnTrajectoryCancel()
    {
        if (inTrajectoryAnticipation)
        {
            inTrajectoryAnticipation = false;
            SetIdleState();
            if (isSneakWalking && timeManager is { IsPaused: true })
                timeManager.Resume();
        }
        if (Chapter == 1)
            Mission?.mainDriver?.trajectoryTutorialCheck?.Node.Active = false;
    }

    /// <param name="isSide">He turns a wheel or opens a locker; else he looks away from us or at us.</param>
    public void TriggerLiftPose(bool isSide)
    {
        StopSneakWalk();
        SetVelocityZero();
        animator.Fire("LiftPose");
        animator.Set("LiftPoseState", isSide ? 1 : 0);
    }

    /// <summary>Somebody else walks him: into lifts, to safes and computers.</summary>
    public void SetWalkAnimationForZuvek(float sign)
    {
        animator.Set(Speed, 1);
        if (playerCollectingSafe && sign != 0)
            IsFacingRight = sign > 0;
    }

    public void EnableSoftGlow(bool status) => SoftGlow?.Active = status;

    /// <summary>The acid swallows him.</summary>
    public void SetSkeletonRendererActive(bool status, float delay)
    {
        StartRoutine(ShowLater());

        IEnumerator<Wait> ShowLater()
        {
            yield return delay;
            skeletonRenderer?.On = status;
            HealthPointsBg?.Active = status;
        }
    }

    private void StandStill()
    {
        animator.Set(Speed, 0);
        rigidBody.Velocity = Vector2.Zero;
    }

    internal void KickUpDust() => dust?.Restart();
}
