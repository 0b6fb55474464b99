/*
 * Gives the hero two sound sources and keeps his step loop going from the physics step. The body's
 * source also plays single sounds such as the landing, so the steps start only when it is silent.
 */
namespace Velbrand;

// What is heard of the hero: his body, his voice, his steps.
public sealed partial class QVPlayerControl
{
    private const string StepsInDuct = "sfx_footsteps_tunnel_loop";

    private SoundSource? physicalAudio, vocalAudio;

    public string footsteps = "sfx_footsteps_loop_hard";

    private void SetupAudioSources()
    {
        physicalAudio = Node.GetOrAdd<SoundSource>();
        vocalAudio = Node.Add<SoundSource>();
        (physicalAudio.PlaceMix, physicalAudio.Priority) = (0.4f, 64);
        (vocalAudio.PlaceMix, vocalAudio.Priority) = (0.4f, 65);
    }

    private void PlaySteps()
    {
        const float walks = 1;
        if (!isGrounded || IsJumping || MathF.Abs(velocity.X) < walks)
            StopSteps();
        else if (physicalAudio is { IsPlaying: false })
            Sound.Play(physicalAudio, IsInAirVent ? StepsInDuct : footsteps, Sound.PitchWithin(0.1f));
    }

    private void StopSteps()
    {
        // Stops the source only if it plays a step loop; a landing or shot sound is left to
        // finish.
        if (physicalAudio is { IsPlaying: true, Clip.Name: var clip } && (clip == footsteps || clip == StepsInDuct))
            SoundManager.Instance.Stop(physicalAudio);
    }
}
