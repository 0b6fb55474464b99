namespace Velbrand;

// The hero on his feet, over an edge, and down again.
public sealed partial class QVPlayerControl
{
    private const float FallSpeed = 80, CutFallSpeed = 70;

    public float speedFactor = 1.8f, staircaseSpeedFactor = 1.6f, airventSpeedFactor = 1, maxSpeed = PlayerControl.UsualSpeed;

    /// <summary>The hero stands on a slope other than stairs.</summary>
    public bool OnInclinedPath;

    private bool isGrounded = true, isOnStaircases;
    /// <summary>The hero's leap was cut short: he drops.</summary>
    private bool fallingFromAir;
    /// <summary>Slope of the ground, in degrees.</summary>
    private float groundElevation;
    private Vector3 velocity, lastPosition;

    private readonly Hit[] ground = new Hit[1];

    public bool IsGrounded => isGrounded;

    public Vector2 PlayerVelocity => rigidBody.Velocity;

    public bool IsOnStaircases
    {
        get => isOnStaircases;
        set
        {
            isOnStaircases = value;
            maxSpeed = Footing.Change(rigidBody, toStairs: value);
        }
    }

    public void UpdateRun()
    {
        if (isOpeningDoor || inAirVentJump || isStretching || fallDown || IsSteppingBack)
            return;
        if (fallingFromAir)
        {
            CheckAndUpdatePlayerWhenFallingFromMidAir();
            return;
        }
        if (Mission is not { cameraController.currentCameraState: CameraController.CameraState.Gameplay })
            return;
        if (inAirVent)
            Crawl();
        else
            Run();
        if (!isGrounded && !isOnStaircases && !isStretching)
            rigidBody.Velocity = new(rigidBody.Velocity.X, -FallSpeed);
    }

    public void CheckForGround() =>
        isGrounded = Footing.Feel(World, Node.Place, Layers.Ground, isOnStaircases, isNarrow: fallingFromAir, isClimbing: inAirVentJump,
            ground, out groundElevation);

    /// <summary>The hero falls straight down until he lands.</summary>
    public void CheckAndUpdatePlayerWhenFallingFromMidAir()
    {
        if (!fallingFromAir)
            return;
        if (!isGrounded)
        {
            rigidBody.Velocity = new(0, -CutFallSpeed);
            return;
        }
        fallingFromAir = false;
        if (isDead)
            return;
        rigidBody.Velocity = Vector2.Zero;
        inJumpEndAnim = true;
        Sound.Play(physicalAudio, "sfx_hero_land");
        animator.Set("JumpVelocity", 0);
        animator.Fire("HangToLanding");
    }

    /// <summary>The hero has landed or crawled out, and is up again.</summary>
    /// <param name="canTriggerDeath">A leap from very high up hurts.</param>
    public void JumpEndAnimationFinished(bool canTriggerDeath)
    {
        float fall = MathF.Abs(jumpStartPosition.Y - Node.Place.Y);
        bool wasJumping = IsJumping;
        if (wasJumping)
            ResetJumpParameters();
        inJumpEndAnim = isStretching = false;
        if (inAirVent)
            IsInAirVent = false;
        if (wasJumping && canTriggerDeath && Footing.HarmOfFall(fall) is > 0 and var harm)
            CheckAndDie(new(harm) { IgnoresArmour = true });
        if (isDead || fallDown)
            return;
        isActive = true;
        SetRunState();
    }

    public void SetVelocityZero() => rigidBody.Velocity = Vector2.Zero;

    public void CheckAndFlip(float sign)
    {
        if (sign != 0)
            IsFacingRight = sign > 0;
    }

    private void Run()
    {
        if (isGrounded && !isShooting && !inBulletImpact && !onFire && !inJumpEndAnim)
            SetRunAnimation(trigger: false);
        float slope = float.DegreesToRadians(groundElevation);
        rigidBody.Velocity = isOnStaircases || OnInclinedPath
            ? new(MathF.Cos(slope) * maxSpeed * staircaseSpeedFactor, MathF.Sin(slope) * maxSpeed)
            : new(maxSpeed * speedFactor, 0);
    }
}
