namespace Velbrand;

/// <summary>The hero's clothes are on fire: it hurts once a second until he has been out of the flames for a while.</summary>
internal sealed class Burning(PlayerControl hero)
{
    private Routine? fire;

    public bool IsOn { get; private set; }

    /// <summary>Seconds since the last touch of a flame.</summary>
    public float Time { get; private set; }

    public void Begin(int damagePerSecond)
    {
        Time = 0;
        if (!IsOn)
            fire = hero.StartRoutine(Burn((int)(damagePerSecond * GameConstants.DPS_INTERVAL)));
    }

    /// <summary>At once: the hero lives again.</summary>
    public void PutOut()
    {
        fire?.Stop();
        IsOn = false;
        hero.effectsManager?.ShowEffect(EffectType.kBurn, false);
    }

    private IEnumerator<Wait> Burn(int damage)
    {
        IsOn = true;
        hero.effectsManager?.ShowEffect(EffectType.kBurn, true);
        while (Time < GameConstants.BURN_DURATION)
        {
            hero.CheckAndDie(new(damage) { Effect = EffectType.kBurn, IgnoresArmour = true });
            yield return GameConstants.DPS_INTERVAL;
            Time += GameConstants.DPS_INTERVAL;
        }
        hero.effectsManager?.StopEffect(EffectType.kBurn, true);
        IsOn = false;
        hero.holdTime = 0;
        hero.CheckAndSetIdleState();
    }
}
