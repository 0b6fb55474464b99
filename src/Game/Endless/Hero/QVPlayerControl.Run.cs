/*
 * Turns the ground under the hero into the velocity of his body. CheckForGround, called each frame
 * and on leaving the lift, stores isGrounded and groundElevation; the deed's Step then reads them
 * in the physics step. Running and Landing both move through RunOn, while Dropping falls straight
 * until isGrounded and hands over to Landing. JumpEndAnimationFinished leads back to running.
 */
namespace Velbrand;

// The hero on his feet, over an edge, and down again.
public sealed partial class QVPlayerControl
{
    public float speedFactor = 1.8f, staircaseSpeedFactor = 1.6f, airventSpeedFactor = 1, maxSpeed = PlayerControl.UsualSpeed;

    /// <summary>The hero stands on a slope other than stairs.</summary>
    public bool OnInclinedPath;

    private bool isGrounded = true, isOnStaircases;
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
            // Replaces whatever maxSpeed held before, so a speed of one's own must be set after
            // this property.
            maxSpeed = Footing.Change(rigidBody, toStairs: value);
        }
    }

    /// <summary>
    /// The deed of the moment shapes the probe, so the answer can change with the deed even where
    /// the hero stays in place.
    /// </summary>
    public void CheckForGround() =>
        isGrounded = Footing.Feel(World, Node.Place, Layers.Ground, isOnStaircases, isNarrow: deed is Dropping, isClimbing: deed is Climbing,
            ground, out groundElevation);

    /// <summary>The hero has landed or crawled out, and is up again.</summary>
    /// <param name="canTriggerDeath">Not used: nobody falls far in the tower.</param>
    public void JumpEndAnimationFinished(bool canTriggerDeath)
    {
        // A clip event that arrives in another state is ignored, so it can't break off a newer
        // deed.
        if (inJumpEndAnim)
            Do(running);
    }

    public void SetVelocityZero() => rigidBody.Velocity = Vector2.Zero;

    public void CheckAndFlip(float sign)
    {
        // Zero, as for a target straight above, leaves him facing as he was.
        if (sign != 0)
            IsFacingRight = sign > 0;
    }

    private void RunOn()
    {
        const float fallSpeed = 80;
        // Outside gameplay nothing is written, and the body keeps its last velocity.
        if (Mission is not { cameraController.currentCameraState: CameraController.CameraState.Gameplay })
            return;
        // Landing comes through here too, and its own clip must not be replaced by the run.
        if (deed is Running && isGrounded && !isShooting && !onFire)
            SetRunAnimation(trigger: false);
        float slope = float.DegreesToRadians(groundElevation);
        // Only the horizontal part takes the stairs' factor: at 30 degrees, maxSpeed 10 and factor
        // 1.6 give about 13.9 across and 5 up.
        Vector2 speed = isOnStaircases || OnInclinedPath
            ? new(MathF.Cos(slope) * maxSpeed * staircaseSpeedFactor, MathF.Sin(slope) * maxSpeed)
            : new(maxSpeed * speedFactor, 0);
        // Stairs count as ground even when the probe misses, or he would be pulled down at 80.
        rigidBody.Velocity = isGrounded || isOnStaircases ? speed : speed with { Y = -fallSpeed };
    }

    internal sealed class Running(QVPlayerControl hero) : RunnerDeed(hero)
    {
        public override Allows Allows => Allows.Aim | Allows.Shoot | Allows.Stagger | Allows.KnockDown | Allows.Catch;

        public override void Begin() => Hero.ShowRun();

        public override void Step() => Hero.RunOn();
    }

    /// <summary>The hero's leap was cut short: he falls straight down until he lands.</summary>
    internal sealed class Dropping(QVPlayerControl hero) : RunnerDeed(hero)
    {
        private const float Speed = 70;

        public override Allows Allows => Allows.Aim | Allows.Shoot | Allows.Stagger | Allows.KnockDown | Allows.Catch;

        public override void Step()
        {
            if (Hero.isGrounded)
                Done(new Landing(Hero));
            else
                Hero.rigidBody.Velocity = new(0, -Speed);
        }
    }

    /// <summary>The hero catches himself after a drop, already running.</summary>
    internal sealed class Landing(QVPlayerControl hero) : RunnerDeed(hero)
    {
        public override Allows Allows => Allows.Stagger | Allows.KnockDown;

        /// <summary>
        /// Lets SetRunState end the landing early.
        /// </summary>
        public override bool IsBrief => true;

        public override void Begin()
        {
            Hero.rigidBody.Velocity = Vector2.Zero;
            Sound.Play(Hero.physicalAudio, "sfx_hero_land");
            Hero.animator.Set("JumpVelocity", 0);
            Hero.animator.Fire("HangToLanding");
        }

        public override void Step() => Hero.RunOn();
    }
}
