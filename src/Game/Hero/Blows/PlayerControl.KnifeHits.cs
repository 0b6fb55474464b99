/*
 * Settles what a knife or shoe-blade blow does once its clip reaches the hit. isEnemyStabbed marks
 * a pending blow: StabbedEnemyWithKnife and StabbedEnemyWithKnifeFromHang hurt enemyToBeStabbed
 * only while it is up, and ResetAttackParameters lowers it. The boss outside a melee is split off
 * to StrikeBoss, and StabbedVantrelWithKnife or StabbedVantrelFromHang deals him the blow.
 * IdleAttackAnimationFinished comes last and lands a stab that is still pending.
 */
namespace Velbrand;

// The moments in the clips at which a blade meets its victim. They give the game's timers back.
public sealed partial class PlayerControl
{
    private bool IsVictimBoss => enemyToBeStabbed is { propertiesComponent.currentEnemyType: EnemyType.kMeetVantrel };

    public void StabbedEnemyWithKnife()
    {
        // In a melee the boss does not branch off here: he goes through Stab below, and
        // EndMeleeWithBoss closes the fight.
        if (IsVictimBoss && !isInMeleeAttack && isEnemyStabbed)
        {
            StrikeBoss();
            return;
        }
        if (isEnemyStabbed)
        {
            timeManager?.Resume();
            if (enemyToBeStabbed is { } enemy)
                Stab(enemy);
            Mission?.enemyController.UpdateEnemiesTurn();
            narrativeEnemyToBeStabbed?.Die();
            narrativeEnemyToBeStabbed = null;
            Mission?.enemyController.ShootBulletAfterStabAction();
            if (!playerInHideAttack)
                BeIdle();
            // Lowers isEnemyStabbed; if it stayed up, IdleAttackAnimationFinished would land the
            // same stab again.
            ResetAttackParameters();
        }
        EndMeleeWithBoss();
    }

    /// <summary>He has dropped on somebody.</summary>
    public void StabbedEnemyWithKnifeFromHang()
    {
        if (isEnemyStabbed)
        {
            timeManager?.Resume();
            if (enemyToBeStabbed is { } enemy)
                StabFromAbove(enemy);
            Mission?.enemyController.UpdateEnemiesTurn();
            Mission?.enemyController.ShootBulletAfterStabAction();
            ResetAttackParameters();
        }
        EndMeleeWithBoss();
    }

    public void StabbedVantrelWithKnife()
    {
        if (!IsVictimBoss || !isEnemyStabbed || enemyToBeStabbed is not { } boss)
            return;
        timeManager?.Resume();
        Mission?.enemyController.CheckAndAlertAllEnemiesInTheFloor(boss);
        if (StrikesWithBlade)
            boss.KickEnemyWithShoeKnife("DeadByShoeKnife");
        else
            boss.VantrelStabbedByPlayer();
        Mission?.enemyController.ShootBulletAfterStabAction();
    }

    /// <summary>
    /// Tests neither isEnemyStabbed nor the kind of victim. The caller must have settled both, as
    /// StabbedEnemyWithKnife has before StrikeBoss comes here.
    /// </summary>
    public void StabbedVantrelFromHang()
    {
        timeManager?.Resume();
        if (enemyToBeStabbed is { } boss)
        {
            Mission?.enemyController.CheckAndAlertAllEnemiesInTheFloor(boss);
            if (StrikesWithBlade)
                boss.KickEnemyWithShoeKnife("DeadByShoeKnife");
            else
                boss.PunchPlayer(true, "StabAttackJump", false);
        }
        Mission?.enemyController.UpdateEnemiesTurn();
        Mission?.enemyController.ShootBulletAfterStabAction();
        BeIdle();
    }

    /// <summary>The last frame of an attack, whatever became of it.</summary>
    public void IdleAttackAnimationFinished()
    {
        if (isEnemyStabbed)
            StabbedEnemyWithKnife();
        SetIdleState();
        TriggerEnemyShoot();
        HandlePlayersTurnCompletion();
    }

    public void TriggerKnifeImpactForEnemy() => enemyToBeStabbed?.TriggerKnifeImpactAnimation();

    public void TriggerStealthAnimationForVantrel()
    {
        if (IsVictimBoss)
            enemyToBeStabbed?.TriggerVantrelStealthImpact();
    }

    public void ResetAttackParameters()
    {
        isEnemyStabbed = playerKickedEnemy = false;
        rigidBody.Velocity = Vector2.Zero;
        (deed as Diving)?.Finish();
        (deed as SwingingUp)?.Finish();
    }

    /// <summary>The boss answers with a blow of his own.</summary>
    private void StrikeBoss()
    {
        if (!playerInHideAttack)
            SetIdleState();
        // Read before ResetAttackParameters, which finishes a SwingingUp deed and could change the
        // answer.
        bool cameUp = ClimbingUp;
        ResetAttackParameters();
        // The reset has just lowered the flag. It goes up again while the boss lives, because
        // StabbedVantrelWithKnife returns at once without it.
        isEnemyStabbed = enemyToBeStabbed is { isEnemyDied: false };
        if (cameUp)
            StabbedVantrelFromHang();
    }

    private void Stab(EnemyPatrol enemy)
    {
        if (!inCombatMode && !playerInHideAttack)
            enemy.AlertCurrentEnemy(false);
        Mission?.enemyController.CheckAndAlertAllEnemiesInTheFloor(enemy);
        // The blade is asked about before the boss, so with it he is kicked like any guard;
        // PunchPlayer is left for a boss met with the knife.
        if (StrikesWithBlade)
            enemy.KickEnemyWithShoeKnife("DeadByShoeKnife");
        else if (IsVictimBoss)
            enemy.PunchPlayer(true, "StabAttackJump", false);
        else
            enemy.CheckAndDie("DeadByKnife", false, 0, 0);
    }

    private void StabFromAbove(EnemyPatrol enemy)
    {
        if (inCombatMode)
            Mission?.enemyController.CheckAndAlertAllEnemiesInTheFloor(enemy);
        if (StrikesWithBlade)
        {
            enemy.enemyBehaviour.StabEnemyFromBalcony("DeadByShoeKnife", GetDamageCount(Constants.SHOE_KNIFE, null));
            enemy.effectsManager?.ShowEffect(EffectType.kBHead, true);
            return;
        }
        // A normal guard's own lives are passed as the amount. Guards in the last branch get the
        // second number of the knife's damage list: "3,5" gives 5, and a list with one number
        // gives 0.
        if (enemy.enemyBehaviour.IsNormalEnemyType())
            enemy.CheckAndDie("KnifeDeathFromHang", false, enemy.propertiesComponent.lives, 0);
        else if (IsVictimBoss)
            enemy.PunchPlayer(true, "StabAttackJump", false);
        else
            enemy.enemyBehaviour.StabEnemyFromBalcony("DeadByShoeKnife", GetStabAttackDamage());
        enemy.effectsManager?.ShowEffect(EffectType.kBloodSpill, true);
    }

    /// <summary>
    /// Runs after either stab even when isEnemyStabbed was down, so a melee with the boss that
    /// landed no stab still resumes the timers and clears isInMeleeAttack.
    /// </summary>
    private void EndMeleeWithBoss()
    {
        if (!isInMeleeAttack || !IsVictimBoss)
            return;
        timeManager?.Resume();
        ResetAttackParameters();
        isInMeleeAttack = false;
        BeIdle();
    }
}
