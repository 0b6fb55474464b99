namespace Velbrand;

// Every hit ends here: what health it takes from the guard, what it shows, and who hears it.
public sealed partial class EnemyPatrol
{
    private Weapon HerosWeapon => Weapons.InHand(player?.usedWeapon);

    /// <param name="triggerName">The clip of his death; null: the one that fits the weapon.</param>
    /// <param name="damageCount">0: that of the hero's attack.</param>
    /// <param name="direction">Which way the guard falls, for the clips that have two.</param>
    public void CheckAndDie(string? triggerName, bool stealthKill, int damageCount, float direction = 0)
    {
        if (player is not { } hero)
            return;
        hero.isPlayerTargeted = false;
        hero.EnablePlayerTurnIndicator();
        Weapon weapon = HerosWeapon;
        bool isSpecial = triggerName is DeathClip.Acid or DeathClip.BigGun || barrelExploded;
        LoseHealth(damageCount, stealthKill, reachesBoss: isSpecial || weapon.FiresBursts);
        hero.InDogAttack = false;
        if (enemyBehaviour.CanTriggerVantrelSequence())
        {
            GiveUpAsBoss(weapon);
            return;
        }
        if (stealthKill && !IsBoss)
            EnableCriticalHitPopUp();
        if (propertiesComponent.lives <= 0)
        {
            if (IsBoss)
                CheckandEndPlayerMidAirStateAfterVantrelDeath();
            Die(triggerName, stealthKill, direction);
        }
        else if (stealthKill || !IsBoss || (isSpecial && !barrelExploded))
            ShowHit(stealthKill, weapon);
        else
            AnswerAsBoss(weapon);

        Cry(enemyBehaviour.GetDamageSound());
        if (hero.CanPlayerTargeted() && !isDoorHit)
        {
            isBulletShooted = false;
            enemyBehaviour.CheckAndAlertEnemyAfterAttack(stealthKill);
        }
        attackedByGun = false;
    }

    /// <summary>The damage of the hero's attack.</summary>
    public int GetHealthDamageCount()
    {
        if (player is not { } hero)
            return 0;
        if (isDoorHit)
            return GameManager.Instance.owDataHolder.masterValues?.enemyPunchDamage ?? 0;
        if (hero.playerPunchedEnemy)
            return hero.GetHandAttackDamage();
        if (stabIndex == StabIndex.OnFloor && !hero.isShooting)
            return hero.GetStabAttackDamage();
        if (stabIndex == StabIndex.FromBehind && !hero.isShooting)
            return hero.GetStealthAttackDamage();
        WeaponType weapon = HerosWeapon.Type;
        if (hero.isEnemyStabbed)
            return weapon == WeaponType.ShoeKnife ? hero.GetDamageCount(hero.usedWeapon, null) : hero.GetStabAttackDamage();
        if (weapon != WeaponType.UmbrellaGun)
            return hero.GetDamageCount(hero.usedWeapon, this);
        int damage = hero.GetDamageCount(hero.usedWeapon, null);
        if (propertiesComponent.lives - damage >= 1 && World.Random.NextSingle() <= hero.GetStunChance() / 100f)
            SetStunnedProperties(true);
        return damage;
    }

    /// <summary>The umbrella gun may freeze the guard in his pose for a while. Never a guard on the floor: he would not get up again.</summary>
    public void SetStunnedProperties(bool status)
    {
        if (status && !enemyFallDown && !isCollapsed)
            Do(new Stunned(this, player?.GetStunDuration() ?? 0));
        else if (!status && isEnemyStunned)
            GoOn(deed);
    }

    /// <summary>What the guard was doing when he was stunned is over.</summary>
    internal void GoOnAfterStun()
    {
        TargetHeroCharcter();
        if (!isPlayerVisible || !CanSeePlayerInTertiaryScope())
            SetEnemyState(EnemyState.Search);
        else
        {
            playerDetected = true;
            SetEnemyState(EnemyState.Alert);
        }
    }

    /// <summary>The hero's knife hits the guard.</summary>
    public void TriggerKnifeImpactAnimation()
    {
        if (player is { weaponType: WeaponType.ShoeKnife })
        {
            KickPlayer(true);
            return;
        }
        animator.On = true;
        MakeShootingFalse(false);
        DisableHandsWithDelay(false);
        animator.Reset("ShootNew");
        // A guard whom the fire on him has just thrown down falls on: cut off, his fall would never end.
        if (!IsBoss && !enemyFallDown)
            animator.Fire("KnifeImpact");
        ShowForASecond(EffectType.kHitBlood);
    }

    public void KickEnemyWithShoeKnife(string? triggerName)
    {
        if (player is not { } hero)
            return;
        hero.isPlayerTargeted = false;
        UpdateHealth(0);
        if (enemyBehaviour.CanTriggerVantrelSequence())
        {
            StartEscapeSequenceForVantrel();
            return;
        }
        bool isDog = Kind.IsLivingDog;
        if (isDog)
            UpdateHealth(propertiesComponent.lives);
        if (propertiesComponent.lives <= 0)
        {
            hero.playerKickedEnemy = true;
            CheckAndDie(triggerName, stealthKill: false, 0);
        }
        else if (Kind.IsMachine)
            MoveToDogJumpState(0);
        else
        {
            SetMissTargetProperties(true);
            if (!IsBoss)
                FallDown(0, 0);
            else if (hero.isEnemyStabbed)
                PunchPlayer(damagePlayer: false);
        }
        if (hero.IsPlayerInCombatMode)
            enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
    }

    /// <summary>A soldier never survives a quiet kill. Only bursts, machine guns, acid and barrels hurt the boss.</summary>
    private void LoseHealth(int damage, bool isQuiet, bool reachesBoss)
    {
        if (isQuiet && enemyBehaviour.IsNormalEnemyType())
            UpdateHealth(propertiesComponent.lives);
        else if (!IsBoss || (reachesBoss && !isQuiet))
            UpdateHealth(damage);
    }

    private void ShowHit(bool stealthKill, Weapon weapon)
    {
        if (stealthKill && enemyBehaviour.IsEnemyBazookaType())
            ShowForASecond(EffectType.kStab);
        else if (!stealthKill && weapon.IsGun)
            ShowForASecond(EffectType.kHitBlood);
    }

    private void ShowForASecond(EffectType effect)
    {
        if (effectsManager is not { } effects)
            return;
        effects.ShowEffect(effect, true);
        SetEffectRotation(effect, null);
        effects.StartRoutine(effects.DisableEffects(1));
    }

    private static void Cry(string sound) =>
        Sound.Play(sound, Sound.AnyPitch);
}
