/*
 * Plays the sounds of the hero's body on his own audio source, physicalAudio, and stops the second
 * music source when sneaking music must end.
 */
namespace Velbrand;

// What is heard of his body.
public sealed partial class PlayerControl
{
    internal void PlayBodySound(string name) => SoundManager.Instance.PlaySound(physicalAudio, name, false, false, 1, 1, false);

    internal void PlayClimbSound(float delay) =>
        SoundManager.Instance.PlaySound(physicalAudio, "sfx_hero_climb", delay, false, false, Sound.AnyPitch, 1, false);

    private static void StopSneakMusic() => SoundManager.Instance.Stop(AudioSources.Instance.music[1]);
}
