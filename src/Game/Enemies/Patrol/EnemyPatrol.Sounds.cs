namespace Velbrand;

// What the player hears of a guard while nobody fights: steps, and a word whenever the guard notices something or gives up.
public sealed partial class EnemyPatrol
{
    private const float Earshot = 40;

    private readonly Hit[] underfoot = new Hit[16];
    private SoundSource? soles;

    /// <summary>Once the mission's result covers the guard, he is silent: nobody could tell who paces up and down there.</summary>
    private bool IsHeard => isVisible && LevelManager.Instance is not { missionCompleted: true };

    /// <summary>Called by clips when a foot comes down. The sound comes from the guard's side, and is softer far from the hero.</summary>
    public void PlayStepSound()
    {
        if (!IsHeard || player is not { } hero)
            return;
        float nearness = 1 - Vector2.Distance(hero.Node.Place, Node.Place) / Earshot;
        if (nearness <= 0)
            return;
        soles ??= Node.Add<SoundSource>();
        soles.PlaceMix = 0.6f;
        SoundManager.Instance.PlaySound(soles, Boot(), cacheClip: false, isLoop: false, Sound.PitchWithin(0.08f), nearness, uniqueLoop: false);
    }

    /// <summary>The sound of a boot on the ground where the guard stands.</summary>
    private string Boot()
    {
        int count = World.Physics.Find(Probe.Point(Node.Place + Vector2.UnitY), Layers.Trigger, underfoot);
        foreach (ref Hit zone in underfoot.AsSpan(0, count))
            if (zone.Node.Get<FootstepsSFX>() is { } ground)
                return ground.surfaceType == FootstepSFXType.Snow ? "sfx_enemy_step_snow" : "sfx_enemy_step_soft";
        return "sfx_enemy_step";
    }

    private void Mutter(string sound)
    {
        if (IsHeard && !IsDog && !IsBoss && HasBreath)
            Sound.Play(sound, Sound.PitchWithin(0.1f));
    }
}
