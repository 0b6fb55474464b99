namespace Velbrand;

/// <summary>Whoever touches it is cut in two.</summary>
public sealed class SawBlade : Component
{
    public override void TouchBegan(in Contact contact)
    {
        if (contact.Hero() is { } hero)
            hero.CheckAndDie(new(hero.GetPlayerLifes()) { Effect = EffectType.kSawBlade, Clip = "LaserDeath" });
        else if (contact.Runner() is { } runner)
            runner.CheckAndDie(new(runner.GetPlayerLifes()) { Effect = EffectType.kSawBlade, Clip = "LaserDeath" });
    }
}
