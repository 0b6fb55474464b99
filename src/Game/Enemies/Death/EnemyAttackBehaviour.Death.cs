namespace Velbrand;

// A guard dies once. What hit him decides how he falls, and how the mission counts it.
public sealed partial class EnemyAttackBehaviour
{
    private static LevelManager? Mission => LevelManager.Instance;

    private static ObjectiveController? Objectives => Mission?.objectiveController;

    public void Die(string? triggerName, bool stealthKill = false, float direction = 0)
    {
        if (enemyPatrol.isEnemyDied || Mission is not { playerController: { } hero } mission)
            return;
        player = hero;
        SetDeathParameters();
        CountKill(mission, stealthKill);
        if (!Lessons.IsLastOpponent(enemyPatrol))
            CollectRewards();
        enemyPatrol.indicatorArrow?.Parent?.Active = false;

        if (enemyPatrol.barrelExploded)
            triggerName = DeathClip.Mine;
        Fall fall = FindFall(hero, triggerName, direction);
        if (!enemyPatrol.canFallFromBalcony)
            enemyPatrol.fallDownDirection = IsFromBehind(hero) ? 1 : 0;
        float shown = stealthKill ? DieQuietly(hero, fall)
            : triggerName is not null ? DieBy(triggerName, hero, fall, direction)
            : DieByWeapon(hero, fall);

        animator.On = true;
        enemyPatrol.HandSprite?.Active = false;
        DisableStatusForButtons(null);
        enemyPatrol.effectsManager?.StartRoutine(enemyPatrol.effectsManager.DisableEffects(shown));
        if (triggerName != DeathClip.Crushed && !stealthKill && !deadAtBalconyEdge)
            Later(0.7f, AdjustBloodPoolEffectPosition);
        TellMission(mission, hero);
        CountForAwards(hero, triggerName, stealthKill);
    }

    /// <summary>The boss was shot dead in the air and has hit the floor, where he stays as he fell.</summary>
    public void DieOfFall()
    {
        if (enemyPatrol.isEnemyDied || Mission is not { playerController: { } hero } mission)
            return;
        SetDeathParameters();
        CountKill(mission, stealthKill: false);
        CollectRewards();
        TellMission(mission, hero);
        CountForAwards(hero, triggerName: null, stealthKill: false);
    }

    public void SetDeathParameters()
    {
        DisableStatusForButtons(null);
        enemyPatrol.EnableOrDisableVisionCone(false);
        enemyPatrol.MakeShootingFalse(false);
        enemyPatrol.playerDetected = false;
        var death = new Killed(enemyPatrol);
        if (enemyPatrol.deed is Toppling fall)
            death.FallOn(fall);
        enemyPatrol.Do(death);
        Mission?.playerController?.UpdatePlayersTurn(false);
        EnableOrDisableTurnIndicator(false);
        enemyPatrol.DestoryTrajectoryPath();
        SpawnAmmoPickup();
        RemoveBossWall();
    }

    /// <summary>A load fell on the guard.</summary>
    public void DeathByShootProp()
    {
        shootPropHit = true;
        enemyPatrol.Die(DeathClip.Crushed);
    }

    public string GetDeathSound() => Kind switch
    {
        { IsLivingDog: true } => "sfx_bark",
        { IsBoss: true } => "sfx_vantrel_death",
        _ => World.Current.Random.Next(8) switch { <= 2 => "sfx_enemy_die1", <= 5 => "sfx_enemy_die2", _ => "sfx_enemy_die3" },
    };

    public string GetDamageSound() => Kind switch
    {
        { IsLivingDog: true } => "sfx_bark",
        { IsBoss: true } => World.Current.Random.Next(3) switch { 0 => "sfx_vantrel_hurt", 1 => "sfx_vantrel_hurt2", _ => "sfx_vantrel_hurt3" },
        _ => World.Current.Random.Next(5) >= 3 ? "sfx_enemy_damage2" : "sfx_enemy_damage1",
    };

    /// <summary>A checkpoint brings the guard back.</summary>
    public void ResetFlags()
    {
        turretDeath = shootPropHit = deadAtBalconyEdge = turretDeathLeftSide = false;
        enemyPatrol.rewardsCollected = false;
        propertiesComponent.GetEnemyInfo();
    }

    public void AdjustBloodPoolEffectPosition() => enemyPatrol.effectsManager?.ShowEffect(EffectType.kBloodPool, true);

    /// <summary>A guard who has only just died has no pool yet: it must not come later either.</summary>
    public void RemoveBloodPool()
    {
        CancelLater(AdjustBloodPoolEffectPosition);
        enemyPatrol.effectsManager?.ShowEffect(EffectType.kBloodPool, false);
    }

    private void CountKill(LevelManager mission, bool stealthKill)
    {
        mission.enemiesKilled++;
        // Also after a quiet kill: the guard may have noticed the hero at the last moment.
        enemyPatrol.enemyController.CanEnemiesTargetPlayer();
        if (stealthKill)
        {
            mission.stealthKills++;
            mission.mainDriver?.RefrestStealthCount();
        }
    }

    private void TellMission(LevelManager mission, PlayerControl hero)
    {
        Objectives?.UpdateObjective(ObjectiveType.KillEnemy);
        if (hero.GetWeaponType(hero.usedWeapon) == WeaponType.UmbrellaGun)
            Objectives?.UpdateObjective(ObjectiveType.KillUseingUmbrellaGun);
        if (enemyPatrol.canLevelFinish)
            enemyPatrol.enemyController.CheckLevelFinishWhenEnemyDies();
        if (enemyPatrol is { dialogueIndex: >= 0, triggersInProximity: false })
            DialogueController.instance?.DisplayDialogue(enemyPatrol.dialogueIndex, enemyPatrol.ping, enemyPatrol.delayTime, null, enemyPatrol.disableHUD,
                enemyPatrol.hudAppearDelay, enemyPatrol.darkenScreen);
        OnDeathAction?.Invoke();
    }

    private void RemoveBossWall()
    {
        if (IsBoss && GameManager.Instance.currentLevelCode is "L10" or "L5")
            inivisbleGlassCollider?.Node.Active = false;
    }
}
