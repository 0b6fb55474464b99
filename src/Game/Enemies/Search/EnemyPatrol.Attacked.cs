namespace Velbrand;

// Something hits a guard out of the blue, or he finds a body. What he does then is in Startled.
public sealed partial class EnemyPatrol
{
    /// <param name="fromDeadEnemy">True: a comrade found a body. False: the hero attacked this guard, who survived.</param>
    public void AlertCurrentEnemy(bool fromDeadEnemy)
    {
        if (isBurning || (enemyFallDown && !IsDog))
            return;
        if (!isMovingTowardscufflinkMine && (IsDog || !playerDetected))
        {
            MoveEnemyToForceAlertSuspiciousMode(true);
            (deed as Startled)?.ByBody = fromDeadEnemy;
        }
        else if (playerDetected)
            SetEnemyState(EnemyState.Alert);
    }

    /// <param name="isCurrentEnemy">This guard was attacked or found the body himself.</param>
    public void MoveEnemyToForceAlertSuspiciousMode(bool isCurrentEnemy)
    {
        player = LevelManager.Instance?.playerController;
        if (stabIndex == StabIndex.FromBehind && isStabButtonEnabled() && timeManager.IsPaused)
        {
            animator.On = true;
            DisableStabButton();
            player?.SetVelocityZero();
        }
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        // A fright would cut off the guard's answer to the hero's blow, whose end sends the camera back.
        if (isEnemyDied || isCollapsed || isEnemyStunned || meleeAttackMode)
            return;
        if (player is not { IsActive: true, IsPlayerHidden: false, IsInRopeWalk: false } hero)
        {
            SetEnemyState(EnemyState.NormalWalk);
            return;
        }
        End<Charging>();
        hero.InDogAttack = false;
        animator.Reset("Run");
        animator.Reset("Walk");
        if (!isCurrentEnemy)
        {
            if (!kickingAnimationFinished)
                EnemyKickFinished();
            Do(new Startled(this) { Listens = true });
        }
        else if (IsDog)
        {
            DestoryTrajectoryPath();
            Do(new Startled(this));
        }
        else if (IsBoss && hero.weaponType is not (WeaponType.Gun or WeaponType.AutomaticRiffle))
            PunchPlayer(damagePlayer: false);
        else
            SetBulletImpactEffect();
    }

    public void SetBulletImpactEffect()
    {
        if (!isEnemyStunned && animator.State != nameof(AnimationState.BulletImpact))
            Do(new Startled(this));
    }

    /// <summary>The clip of the guard's fright is over.</summary>
    public void BulletImpactFinished() => (deed as Startled)?.Recover();
}
