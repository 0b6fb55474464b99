namespace Velbrand;

// What the level itself does to him: fire, lasers, doors, falling loads.
public sealed partial class EnemyPatrol
{
    private const int Deadly = 10000;

    /// <param name="dps">Damage a second. Whoever burns already goes on burning, only longer.</param>
    public void ApplyBurn(int dps)
    {
        timeElapsed = 0;
        if (!isBurning && !isEnemyDied)
            StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    public void PerformLaserDeath()
    {
        if (isEnemyDied)
            return;
        if (isBurning)
            CheckAndDie(null, false, Deadly, 0);
        else
            ApplyBurn(Deadly);
    }

    /// <summary>The hero opened a door into his face.</summary>
    public void EnemyHitByDoor()
    {
        if (spawnEnemyWalking || isEnemyDied)
            return;
        int damage = GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0;
        isDoorHit = true;
        if (IsDog)
        {
            MoveToDogJumpState(damage);
        }
        else
        {
            FallDown(0, 0);
            enemyFalldownTurns--;
            CheckAndDie("Die", false, damage, 0);
        }
        player?.playerKickedEnemy = false;
        isDoorHit = false;
    }

    /// <summary>A load came down on him.</summary>
    public void HitByShootProp()
    {
        UpdateHealth(propertiesComponent.lives);
        enemyBehaviour.DeathByShootProp();
    }

    /// <summary>His fall has ended: he leans on his hands, or lies until his turn.</summary>
    public void EnemyFallDownComplete()
    {
        if (isCufflinkMineFalldown || isEnemyDied)
            return;
        if (isFalldownFromStab)
        {
            UpdateEnemyTurn();
        }
        else
        {
            animator.Set("HalfStandDirection", fallDownDirection);
            animator.Fire("HalfStand");
        }
        falldownCompleted = true;
    }
}
