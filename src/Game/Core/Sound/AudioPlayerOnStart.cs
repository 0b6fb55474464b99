namespace Velbrand;

/// <summary>Plays a clip on the source of its object as soon as the object comes to life, and whenever it comes back.</summary>
public sealed class AudioPlayerOnStart : Component
{
    public string clipName = "";
    public float pitch = 1;
    public float volume = 1;
    /// <summary>Part of the scenery: it loops, and the logic pause holds it.</summary>
    public bool isLoop = true;

    private bool hasStarted;

    public override void Enabled()
    {
        if (hasStarted)
            Play();
    }

    public override void FirstFrame()
    {
        hasStarted = true;
        Play();
    }

    private void Play()
    {
        if (Node.Get<SoundSource>() is not { } source)
            return;
        if (isLoop)
            SoundManager.Instance.PlaySoundAmbientLoop(source, clipName, false, pitch, volume);
        else
            SoundManager.Instance.PlaySound(source, clipName, cacheClip: false, isLoop: false, pitch, volume, uniqueLoop: false);
    }
}
