namespace Velbrand;

/// <summary>Makes the sound of a ladder that drops.</summary>
public sealed class LadderDropSound : Component
{
    public void PlayLadderDropSound() =>
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, "sfx_ladder_drop", true, false, 1, 0.6f, false);
}
