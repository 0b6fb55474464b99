namespace Velbrand;

// The hero's clothes are on fire: it hurts once a second until he has been out of the flames for a while.
public sealed partial class QVPlayerControl
{
    private bool onFire;
    /// <summary>Seconds since the last touch of a flame.</summary>
    private float burnTime;

    public bool OnFire => onFire;

    public void ApplyBurn(int dps)
    {
        burnTime = 0;
        if (!onFire && !isDead && !IsInLift)
            StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    private IEnumerator<Wait> Burn(int damage, float interval)
    {
        onFire = true;
        effectsManager?.ShowEffect(EffectType.kBurn, true);
        // Twice for each run through a fire: at once and after a second.
        while (burnTime < GameConstants.BURN_DURATION)
        {
            CheckAndDie(new(damage) { Effect = EffectType.kBurn, IgnoresArmour = true });
            yield return interval;
            burnTime += interval;
        }
        effectsManager?.StopEffect(EffectType.kBurn, true);
        onFire = false;
        CheckAndSetRunState();
    }
}
