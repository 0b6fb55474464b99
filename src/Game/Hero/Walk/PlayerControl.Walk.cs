namespace Velbrand;

// One physics step on foot, over floors and slopes.
public sealed partial class PlayerControl
{
    internal const string Speed = "Speed";
    private const float Walking = 1.5f, OnStairs = 1.2f, SneakPace = 0.7f;
    /// <summary>A hero who walks over an edge is pulled down at once, so that short steps do not become leaps.</summary>
    private const float PullDown = -80;
    /// <summary>Physics steps until the hero's measured speed can be trusted.</summary>
    private const int SettingOff = 4;

    private int stepsWalked;

    internal Drop Drop => field ??= new(this);

    internal Sneaking Sneaking => field ??= new(this);

    public bool IsSneakWalking { get => Sneaking.IsOn; set => Sneaking.IsOn = value; }

    public bool CanSneakWalk() => Sneaking.IsPossible();

    public void StopSneakWalk() => Sneaking.Stop();

    internal HeroSounds Sounds { get; private set; } = null!;

    /// <summary>How the hero's steps sound on the floor that he walks on, and while he pushes a crate.</summary>
    public string footsteps { get => Sounds.Steps; set => Sounds.Steps = value; }
    public string footstepsPushing { get => Sounds.Pushing; set => Sounds.Pushing = value; }

    public void UpdateWalk()
    {
        if (IsCarriedByAir)
        {
            Drift();
            return;
        }
        if (IsWalkBlocked)
        {
            stepsWalked = 0;
            if (inCombatMode)
                animator.Set(Speed, 0);
            if (isGrounded)
                Drop.End();
            return;
        }
        if (Lessons.HoldsHero)
        {
            StandStill();
            return;
        }

        Vector2 way = new(movementDirection.X, 0);
        CheckAndFlip(way.X);
        if (!inRollState)
            AnimateOnFoot(movementDirection != Vector2.Zero);
        if (way.X != 0)
            inRollState &= !Sneaking.Changes();
        Move(way);
        PullToGround();
    }

    /// <summary>The lesson about lasers keeps the hero from climbing back down.</summary>
    internal static bool IsLadderLesson => Teacher is { laserLadderTutorialOn: true };

    private void AnimateOnFoot(bool isPushed)
    {
        if (isPushed)
        {
            if (stepsWalked == 0 && animator.State == Drop.StepDown)
                animator.Fire(GoToIdle);
            animator.Set(RunState, onFire ? 1 : 0);
            animator.Set(Speed, stepsWalked++ < SettingOff ? maxSpeed : MathF.Abs(velocity.X));
        }
        else
        {
            stepsWalked = 0;
            animator.Set(Speed, 0);
            if (onFire)
                animator.Set("IdleState", 1);
        }
        standingOnBox &= isGrounded;
    }

    private void Move(Vector2 way)
    {
        if (isOnStaircases)
        {
            if (way == Vector2.Zero)
            {
                SetParametersIfPlayerOnStairs();
                return;
            }
            rigidBody.GravityScale = inAirBlowerRoom ? rigidBody.GravityScale : Footing.StairsGravity;
            rigidBody.Velocity = AlongGround(way.X) * maxSpeed * (IsSneakWalking ? SneakPace : OnStairs);
            return;
        }
        float speed = maxSpeed * (IsSneakWalking ? SneakPace : Walking);
        rigidBody.Velocity = way.X == 0 ? Foothold() : AlongGround(way.X) * speed;
    }

    internal Vector2 AlongGround(float direction) => Uphill() * MathF.Sign(direction);

    /// <summary>Keeps a hero who stands on a slope from sliding: this is what gravity will take in the next step.</summary>
    private Vector2 Foothold()
    {
        if (groundElevation == 0 || !isGrounded)
            return Vector2.Zero;
        Vector2 uphill = Uphill();
        return uphill * (uphill.Y * -World.Physics.Gravity.Y * rigidBody.GravityScale * Clock.Step);
    }

    private Vector2 Uphill()
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(groundElevation));
        return new(cos, sin);
    }

    private void PullToGround()
    {
        if (isGrounded || isOnStaircases)
        {
            Drop.End();
            return;
        }
        Drop.Go(PullDown);
        rigidBody.Velocity = rigidBody.Velocity with { Y = PullDown };
        if (dieAtground)
            DieOfFall();
    }
}
