namespace Velbrand;

/// <summary>A weapon in an open case. The hero takes it as he runs by.</summary>
public sealed class FoundWeapon : Component
{
    /// <summary>The weapon's code in the catalogue.</summary>
    public string weapon = "";

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Runner() is not { isDead: false } runner)
            return;
        runner.AddWeapon(weapon);
        Node.Active = false;
    }
}
