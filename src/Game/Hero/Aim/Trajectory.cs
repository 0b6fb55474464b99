namespace Velbrand;

/// <summary>
/// Aims the hero's jumps and dashes. A finger well above the point where its drag began aims a jump, any other finger a dash; a line in the world
/// shows where it leads. The hero starts when the finger is lifted.
/// </summary>
public sealed partial class Trajectory : Component
{
    /// <summary>Factor from the length of the drag to the speed of the launch.</summary>
    private const float Sensitivity = 0.4f, DashSensitivity = Sensitivity * 0.65f;

    /// <summary>How far above its start a finger has to be to aim a jump, in units of the design height.</summary>
    private const float JumpLine = 25 / Sensitivity;

    /// <summary>Seconds after a launch in which no new aim begins.</summary>
    private const float Rest = 0.8f;

    /// <summary>The shortest drag that makes the hero set off, in units of the design height.</summary>
    internal const float ShortestAim = ShortestDash / DashSensitivity;

    /// <summary>Where a jump lands.</summary>
    public Node? trajectoryEndPoint;

    /// <summary>Where the lesson wants the hero to land.</summary>
    public Vector3? tutorialPosition;

    /// <summary>The middle of the lesson's arc, where a sign tells whether the aim is right.</summary>
    public Vector2 tutorialMiddle;

    /// <summary>A jump beyond the lesson's place is right, too.</summary>
    internal bool mayLeadFarther;

    /// <summary>The drawn line of the flight.</summary>
    public LineRenderer Arc => line;

    private PlayerControl hero = null!;
    private LineRenderer line = null!;
    private bool isAiming, isDash, isPoised, canAim = true;
    /// <summary>The aim is what the lesson wants, if there is a lesson.</summary>
    private bool trajectoryMatching = true;
    private float jumpLine;
    /// <summary>Where a finger came down before the hero could aim, such as while a gun turns to him. It aims as soon as he can.</summary>
    private Vector2? early;

    /// <summary>Velocity of a jump; for a dash its direction, with length 3.</summary>
    private Vector2 trajectoryVector;
    private Vector2 finalPosition;

    private static CameraController? View => LevelManager.Instance?.cameraController;

    private static bool IsReversed => GameManager.Instance.IsTrajectoryControlReversed;

    public override void Created()
    {
        hero = Node.Get<PlayerControl>()!;
        line = DrawnLine();
        trajectoryEndPoint?.Active = false;
    }

    public override void Enabled() => InputController.OnDragging += OnDragging;

    public override void Disabled() => InputController.OnDragging -= OnDragging;

    public void OnDragging(Vector2 position, Vector2 dragDirection, TouchState touchState)
    {
        if (touchState == TouchState.Began)
            early = position;
        if (touchState is TouchState.Began or TouchState.Touching && early is { } start && canAim && hero.CanDrag)
            Begin(start);
        if (touchState == TouchState.Began || !isAiming)
            return;
        if (!hero.CanDrag)
        {
            // Something else has got hold of the hero. Once the finger is lifted, nothing of the aim may be left.
            if (touchState != TouchState.Touching)
                BreakOff();
        }
        else if (touchState == TouchState.Touching)
            Aim(position, dragDirection);
        else if (touchState == TouchState.Ended && trajectoryMatching)
        {
            Release();
            Complete();
        }
        else
        {
            if (touchState == TouchState.Ended && dragDirection.Length() >= ShortestAim)
                hero.JumpArc.Miss();
            Cancel();
        }
    }

    /// <summary>Cancels the aim, whatever the finger does.</summary>
    public void cancelTrajectoryAfterCheckpoint() => Cancel();

    /// <summary>Ends the aim of a finger that is still down. It would go on without a line, and the hero would set off when it is lifted.</summary>
    internal void BreakOff()
    {
        if (!isAiming)
            return;
        Complete();
        hero.LeaveAimPose();
    }

    /// <summary>Removes the line and gives back the action button.</summary>
    public void DestroyTrajectory()
    {
        line.On = false;
        trajectoryEndPoint?.Active = false;
        hero.canTouchUIObject = true;
    }

    public void EnableTrajectory() => canAim = true;

    private void Begin(Vector2 start)
    {
        isAiming = true;
        early = null;
        isDash = isPoised = false;
        trajectoryVector = finalPosition = Vector2.Zero;
        float rise = JumpLine * InputController.ScalingFactor;
        jumpLine = IsReversed ? start.Y - rise : start.Y + rise;
        line.Clear();
        line.On = true;
        hero.canTouchUIObject = false;
        View?.OnTrajectoryStart();
    }

    private void Aim(Vector2 finger, Vector2 drag)
    {
        if (IsReversed)
            drag = -drag;
        // This comes first: the mark is attached to the hero and would turn with him.
        hero.CheckAndFlip(MathF.Sign(drag.X));
        if (IsReversed ? finger.Y >= jumpLine : finger.Y <= jumpLine)
            AimDash(drag);
        else if (!hero.InClingEffect && !hero.isPaused)
            AimJump(drag);
        else if (!isDash)
            finalPosition = hero.Node.Place;
        CheckLesson();
        View?.FollowTrejectory(null, new(finalPosition, 0));
        Poise();
    }

    /// <summary>A hero who hangs can only drop, and one who floats keeps his pose; on a ladder the pose follows the aim.</summary>
    private void Poise()
    {
        bool isOnLadder = hero.IsInLadder && !hero.InClingEffect;
        if (hero.InClingEffect ? !isDash : hero.isPaused)
            return;
        if (isPoised && !isOnLadder)
            return;
        isPoised = true;
        hero.SetJumpStartTrigger(isOnLadder && isDash);
    }

    private void Release()
    {
        View?.OnTrajectoryEnd();
        if (!IsLaunch())
        {
            View?.OnJumpEnd();
            if (isPoised)
                StandDown();
            return;
        }
        canAim = false;
        Later(Rest, EnableTrajectory);
        if (isDash)
        {
            hero.StartDash(trajectoryVector, finalPosition);
            View?.OnJumpEnd();
        }
        else
            hero.StartJump(trajectoryVector, finalPosition, PausePoint(), length, delay: 0.4f);
    }

    private bool IsLaunch()
    {
        if (!isDash)
            return trajectoryVector.Length() > 10;
        return hero.InClingEffect ? Vector2.Distance(hero.Node.Place, finalPosition) > 5 : trajectoryVector.Length() > 1;
    }

    private void Complete()
    {
        isAiming = false;
        early = null;
        trajectoryVector = Vector2.Zero;
        View?.OnTrajectoryEnd();
        DestroyTrajectory();
    }

    private void Cancel()
    {
        Complete();
        View?.OnJumpEnd();
        StandDown();
    }

    private void StandDown()
    {
        if (hero.IsInLadder && !isDash)
            hero.SetLadderIdleState();
        else if (!hero.InClingEffect)
            hero.SetIdleStateOnTrajectoryCancel();
    }
}
