namespace Velbrand;

// Sounds of a place.
public sealed partial class SoundManager
{
    /// <summary>Plays a loop that belongs to the scenery: the logic pause holds it.</summary>
    public void PlaySoundAmbientLoop(SoundSource audioSource, string key, bool cacheClip, float pitch, float volume)
    {
        if (LevelManager.Instance?.environmentalObjectsHandler is { } scenery && !scenery.ambientSounds.Contains(audioSource))
            scenery.ambientSounds.Add(audioSource);
        PlaySound(audioSource, key, cacheClip, isLoop: true, pitch, volume, uniqueLoop: false);
    }

    public void PlaySoundAmbientLoop(List<SoundSource> pool, string key, bool cacheClip, float pitch, float volume) =>
        PlaySoundAmbientLoop(AudioSources.Instance.GetAudioSource(pool), key, cacheClip, pitch, volume);
}
