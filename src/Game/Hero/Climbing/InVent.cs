namespace Velbrand;

/// <summary>The hero crawls through a vent. Nobody sees him there.</summary>
/// <param name="entrance">Where the hero stood before he climbed in. He comes out at that height.</param>
internal sealed class InVent(PlayerControl hero, Vector3 entrance) : Deed(hero)
{
    public const string CrouchWalk = "CrouchWalk";
    private const float Speed = 6, Hurry = 1.5f;

    public Vector3 Entrance => entrance;

    public override Allows Allows => Allows.Turn;

    public override void Begin()
    {
        Hero.Animator.Set(CrouchWalk, true);
        Hero.Animator.Set(PlayerControl.Speed, 0);
        Hero.maxSpeed = Speed;
    }

    public override void Step()
    {
        if (Hero.IsWalkBlocked)
            return;
        bool crawls = Hero.movementDirection != Vector2.Zero && Hero.Stick.IsSideways;
        if (crawls && !Hero.IsGrounded)
        {
            ClimbOut();
            return;
        }
        // The hero freezes in the middle of the movement.
        Hero.Animator.On = crawls;
        Hero.CheckAndFlip(Hero.movementDirection.X);
        Hero.rigidBody.Velocity = crawls ? Footing.Along(Hero.groundElevation, Hero.movementDirection.X) * Speed * Hurry : Vector2.Zero;
    }

    public void ClimbOut() => Done(new OutOfVent(Hero, entrance));

    protected override void End(bool isCutOff)
    {
        Hero.Animator.On = true;
        Hero.Animator.Set(CrouchWalk, false);
        Hero.maxSpeed = PlayerControl.UsualSpeed;
    }
}
