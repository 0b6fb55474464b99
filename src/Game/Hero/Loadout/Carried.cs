namespace Velbrand;

/// <summary>What the hero carries for locks. A checkpoint saves it and gives it back as a whole.</summary>
public struct Carried
{
    public int Keys, Retinas, Documents, Drives;

    /// <summary>A save may have been edited by hand.</summary>
    public readonly Carried Checked => new()
    {
        Keys = Math.Max(0, Keys),
        Retinas = Math.Max(0, Retinas),
        Documents = Math.Max(0, Documents),
        Drives = Math.Max(0, Drives),
    };
}
