namespace Velbrand;

/// <summary>The hero stands, walks or sneaks, and is free for anything else.</summary>
internal sealed class OnFoot(PlayerControl hero) : Deed(hero)
{
    public override Allows Allows => Allows.Everything;

    public override void Step() => Hero.UpdateWalk();
}
