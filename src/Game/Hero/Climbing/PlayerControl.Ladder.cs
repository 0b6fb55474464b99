namespace Velbrand;

// What ladders ask of the hero. Where a ladder is and how the hero gets on it is the ladder's business.
public sealed partial class PlayerControl
{
    internal const string GoToClimbIdle = "GoToClimbIdle";

    /// <summary>The hero is on the rungs, or on the rope to which they lead.</summary>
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

    /// <summary>The lesson about lasers keeps the hero from climbing back down.</summary>
    internal static bool IsLadderLesson => Teacher is { laserLadderTutorialOn: true };

    /// <summary>The hero hops to the rungs.</summary>
    public void SetLadderJumpPose()
    {
        if (IsSneakWalking)
            StopSneakWalk();
        animator.Set(Speed, 0);
        animator.Fire("LadderJump");
    }

    /// <summary>The player no longer aims, or aims a dash: the hero holds the rungs again, or balances on his rope.</summary>
    public void SetLadderIdleState()
    {
        string pose = isRopeWalk ? OnRope.RopeWalk : GoToClimbIdle;
        if (animator.Next == pose)
            return;
        inTrajectoryAnticipation = false;
        animator.Reset(JumpAnticipation);
        animator.Fire(pose);
    }

    /// <summary>The hero drops from the rope.</summary>
    public void ClimbPlayerDownFromRopeWalk() => DropDown();

    /// <summary>The hero lets go, and lands on his feet.</summary>
    internal void DropDown()
    {
        Do(new Falling(this));
        ShowFall();
    }
}
