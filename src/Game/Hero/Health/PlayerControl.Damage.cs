namespace Velbrand;

// Everything that hurts the hero passes through here: shield, luck, armour, health, and at the end death.
public sealed partial class PlayerControl
{
    private const int GasDamage = 100;
    private const float HitEffectTime = 1;

    private Routine? hitFade;

    /// <summary>During a cut-scene nothing happens to the hero.</summary>
    private bool IsOutOfHarm => isDead || Mission is { missionCompleted: true } or { mainDriver.showingCutscene: true };

    /// <summary>The one entry for all harm but gas.</summary>
    public void CheckAndDie(in Harm harm)
    {
        if (IsOutOfHarm)
            return;
        GuardKind? attacker = harm.From?.Get<EnemyPatrol>()?.Kind;
        int damage = BehindUmbrella(harm, attacker);
        ShowHit(harm, damage);
        bool hasLanded = isGrounded && deed is Falling;
        if (hasLanded)
            Do(onFoot);
        if (isTurnAction && isPaused)
            SetJumpParaemterAfterBulletHit();

        if (!LifesAvailable(damage, harm.IgnoresArmour))
        {
            Die(harm, attacker);
            return;
        }
        if (harm.MayStagger(weaponType == WeaponType.Gun) && attacker is not { IsDog: true }
            && !chemicalBarrelDamage && !inGasRoom && isGrounded && May(Allows.Stagger))
            SetBulletImapct();
        UpdateHealth(deductHealth: true);
        if (harm is { ThrowsBack: true, Clip: { Length: > 0 } clip } && CanBeKnockedDown && attacker is { IsGiant: true })
            Do(new Reeling(this, clip));
        // Otherwise the hero would go on in the pose of his dash.
        if (hasLanded && deed == onFoot)
            BeIdle();
        if (harm.Effect == EffectType.kBurn)
            Sounds.Cry("sfx_hero_onfire");
        else if (!chemicalBarrelDamage)
            Sounds.Cry("sfx_hero_take_hit");
    }

    /// <summary>Takes a hit. False when it killed the hero.</summary>
    public bool LifesAvailable(int lifesToDeduct, bool ignoreArmor)
    {
        if (skipHealthDeduction)
            return true;
        if (Mission?.mainDriver?.playerArmor is { IsShown: true } && Happens(GetEvasionChance()))
        {
            EnableOutOfAmmoPopUp(LocalizationManager.Instance.GetText("uiMiss"));
            return true;
        }
        return Health.Take(lifesToDeduct, ignoreArmor || inGasRoom);
    }

    /// <summary>A breath of gas.</summary>
    public void UpdateDamageInGasRoom()
    {
        if (IsOutOfHarm)
            return;
        if (LifesAvailable(GasDamage, ignoreArmor: true))
            UpdateHealth(deductHealth: true);
        else
            Die(new(GasDamage), attacker: null);
    }

    /// <summary>A shot makes the hero stagger and ends what he was about to do.</summary>
    public void SetBulletImapct()
    {
        if (inTrajectoryAnticipation)
            trajectory?.cancelTrajectoryAfterCheckpoint();
        Turn?.ForgetRunOut();
        CameraShake.Hit();
        Do(new Staggering(this));
    }

    public void BulletImpactAnimationCompleted() => (deed as Staggering)?.Finish();

    private bool Happens(int percent) => percent > 0 && World.Random.NextSingle() <= percent / 100f;

    /// <summary>The hero fires the umbrella gun, or rolls out of the pause in which he has fired it, whatever weapon the player has taken meanwhile.</summary>
    private bool IsUmbrellaOpen => deed is Shooting { Drawn: WeaponType.UmbrellaGun } or Leaping { After.Type: WeaponType.UmbrellaGun };

    private int BehindUmbrella(in Harm harm, GuardKind? attacker)
    {
        int damage = harm.Damage;
        if (harm.From is not { } enemy || !IsUmbrellaOpen)
            return damage;
        umbrellaGunModel ??= GetArmoryInSelectedArmories(Constants.UMBRELLAGUN);
        if (umbrellaGunModel is not { armourHealth: > 0 } umbrella || (enemy.Get<EnemyPatrol>() is { } guard && IsEnemyBehindZuvek(guard)))
            return damage;
        damage = OpenUmbrella.Stop(umbrella, damage, isRocket: attacker is { FiresRockets: true });
        Mission?.mainDriver?.weaponSelectionScript?.UpdateArmourHealth(umbrella.armourHealth);
        return damage;
    }

    /// <param name="damage">What the umbrella let through.</param>
    private void ShowHit(in Harm harm, int damage)
    {
        if (effectsManager is not { } effects)
            return;
        if (harm.Effect != EffectType.kBurn && damage > 0 && !chemicalBarrelDamage)
        {
            if (harm.Effect != EffectType.kHitBlood || (!inGasRoom && (!fallDown || deed is Lying { Bleeds: true })))
                effects.ShowEffect(harm.Effect, true);
            SetEffectRotation(harm.Effect, harm.From);
        }
        hitFade?.Stop();
        hitFade = StartRoutine(effects.DisableEffects(HitEffectTime));
    }
}
