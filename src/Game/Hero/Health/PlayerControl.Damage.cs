namespace Velbrand;

// Everything that hurts him comes this way: shield, luck, armour, health, and at the end death.
public sealed partial class PlayerControl
{
    private const int GasDamage = 100;
    private const float HitEffectTime = 1;

    private Routine? hitFade;

    public bool OnFire
    {
        get => onFire;
        set
        {
            onFire = value;
            if (value)
                return;
            holdTime = 0;
            CheckAndSetIdleState();
        }
    }

    /// <summary>The one entry for all harm. During a film nothing happens to him.</summary>
    /// <param name="enemyId">Of the guard who did it, or 0.</param>
    /// <param name="isSentryGunHit">A shot of a gun, a turret or the helicopter.</param>
    /// <param name="triggerName">How he dies of it, or is thrown back.</param>
    /// <param name="enemy">Who did it.</param>
    /// <param name="fallDownEffect">It throws him back.</param>
    /// <param name="type">What is seen on him.</param>
    /// <param name="isBulletHit">Shots and blasts make him stagger.</param>
    /// <param name="animState">Which of several deaths of that name.</param>
    public void CheckAndDie(int livesToDeduct, long enemyId, bool isSentryGunHit, string? triggerName, Node? enemy, bool fallDownEffect,
        EffectType type, bool isBulletHit, bool ignoreArmor, float animState, bool chopperHit)
    {
        if (Mission is not ({ missionCompleted: true } or { mainDriver.showingCutscene: true }))
            CheckAndUpdateHealth(livesToDeduct, enemyId, isSentryGunHit, triggerName, enemy, fallDownEffect, type, isBulletHit, ignoreArmor,
                animState, chopperHit);
    }

    public void CheckAndUpdateHealth(int livesToDeduct, long enemyId, bool isSentryGunHit, string? triggerName, Node? enemy, bool fallDownEffect,
        EffectType type, bool isBulletHit, bool ignoreArmor, float animState, bool chopperHit)
    {
        if (isDead)
            return;
        GuardKind? attacker = enemy?.Get<EnemyPatrol>()?.Kind;
        int damage = BehindUmbrella(livesToDeduct, enemy, attacker);
        ShowHit(type, damage, isSentryGunHit, enemy);
        if (isGrounded && deed is Falling)
            Do(onFoot);
        if (isTurnAction && isPaused)
            SetJumpParaemterAfterBulletHit();

        if (!LifesAvailable(damage, ignoreArmor))
        {
            Die(triggerName, enemy, attacker, type, animState);
            return;
        }
        if (attacker is not { IsDog: true } && (weaponType == WeaponType.Gun || isBulletHit) && !chopperHit && !fallDownEffect && type != EffectType.kBurn
            && !chemicalBarrelDamage && !inGasRoom && isGrounded && May(Allows.Stagger))
            SetBulletImapct();
        UpdateHealth(deductHealth: true);
        if (fallDownEffect && CanBeKnockedDown && attacker is { IsGiant: true } && !string.IsNullOrEmpty(triggerName))
            Do(new Reeling(this, triggerName));
        if (type == EffectType.kBurn)
            Cry("sfx_hero_onfire");
        else if (!chemicalBarrelDamage)
            Cry("sfx_hero_take_hit");
    }

    /// <summary>Takes a hit. False when it killed him.</summary>
    public bool LifesAvailable(int lifesToDeduct, bool ignoreArmor)
    {
        if (skipHealthDeduction)
            return true;
        if (Mission?.mainDriver?.playerArmor is { IsShown: true } && Happens(GetEvasionChance()))
        {
            EnableOutOfAmmoPopUp(LocalizationManager.Instance.GetText("uiMiss"));
            return true;
        }
        if (lifesToDeduct > 0)
        {
            if (!inGasRoom && !ignoreArmor && armorPoints >= 1 && ArmourTakes(ref lifesToDeduct))
                return true;
            LoseHealth(lifesToDeduct);
        }
        lifes = Math.Max(0, lifes);
        return lifes > 0;
    }

    /// <summary>Adds health without a look at the limit.</summary>
    public void UpdateLifes(int life) => lifes += life;

    public void SkipHealthDeduction(bool status) => skipHealthDeduction = status;

    public void UpdateDamageInGasRoom()
    {
        if (LifesAvailable(GasDamage, ignoreArmor: true))
            UpdateHealth(deductHealth: true);
        else
            CheckAndDie(lifes, 0, false, null, null, false, EffectType.kHitBlood, false, ignoreArmor: true, 0, false);
    }

    /// <summary>A shot makes him stagger and ends what he was about to do.</summary>
    public void SetBulletImapct()
    {
        if (inTrajectoryAnticipation)
            trajectory?.cancelTrajectoryAfterCheckpoint();
        Turn?.ForgetRunOut();
        Mission?.cameraController?.cameraShake?.CamShakeEffect(0.07f, 0.2f, 100, is3Dshake: true);
        Do(new Staggering(this));
    }

    public void BulletImpactAnimationCompleted() => (deed as Staggering)?.Finish();

    private bool Happens(int percent) => percent > 0 && World.Random.NextSingle() <= percent / 100f;

    /// <summary>The open umbrella stops what comes from the front. Rockets are too much for it: half of them always comes through.</summary>
    private int BehindUmbrella(int damage, Node? enemy, GuardKind? attacker)
    {
        if (enemy is null || weaponType != WeaponType.UmbrellaGun || !(isShooting || isFallingFromMidAirShoot))
            return damage;
        umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);
        if (umbrellaGunModel is not { armourHealth: > 0 } umbrella || (enemy.Get<EnemyPatrol>() is { } guard && IsEnemyBehindZuvek(guard)))
            return damage;
        int left = umbrella.armourHealth - damage;
        umbrella.armourHealth = Math.Max(0, left);
        Mission?.mainDriver?.weaponSelectionScript?.UpdateArmourHealth(umbrella.armourHealth);
        return attacker is { FiresRockets: true } ? damage / 2 : Math.Max(0, -left);
    }

    private void ShowHit(EffectType type, int damage, bool isSentryGunHit, Node? enemy)
    {
        if (effectsManager is not { } effects)
            return;
        if (type != EffectType.kBurn && damage > 0 && !chemicalBarrelDamage)
        {
            if (type != EffectType.kHitBlood || (!isSentryGunHit && !fallDown && !inGasRoom))
                effects.ShowEffect(type, true);
            SetEffectRotation(type, enemy);
        }
        hitFade?.Stop();
        hitFade = StartRoutine(effects.DisableEffects(HitEffectTime));
    }

    /// <summary>True when the armour takes all of it; else what is left goes on to his health.</summary>
    private bool ArmourTakes(ref int damage)
    {
        int left = armorPoints - damage;
        armorPoints = Math.Max(0, left);
        Mission?.mainDriver?.armorLifeProgress?.Fill = armorPoints * armoryProgressOffset;
        if (Player.userInfo is { vibrationOn: true })
            Device.Vibrate?.Invoke();
        if (left > 0)
        {
            tookDamage = true;
            Lessons.HeroIsHit(this);
            return true;
        }
        damage = -left;
        return false;
    }

    private void LoseHealth(int damage)
    {
        tookDamage = true;
        if (!Game.hardLevelSelected)
            Lessons.HeroIsHit(this);
        Mission?.mainDriver?.ShowHurtEffect(damage);
        lifes -= damage;
    }
}
