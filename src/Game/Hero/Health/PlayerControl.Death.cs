/*
 * Carries a fatal hit through to the failed mission. The laser, the crushing platform and the
 * boss's cut only describe a Harm and hand it to CheckAndDie, which calls Die when no health is
 * left. Die then puts the hero into the Dead deed, shows the death, settles his body and ends his
 * turn and the mission, in that order. PerformPlayerDeath goes round all this and takes no health.
 */
namespace Velbrand;

// How the hero dies, and what ends with him.
public sealed partial class PlayerControl
{
    private const int LaserDamage = 10000;
    private const string SplitDeath = "SplitDeath", LaserDeath = "LaserDeath";

    private static readonly string[] deaths = ["Die", LaserDeath, "SpikeWallDeath", "SpikePlateDeath"];

    /// <summary>
    /// Triggers that could still be waiting when the hero dies. Death clips are among them, so they
    /// must be reset before PlayDeath fires one.
    /// </summary>
    private static readonly string[] actions =
    [
        "Die", JumpAnticipation, "MidAirShootRoll", "MidAirUmbrellaRoll", "MidAirRiffleShootRoll", "MidAirDartShootRoll",
        "MidAirKnifeAttackRoll", "BoxMoving", GoToIdle, "Floating", LaserDeath, "FallDown", "WallHit",
    ];

    public bool isDead
    {
        get => deed is Dead;
        set
        {
            // Setting the same value again does nothing, so a second true starts no new Dead,
            // whose Begin would count another defeat.
            if (value != isDead)
                Do(value ? new Dead(this) : onFoot);
        }
    }

    /// <summary>A laser cuts through every protection but lucky armour.</summary>
    public void PerformPlayerLaserDeath(float state)
    {
        Mission?.mainDriver?.EnableRedAlertForCanvas();
        SetVelocityZero();
        // While this is set, LifesAvailable returns before it takes any health, and the laser
        // would do nothing. Armour still takes its share, but 500 points of it leave 9500 damage
        // for the health.
        skipHealthDeduction = false;
        CheckAndDie(new(LaserDamage) { Clip = LaserDeath, Pose = state });
    }

    /// <param name="isBalcony">The platform that crushed the hero hangs in the air.</param>
    public void MovingPlatformDeathCrush(bool isBalcony) =>
        CheckAndDie(new(GetPlayerLifes()) { Clip = "PlatformDeath" });

    /// <summary>The boss cuts the hero in two.</summary>
    public void SpiltPlayer(Node enemy, long id) =>
        CheckAndDie(new(GetPlayerLifes()) { From = enemy, Clip = SplitDeath, Pose = PickSplit() });

    /// <summary>The cameras have caught the hero. He does not collapse; the mission is over.</summary>
    public void PerformPlayerDeath()
    {
        // From here on IsOutOfHarm is true, so later hits and gas are ignored.
        isDead = true;
        SetVelocityZero();
        Mission?.enemyController.CheckAndMoveEnemiesToNormalStateAfterPlayerDeath();
        Mission?.LevelFailed();
    }

    /// <param name="status">The hero was shot from behind, and turns to the shooter.</param>
    public void CheckAndFlipAfterDeath(bool status)
    {
        if (status)
            IsFacingRight = !IsFacingRight;
    }

    public void ResetAnimationTriggers()
    {
        foreach (string action in actions)
            animator.Reset(action);
        animator.Set(JumpVelocity, 0);
        animator.Set("Hacking", false);
    }

    public void ResetDeathAnimationTriggers()
    {
        foreach (string death in deaths)
            animator.Reset(death);
    }

    /// <summary>
    /// Next(6) gives 0 to 5: 0 to 3 choose pose 0, 4 and 5 choose pose 1, so two in three deaths
    /// get pose 0.
    /// </summary>
    private float PickSplit() => World.Random.Next(6) < 4 ? 0 : 1;

    private void Die(in Harm harm, GuardKind? attacker)
    {
        // Comes before ShowDeath, because it resets the triggers that ShowDeath may fire.
        LetGoOfEverything();
        ShowDeath(harm, attacker);

        isActive = enemyHitAnimationOnlyOnce = false;
        FallWhereHeDied(harm.Effect);
        // Needs the clip name that ShowDeath has stored, and comes after FallWhereHeDied, which
        // may have frozen the rotation alone. On a spiked wall, or on a slope when the killer
        // stands on stairs, the body is held exactly where it is.
        if (deathTriggerName == "SpikeWallDeath" || (OnInclinedPath && harm.From?.Get<EnemyPatrol>() is { isOnStairCases: true }))
            rigidBody.Frozen = Axes.All;

        HandlePlayersTurnCompletion();
        TellDeath();
        if (harm.Effect is EffectType.kSpikeGround or EffectType.kSpikeWall or EffectType.kSpikeCeiling)
            Sounds.Cry("sfx_spike_death");
        LoseMission();
    }

    private void LoseMission()
    {
        if (Mission is not { } mission)
            return;
        if (GlassesView.IsOn)
            mission.mainDriver?.DisableARMode();
        else if (inCombatMode)
            IsPlayerInCombatMode = false;
        AnalyticsManager.FireAnalyticsEvent("player_death", null);
        mission.enemyController.CheckAndMoveEnemiesToNormalStateAfterPlayerDeath();
        mission.enemyController.SetEnemiesToNormalModeAfterPlayerDeath();
        mission.LevelFailed();
    }

    private void LetGoOfEverything()
    {
        isDead = true;
        // The animator may be off, as when the hero slides down a wall, and the death has to play.
        animator.On = true;
        animator.Reset("HangToLanding");
        animator.Reset(JumpAscending);
        ResetAnimationTriggers();
        animator.Reset(JumpEnd);
    }

    /// <summary>
    /// A clip named by the harm wins and brings its own pose. Without one, a boss splits the hero
    /// in a random pose, and any other attacker, or none, gives "Die" with pose 0.
    /// </summary>
    private void ShowDeath(in Harm harm, GuardKind? attacker)
    {
        (string clip, float pose) = harm.Clip is { Length: > 0 } named ? (named, harm.Pose)
            : attacker is { IsBoss: true } ? (SplitDeath, PickSplit())
            : ("Die", 0);
        UpdateHealth(deductHealth: true);
        HealthUpdateText?.Node.Active = false;
        HealthPointsBg?.Active = false;
        // A trap that misses lucky armour strikes again at once. Its "Miss" would stand over a dead man.
        DisableOutOfBulletsTextPopUp();
        // Dead.End clears this flag and shows the badge again when the hero leaves that deed.
        animator.Set("Dead", true);
        // A dog keeps the hero where he lies.
        if (attacker is not { IsDog: true })
            PlayDeath(clip, pose);
    }

    private void PlayDeath(string trigger, float variant)
    {
        deathTriggerName = trigger;
        animator.Fire(trigger);
        // Only these two clips have a pose parameter; for other triggers the variant is ignored.
        if (trigger == LaserDeath)
            animator.Set("LaserDeathState", variant);
        else if (trigger == SplitDeath)
            animator.Set("DeathSplitState", variant);
    }

    private void FallWhereHeDied(EffectType type)
    {
        rigidBody.Velocity = Vector2.Zero;
        // Leaves both directions free, so that a hero who dies in the air, or on ground spikes,
        // can sink. In other deaths on the ground the axes stay as they were.
        if (type == EffectType.kSpikeGround || !isGrounded)
            rigidBody.Frozen = Axes.Rotation;
        if (isGrounded)
            return;
        playerAttackAnimationOnlyOnce = enemyHitAnimationOnlyOnce = false;
        // The action that death broke off may have left another gravity scale, and the body would
        // fall at the wrong rate.
        rigidBody.GravityScale = UsualGravity;
    }
}
