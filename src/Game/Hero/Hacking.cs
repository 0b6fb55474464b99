namespace Velbrand;

/// <summary>The hero works at a computer: he walks up to it, turns his back to the camera and types. An attack on him ends it.</summary>
internal sealed class Hacking(PlayerControl hero, SecurityRoom computer) : Deed(hero)
{
    /// <summary>Seconds that the step back from the computer takes.</summary>
    private const float StepBack = 0.5f;

    public SecurityRoom Computer => computer;

    public override Allows Allows => Allows.Stagger | Allows.KnockDown | Allows.Turn;

    /// <summary>The hero has reached the computer.</summary>
    public void Type()
    {
        Sound.Play("sfx_hacking");
        Controls.Take(this);
        Hero.UseHands(computer.isSideComputer ? 1 : 0);
        if (computer.eventSource?.Node.Get<BoxCollider>() is { } zone)
            Hero.IsFacingRight = zone.Bounds.Centre.X > Hero.Node.Place.X;
    }

    public void Finish() => Done();

    protected override void End(bool isCutOff)
    {
        Hero.BeIdle();
        Hero.Animator.Set("Hacking", false);
        if (isCutOff)
            computer.InterruptHack();
        if (Hero.deed is not OnFoot)
            Hero.ReturnToDepth();
        else if (MathF.Abs(Hero.Node.Position.Z - Hero.playerZvalue) > 0.1f)
            Hero.GoToPosition(Hero.Node.Position with { Z = Hero.playerZvalue }, isCutOff ? null : Hero.HackCompleted, StepBack, canPlayerAccess: true);
    }
}
