namespace Velbrand;

/// <summary>The hero steps up to a loose thing, hooks it with his umbrella and hurls it at a guard.</summary>
internal sealed class Hurling(PlayerControl hero, Swingable thing, EnemyPatrol guard) : Deed(hero)
{
    private const float Beside = 2.5f, StepTime = 0.5f, SwingTime = 1.4f;

    public override Allows Allows => Allows.Stagger | Allows.KnockDown | Allows.Bite;

    public override void Begin()
    {
        Hero.TargtedEnemy = guard.Node;
        Hero.LeaveSneaking();
        Hero.SetVelocityZero();
        Play("UmbrellaSwing");
        float x = thing.Node.Place.X + (guard.Node.Place.X >= Hero.Node.Place.X ? -Beside : Beside);
        Carry(Hero.Node.Position with { X = x }, StepTime, () => Hero.CheckAndFlip(guard.Node.Place.X - Hero.Node.Place.X));
        Run(Swing());
    }

    private IEnumerator<Wait> Swing()
    {
        yield return SwingTime;
        thing.Launch(guard, 100, Hero.IsFacingRight ? -1000 : 1000);
    }
}
