/*
 * Turns clip events into calls on the guard in enemyPatrol, or on his enemyBehaviour where a pose
 * or move is concerned; with no guard set, the forwarding methods do nothing. Some events count
 * only while he lives and others only once he is dead, which Living and Dead sort out.
 * TriggerBullet is where a choice is made: an unarmed dog goes over to its attack, a guard who
 * cannot shoot punches, and otherwise StartShoot fires the guns. That routine outlasts the event
 * that started it, so CanFire is asked again before each shot.
 */
namespace Velbrand;

/// <summary>Hears the events of a guard's clips and passes them on; fires the guard's guns.</summary>
public sealed class EnemyAnimationEventDispatcher : Component
{
    /// <summary>Fired one after the other. Dogs have none.</summary>
    public Gun[] enemyGuns = [];
    public EnemyPatrol? enemyPatrol;

    /// <summary>
    /// Null for a dead guard as well as for none, so an event that arrives after his death is
    /// dropped by the ?. of the caller.
    /// </summary>
    private EnemyPatrol? Living => enemyPatrol is { isEnemyDied: false } guard ? guard : null;

    private EnemyPatrol? Dead => enemyPatrol is { isEnemyDied: true } guard ? guard : null;

    /// <summary>The recoil. The shot itself comes when the hero has acted.</summary>
    public void ShootBullet()
    {
    }

    /// <summary>The guard fires, punches or bites, depending on his kind.</summary>
    public void TriggerBullet()
    {
        if (enemyGuns.Length == 0)
        {
            if (enemyPatrol is { IsDog: true } dog)
                dog.SetEnemyState(EnemyState.Attack);
            return;
        }
        // Noted before the choice between shot and punch, so a punch counts as having fired too.
        enemyPatrol?.NoteFired();
        if (enemyPatrol?.CanEnemyShoot() is false)
        {
            enemyPatrol.PunchPlayerByThessinRoboticArm();
            return;
        }
        // Started before the check below: a disabled guard still gets the shot sound, but neither
        // bullets nor the muzzle effect.
        StartRoutine(StartShoot());
        if (!CanFire(enemyPatrol))
            return;
        enemyPatrol!.effectsManager?.ShowEffect(EffectType.kGun, true);
        enemyPatrol.DisableHandsWithDelay(true);
    }

    /// <summary>
    /// Needs at least one gun, which TriggerBullet has checked. The sound plays once for the whole
    /// volley, not once per gun.
    /// </summary>
    public IEnumerator<Wait> StartShoot()
    {
        enemyGuns[0].PlayEnemyShotSound();
        for (int i = 0; i < enemyGuns.Length; i++)
        {
            // The guard may die or be disabled during a wait. If that happens after the first of
            // three shots, the other two are skipped, though their waits still pass.
            if (CanFire(enemyPatrol))
            {
                enemyGuns[i].enemyGunPosition = enemyPatrol!.GetGunPoint();
                enemyGuns[i].bulletIndex = i;
                enemyGuns[i].Shoot(false);
            }
            yield return GameConstants.MINIGIN_ROF;
        }
    }

    public void OnEnemyFallDown() => enemyPatrol?.EnemyFallDownComplete();

    public void MeleeAttackFinished() => enemyPatrol?.EnemyMeleeAttackFinished();

    public void HalfStandAnimationCompleted() => enemyPatrol?.EnemyHalfStandAnimationCompleted();

    public void BulletImapctAnimationFinished() => enemyPatrol?.BulletImpactFinished();

    public void IdleSurprisedAnimationFinished() => enemyPatrol?.IdleSurprisedFinished();

    public void TriggerHadrikEnemyTurn() => enemyPatrol?.TriggerHadrikEnemyCinematicTurn();

    public void TriggerStandToIdleSitAnimation() => enemyPatrol?.TriggerDogStandToIdleSitAnimation();

    public void FirstCinematicFinished() => enemyPatrol?.StartCinematicJump();

    public void OnEnemyFallDownByWallHit()
    {
        if (enemyPatrol is { IsEnemyFallDown: true } guard)
            guard.EnemyFallDownComplete();
    }

    /// <summary>Freezes the guard's pose until he reaches the wall. The boss shot against a wall keeps moving.</summary>
    public void EnableOrDisableAnimatorForWallHit()
    {
        if (enemyPatrol is { } guard && (guard.IsEnemyFallDown || guard.isEnemyDied))
            guard.EnableAnimator(guard.IsBoss && guard.enemyBehaviour.turretDeath);
    }

    public void VantrelMidAirAttackAnimationFinished() => enemyPatrol?.VantrelMidAirAttackCompleted();

    public void VantrelMidAirDamageAnimationFinished() => enemyPatrol?.VantrelMidAirDamageCompleted();

    public void VantrelTalkAnimationFinished() => enemyPatrol?.VantrelTalkCompleted();

    public void TriggerStealthFall()
    {
        if (Dead is { meleeAttackMode: true } guard)
            guard.enemyBehaviour.TriggerFallAfterStealthAttack();
    }

    public void TriggerEnemyFallDown() => Living?.TriggerEnemyFallDownFromBalcony();

    /// <summary>
    /// Counterpart of TriggerEnemyFallDown: both lead to the same fall, and isEnemyDied at the
    /// moment of the event decides which of the two has an effect.
    /// </summary>
    public void TriggerEnemyDeathFallDown() => Dead?.TriggerEnemyFallDownFromBalcony();

    public void PauseAnimator()
    {
        if (enemyPatrol is { canFallFromBalcony: true } guard)
            guard.enemyBehaviour.PauseAnimatorForBalconyDeathFallDown();
    }

    public void TriggerHadrikTurnMovement() => Living?.enemyBehaviour.TriggerTurnMovement();

    public void TriggerOslanStealthKick() => Living?.enemyBehaviour.OslanStealthKick();

    public void SitToStandAnimationCompleted() => Living?.DogSitToStandCompleted();

    public void BulletBlockAnimationFinished() => Living?.VantrelBulletBlockAnimationFinished();

    private static bool CanFire(EnemyPatrol? guard) => guard is { isEnemyDied: false } && !guard.IsEnemyDisabled();
}
