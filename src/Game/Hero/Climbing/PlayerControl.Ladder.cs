namespace Velbrand;

// On ladders and ropes. Where they are and how he gets on them is theirs; climbing itself is a way of walking.
public sealed partial class PlayerControl
{
    private const string Climbing = "Climbing", RopeWalk = "RopeWalk", GoToClimbIdle = "GoToClimbIdle";
    internal const float WalkSpeed = 16;
    private const float LadderSpeed = 10, Weight = 12;

    /// <summary>A tap sent him up: he climbs to the next floor, unless the stick says something else.</summary>
    public bool climbsByItself;

    public bool IsInLadder
    {
        get => isInLadder;
        set
        {
            holdTime = 0;
            if (isInLadder == value)
                return;
            isInLadder = value;
            climbsByItself = false;
            animator.Set(Climbing, value);
            maxSpeed = value ? LadderSpeed : WalkSpeed;
            rigidBody.GravityScale = value ? 0 : Weight;
            if (value)
                return;
            // He stands, whatever his speed on the rungs was.
            animator.Set(Speed, 0);
            if (!isJumping && !isDead)
                animator.Fire(GoToIdle);
            currentLadderStop = null;
            ReturnToDepth();
        }
    }

    /// <summary>He is still on a ladder while he walks a rope.</summary>
    public bool IsInRopeWalk
    {
        get => isRopeWalk;
        set
        {
            isRopeWalk = value;
            animator.Set(Climbing, !value);
            if (!value)
                return;
            animator.Reset(GoToIdle);
            animator.Fire(RopeWalk);
        }
    }

    /// <summary>He hops to the rungs.</summary>
    public void SetLadderJumpPose()
    {
        if (IsSneakWalking)
            StopSneakWalk();
        animator.Set("Speed", 0);
        animator.Fire("LadderJump");
    }

    /// <summary>He aims no longer, or a dash: he holds the rungs again.</summary>
    public void SetLadderIdleState()
    {
        if (animator.State == GoToClimbIdle)
            return;
        inTrajectoryAnticipation = false;
        animator.Reset(JumpAnticipation);
        animator.Fire(GoToClimbIdle);
    }

    /// <summary>He lets himself drop from the rope.</summary>
    public void ClimbPlayerDownFromRopeWalk()
    {
        fallingFromAir = true;
        animator.On = true;
        animator.Fire(JumpAscending);
        rigidBody.Frozen = Axes.Rotation;
        canFallFromBalcony = true;
    }

    /// <summary>He landed below the rope and stands still until the landing has ended.</summary>
    public void SetRopeWalkClimbDownEndTrigger()
    {
        isInIdleState = isRopeWalk = false;
        animator.Fire(JumpEnd);
        animator.Set(JumpEndState, 1);
        PlayBodySound("sfx_hero_land");
        isActive = IsPlayerAccessible = false;
    }

    /// <summary>The rope first: leaving it puts him back on the ladder.</summary>
    private void LeaveRopeAndLadder()
    {
        if (isRopeWalk)
            IsInRopeWalk = false;
        IsInLadder = false;
        animator.Set(Climbing, false);
    }
}
