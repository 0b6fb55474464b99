namespace Velbrand;

/// <summary>
/// Holds the sources that are not tied to a place, in four pools, and survives every change of scene. At each change it brings
/// the clips of the new scene.
/// </summary>
public sealed class AudioSources : Component
{
    private const string ObjectName = "AudioSource";

    /// <summary>Each sound leaves room for several at once; without this the mix would be too soft for a small loudspeaker.</summary>
    private const float Loudness = 1.5f;

    [ThreadStatic] private static AudioSources? mInstance;

    public List<SoundSource> uiAudio = [];
    public List<SoundSource> ambienceAudio = [];
    /// <summary>0 main track, 1 sneaking, 2 combat and rescue.</summary>
    public List<SoundSource> music = [];
    /// <summary>Grows with the number of effects that play at once.</summary>
    public List<SoundSource> sfxAudio = [];

    /// <summary>The holder of the running world: that of the scene, or one made now.</summary>
    public static AudioSources Instance
    {
        get
        {
            if (mInstance is not { Gone: false } || !ReferenceEquals(mInstance.World, World.Current))
                mInstance = World.Current.Find(ObjectName)?.Get<AudioSources>() ?? new Node(ObjectName).Add<AudioSources>();
            if (mInstance.uiAudio.Count == 0)
                mInstance.AddDefaultAudioSources();
            return mInstance;
        }
    }

    public void AddDefaultAudioSources()
    {
        Fill(uiAudio, 3);
        Fill(ambienceAudio, 3);
        Fill(sfxAudio, 1);
        Fill(music, 3);
        foreach (SoundSource source in ambienceAudio.Concat(music))
            source.Behind = true;
    }

    /// <summary>The first silent source of a pool; when all play, the pool gets one more.</summary>
    public SoundSource GetAudioSource(List<SoundSource> pool)
    {
        foreach (SoundSource source in pool)
            if (!source.IsPlaying)
                return source;
        Fill(pool, 1);
        return pool[^1];
    }

    public override void Created()
    {
        World.Mixer.Volume = Loudness;
        LoadCommonAudioData();
        Node.Persist();
        SoundManager.Instance.LoadAudioClipToList("Logo");
        // The scene that is open already has raised no event.
        LoadClipsOf(World.Scenes.Active.Name);
    }

    public override void Enabled() => World.Scenes.ActiveChanged += LoadUnloadSceneAudioData;

    public override void Disabled() => World.Scenes.ActiveChanged -= LoadUnloadSceneAudioData;

    public void LoadCommonAudioData() => SoundManager.Instance.LoadAudioClipToList(["sfx_button_tap", "digital_typing_loop"]);

    public void UnloadPreviousAudioData(string? sceneName)
    {
        SoundManager.Instance.RemoveAllAudioClipsFromList();
        LoadCommonAudioData();
    }

    public void LoadUnloadSceneAudioData(Scene? previous, Scene next)
    {
        if (!ReferenceEquals(previous, next))
            LoadSceneSpecificAudioData(next.Name);
    }

    /// <summary>Replaces the clips in memory by those of a scene.</summary>
    public void LoadSceneSpecificAudioData(string? sceneName)
    {
        UnloadPreviousAudioData(sceneName);
        LoadClipsOf(sceneName);
    }

    private static void LoadClipsOf(string? sceneName)
    {
        if (sceneName == SceneNames.Mission)
            SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        else
            SoundManager.Instance.LoadAudioClipToList(ClipsOf(sceneName));
    }

    private static string[] ClipsOf(string? sceneName) => sceneName switch
    {
        SceneNames.LevelMap => ["music_levelmap"],
        SceneNames.MainMenu => ["music_main_menu"],
        SceneNames.BaseBuilder =>
            ["music_basebuilder", "sfx_room_placement", "sfx_room_selection", "sfx_object_movement", "sfx_basebuilder_ambience"],
        SceneNames.TailorShopSequence => ["music_velbrand_intro"],
        _ => [],
    };

    private void Fill(List<SoundSource> pool, int count)
    {
        for (int i = 0; i < count; i++)
            pool.Add(Node.Add<SoundSource>());
    }
}
