namespace Velbrand;

// What the level itself does to a guard: fire, lasers, doors, falling loads.
public sealed partial class EnemyPatrol
{
    private const int Deadly = 10000;

    /// <summary>Seconds since the guard was last set on fire; null when he does not burn.</summary>
    private float? onFire;

    public bool isBurning => onFire is not null;

    public float timeElapsed => onFire ?? 0;

    public float timeDelta => isBurning ? GameConstants.DPS_INTERVAL : 0;

    /// <param name="dps">Damage a second. A guard who is already burning burns longer, not faster.</param>
    public void ApplyBurn(int dps)
    {
        if (isBurning)
            onFire = 0;
        else if (!isEnemyDied)
            StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    /// <summary>Hurts the guard at every interval. Set on fire again, he burns longer.</summary>
    public IEnumerator<Wait> Burn(int damage, float interval)
    {
        onFire = 0;
        effectsManager?.ShowEffect(EffectType.kBurn, true);
        while (onFire <= GameConstants.BURN_DURATION && !isEnemyDied)
        {
            CheckAndDie(InFire(damage));
            yield return interval;
            onFire += interval;
        }
        effectsManager?.StopEffect(EffectType.kBurn, true);
        onFire = null;
    }

    public void PerformLaserDeath()
    {
        if (isEnemyDied)
            return;
        if (isBurning)
            CheckAndDie(InFire(Deadly));
        else
            ApplyBurn(Deadly);
    }

    /// <summary>The hero opened a door into the guard's face.</summary>
    public void EnemyHitByDoor()
    {
        if (spawnEnemyWalking || isEnemyDied)
            return;
        var wound = new Wound(GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0)
        {
            By = HitBy.Door, FromRight = player is { IsFacingRight: false }, Clip = DeathClip.Plain,
        };
        if (IsDog)
        {
            MoveToDogJumpState(wound);
            return;
        }
        ThrowDown(wound);
        CheckAndDie(wound);
    }

    /// <summary>A load fell on the guard.</summary>
    public void HitByShootProp()
    {
        UpdateHealth(propertiesComponent.lives);
        enemyBehaviour.DeathByShootProp();
    }

    /// <summary>Burnt, the guard sinks down where he stands, whatever the hero holds.</summary>
    private static Wound InFire(int damage) => new(damage) { By = HitBy.Fire, Clip = DeathClip.Plain };

    private void StopBurning()
    {
        // The flames die down for a moment after the guard has stopped burning.
        effectsManager?.ShowEffect(EffectType.kBurn, false);
        onFire = null;
    }
}
