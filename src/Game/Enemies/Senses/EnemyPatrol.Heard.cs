namespace Velbrand;

// What the player hears of a guard while nobody fights: steps, and a word whenever the guard notices something or gives up.
public sealed partial class EnemyPatrol
{
    private const float Earshot = 40;

    private SoundSource? soles;

    /// <summary>Called by clips when a foot comes down. The sound comes from the guard's side, and is softer far from the hero.</summary>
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
