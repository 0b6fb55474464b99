namespace Velbrand;

// What is heard of the hero: his body, his voice, his steps.
public sealed partial class QVPlayerControl
{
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
        bool isWalking = isGrounded && !IsJumping && MathF.Abs(velocity.X) >= walks;
        if (isWalking && physicalAudio is { IsPlaying: false })
            Sound.Play(physicalAudio, IsInAirVent ? "sfx_footsteps_tunnel_loop" : footsteps, Sound.PitchWithin(0.1f));
        else if (!isWalking && physicalAudio is { IsPlaying: true, Clip.Name: var clip } && (clip == footsteps || clip == "sfx_footsteps_tunnel_loop"))
            SoundManager.Instance.Stop(physicalAudio);
    }
}
