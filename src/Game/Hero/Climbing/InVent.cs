namespace Velbrand;

/// <summary>He crawls through a vent. Nobody sees him there.</summary>
/// <param name="entrance">Where he stood before he climbed in: he comes out at its height.</param>
internal sealed class InVent(PlayerControl hero, Vector3 entrance) : Deed(hero)
{
    public const string CrouchWalk = "CrouchWalk";
    private const float Speed = 6;

    public Vector3 Entrance => entrance;

    public override void Begin()
    {
        Hero.Animator.Set(CrouchWalk, true);
        Hero.Animator.Set(PlayerControl.Speed, 0);
        Hero.maxSpeed = Speed;
    }

    public void ClimbOut() => Done(new OutOfVent(Hero, entrance));

    protected override void End(bool isCutOff)
    {
        Hero.Animator.On = true;
        Hero.Animator.Set(CrouchWalk, false);
        Hero.maxSpeed = PlayerControl.WalkSpeed;
    }
}
