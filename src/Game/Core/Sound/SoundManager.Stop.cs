namespace Velbrand;

// Stops, holds and resumes sounds.
public sealed partial class SoundManager
{
    /// <summary>Stops the first source with that clip; a unique loop of that name may start again.</summary>
    public void Stop(string clipName)
    {
        Stop(Using(clip => clip.Name == clipName));
        loops.Remove(clipName);
    }

    public void Stop(Clip clip)
    {
        Stop(Using(c => ReferenceEquals(c, clip)));
        loops.Remove(clip.Name);
    }

    public void Stop(SoundSource? source)
    {
        if (source is { Gone: false })
            source.Stop();
    }

    public void Stop(List<SoundSource> sources)
    {
        for (int i = sources.Count - 1; i >= 0; i--)
            Stop(sources[i]);
    }

    /// <summary>Stops the last effect source that plays a clip of that name.</summary>
    public void StopSFX(string clipName) =>
        Stop(AudioSources.Instance.sfxAudio.FindLast(s => s.IsPlaying && s.Clip?.Name == clipName));

    public void StopAmbientLoop(SoundSource? source) => Stop(source);

    /// <summary>Silences all open scenes; every unique loop may start again.</summary>
    public void StopAllSound()
    {
        foreach (SoundSource source in world.FindAll<SoundSource>())
            source.Stop();
        loops.Clear();
    }

    /// <summary>Stops whatever would never end by itself, music too.</summary>
    internal void StopAllLoops()
    {
        foreach (SoundSource source in world.FindAll<SoundSource>())
            if (source.Loop)
                source.Stop();
        loops.Clear();
    }

    public void Pause(string clipName) => Pause(Using(clip => clip.Name == clipName));

    public void Pause(Clip clip) => Pause(Using(c => ReferenceEquals(c, clip)));

    public void Pause(SoundSource? source)
    {
        if (source is { Gone: false })
            source.Pause();
    }

    public void PauseAllSound()
    {
        foreach (SoundSource source in world.FindAll<SoundSource>())
            source.Pause();
    }

    /// <summary>Silences the mission while a screen lies over it: music and ambience are muted, and loops wait.</summary>
    internal void Hold(object holder)
    {
        holders.Take(holder);
        world.Mixer.HidesBackground = true;
        held.AddRange(Living(loopedSounds).Where(static loop => loop is { IsPlaying: true, IsPaused: false }));
        PauseAllLoops(true);
    }

    internal void Give(object holder)
    {
        holders.Give(holder);
        if (!holders.AreNone)
            return;
        world.Mixer.HidesBackground = false;
        foreach (SoundSource loop in Living(held))
            loop.Resume();
        held.Clear();
    }

    /// <summary>Holds every looping interface, effect and ambience sound, or lets them go on.</summary>
    public void PauseAllLoops(bool status)
    {
        foreach (SoundSource source in Living(loopedSounds))
        {
            if (status)
                source.Pause();
            else
                source.Resume();
        }
    }

    public void Resume(string clipName) => Resume(Using(clip => clip.Name == clipName));

    public void Resume(Clip clip) => Resume(Using(c => ReferenceEquals(c, clip)));

    /// <summary>Resumes a source where it was held. A source that was stopped starts from the beginning.</summary>
    public void Resume(SoundSource? source)
    {
        if (source is not { Gone: false })
            return;
        if (source.Position > 0)
            source.Resume();
        else
            source.Play();
    }

    public void ResumeAllSound()
    {
        foreach (SoundSource source in world.FindAll<SoundSource>())
            Resume(source);
    }

    /// <summary>The first source that has such a clip, sounds before music.</summary>
    private SoundSource? Using(Predicate<Clip> wanted)
    {
        bool Has(SoundSource source) => source.Clip is { } clip && wanted(clip);
        Living(music);
        return Living(sounds).Find(Has) ?? music.Find(Has);
    }
}
