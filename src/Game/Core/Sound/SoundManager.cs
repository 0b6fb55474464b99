namespace Velbrand;

/// <summary>
/// Plays, stops, pauses and mutes all sounds of the game, by the names of their clips. Callers choose a source or a pool of
/// <see cref="AudioSources"/>. The manager remembers the sources that it has used, to mute them and to stop them by name.
/// </summary>
public sealed partial class SoundManager
{
    /// <summary>Resource folder of every clip.</summary>
    public const string Path = "Audio/";

    [ThreadStatic] private static SoundManager? gSoundManager;

    private readonly World world = World.Current;

    // Names of the loops that were started, and every source that was used. The sources of old scenes are forgotten, because each
    // would keep its whole scene in memory.
    private readonly HashSet<string> loops = [];
    private readonly Holders holders = new("the sound");
    private readonly List<SoundSource> loopedSounds = [], music = [], sounds = [];

    /// <summary>The loops that go on when the last holder has gone. Others may wait for the world.</summary>
    private readonly List<SoundSource> held = [];

    /// <summary>The last frame in which each effect began, and how often it did there.</summary>
    private readonly Dictionary<string, (long Frame, int Times)> atOnce = [];

    private SoundManager()
    {
    }

    /// <summary>The manager of the running world, created on first use.</summary>
    public static SoundManager Instance
    {
        get
        {
            if (!ReferenceEquals(gSoundManager?.world, World.Current))
                gSoundManager = new();
            return gSoundManager!;
        }
    }

    /// <summary>Silences interface, effects and ambience without stopping them.</summary>
    public bool SoundMute
    {
        get;
        set
        {
            field = value;
            MuteUnMuteSound();
        }
    }

    public bool MusicMute
    {
        get;
        set
        {
            field = value;
            MuteUnMuteMusic();
        }
    }

    /// <summary>A scene change is running: effects wait for the next scene.</summary>
    internal bool IsSceneChanging { get; set; }

    public void MuteUnMuteSound() => Mute(sounds, SoundMute);

    public void MuteUnMuteMusic() => Mute(music, MusicMute);

    /// <summary>Counts an effect that begins. Returns how often it has already begun in this frame.</summary>
    internal int CountAtOnce(string name)
    {
        long now = world.Time.Frame;
        int before = atOnce.TryGetValue(name, out var last) && last.Frame == now ? last.Times : 0;
        atOnce[name] = (now, before + 1);
        return before;
    }

    private static void Mute(List<SoundSource> sources, bool mute)
    {
        foreach (SoundSource source in Living(sources))
            source.Mute = mute;
    }

    private static void Remember(List<SoundSource> sources, SoundSource source)
    {
        if (!sources.Contains(source))
            Living(sources).Add(source);
    }

    private static List<SoundSource> Living(List<SoundSource> sources)
    {
        sources.RemoveAll(static s => s.Gone);
        return sources;
    }
}
