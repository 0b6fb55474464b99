namespace Velbrand;

// Every hit ends here: what health it takes from the guard, what it shows, and who hears it.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard has one throat: a cry ends the one before.</summary>
    private SoundSource? throat;

    /// <summary>When the guard last cried out, or will, in real time: sounds are not slowed down.</summary>
    private double criesAt = double.NegativeInfinity;

    /// <summary>A burst, or the hit that kills the guard, does not make him groan over his own cry.</summary>
    private bool HasBreath => Math.Abs(World.Time.RealNow - criesAt) >= 0.3;

    public void CheckAndDie(Wound wound)
    {
        if (player is not { } hero)
            return;
        hero.isPlayerTargeted = false;
        hero.EnablePlayerTurnIndicator();
        LoseHealth(wound);
        hero.InDogAttack = false;
        if (enemyBehaviour.CanTriggerVantrelSequence())
        {
            GiveUpAsBoss(wound);
            return;
        }
        if (wound.IsQuiet && !IsBoss)
            EnableCriticalHitPopUp();
        if (propertiesComponent.lives <= 0)
        {
            if (IsBoss)
                CheckandEndPlayerMidAirStateAfterVantrelDeath();
            Die(wound);
        }
        else if (IsBoss && !wound.IsQuiet)
            AnswerAsBoss(wound);
        else
            ShowHit(wound);

        Groan();
        if (hero.CanPlayerTargeted() && wound.By != HitBy.Door)
        {
            isBulletShooted = false;
            enemyBehaviour.CheckAndAlertEnemyAfterAttack(wound);
        }
        attackedByGun = false;
    }

    /// <summary>What the hero's shot takes. The boss blocks it; anyone else may be stunned by the umbrella gun.</summary>
    public int GetHealthDamageCount()
    {
        if (player is not { } hero || IsBoss)
            return 0;
        if (Weapons.InHand(hero.usedWeapon).Type != WeaponType.UmbrellaGun)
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

    public void KickEnemyWithShoeKnife(Wound wound)
    {
        if (player is not { } hero)
            return;
        hero.isPlayerTargeted = false;
        UpdateHealth(Kind.IsLivingDog ? propertiesComponent.lives : wound.Damage);
        if (enemyBehaviour.CanTriggerVantrelSequence())
        {
            StartEscapeSequenceForVantrel();
            return;
        }
        if (propertiesComponent.lives <= 0)
        {
            hero.playerKickedEnemy = true;
            CheckAndDie(wound);
        }
        else if (Kind.IsMachine)
            MoveToDogJumpState(default);
        else
        {
            SetMissTargetProperties(true);
            if (!IsBoss)
                ThrowDown(wound);
            else if (wound.By == HitBy.Blade)
                PunchPlayer(damagePlayer: false);
        }
        if (hero.IsPlayerInCombatMode)
            enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
    }

    /// <summary>A soldier never survives a quiet kill.</summary>
    private void LoseHealth(Wound wound)
    {
        if (wound.IsQuiet && enemyBehaviour.IsNormalEnemyType())
            UpdateHealth(propertiesComponent.lives);
        else if (!IsBoss || (wound.HurtsBoss && !wound.IsQuiet))
            UpdateHealth(wound.Damage);
    }

    private void ShowHit(Wound wound)
    {
        if (wound.IsQuiet && enemyBehaviour.IsEnemyBazookaType())
            ShowForASecond(EffectType.kStab);
        else if (!wound.IsQuiet && (wound.Weapon is { IsGun: true } || wound.By == HitBy.Barrel))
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

    /// <param name="delay">Seconds.</param>
    internal void Cry(string sound, float delay = 0)
    {
        criesAt = World.Time.RealNow + delay;
        // A cry that is still to come must not be ended by a groan.
        if (delay > 0)
            Sound.Play(sound, Sound.AnyPitch, delay: delay);
        else
            Sound.Play(throat ??= Node.Add<SoundSource>(), sound, Sound.AnyPitch);
    }

    private void Groan()
    {
        string sound = enemyBehaviour.GetDamageSound();
        if (HasBreath)
            Cry(sound);
    }
}
