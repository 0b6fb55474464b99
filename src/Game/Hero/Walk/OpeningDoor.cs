namespace Velbrand;

/// <summary>The hero pushes a door open, and does nothing else until it is.</summary>
internal sealed class OpeningDoor(PlayerControl hero) : Deed(hero)
{
    public override Allows Allows => Allows.Stagger | Allows.KnockDown;

    public override void Begin() => Play("OpenDoor");

    protected override void End(bool isCutOff)
    {
        if (!isCutOff)
            Hero.BeIdle();
    }
}
