namespace Velbrand;

/// <summary>Somebody has left a weapon lying about. Whoever runs by takes it along.</summary>
public sealed class FoundWeapon : Component
{
    /// <summary>Its code in the catalogue.</summary>
    public string weapon = "";

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Runner() is not { isDead: false } runner)
            return;
        runner.AddWeapon(weapon);
        Node.Active = false;
    }
}
