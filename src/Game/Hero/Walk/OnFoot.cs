namespace Velbrand;

/// <summary>The hero stands, walks or sneaks, over floors and slopes, and is free for anything else.</summary>
internal sealed class OnFoot(PlayerControl hero) : Deed(hero)
{
    private const float Walking = 1.5f, OnStairs = 1.2f, SneakPace = 0.7f;

    /// <summary>A hero who walks over an edge is pulled down at once, so that short steps do not become leaps.</summary>
    private const float PullDown = -80;

    /// <summary>Physics steps until the hero's measured speed can be trusted.</summary>
    private const int SettingOff = 4;

    private readonly Drop drop = new(hero);
    private int stepsWalked;

    /// <summary>A roll has clips of its own, and ends when the hero begins to sneak.</summary>
    public bool IsRolling { get; set; }

    public override Allows Allows => Allows.Everything;

    public override void Step()
    {
        if (Hero.IsCarriedByAir)
            Hero.Drift();
        else if (Hero.IsWalkBlocked)
            StandBlocked();
        else if (Lessons.HoldsHero)
            Hero.StandStill();
        else
            Walk(Hero.movementDirection.X);
    }

    /// <summary>The hero sets off in the frame of the touch; his body follows with the next physics step.</summary>
    public void SetOff()
    {
        if (stepsWalked == 0)
            Hero.Animator.Set(PlayerControl.Speed, Hero.maxSpeed);
    }

    /// <summary>The hero may still be on his way back from a computer.</summary>
    protected override void End(bool isCutOff) => Hero.ReturnToDepth();

    private void StandBlocked()
    {
        stepsWalked = 0;
        // Whoever is led somewhere, such as back from a pane before a shot, walks there.
        Hero.Animator.Set(PlayerControl.Speed, IsCarried ? MathF.Abs(Hero.velocity.X) : 0);
        if (Hero.isGrounded)
            drop.End();
    }

    private void Walk(float way)
    {
        Hero.CheckAndFlip(way);
        if (!IsRolling)
            Animate(isPushed: way != 0);
        if (way != 0 && Hero.Sneaking.Changes())
            IsRolling = false;
        Move(way);
        PullToGround();
    }

    private void Animate(bool isPushed)
    {
        Animator animator = Hero.Animator;
        if (isPushed)
        {
            if (stepsWalked == 0 && animator.State == Drop.StepDown)
                animator.Fire(PlayerControl.GoToIdle);
            animator.Set(PlayerControl.RunState, Hero.onFire ? 1 : 0);
            animator.Set(PlayerControl.Speed, stepsWalked++ < SettingOff ? Hero.maxSpeed : MathF.Abs(Hero.velocity.X));
        }
        else
        {
            stepsWalked = 0;
            animator.Set(PlayerControl.Speed, 0);
            if (Hero.onFire)
                animator.Set("IdleState", 1);
        }
        Hero.standingOnBox &= Hero.isGrounded;
    }

    private void Move(float way)
    {
        Body body = Hero.rigidBody;
        if (!Hero.isOnStaircases)
        {
            float speed = Hero.maxSpeed * (Hero.IsSneakWalking ? SneakPace : Walking);
            body.Velocity = way == 0 ? Foothold() : Footing.Along(Hero.groundElevation, way) * speed;
        }
        else if (way == 0)
            Hero.SetParametersIfPlayerOnStairs();
        else
        {
            body.GravityScale = Hero.inAirBlowerRoom ? body.GravityScale : Footing.StairsGravity;
            body.Velocity = Footing.Along(Hero.groundElevation, way) * Hero.maxSpeed * (Hero.IsSneakWalking ? SneakPace : OnStairs);
        }
    }

    /// <summary>Keeps a hero from sliding who stands on a slope, or aims from an edge: this is what gravity will take in the next step.</summary>
    private Vector2 Foothold()
    {
        if (!Hero.isGrounded)
            return Vector2.Zero;
        float pull = -Hero.World.Physics.Gravity.Y * Hero.rigidBody.GravityScale * Clock.Step;
        if (Hero.inTrajectoryAnticipation)
            return new(0, pull);
        Vector2 uphill = Footing.Along(Hero.groundElevation, 1);
        return uphill * (uphill.Y * pull);
    }

    private void PullToGround()
    {
        if (Hero.isGrounded || Hero.isOnStaircases)
        {
            drop.End();
            return;
        }
        drop.Go(PullDown);
        Hero.rigidBody.Velocity = Hero.rigidBody.Velocity with { Y = PullDown };
        if (Hero.dieAtground)
            Hero.DieOfFall();
    }
}
