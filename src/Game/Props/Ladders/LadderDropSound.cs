namespace Velbrand;

/// <summary>Makes the sound of a ladder that drops.</summary>
public sealed class LadderDropSound : Component
{
    public void PlayLadderDropSound() => Sound.Play("sfx_ladder_drop", volume: 0.6f);
}
