namespace Velbrand;

// The hero's clothes are on fire: it hurts once a second until he has been out of the flames for a while.
public sealed partial class QVPlayerControl
{
    private bool onFire;
    private double outOfFlames;

    public bool OnFire => onFire;

    public void ApplyBurn(int dps)
    {
        outOfFlames = World.Time.Now + GameConstants.BURN_DURATION;
        if (!onFire && !isDead && !IsInLift)
            StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    private IEnumerator<Wait> Burn(int damage, float interval)
    {
        onFire = true;
        effectsManager?.ShowEffect(EffectType.kBurn, true);
        while (World.Time.Now <= outOfFlames)
        {
            CheckAndDie(new(damage) { Effect = EffectType.kBurn, IgnoresArmour = true });
            yield return interval;
        }
        effectsManager?.StopEffect(EffectType.kBurn, true);
        onFire = false;
        CheckAndSetRunState();
    }
}
