namespace Velbrand;

/// <summary>A saw blade that cuts everybody who touches it in two.</summary>
public sealed class SawBlade : Component, IHarmful
{
    public override void TouchBegan(in Contact contact)
    {
        Cut(contact.Hero());
        if (contact.Runner() is { } runner)
            runner.CheckAndDie(new(runner.GetPlayerLifes()) { Effect = EffectType.kSawBlade, Clip = "LaserDeath" });
    }

    /// <summary>Lucky armour may have made the blade miss, but does not carry the hero through.</summary>
    public override void TouchStayed(in Contact contact) => Cut(contact.Hero());

    private static void Cut(PlayerControl? hero)
    {
        if (hero is { isDead: false, skipHealthDeduction: false })
            hero.CheckAndDie(new(hero.GetPlayerLifes()) { Effect = EffectType.kSawBlade, Clip = "LaserDeath" });
    }
}
