namespace Velbrand;

// The hero climbs onto crates, through ducts and doors, and runs under falling things.
public sealed partial class QVPlayerControl
{
    private const float VentSpeed = 6;

    /// <summary>Nobody sees the hero in a duct.</summary>
    private bool inAirVent;
    private bool inAirVentJump;
    /// <summary>The hero stands up after a duct.</summary>
    private bool isStretching;
    private bool jumpingOnToBox;
    private Vector3 playerStartPosition, airVentEndPosition;

    public bool IsInAirVent
    {
        get => inAirVent;
        private set
        {
            inAirVent = value;
            animator.Set("CrouchWalk", value);
        }
    }

    public bool CanTargetInAirvent() => !inAirVent && !inAirVentJump;

    public bool CanPlayerClimbBox() => !inAirVentJump && !inJumpEndAnim && !isDead && !fallDown && !IsInLift;

    /// <summary>The hero has flown against a side that was too high for him, and holds on to its edge.</summary>
    public void ClingTo(Vector3 top, Vector3 below)
    {
        callJumpEnd();
        StartAirVentMovement(top, below, platfromJump: true);
    }

    /// <param name="playerPos">Where the hero stands before he climbs a crate, or where he hangs from an edge.</param>
    public void StartAirVentMovement(Vector3 endPos, Vector3 playerPos = default, bool boxJump = false, bool platfromJump = false)
    {
        onDashEnd();
        fallingFromAir = inJumpEndAnim = false;
        ResetAnimationTriggers();
        EndShot();
        (jumpingOnToBox, inAirVentJump) = (boxJump || platfromJump, true);
        (playerStartPosition, airVentEndPosition) = (jumpingOnToBox ? playerPos : Node.Position, endPos);
        rigidBody.Velocity = Vector2.Zero;
        animator.Set("Hangs", platfromJump ? 1 : 0);
        StartRoutine(Climb(jumpingOnToBox ? 0.1f : 0, jumpingOnToBox ? 0.12f : 0));
    }

    /// <summary>The hero flew against the mouth of a duct.</summary>
    public void TriggerJumpIfPlayerColldierWithAirvent()
    {
        if (isShooting || isJumping)
        {
            fallingFromAir = isShooting;
            callJumpEnd();
            jumpFromAirVentExit = true;
        }
        rigidBody.Frozen = Axes.Rotation;
    }

    /// <summary>The hero comes out at the other end.</summary>
    public void EndAirVentMovement()
    {
        const float step = 2, time = 0.1f;
        IsInAirVent = false;
        animator.Set("JumpEndState", 0);
        animator.Fire("JumpEnd");
        Sound.Play(physicalAudio, "sfx_hero_land", 1);
        rigidBody.Velocity = Vector2.Zero;
        maxSpeed = PlayerControl.UsualSpeed;
        isStretching = inJumpEndAnim = true;
        Node.MoveTo(new Vector3(Node.Position.X + step * Ahead, playerStartPosition.Y, Node.Position.Z), time).Ease(Ease.Linear);
    }

    /// <summary>The hero goes through the door shoulder first.</summary>
    public void TriggerDoorAnimation(float xPos)
    {
        const float before = 1.5f;
        onDashEnd();
        fallingFromAir = inJumpEndAnim = false;
        ResetAnimationTriggers();
        EndShot();
        if (isOpeningDoor)
            return;
        CheckAndFlip(xPos - Node.Place.X);
        Node.Place = Node.Place with { X = xPos < Node.Place.X ? xPos + before : xPos - before };
        rigidBody.Velocity = Vector2.Zero;
        isOpeningDoor = true;
        animator.Fire("OpenDoor");
    }

    /// <summary>In the air the hero slips past the load: his shots choose their own targets, so he cannot plan what they bring down.</summary>
    public void MovingPlatformDeathCrush(bool isBalcony)
    {
        if (IsJumping)
            return;
        CheckAndDie(new(GetPlayerLifes()) { Clip = "PlatformDeath" });
    }

    private void Crawl()
    {
        if (!isGrounded)
        {
            EndAirVentMovement();
            return;
        }
        rigidBody.Velocity = new(maxSpeed * airventSpeedFactor, 0);
    }

    private IEnumerator<Wait> Climb(float stepUp, float rest)
    {
        const float soundDelay = 0.1f;
        (rigidBody.Kind, rigidBody.Velocity) = (BodyKind.Kinematic, Vector2.Zero);
        if (stepUp > 0)
            yield return Wait.For(Node.MoveTo(playerStartPosition, stepUp));
        if (!isDead)
            animator.Fire("BoxJumping");
        yield return soundDelay;
        Sound.Play(physicalAudio, "sfx_hero_climb", Sound.AnyPitch);
        yield return OverEdge.PullUp - soundDelay;
        if (isDead)
        {
            rigidBody.Kind = BodyKind.Dynamic;
            yield break;
        }
        Vector3 from = Node.Position;
        yield return StartRoutine(OverEdge.Along(Node, from, OverEdge.Bend(from, airVentEndPosition, Ahead), airVentEndPosition, OverEdge.Over));
        if (rest > 0)
            yield return rest;
        Arrive();
    }

    private void Arrive()
    {
        (rigidBody.Kind, rigidBody.Velocity, rigidBody.Frozen) = (BodyKind.Dynamic, Vector2.Zero, Axes.Rotation);
        if (jumpingOnToBox)
            SetRunState();
        else
        {
            IsInAirVent = true;
            maxSpeed = VentSpeed;
        }
        jumpingOnToBox = false;
        CheckForGround();
        inAirVentJump = false;
    }
}
