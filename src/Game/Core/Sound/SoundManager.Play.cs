namespace Velbrand;

// Plays sounds and music. During a change of scene, effects that do not loop are left out.
public sealed partial class SoundManager
{
    private const float LowestPitch = 0.85f, HighestPitch = 1.15f;
    private const float FadeTime = 0.75f;

    private float ambientVolume = 1;

    /// <summary>Plays on an interface source, also during a scene change. The pitch stays as the source has it.</summary>
    public void PlayUISound(string key, int uiSourceIndex, float volume = 1, float delay = 0, bool isLoop = false)
    {
        if (isLoop)
            loops.Add(key);
        if (Resolve(key, cacheClip: false) is not { } clip)
            return;
        SoundSource source = AudioSources.Instance.uiAudio[uiSourceIndex];
        Prepare(source, clip, isLoop, volume);
        source.Play(delay);
    }

    /// <summary>Plays an effect. One that does not loop is not started while a scene change is running.</summary>
    /// <param name="uniqueLoop">Do nothing when a loop of that name was started and not stopped by name since.</param>
    public void PlaySound(SoundSource? audioSource, Clip? audioClip, bool isLoop, float pitch, float volume, float delay, bool uniqueLoop)
    {
        if (audioClip is null || (isLoop && !loops.Add(audioClip.Name) && uniqueLoop) || audioSource is not { Gone: false })
            return;
        Prepare(audioSource, audioClip, isLoop, volume);
        audioSource.Pitch = Math.Clamp(pitch, LowestPitch, HighestPitch);
        if (isLoop || !IsSceneChanging)
            audioSource.Play(delay);
    }

    public void PlaySound(SoundSource? audioSource, Clip? audioClip, bool isLoop, float pitch, float volume, bool uniqueLoop) =>
        PlaySound(audioSource, audioClip, isLoop, pitch, volume, 0, uniqueLoop);

    public void PlaySound(SoundSource? audioSource, string key, bool cacheClip, bool isLoop, float pitch, float volume, bool uniqueLoop) =>
        PlaySound(audioSource, key, 0, cacheClip, isLoop, pitch, volume, uniqueLoop);

    public void PlaySound(SoundSource? audioSource, string key, float delay, bool cacheClip, bool isLoop, float pitch, float volume,
        bool uniqueLoop) => PlaySound(audioSource, Resolve(key, cacheClip), isLoop, pitch, volume, delay, uniqueLoop);

    public void PlaySound(List<SoundSource> pool, string key, bool cacheClip, bool isLoop, float pitch, float volume, bool uniqueLoop) =>
        PlaySound(pool, key, 0, cacheClip, isLoop, pitch, volume, uniqueLoop);

    public void PlaySound(List<SoundSource> pool, string key, float delay, bool cacheClip, bool isLoop, float pitch, float volume,
        bool uniqueLoop) =>
        PlaySound(AudioSources.Instance.GetAudioSource(pool), key, delay, cacheClip, isLoop, pitch, volume, uniqueLoop);

    /// <param name="musicSourceIndex">0 main track, 1 sneaking, 2 combat and rescue.</param>
    public void PlayMusic(string key, int musicSourceIndex, bool cacheClip = false, float volume = 1, float delay = 0) =>
        PlayMusic(Resolve(key, cacheClip), musicSourceIndex, volume, delay);

    public void PlayMusic(Clip? clip, int musicSourceIndex, float volume, float delay)
    {
        if (clip is null)
            return;
        SoundSource source = AudioSources.Instance.music[musicSourceIndex];
        Remember(music, source);
        (source.Clip, source.Loop, source.Volume, source.Mute) = (clip, true, volume, MusicMute);
        source.Play(delay);
    }

    /// <summary>Plays once and calls back when the clip is over. A routine for the caller to start.</summary>
    public IEnumerator<Wait> PlaySoundCallBack(List<SoundSource> pool, string key, Action? completionHandler, bool cacheClip, bool isLoop,
        float volume)
    {
        if (Resolve(key, cacheClip) is not { } clip)
            yield break;
        PlaySound(AudioSources.Instance.GetAudioSource(pool), clip, isLoop, pitch: 1, volume, uniqueLoop: false);
        yield return clip.Length;
        completionHandler?.Invoke();
    }

    /// <summary>Plays a clip once and repeats it the given number of times. A routine for the caller to start.</summary>
    public IEnumerator<Wait> PlaySoundInLoop(List<SoundSource> pool, string key, int loopCount, bool cacheClip, Action? completionHandler,
        float volume)
    {
        if (Resolve(key, cacheClip) is not { } clip)
            yield break;
        SoundSource source = AudioSources.Instance.GetAudioSource(pool);
        for (int i = 0; i <= loopCount; i++)
        {
            PlaySound(source, clip, isLoop: false, pitch: 1, volume, uniqueLoop: false);
            yield return clip.Length;
        }
        completionHandler?.Invoke();
    }

    /// <summary>Fades an ambience source over to another clip. A routine for the caller to start.</summary>
    public IEnumerator<Wait> AmbientSoundSwitch(string key, int ambienceSourceIndex)
    {
        if (GetClip(key) is not { } clip)
        {
            Log.Write($"AudioClip not found: {key}");
            yield break;
        }
        SoundSource source = AudioSources.Instance.ambienceAudio[ambienceSourceIndex];
        for (float time = 0f; time <= FadeTime;)
        {
            time += world.Time.Delta;
            source.Volume = float.Lerp(ambientVolume, 0, Math.Min(1, time / FadeTime));
            yield return Wait.Frame;
        }

        (source.Clip, source.Loop, source.Mute) = (clip, true, SoundMute);
        Remember(loopedSounds, source);
        Remember(sounds, source);
        source.Play();
        for (float time = 0f; time <= FadeTime;)
        {
            time += world.Time.Delta;
            source.Volume = float.Lerp(0, ambientVolume, Math.Min(1, time / FadeTime));
            yield return Wait.Frame;
        }
        source.Mute = SoundMute;
    }

    public void ChangeAmbientVolumeTo(float volume)
    {
        ambientVolume = Math.Clamp(volume, 0, 1);
        foreach (SoundSource source in AudioSources.Instance.ambienceAudio)
            (source.Volume, source.Mute) = (ambientVolume, SoundMute);
    }

    private void Prepare(SoundSource source, Clip clip, bool isLoop, float volume)
    {
        if (isLoop)
            Remember(loopedSounds, source);
        Remember(sounds, source);
        (source.Clip, source.Loop, source.Volume, source.Mute) = (clip, isLoop, volume, SoundMute);
    }
}
