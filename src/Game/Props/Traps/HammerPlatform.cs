namespace Velbrand;

/// <summary>Who steps on this plate brings the hammer down.</summary>
public sealed class HammerPlatform : Component
{
    public HammerTrap? trap;

    public override void TouchBegan(in Contact contact)
    {
        if (HammerTrap.Victim(contact) is not null)
            trap?.HitHammer();
    }
}
