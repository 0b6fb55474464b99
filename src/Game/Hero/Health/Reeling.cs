namespace Velbrand;

/// <summary>A heavy guard has hit the hero: he reels, or is kicked down and rises, all in one clip.</summary>
internal sealed class Reeling(PlayerControl hero, string clip) : Deed(hero)
{
    private const string Punch = "OslanPunchImpact", Rise = "RiseAfterKick";

    /// <summary>A punch leaves the hero on his feet.</summary>
    public bool IsThrownDown => clip != Punch;

    public override Allows Allows => IsThrownDown ? Allows.Nothing : Allows.KnockDown;

    public override void Begin()
    {
        Hero.TurnIndicator?.Active = false;
        Play(clip);
    }

    public void Finish() => Done();

    protected override bool Shows(string state) => base.Shows(state) || state == Rise;

    protected override void End(bool isCutOff)
    {
        if (!isCutOff)
            Hero.BeIdle();
    }
}
