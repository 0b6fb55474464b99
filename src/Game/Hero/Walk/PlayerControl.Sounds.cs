/*
 * Two sources share the work: the physical one carries body sounds, climbing and the step loop,
 * the vocal one the cries. PlaySteps is meant to be called repeatedly: it first ends a loop that
 * no longer fits, then starts the one StepsNow picks, with stepsSoundPlaying remembering in
 * between that a loop was begun.
 */
namespace Velbrand;

// What is heard of the hero: his body, his voice, his steps.
public sealed partial class PlayerControl
{
    private const string LadderSteps = "sfx_ladder_loop", TunnelSteps = "sfx_footsteps_tunnel_loop";

    /// <summary>The hero's steps on the floor that he walks on, and those while he pushes a crate.</summary>
    public string footsteps = "sfx_footsteps_loop_hard", footstepsPushing = "sfx_footsteps_pushing_loop_hard";

    private bool stepsSoundPlaying;

    internal void PlayBodySound(string name) => Sound.Play(physicalAudio, name);

    internal void PlayClimbSound(float delay) => Sound.Play(physicalAudio, "sfx_hero_climb", Sound.AnyPitch, delay);

    private void Cry(string name) => Sound.Play(vocalAudio, name, Sound.AnyPitch);

    private void SetupAudioSources()
    {
        // The body may take a source the node already has; the voice gets an added one, so a cry
        // does not compete with the body for the same source.
        physicalAudio ??= Node.GetOrAdd<SoundSource>();
        vocalAudio ??= Node.Add<SoundSource>();
        (physicalAudio.PlaceMix, physicalAudio.Priority) = (0.4f, 64);
        (vocalAudio.PlaceMix, vocalAudio.Priority) = (0.4f, 65);
    }

    private void PlaySteps()
    {
        Vector2 speed = rigidBody.Velocity;
        if (stepsSoundPlaying)
        {
            bool stands = isInLadder ? speed.Y == 0 : speed.X == 0 || velocity == Vector3.Zero;
            if (stands)
            {
                // Another body sound may have taken the source since, and is left to play out.
                if (IsStep(physicalAudio?.Clip?.Name))
                    StopSteps();
                return;
            }
            if (isClinging || IsPlayerHidden)
            {
                StopSteps();
                return;
            }
        }
        // Waits until the source is silent, so steps do not cut off a landing.
        if (speed != Vector2.Zero && physicalAudio is { IsPlaying: false } && StepsNow() is { } steps)
        {
            stepsSoundPlaying = true;
            Sound.Play(physicalAudio, steps, Sound.PitchWithin(0.1f));
        }
    }

    private bool IsStep(string? clip) =>
        clip is not null && (isInLadder ? clip == LadderSteps : clip == footsteps || clip == footstepsPushing || clip == TunnelSteps);

    private string? StepsNow()
    {
        if (IsJumping || deed is Dashing || isSneakWalking || isClinging || inStealthAttackPose)
            return null;
        if (isInLadder && velocity.X == 0)
            return LadderSteps;
        // Against a wall the body can have speed while the hero hardly advances: at 0.4 no loop
        // starts.
        if (!isGrounded || MathF.Abs(velocity.X) < 1)
            return null;
        return inAirVent ? TunnelSteps : isInBoxMovingMode ? footstepsPushing : footsteps;
    }

    private void StopSteps()
    {
        stepsSoundPlaying = false;
        SoundManager.Instance.Stop(physicalAudio);
    }
}
