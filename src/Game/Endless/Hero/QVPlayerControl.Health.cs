/*
 * Keeps the hero's health and armour, and turns harm into hit effects, a stagger or death.
 * CheckAndDie runs a hit through the umbrella, shows it, and lets LifesAvailable take it from
 * armour and then health; what that returns decides between Die and going on. Gas takes its share
 * through LifesAvailable directly and uses CheckAndDie just for the death. SetUpHealth fills
 * health and armour before the bars are built from them.
 */
namespace Velbrand;

// Everything that hurts the hero passes through here: armour, health, and at the end death.
public sealed partial class QVPlayerControl
{
    private const int GasDamage = 100, Laser = 10000;
    private const float HitEffectTime = 1;

    public int lifes, totalLives = 1500, armorPoints;
    public bool inGasRoom, chemicalBarrelDamage;

    private float armoryProgressOffset;
    private Routine? hitFade;

    /// <summary>Nothing listens yet.</summary>
    [field: ThreadStatic] public static event Action? OnDied;

    /// <summary>
    /// Harm of this size is just enough to kill through armour: with 200 armour and 900 health,
    /// 1100 uses up the armour and leaves exactly 900 for the health.
    /// </summary>
    public int GetPlayerLifes() => lifes + armorPoints;

    /// <summary>The one entry for all harm. A hero in a lift is safe.</summary>
    public void CheckAndDie(in Harm harm)
    {
        if (Mission is { missionCompleted: true } || isDead || IsInLift)
            return;
        int damage = BehindUmbrella(harm);
        ShowHit(harm, damage);
        if (!LifesAvailable(damage, harm.IgnoresArmour))
        {
            Die(harm);
            return;
        }
        // Staggering does not itself allow Stagger, so a second hit during it does not start it
        // over.
        if (harm.MayStagger(weaponType == QVWeaponType.Gun) && !chemicalBarrelDamage && !inGasRoom && isGrounded && !isShooting && May(Allows.Stagger))
            Do(new Staggering(this));
        UpdateHealth(false);
        if (harm.Effect == EffectType.kBurn)
            Sound.Play(vocalAudio, "sfx_hero_onfire", Sound.AnyPitch);
        else if (!chemicalBarrelDamage)
            Sound.Play(vocalAudio, "sfx_hero_take_hit", Sound.AnyPitch);
    }

    /// <summary>True while the hero lives. Armour takes what it can, except from gas, fire and falls.</summary>
    public bool LifesAvailable(int lifesToDeduct, bool ignoreArmor)
    {
        // A hit that was stopped completely costs nothing, but still reports death if the health
        // is already 0. The gas and laser deaths rely on this.
        if (lifesToDeduct <= 0)
            return lifes > 0;
        if (!inGasRoom && !ignoreArmor)
        {
            if (armorPoints > 0 && Player.userInfo is { vibrationOn: true })
                Device.Vibrate?.Invoke();
            // Below zero, this is what the armour could not take: 100 armour against 130 gives
            // -30, so the armour drops to 0 and 30 goes on to the health. Without armour the whole
            // hit goes on.
            int left = armorPoints - lifesToDeduct;
            armorPoints = Math.Max(0, left);
            Mission?.mainDriver?.armorLifeProgress?.Fill = armorPoints * armoryProgressOffset;
            if (left > 0)
                return true;
            lifesToDeduct = -left;
        }
        Mission?.mainDriver?.ShowHurtEffect(lifesToDeduct);
        lifes = Math.Max(0, lifes - lifesToDeduct);
        return lifes > 0;
    }

    public void UpdateDamageInGasRoom()
    {
        // The health is already deducted here. If it ran out, lifes is 0, so the harm below
        // carries 0 and CheckAndDie goes straight to Die.
        if (LifesAvailable(GasDamage, ignoreArmor: true))
            UpdateHealth(false);
        else
            CheckAndDie(new(lifes) { IgnoresArmour = true });
    }

    /// <param name="state">Whether the beam hits the hero low or over his whole height.</param>
    public void PerformPlayerLaserDeath(float state)
    {
        if (isDead || IsInLift)
            return;
        Mission?.mainDriver?.EnableRedAlertForCanvas();
        // With no health left, even a beam that the umbrella stops completely is deadly.
        lifes = 0;
        rigidBody.Velocity = Vector2.Zero;
        CheckAndDie(new(Laser) { Clip = "LaserDeath", Pose = state });
    }

    /// <summary>A hero with the catalogue's armour starts with all of it.</summary>
    public void AddArmorToPlayer()
    {
        armorPoints = LevelDataOf(Constants.ARMOR)?.damage ?? 0;
        if (armorPoints <= 0 || Mission?.mainDriver is not { } driver)
            return;
        // Turns points into a share of the bar: with 500 points at the start, 250 left fill it to
        // 0.5.
        armoryProgressOffset = 1f / armorPoints;
        driver.playerArmor?.Active = driver.armorUnlocked = true;
        driver.armorLifeProgress?.Fill = 1;
        if (driver.armorLifeProgress is { } bar && bar.Node.ChildCount == 0)
            driver.PartitionHealthBar(armorPoints, bar.Node);
    }

    public bool CanCollectLives() => lifes < totalLives;

    public void AddLife(int life)
    {
        if (lifes < totalLives)
        {
            Mission?.UpdateAnalyticsData("HealthCollected", 1);
            lifes = Math.Min(totalLives, lifes + life);
        }
        UpdateHealth(false);
    }

    public void ShowHealthAnimation()
    {
        showHealthReceivedPopUp();
        Sound.Play(vocalAudio, "sfx_collect_medical", 1);
        HealthGlow.Over(Node);
        AnalyticsManager.FireAnalyticsEvent("player_health", null);
    }

    private void SetUpHealth()
    {
        // Without master values the preset total stays. The order matters: SetUpHealthBar builds
        // the bars just once, from the total set here.
        totalLives = lifes = GameManager.Instance.owDataHolder.masterValues?.playerHealth ?? totalLives;
        AddArmorToPlayer();
        SetUpHealthBar();
    }

    private void Die(in Harm harm)
    {
        // This comes first because Do refuses any deed after Dead, so nothing called below can
        // start another. It also ends the former deed, whose End may change speed, time and frozen
        // axes; the body's final settings must therefore come later.
        Do(new Dead(this));
        animator.On = true;
        foreach (string order in (string[])["HangToLanding", "JumpEnd"])
            animator.Reset(order);
        ResetAnimationTriggers();
        UpdateHealth(false);
        HealthPointsBg?.Active = false;
        if (harm.Clip == "LaserDeath")
            animator.Set("LaserDeathState", harm.Pose);
        animator.Fire(harm.Clip ?? "Die");

        (isActive, isShooting) = (false, false);
        (rigidBody.Velocity, rigidBody.GravityScale) = (Vector2.Zero, PlayerControl.UsualGravity);
        // Spikes hold the body.
        rigidBody.Frozen = harm.Clip == "SpikeWallDeath" ? Axes.All : Axes.Rotation;
        OnDied?.Invoke();
        if (harm.Effect is EffectType.kSpikeGround or EffectType.kSpikeWall or EffectType.kSpikeCeiling)
            Sound.Play(vocalAudio, "sfx_spike_death", Sound.AnyPitch);
        AnalyticsManager.FireAnalyticsEvent("player_death", null);
        Mission?.LevelFailed();
    }

    /// <summary>The hero lies on the floor.</summary>
    public void PlayerFallDownCompleted()
    {
        IsPlayerInCombatMode = false;
        Mission?.enemyController.CheckAndMoveEnemiesToNormalStateAfterPlayerDeath();
        Mission?.LevelFailed();
    }

    /// <param name="damage">What the umbrella let through.</param>
    private void ShowHit(in Harm harm, int damage)
    {
        if (effectsManager is not { } effects)
            return;
        // Burn shows its own effect for as long as the fire lasts, so it is left out here. Blood
        // is also left out while the hero lies kicked down or stands in gas.
        if (damage > 0 && harm.Effect != EffectType.kBurn && !chemicalBarrelDamage
            && (harm.Effect != EffectType.kHitBlood || (!IsPlayerFallDown && !inGasRoom)))
        {
            effects.ShowEffect(harm.Effect, true);
            // Blood flies towards whoever drew it.
            bool isFromBehind = harm.From is { } attacker && attacker.Place.X < Node.Place.X == IsFacingRight;
            // Mirrored when the attacker is behind: to the left of a hero who faces right, or to
            // the right of one who faces left. Harm without an attacker counts as coming from the
            // front.
            effects.Find(harm.Effect)?.Scale = new(isFromBehind ? -1 : 1, 1, 1);
        }
        // The fade of an earlier hit would otherwise switch off the new effect too soon.
        hitFade?.Stop();
        hitFade = StartRoutine(effects.DisableEffects(HitEffectTime));
    }

    /// <summary>A hit throws the hero off his stride.</summary>
    internal sealed class Staggering(QVPlayerControl hero) : RunnerDeed(hero)
    {
        public override Allows Allows => Allows.KnockDown | Allows.Catch;

        public override bool IsBrief => true;

        public override void Begin()
        {
            CameraShake.Hit();
            Hero.animator.Reset("BulletImpact");
            Hero.animator.Fire("BulletImpact");
        }

        public override void Step() => Hero.RunOn();
    }

    /// <summary>
    /// The last deed: it allows nothing, and Do lets no other follow it.
    /// </summary>
    internal sealed class Dead(QVPlayerControl hero) : RunnerDeed(hero)
    {
        public override void Begin()
        {
            Hero.DisableTargetLine();
            Hero.StopSteps();
        }
    }
}
