/*
 * Holds and restarts three lists that other code fills: each AnimationParticleReporter adds
 * animators and particles in its first frame, and the sound manager adds ambient loops. OnEnable
 * subscribes to the time manager, whose events then call HandlePause and HandleResume. A separate
 * list serves RememberLoops and PlayLoopsAgain, which belong together in that order and do not
 * depend on the logic pause.
 */
namespace Velbrand;

/// <summary>The scenery of a mission that stands still while the logic pause is on: ambient loops, animations and particles.</summary>
public sealed class EnvironmentalObjectsHandler
{
    public List<SoundSource> ambientSounds = [];
    public List<Animator> animators = [];
    public List<Particles> particleSystems = [];

    private readonly List<SoundSource> stilled = [];
    private TimeManager? time;

    public void OnEnable()
    {
        // Unsubscribes first, so that enabling twice does not leave two handlers on each event.
        OnDisable();
        time = GameManager.Instance.timeManager;
        time.OnPause += HandlePause;
        time.OnResume += HandleResume;
    }

    public void OnDisable()
    {
        if (time is null)
            return;
        time.OnPause -= HandlePause;
        time.OnResume -= HandleResume;
        time = null;
    }

    /// <summary>Before everything falls silent: computers, lasers and the like hum again when the hero is revived.</summary>
    public void RememberLoops()
    {
        stilled.Clear();
        foreach (SoundSource source in World.Current.FindAll<SoundSource>())
            if (source is { Loop: true, IsPlaying: true } && source.Node.Get<AudioSources>() is null)
                stilled.Add(source);
    }

    public void PlayLoopsAgain()
    {
        foreach (SoundSource source in stilled)
            if (source is { Gone: false, IsPlaying: false })
                source.Play();
        // Emptied after use: a second call without RememberLoops in between starts nothing.
        stilled.Clear();
    }

    /// <summary>
    /// Entries stay listed when their object is gone, so each is checked before it is touched.
    /// </summary>
    public void HandlePause()
    {
        foreach (SoundSource sound in ambientSounds)
            if (!sound.Gone)
                sound.Pause();
        foreach (Particles particles in particleSystems)
            if (!particles.Gone)
                particles.Pause();
        SetSpeed(0);
    }

    public void HandleResume()
    {
        foreach (SoundSource sound in ambientSounds)
            if (!sound.Gone)
                sound.Resume();
        foreach (Particles particles in particleSystems)
            if (!particles.Gone)
                particles.Resume();
        SetSpeed(1);
    }

    /// <summary>
    /// Resuming gives speed 1, whatever an animator had before the pause.
    /// </summary>
    private void SetSpeed(float speed)
    {
        foreach (Animator animator in animators)
            if (!animator.Gone)
                animator.Speed = speed;
    }
}
