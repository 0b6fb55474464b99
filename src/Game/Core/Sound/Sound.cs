namespace Velbrand;

/// <summary>The short way to an effect. <see cref="SoundManager"/> also knows music and the sounds of the scenery.</summary>
internal static class Sound
{
    /// <summary>Seconds in a bar of the music of missions.</summary>
    private const float Bar = 2.5f;

    /// <summary>A slightly different pitch each time, for sounds that are heard often.</summary>
    public static float AnyPitch => PitchWithin(0.15f);

    /// <param name="spread">How far the pitch may be from the usual one, 1.</param>
    public static float PitchWithin(float spread) => 1 - spread + 2 * spread * World.Current.Mixer.Random.NextSingle();

    /// <summary>Plays an effect. Equal effects of the same frame follow one another: together they would only be louder.</summary>
    /// <param name="delay">Seconds.</param>
    public static void Play(string name, float pitch = 1, float volume = 1, float delay = 0)
    {
        if (FindTurn(name, ref delay))
            SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, name, delay, cacheClip: false, isLoop: false, pitch, volume, uniqueLoop: false);
    }

    /// <summary>Repeats an effect until it is stopped by its name. Does nothing while it already plays.</summary>
    public static void Loop(string name) =>
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, name, cacheClip: false, isLoop: true, pitch: 1, volume: 1, uniqueLoop: true);

    /// <summary>Plays an effect on a source, such as a mouth or a gun, and replaces the source's last sound.</summary>
    public static void Play(SoundSource? source, string name, float pitch = 1, float delay = 0)
    {
        if (FindTurn(name, ref delay))
            SoundManager.Instance.PlaySound(source, name, delay, cacheClip: false, isLoop: false, pitch, volume: 1, uniqueLoop: false);
    }

    /// <summary>Ticks in each of the last seconds of a countdown. To be called whenever its time changes.</summary>
    /// <param name="before">Seconds that were left at the last call.</param>
    /// <param name="last">How many seconds tick.</param>
    public static void Tick(float before, float left, float last = 10)
    {
        if (left > 0 && left <= last && MathF.Ceiling(left) < MathF.Ceiling(before))
            Play("sfx_clock_tick");
    }

    /// <summary>Moves music to the place in its bar that the mission's other music has reached.</summary>
    /// <param name="second">How far the other music has played.</param>
    public static void KeepBeat(SoundSource music, float second)
    {
        const float unheard = 0.03f;
        float late = (second % Bar - music.Position % Bar + Bar) % Bar;
        if (late is > unheard and < Bar - unheard)
            music.GoTo(music.Position + late);
    }

    /// <summary>False: enough equal effects begin in this frame.</summary>
    private static bool FindTurn(string name, ref float delay)
    {
        const int most = 4;
        const float apart = 0.045f;
        int before = delay > 0 ? 0 : SoundManager.Instance.CountAtOnce(name);
        delay += before * apart;
        return before < most;
    }
}
