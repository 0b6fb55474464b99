namespace Velbrand;

// What ladders ask of him. Where they are and how he gets on them is theirs.
public sealed partial class PlayerControl
{
    internal const string GoToClimbIdle = "GoToClimbIdle";

    /// <summary>On the rungs, or on the rope to which they lead.</summary>
    public bool IsInLadder
    {
        get => Hold is OnLadder { IsHeld: true } or OnRope;
        set
        {
            holdTime = 0;
            if (IsInLadder == value)
                return;
            if (!value)
            {
                Do(onFoot);
                return;
            }
            if (deed is not OnLadder)
                Do(new OnLadder(this, null));
            (deed as OnLadder)?.TakeHold();
        }
    }

    public bool IsInRopeWalk => deed is OnRope;

    /// <summary>He hops to the rungs.</summary>
    public void SetLadderJumpPose()
    {
        if (IsSneakWalking)
            StopSneakWalk();
        animator.Set(Speed, 0);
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
    public void ClimbPlayerDownFromRopeWalk() => DropDown();

    /// <summary>He lets go, and falls on his feet.</summary>
    internal void DropDown()
    {
        Do(new Falling(this));
        animator.Fire(JumpAscending);
    }
}
