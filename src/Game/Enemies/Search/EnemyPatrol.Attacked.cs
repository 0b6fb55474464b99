namespace Velbrand;

// Something hit a guard out of the blue, or he found a body: he is startled, and then either finds the hero or searches.
public sealed partial class EnemyPatrol
{
    private const float StartledTime = 2;

    /// <param name="fromDeadEnemy">True: a comrade found a body. False: the hero attacked this guard, who survived.</param>
    public void AlertCurrentEnemy(bool fromDeadEnemy)
    {
        if (isBurning)
            return;
        if (!IsDog && enemyFallDown)
            return;
        if (IsDog ? !isMovingTowardscufflinkMine : !playerDetected)
        {
            if (isMovingTowardscufflinkMine)
                return;
            MoveEnemyToForceAlertSuspiciousMode(true);
            (deed as Startled)?.ByBody = fromDeadEnemy;
            return;
        }
        if (!playerDetected)
            return;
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
        if (isEnemyDied || isCollapsed || isEnemyStunned)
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
        if (isCurrentEnemy)
        {
            Flinch(hero);
            return;
        }
        if (!kickingAnimationFinished)
            EnemyKickFinished();
        Do(new Startled(this));
        SetPatrolIdleAnimation(0);
        Later(StartledTime, MoveEnemyToSearchState);
    }

    public void SetBulletImpactEffect()
    {
        if (isEnemyStunned || animator.State == nameof(AnimationState.BulletImpact))
            return;
        Do(new Startled(this));
        animator.Set("ImpactDirection", CheckPlayerAndEnemyAreFacingEacthOther() ? 1f : 0f);
        enemyBehaviour.SetEnemyAnimationState(AnimationState.BulletImpact);
    }

    /// <summary>The guard has collected himself.</summary>
    public void BulletImpactFinished()
    {
        if (IsDog)
        {
            DropShot();
            if (deed is Startled { WasAtMine: true })
                MoveToDogJumpState(0);
            else
                MoveEnemyToSearchState();
        }
        else if (IsBoss)
        {
            End<Startled>();
            DropShot();
            animator.On = true;
            TriggerVantrelDashAction();
        }
        else if (stabIndex == StabIndex.FromBehind && clickedOnStabButton)
        {
            // The knife comes before the end of the guard's fright.
            End<Startled>();
        }
        else if (canSeePlayer && CanSeePlayerInTertiaryScope())
        {
            playerDetected = true;
            SetEnemyState(EnemyState.Alert);
        }
        else
        {
            MoveEnemyToSearchState();
        }
    }

    private void Flinch(PlayerControl hero)
    {
        if (IsDog)
        {
            DropShot();
            DestoryTrajectoryPath();
            Do(new Startled(this));
            animator.Set("BarkState", 1f);
            animator.Fire("Bark");
        }
        else if (IsBoss && hero.weaponType is not (WeaponType.Gun or WeaponType.AutomaticRiffle))
        {
            PunchPlayer(damagePlayer: false);
        }
        else
        {
            SetBulletImpactEffect();
        }
    }
}
