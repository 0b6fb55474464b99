namespace Velbrand;

/// <summary>Whoever touches it is cut in two.</summary>
public sealed class SawBlade : Component
{
    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other is BoxCollider && contact.Other.Node.Tag == Tags.Player && HammerTrap.Victim(contact) is { } hero)
            hero.CheckAndDie(hero.GetPlayerLifes(), 0, false, "LaserDeath", null, false, EffectType.kSawBlade, false, false, 0, false);
    }
}
