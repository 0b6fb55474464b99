namespace Velbrand;

/// <summary>Stepping on this plate brings the hammer down.</summary>
public sealed class HammerPlatform : Component, IHarmful
{
    public HammerTrap? trap;

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Hero() is { isDead: false })
            trap?.HitHammer();
    }
}
