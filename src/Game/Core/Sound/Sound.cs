namespace Velbrand;

/// <summary>The short way to an effect that sounds once. <see cref="SoundManager"/> also knows loops, music and other sources.</summary>
internal static class Sound
{
    /// <summary>So that what is heard often does not sound alike.</summary>
    public static float AnyPitch => 0.85f + 0.3f * World.Current.Random.NextSingle();

    /// <param name="delay">Seconds.</param>
    public static void Play(string name, float pitch = 1, float volume = 1, float delay = 0) =>
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, name, delay, cacheClip: false, isLoop: false, pitch, volume, uniqueLoop: false);
}
