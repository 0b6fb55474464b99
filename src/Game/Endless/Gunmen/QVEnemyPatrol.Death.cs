namespace Velbrand;

// What hits do to the gunman, and how he dies.
public sealed partial class QVEnemyPatrol
{
    private bool isBurning;
    private double outOfFlames;

    /// <param name="damageCount">0: the damage of the hero's weapon.</param>
    public void CheckAndDie(string? triggerName, bool stealthKill, int damageCount, float direction = 0)
    {
        if (isEnemyDied)
            return;
        UpdateHealth(damageCount);
        if (propertiesComponent.lives <= 0)
            Die(triggerName, stealthKill, direction);
        else if (Hero is { IsGunEquipped: true })
        {
            ShowBlood();
            SetBulletImpactEffect();
        }
        Play(World.Random.Next(5) >= 3 ? "sfx_enemy_damage2" : "sfx_enemy_damage1", 0.15f);
        attackedByGun = false;
    }

    public void UpdateHealth(int damageCount)
    {
        if (propertiesComponent.lives <= 0)
            return;
        propertiesComponent.lives -= damageCount == 0 ? Hero?.GetDamageCount(Hero.usedWeapon) ?? 0 : damageCount;
        badge?.Show(propertiesComponent.lives);
    }

    public void ApplyBurn(int dps)
    {
        outOfFlames = World.Time.Now + GameConstants.BURN_DURATION;
        if (!isBurning)
            StartRoutine(Burn((int)(dps * GameConstants.DPS_INTERVAL), GameConstants.DPS_INTERVAL));
    }

    public void PerformLaserDeath()
    {
        const int all = 10000;
        if (!isEnemyDied)
            ApplyBurn(all);
    }

    /// <summary>A load has fallen on the gunman.</summary>
    public void HitByShootProp()
    {
        if (isEnemyDied)
            return;
        UpdateHealth(Math.Max(1, propertiesComponent.lives));
        Die(DeathClip.Crushed);
    }

    public void BulletImpactFinished() => ResumeEnemy();

    /// <summary>The gunman reels, unless he is about to fire.</summary>
    private void SetBulletImpactEffect()
    {
        if (shooting || enemyFallDown || !kickingAnimationFinished || Hero is not { } hero)
            return;
        animator.Set("ImpactDirection", hero.IsFacingRight != IsFacingRight ? 1 : 0);
        animator.Fire("BulletImpact");
    }

    private void Die(string? triggerName, bool stealthKill = false, float direction = 0)
    {
        const float effectTime = 1.5f;
        if (isEnemyDied || Hero is not { } hero)
            return;
        EndShot();
        animator.On = true;
        HealthPointsBg?.Active = false;
        (isEnemyDied, enemyFallDown, bulletHit) = (true, false, false);
        if (Mission is { } mission)
            mission.enemiesKilled++;
        bool isFromBehind = hero.IsFacingRight == IsFacingRight;
        if (isCollapsed)
            triggerName ??= DeathClip.Stab;
        else
            fallDownDirection = isFromBehind ? 1 : 0;
        isCollapsed = false;
        DartTimer?.Active = false;
        if (barrelExploded)
        {
            effectsManager?.ShowEffect(EffectType.kExplosionDeath, true);
            animator.Set("CufflinkMineDirection", direction);
            animator.Fire(DeathClip.Mine);
        }
        else if (triggerName == DeathClip.Crushed)
        {
            effectsManager?.ShowEffect(EffectType.kCrushed, true);
            figure.On = false;
        }
        else if (triggerName is not null)
        {
            animator.Set("StabDeathState", fallDownDirection);
            // The gunman with the rocket launcher is thrown over by a shot from behind.
            animator.Set("BigGunDeathState", IsEnemyBazookaType && IsFacingRight == (direction == 0) ? 4 : 0);
            animator.Fire(triggerName);
        }
        else
        {
            ShowBlood();
            animator.Fire(isFromBehind ? DeathClip.FromBehind : hero.IsGunEquipped ? DeathClip.Gun : "Die");
        }
        // A dead gunman stops nobody.
        boxCollider.On = false;
        Play($"sfx_enemy_die{World.Random.Next(1, 4)}", 0.15f);
        if (effectsManager is { } effects)
            StartRoutine(effects.DisableEffects(effectTime));
        if (triggerName != DeathClip.Crushed && !stealthKill)
            Later(0.7f, AdjustBloodPoolEffectPosition);
    }

    private void AdjustBloodPoolEffectPosition()
    {
        if (!canFallFromBalcony)
            effectsManager?.ShowEffect(EffectType.kBloodPool, true);
    }

    private void ShowBlood()
    {
        const float time = 1;
        effectsManager?.ShowEffect(EffectType.kHitBlood, true);
        if (effectsManager is { } effects && !isEnemyDied)
            StartRoutine(effects.DisableEffects(time));
    }

    private IEnumerator<Wait> Burn(int damage, float interval)
    {
        isBurning = true;
        while (World.Time.Now <= outOfFlames && !isEnemyDied)
        {
            CheckAndDie(null, stealthKill: false, damage);
            yield return interval;
        }
        isBurning = false;
    }

    private static void Play(string clip, float spread) => Sound.Play(clip, Sound.PitchWithin(spread));
}
