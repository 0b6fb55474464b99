namespace Velbrand;

/// <summary>Whoever touches it is cut in two.</summary>
public sealed class SawBlade : Component
{
    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other is not BoxCollider || contact.Other.Node.Tag != Tags.Player)
            return;
        if (HammerTrap.Victim(contact) is { } hero)
            hero.CheckAndDie(hero.GetPlayerLifes(), 0, false, "LaserDeath", null, false, EffectType.kSawBlade, false, false, 0, false);
        else if (contact.Other.Node.GetAbove<QVPlayerControl>() is { } runner)
            runner.CheckAndDie(runner.GetPlayerLifes(), 0, false, "LaserDeath", null, false, EffectType.kSawBlade, false, false, 0, false);
    }
}
