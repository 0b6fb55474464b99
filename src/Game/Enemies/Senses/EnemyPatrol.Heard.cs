namespace Velbrand;

// What is heard of him while nobody fights: his steps, and his voice whenever he changes his mind.
public sealed partial class EnemyPatrol
{
    private const float Earshot = 40;

    private SoundSource? soles;

    /// <summary>For clips: a foot comes down. It is heard from his side, the softer the farther he is from the hero.</summary>
    public void PlayStepSound()
    {
        if (!isVisible || player is not { } hero)
            return;
        float nearness = 1 - Vector2.Distance(hero.Node.Place, Node.Place) / Earshot;
        if (nearness <= 0)
            return;
        soles ??= Node.Add<SoundSource>();
        soles.PlaceMix = 0.6f;
        SoundManager.Instance.PlaySound(soles, "sfx_enemy_step", cacheClip: false, isLoop: false, Sound.PitchWithin(0.08f), nearness, uniqueLoop: false);
    }

    private void Mutter(string sound)
    {
        if (isVisible && !IsDog && !IsBoss)
            Sound.Play(sound, Sound.PitchWithin(0.1f));
    }
}
