namespace Velbrand;

/// <summary>What the hero has on him for locks. He carries it, a checkpoint notes it, and it is given back as a whole.</summary>
public struct Carried
{
    public int Keys, Retinas, Documents, Drives;

    /// <summary>Somebody may have changed a save by hand.</summary>
    public readonly Carried Checked => new()
    {
        Keys = Math.Max(0, Keys),
        Retinas = Math.Max(0, Retinas),
        Documents = Math.Max(0, Documents),
        Drives = Math.Max(0, Drives),
    };
}
