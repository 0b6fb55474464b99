/*
 * Turns the hero to the victim and carries him up to it in Begin; the victim dies in AfterLanding.
 */
namespace Velbrand;

/// <summary>The hero strikes a story character, who does not fight back.</summary>
internal sealed class StrikingInStory(PlayerControl hero, NarrativeEnemyBehaviour victim) : Stab(hero)
{
    public override void Begin()
    {
        base.Begin();
        Play("KnifeGroundAttack");
        Hero.CheckAndFlip(victim.Node.Place.X - Hero.Node.Place.X);
        // Ahead follows his facing, so he turns first: facing right, a victim at X 10 puts him at
        // 8.
        Carry(Hero.Node.Position with { X = victim.Node.Place.X - 2 * Hero.Ahead }, 0.3f);
        PlayerControl.PlayBlow("sfx_stealth_kill");
        PlayerControl.Report("knife_usage");
    }

    protected override void AfterLanding()
    {
        victim.Die();
        base.AfterLanding();
    }
}
