namespace Velbrand;

/// <summary>He stands, walks or sneaks: free for whatever comes.</summary>
internal sealed class OnFoot(PlayerControl hero) : Deed(hero)
{
    public override Allows Allows => Allows.Everything;

    public override void Step() => Hero.UpdateWalk();
}
