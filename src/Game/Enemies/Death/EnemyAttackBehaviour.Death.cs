/*
 * Turns a fatal wound into a guard's death: it ends his fight, chooses how he falls, and reports
 * the kill to mission, objectives and awards. Die is the full path, while DieOfFall serves a boss
 * already lying on the floor and so plays no clip and looks for no place to fall. Both first call
 * SetDeathParameters, which makes Killed the guard's deed; the properties here and FindFall read
 * or write that deed, so it has to come before them. A guard who already counts as dead is
 * ignored, which keeps a kill from being counted twice.
 */
namespace Velbrand;

// A guard dies once. What hit him decides how he falls, and how the mission counts it.
public sealed partial class EnemyAttackBehaviour
{
    public bool deadAtBalconyEdge => enemyPatrol.deed is Killed { IsAtEdge: true };

    /// <summary>A machine's bullets have killed the guard.</summary>
    public bool turretDeath => enemyPatrol.deed is Killed { Wound.Clip: DeathClip.BigGun };

    /// <summary>
    /// A blow from the right throws the guard to the left, so FromRight gives the left side.
    /// </summary>
    public bool turretDeathLeftSide => enemyPatrol.deed is Killed { Wound: { Clip: DeathClip.BigGun, FromRight: true } };

    private static LevelManager? Mission => LevelManager.Instance;

    private static ObjectiveController? Objectives => Mission?.objectiveController;

    public void Die(Wound wound)
    {
        if (enemyPatrol.isEnemyDied || Mission is not { playerController: { } hero } mission)
            return;
        player = hero;
        SetDeathParameters(wound);
        CountKill(mission, wound);
        if (!Lessons.IsLastOpponent(enemyPatrol))
            CollectRewards();
        enemyPatrol.indicatorArrow?.Parent?.Active = false;

        Fall fall = FindFall(hero, wound);
        // 1 means struck from behind, 0 from the front. A guard who can fall from a balcony keeps
        // the direction he already has.
        if (!enemyPatrol.canFallFromBalcony)
            enemyPatrol.fallDownDirection = enemyPatrol.IsFromBehind(wound) ? 1 : 0;
        // The order matters: a quiet kill wins over a clip named by the wound, and the weapon
        // decides only when neither applies. The result sets the delay for switching off his
        // effects.
        float shown = wound.IsQuiet ? DieQuietly(fall) : wound.Clip is { } clip ? DieBy(clip, wound, fall) : DieByWeapon(hero, wound, fall);

        animator.On = true;
        enemyPatrol.HandSprite?.Active = false;
        DisableStatusForButtons(null);
        enemyPatrol.effectsManager?.StartRoutine(enemyPatrol.effectsManager.DisableEffects(shown));
        // FindFall may have marked the edge on the Killed deed just now. Crushed, quietly killed
        // and edge deaths get neither the slide from the edge nor the blood pool; a guard stopped
        // by a wall gets only the pool.
        if (wound.Clip != DeathClip.Crushed && !wound.IsQuiet && !deadAtBalconyEdge)
        {
            if (!fall.IsAtWall)
                Later(2 * SlideTime, LieBesideEdge);
            Later(0.7f, AdjustBloodPoolEffectPosition);
        }
        TellMission(mission, wound);
        if (playerKill)
            CountForAwards(wound);
    }

    /// <summary>The boss was shot dead in the air and has hit the floor, where he stays as he fell.</summary>
    public void DieOfFall(Wound wound)
    {
        if (enemyPatrol.isEnemyDied || Mission is not { } mission)
            return;
        SetDeathParameters(wound);
        CountKill(mission, wound);
        CollectRewards();
        TellMission(mission, wound);
        CountForAwards(wound);
    }

    public void SetDeathParameters(Wound wound)
    {
        DisableStatusForButtons(null);
        enemyPatrol.EnableOrDisableVisionCone(false);
        enemyPatrol.MakeShootingFalse(false);
        enemyPatrol.playerDetected = false;
        var death = new Killed(enemyPatrol, wound);
        // The old deed is read before Do replaces it: a guard killed while toppling hands that
        // fall on to his death.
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
    public void DeathByShootProp() => enemyPatrol.Die(new() { Clip = DeathClip.Crushed });

    /// <summary>
    /// Dog and boss come first. For the others the draw of 0 to 7 gives the first two sounds three
    /// chances in eight each and the third two.
    /// </summary>
    public string GetDeathSound() => Kind switch
    {
        { IsLivingDog: true } => "sfx_bark",
        { IsBoss: true } => "sfx_vantrel_death",
        _ => World.Current.Random.Next(8) switch { <= 2 => "sfx_enemy_die1", <= 5 => "sfx_enemy_die2", _ => "sfx_enemy_die3" },
    };

    /// <summary>
    /// A draw of 0 to 4: 3 and 4 give the second sound, so the first is heard three times in five.
    /// </summary>
    public string GetDamageSound() => Kind switch
    {
        { IsLivingDog: true } => "sfx_bark",
        { IsBoss: true } => World.Current.Random.Next(3) switch { 0 => "sfx_vantrel_hurt", 1 => "sfx_vantrel_hurt2", _ => "sfx_vantrel_hurt3" },
        _ => World.Current.Random.Next(5) >= 3 ? "sfx_enemy_damage2" : "sfx_enemy_damage1",
    };

    /// <summary>A checkpoint brings the guard back.</summary>
    public void ResetFlags()
    {
        // Die counts a kill for the awards only while this is set, so the guard's next death can
        // count again.
        playerKill = true;
        enemyPatrol.rewardsCollected = false;
        propertiesComponent.GetEnemyInfo();
    }

    /// <summary>
    /// Die schedules this method by name and RemoveBloodPool cancels it by the same name; a lambda
    /// in either place would break the match.
    /// </summary>
    public void AdjustBloodPoolEffectPosition() => enemyPatrol.effectsManager?.ShowEffect(EffectType.kBloodPool, true);

    /// <summary>A guard who has only just died has no pool yet: it must not come later either.</summary>
    public void RemoveBloodPool()
    {
        CancelLater(AdjustBloodPoolEffectPosition);
        enemyPatrol.effectsManager?.ShowEffect(EffectType.kBloodPool, false);
    }

    private void CountKill(LevelManager mission, Wound wound)
    {
        // A quiet kill is counted in both totals. Callers run SetDeathParameters first, so
        // playerDetected is already false when the controller checks whether the fight is over.
        mission.enemiesKilled++;
        // Also after a quiet kill: the guard may have noticed the hero at the last moment.
        enemyPatrol.enemyController.EndFightIfOver();
        if (wound.IsQuiet)
            mission.stealthKills++;
    }

    private void TellMission(LevelManager mission, Wound wound)
    {
        Objectives?.UpdateObjective(ObjectiveType.KillEnemy);
        if (wound.Weapon is { Type: WeaponType.UmbrellaGun })
            Objectives?.UpdateObjective(ObjectiveType.KillUseingUmbrellaGun);
        if (enemyPatrol.canLevelFinish)
            enemyPatrol.enemyController.CheckLevelFinishWhenEnemyDies();
        // Index 0 is a valid dialogue; a negative one means the guard has none. Dialogues
        // triggered by proximity are not started by his death.
        if (enemyPatrol is { dialogueIndex: >= 0, triggersInProximity: false })
            DialogueController.instance?.DisplayDialogue(enemyPatrol.dialogueIndex, enemyPatrol.ping, enemyPatrol.delayTime, null, enemyPatrol.disableHUD,
                enemyPatrol.hudAppearDelay, enemyPatrol.darkenScreen);
        OnDeathAction?.Invoke();
    }

    private void RemoveBossWall()
    {
        // The "or" belongs to the pattern, so IsBoss is required for both levels.
        if (IsBoss && GameManager.Instance.currentLevelCode is "L10" or "L5")
            inivisbleGlassCollider?.Node.Active = false;
    }
}
