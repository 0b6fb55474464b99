namespace Velbrand;

// A guard's part in the turns of a fight.
public sealed partial class EnemyPatrol
{
    private const float PauseAfterShot = 0.5f;

    public bool isEnemyTurn => !enemyController.Turn.IsHeros;

    /// <summary>Whoever rises after a mine has not seen yet who threw it.</summary>
    public bool IsInFight => !isEnemyDied && playerDetected && !IsCalm && !isCollapsed && !isCufflinkMineFalldown;

    public bool IsAiming => !Gone && shooting;

    public bool IsHolding => !Gone && inCombatMode;

    public bool IsDown => deed is Floored { ByMine: false };

    /// <summary>The hero is not hit before he has had a turn.</summary>
    public void Fire()
    {
        if (deed is TakingAim { HasWarned: true })
            Node.Get<EnemyAnimationEventDispatcher>()?.TriggerBullet();
    }

    /// <summary>The hero's turn is over. For a guard on the floor it counts towards getting up; one who sees the hero may act.</summary>
    public void UpdateEnemyTurn()
    {
        player ??= LevelManager.Instance?.playerController;
        if (isCollapsed || isDeathSequenceStarted)
            enemyBehaviour.EnableOrDisableTurnIndicator(false);
        else if (deed is Floored down)
            CountTurnOnFloor(down);
        else if (player is { IsPlayerInCombatMode: true } && isPlayerVisible && CanSeePlayerInTertiaryScope() && playerDetected)
        {
            enemyBehaviour.EnableOrDisableTurnIndicator(true);
            if (!IsDog || !inAttack)
                return;
            TargetHeroCharcter();
            speed = Side * 3 * propertiesComponent.walkSpeed;
        }
    }

    /// <summary>Hands the turn back to the hero.</summary>
    public void UpdatePlayersTurn(bool fromFall)
    {
        player?.EnablePlayerTurnIndicator();
        player?.UpdatePlayersTurn(fromFall);
        enemyBehaviour.EnableOrDisableTurnIndicator(false);
        if (currentState == EnemyState.Alert)
            player?.SetCamPositionInPause(Node.Place);
    }

    /// <summary>A shot is over.</summary>
    public void ShootingFinished()
    {
        if (isEnemyDied)
            return;
        DropShot();
        ResumeEnemy();
        isBulletShooted = true;
        if (player is { } hero && hero.CanPlayerTargeted())
        {
            enemyController.CheckAndAlertAllEnemiesInTheFloor(this);
            isBulletShooted = false;
        }
        if (playerDetected && isPlayerVisible)
            combatDelayTimer = PauseAfterShot;
    }

    public bool CanSeePlayer() => CanSeePlayerInSecondaryScope() && CanDetectPlayer();

    private void CountTurnOnFloor(Floored down)
    {
        down.Turns--;
        bool isReady = down.IsStill || (down.RisesEarly && player is { playerJumpedOrDashed: true });
        if (down.Falls || down.ByMine || !isReady)
            return;
        if (player is { IsPlayerInCombatMode: true } && IsPlayerVisible())
        {
            if (down.Turns > 0)
                return;
            down.IsStill = true;
            StandBack();
        }
        else if (down.Turns <= 1)
        {
            StandBack();
        }
    }
}
