namespace Velbrand;

// The hero's clothes are on fire: it hurts once a second until he has been out of the flames for a while.
public sealed partial class PlayerControl
{
    private Routine? burning;

    public void ApplyBurn(int dps)
    {
        timeElapsed = 0;
        if (!onFire)
            burning = StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    public IEnumerator<Wait> Burn(int damage, float interval)
    {
        OnFire = true;
        effectsManager?.ShowEffect(EffectType.kBurn, true);
        while (timeElapsed <= GameConstants.BURN_DURATION)
        {
            double before = World.Time.Now;
            CheckAndDie(new(damage) { Effect = EffectType.kBurn, IgnoresArmour = true });
            yield return interval;
            timeElapsed += (float)(World.Time.Now - before);
        }
        effectsManager?.StopEffect(EffectType.kBurn, true);
        OnFire = false;
    }
}
