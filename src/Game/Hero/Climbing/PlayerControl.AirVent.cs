namespace Velbrand;

// Up into air vents, onto crates and platforms, and the crawl inside a vent.
public sealed partial class PlayerControl
{
    private const string CrouchWalk = "CrouchWalk", BoxJumping = "BoxJumping", Floating = "Floating";

    /// <summary>He pulls himself up on the spot, then swings over the edge.</summary>
    private const float PullUp = 0.48f, SwingOver = 0.32f;

    private bool isClimbUnderWay;

    public bool IsInAirVent
    {
        get => inAirVent;
        set
        {
            inAirVent = value;
            if (value)
                animator.Set("Speed", 0);
            else
                animator.Set(CrouchWalk, false);
        }
    }

    /// <summary>Nobody sees him in a vent.</summary>
    public bool CanTargetInAirvent() => !inAirVent && !inAirVentJump;

    /// <param name="playerPos">Where he stands before he climbs a crate.</param>
    public void StartAirVentMovement(Vector3 endPos, Vector3 playerPos, bool boxJump, bool platfromJump)
    {
        jumpingOnToBox = boxJump;
        jumpingOnPlatform = platfromJump;
        inAirVentJump = isClimbUnderWay = true;
        playerStartPosition = boxJump ? playerPos : Node.Position;
        isInIdleState = false;
        animator.Reset(GoToIdle);
        airVentEndPosition = endPos;
        SetVelocityZero();
        if (boxJump)
        {
            PlayClimbSound(0.2f);
            StartRoutine(SetBoxJumpAnimation());
            return;
        }
        float rest = platfromJump ? 0.12f : 0;
        if (platfromJump)
            rigidBody.Frozen = Axes.Y | Axes.Rotation;
        PlayClimbSound(rest);
        SwingUp(rest);
    }

    /// <summary>He steps up to the crate, then climbs it.</summary>
    public IEnumerator<Wait> SetBoxJumpAnimation()
    {
        yield return 0.5f;
        Node.Position = playerStartPosition;
        rigidBody.Frozen = Axes.Y | Axes.Rotation;
        SwingUp(0.12f);
    }

    /// <summary>He is up. Whoever says so again is not heard.</summary>
    public void AirVentClimbFinished()
    {
        if (!isClimbUnderWay)
            return;
        isClimbUnderWay = false;
        rigidBody.Kind = BodyKind.Dynamic;
        isInIdleState = false;
        if (jumpingOnToBox || jumpingOnPlatform)
        {
            IsInAirVent = jumpingOnToBox = jumpingOnPlatform = false;
            SetIdleState();
        }
        else
        {
            animator.Set(CrouchWalk, true);
            IsInAirVent = true;
            maxSpeed = VentSpeed;
        }
        movementDirection = rigidBody.Velocity = Vector2.Zero;
        SetPlayerPosition();
    }

    /// <summary>The clip pulls him up a little before he swings.</summary>
    public void ChangePositionForBoxJumping()
    {
        if (!jumpingOnToBox && !jumpingOnPlatform)
            return;
        rigidBody.Frozen = Axes.Y | Axes.Rotation;
        Node.Position = playerStartPosition + new Vector3(0, jumpingOnToBox ? 0.7f : 1.4f, 0);
    }

    /// <summary>He stands by himself again.</summary>
    public void SetPlayerPosition()
    {
        if (!inAirVentJump || jumpingOnToBox)
            return;
        rigidBody.Frozen = Axes.Rotation;
        CheckForGround();
        inAirVentJump = false;
    }

    /// <summary>Out of the vent, and down to the height at which he went in.</summary>
    public void EndAirVentMovement()
    {
        holdTime = 0;
        isInIdleState = IsPlayerAccessible = false;
        animator.On = true;
        IsInAirVent = false;
        animator.Reset(JumpEnd);
        animator.Fire(JumpEnd);
        animator.Set(JumpEndState, 0);
        PlayBodySound("sfx_hero_land");
        rigidBody.Velocity = Vector2.Zero;
        maxSpeed = WalkSpeed;
        inAirVentJump = true;
        GoToPosition(playerStartPosition with { X = Node.Place.X + 2 * Ahead }, null, 0.1f, false);
    }

    public void MakeAirVentJumpFlagFalse() => inAirVentJump = false;

    /// <summary>He flew against the opening of a vent.</summary>
    public void TriggerJumpIfPlayerColldierWithAirvent()
    {
        if (isFallingFromMidAirShoot || isJumping)
        {
            bool hasShot = isFallingFromMidAirShoot;
            jumpMagnitude = RollHeight;
            callJumpEnd();
            if (hasShot)
            {
                IsJumping = false;
                fallingFromAir = true;
            }
            jumpFromAirVentExit = true;
        }
        rigidBody.Frozen = Axes.Rotation;
    }

    /// <summary>A current of air carries him.</summary>
    public void SetAirBlowerAnimation()
    {
        if (isDead || animator.State == Floating)
            return;
        isInIdleState = false;
        animator.Fire(Floating);
    }

    private float Ahead => IsFacingRight ? 1 : -1;

    private void SwingUp(float rest)
    {
        rigidBody.Kind = BodyKind.Kinematic;
        rigidBody.Velocity = Vector2.Zero;
        animator.Fire(BoxJumping);
        Vector3 start = Node.Position, control = new(start.X - 1.5f * Ahead, airVentEndPosition.Y + 0.5f, start.Z);
        StartRoutine(GoToPositionBezier(start, control, airVentEndPosition, SwingOver, PullUp, AirVentClimbFinished, rest));
    }
}
