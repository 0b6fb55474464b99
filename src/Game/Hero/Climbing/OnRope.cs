namespace Velbrand;

/// <summary>The hero balances along a rope that he has reached from a ladder.</summary>
internal sealed class OnRope(PlayerControl hero) : Deed(hero)
{
    public const string RopeWalk = "RopeWalk";
    private const float Speed = 10, Hurry = 1.5f, StepUp = 2, StepTime = 0.5f, Patience = 0.4f;

    private float before;
    private double movedAt;

    public override Allows Allows => Allows.Stick | Allows.Aim | Allows.AimAtHim | Allows.Turn;

    public override void Begin()
    {
        // Otherwise the climbing speed would carry the hero on, and his last step would count as a return to the ladder.
        Hero.SetVelocityZero();
        Hero.maxSpeed = Speed;
        Hero.rigidBody.GravityScale = 0;
        Hero.Animator.Reset(PlayerControl.GoToIdle);
        Hero.Animator.Fire(RopeWalk);
        Carry(Hero.Node.Position + new Vector3(0, StepUp, 0), StepTime);
        movedAt = Hero.World.Time.Now + StepTime;
    }

    public override void Step()
    {
        if (Hero.IsWalkBlocked)
            return;
        bool isPushed = Hero.movementDirection != Vector2.Zero;
        if (isPushed && Hero.joyStickDirection == JoyStickDirection.Down)
        {
            Hero.DropDown();
            return;
        }
        bool walks = isPushed && Hero.Stick.IsSideways;
        // Pushing on at the end of the rope steps off there.
        if (!walks || MathF.Abs(Hero.Node.Place.X - before) > 0.01f)
            movedAt = Math.Max(movedAt, Hero.World.Time.Now);
        before = Hero.Node.Place.X;
        if (Hero.World.Time.Now > movedAt + Patience)
        {
            Hero.DropDown();
            return;
        }
        float way = walks ? MathF.Sign(Hero.movementDirection.X) : 0;
        Hero.CheckAndFlip(way);
        Hero.rigidBody.Velocity = new(way * Speed * Hurry, 0);
    }

    protected override void End(bool isCutOff)
    {
        Hero.maxSpeed = PlayerControl.UsualSpeed;
        Hero.rigidBody.GravityScale = PlayerControl.UsualGravity;
        if (!Hero.isJumping && !Hero.isDead)
            Hero.Animator.Fire(PlayerControl.GoToIdle);
        Hero.ReturnToDepth();
    }
}
