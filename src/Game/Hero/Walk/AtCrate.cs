namespace Velbrand;

/// <summary>The hero holds a crate, and pushes or pulls it.</summary>
internal sealed class AtCrate(PlayerControl hero, MovingBox crate) : Deed(hero)
{
    private const float Speed = 5;

    public MovingBox Crate => crate;

    /// <summary>The hero has taken hold, and the stick moves both.</summary>
    public bool IsReady { get; set; }

    public override Allows Allows => Allows.Stick | Allows.Stagger | Allows.Bite | Allows.Turn;

    public override void Begin() => Hero.SetVelocityZero();

    public override void Step()
    {
        if (!IsReady)
            return;
        float way = Hero.movementDirection.X;
        if (way == 0 || !Hero.Stick.IsSideways || !crate.canMove || (crate.IsOnStairs && !crate.CanMoveBoxNearStairs())
            || crate.CheckForWall() || crate.IsAtLadder() || crate.IsAtGuard())
        {
            Stop();
            return;
        }
        float speed = MathF.Abs(Hero.velocity.X);
        if (speed is 0 or > 0.01f)
            Hero.Animator.On = speed > 0;
        Hero.rigidBody.Velocity = new(MathF.CopySign(Speed, way), 0);
    }

    /// <summary>The hero stands in the pose in which he pushed.</summary>
    public void Stop()
    {
        Hero.rigidBody.Velocity = Vector2.Zero;
        Hero.Animator.On = false;
    }

    public void LetGo() => Done();

    protected override void End(bool isCutOff)
    {
        crate.Release();
        Hero.Animator.On = true;
        Hero.holdTime = 0;
        if (!isCutOff)
            Hero.BeIdle();
    }
}
