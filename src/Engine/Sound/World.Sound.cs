namespace Velbrand.Engine;

// What is heard.
public sealed partial class World
{
    public Mixer Mixer { get; } = new();

    /// <summary>The sounds that ship with the game; documents name them by path.</summary>
    public ClipLibrary Clips
    {
        get;
        set
        {
            field = value;
            Resources.Read<Clip>(value.Find);
        }
    } = ClipLibrary.Empty;

    /// <summary>Without a device no samples are read, but every sound must still end in time.</summary>
    private void LetSoundsPass(float seconds)
    {
        if (!Mixer.IsPulled)
            Mixer.Skip(seconds);
    }
}
