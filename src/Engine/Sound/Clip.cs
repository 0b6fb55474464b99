namespace Velbrand.Engine;

/// <summary>
/// A sound of the game. It knows its name and length from the start; its samples come with the first play at the latest,
/// or earlier through <see cref="Load"/>. A clip with several takes sounds a little different each time.
/// </summary>
public sealed class Clip
{
    private readonly Func<Stream>? open;
    private volatile Recording[]? takes;

    internal Clip(string name, SoundFile.Head head, Func<Stream> open)
    {
        (Name, this.open, Preloads) = (name, open, head.Preload);
        Length = (float)head.Frames / Mixer.Rate;
        if (Preloads)
            Load();
    }

    /// <summary>A clip made from samples at hand.</summary>
    public Clip(string name, params Recording[] takes)
    {
        (Name, this.takes) = (name, takes);
        Length = (float)takes[0].Frames / Mixer.Rate;
        Preloads = true;
    }

    /// <summary>The bare name, without folder.</summary>
    public string Name { get; }

    /// <summary>Seconds at its own pitch.</summary>
    public float Length { get; }

    /// <summary>Whether its samples come with the clip and stay.</summary>
    public bool Preloads { get; }

    public bool IsLoaded => takes is not null;

    /// <summary>Reads the samples unless they are there. May be called on any thread.</summary>
    public void Load()
    {
        if (takes is null)
            takes = Read();
    }

    /// <summary>Gives the memory back. What plays goes on to its end, the next play reads the samples again.</summary>
    public void Release()
    {
        if (open is not null)
            takes = null;
    }

    /// <summary>One of the takes.</summary>
    internal Recording Pick(Random random)
    {
        Recording[] all = takes ??= Read();
        return all[all.Length == 1 ? 0 : random.Next(all.Length)];
    }

    private Recording[] Read()
    {
        try
        {
            using Stream file = open!();
            return SoundFile.ReadTakes(file);
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Write($"the sound \"{Name}\" cannot be read and stays silent: {fault.Message}");
            return [Recording.Plain(new short[(int)(Length * Mixer.Rate)], 1)];
        }
    }

    public override string ToString() => Name;
}
