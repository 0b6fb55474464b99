namespace Velbrand;

// How the hero stands while nothing happens, or while other code moves him.
public sealed partial class PlayerControl
{
    internal const string GoToIdle = "GoToIdle";

    /// <summary>Rises from a landing, a dash or the end of a run.</summary>
    public Particles? dust;

    /// <summary>The hero stands or walks, or will in a moment.</summary>
    public bool isInIdleState => IsIdle(animator.Next);

    internal static bool IsIdle(string? clip) => clip is GoToIdle or Drop.StepDown or Sneaking.Clip;

    /// <summary>Somebody talks to the hero: he ends his dash, and does not roll on after a leap.</summary>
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

    /// <summary>The hero has finished what he did, and can be moved again.</summary>
    public void SetIdleState()
    {
        if (!isInIdleState)
            BeIdle();
    }

    /// <summary>Also called when the hero sneaks, or crouches for a blow.</summary>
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

    /// <summary>The fire on the hero is out.</summary>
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
            Ambush.End();
        }
        if (Chapter == 1)
            Mission?.mainDriver?.trajectoryTutorialCheck?.Node.Active = false;
    }

    /// <summary>The aim is over before the hero has set off. Unless he stands, climbs or walks a rope, something else gives him his pose.</summary>
    internal void LeaveAimPose()
    {
        if (deed is OnFoot)
            SetIdleStateOnTrajectoryCancel();
        else if (deed is OnLadder or OnRope)
            SetLadderIdleState();
        inTrajectoryAnticipation = false;
    }

    /// <param name="isSide">The hero turns a wheel or opens a locker. False: he faces the camera or turns his back to it.</param>
    public void TriggerLiftPose(bool isSide)
    {
        StopSneakWalk();
        SetVelocityZero();
        animator.Fire("LiftPose");
        animator.Set("LiftPoseState", isSide ? 1 : 0);
    }

    /// <summary>Used when other code walks the hero: into lifts, to safes and computers.</summary>
    public void SetWalkAnimationForZuvek(float sign)
    {
        animator.Set(Speed, 1);
        if (playerCollectingSafe && sign != 0)
            IsFacingRight = sign > 0;
    }

    public void EnableSoftGlow(bool status) => SoftGlow?.Active = status;

    /// <summary>The acid swallows the hero.</summary>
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

    internal void StandStill()
    {
        animator.Set(Speed, 0);
        rigidBody.Velocity = Vector2.Zero;
    }

    internal void KickUpDust() => dust?.Restart();
}
