namespace Velbrand;

// Up again: after a knock-down in turns, after a mine or a dart by the clock.
public sealed partial class EnemyPatrol
{
    /// <summary>He leans on his hands: the hero's turn, who may stab him now.</summary>
    public void EnemyHalfStandAnimationCompleted()
    {
        UpdatePlayersTurn(true);
        EnableStabButton(StabIndex.OnFloor);
        fallAnimTransition = false;
    }

    public void StandBack()
    {
        if (clickedOnStabButton || timeManager.IsPaused || !falldownCompleted || !enemyFallDown || isEnemyDied)
            return;
        isFalldownFromStab = fallAnimTransition = false;
        Rise();
    }

    /// <summary>The fight in which he was struck down is over: no turn will bring him up any more.</summary>
    public void StandBackAfterRetry()
    {
        if (!enemyFallDown || isCollapsed)
            return;
        // Nor does he know who struck him, or he would search once he stands.
        clickedOnStabButton = isFalldownFromStab = fallAnimTransition = isEnemyPaused = playerDetected = false;
        animator.On = true;
        Rise();
    }

    /// <summary>He moves while he rises.</summary>
    public void OnEnemyStanding()
    {
        if (player is not { } hero)
            return;
        float way = MathF.Sign((hero.Node.Position.X - Node.Position.X) * Node.Scale.X) * 5;
        Node.Position += new Vector3(way, 0, 0);
    }

    /// <summary>He stands.</summary>
    public void OnEnemyStand()
    {
        if (canFallFromBalcony || isEnemyDied)
            return;
        if (isCollapsed)
        {
            // Dogs have one clip for both.
            OnEnemyStandAfterPoisonDartAttack();
            return;
        }
        enemyFallDown = false;
        falldownCompleted = true;
        player?.playerJumpedOrDashed = false;
        DropShot();
        isCufflinkMineFalldown = false;
        UpdateEnemyTurn();
        if (isMovingTowardscufflinkMine)
            MoveTowardsCufflinkMine(cufflingMinePosition);
        else
            ResumeEnemy();
    }

    /// <summary>After a mine. The view through the glasses holds the clock.</summary>
    public IEnumerator<Wait> GetUpWithDelay(float delay)
    {
        for (float clock = 0; clock <= delay;)
        {
            yield return Wait.Frame;
            if (!GlassesView.IsOn)
                clock += World.Time.Delta;
        }
        // After a retry he stands already, and has forgotten the hero.
        if (isEnemyDied || !enemyFallDown)
            yield break;
        enemyFalldownTurns = 0;
        WakeUp();
        playerDetected = true;
        HideDartTimer();
        Rise();
    }

    /// <summary>Wakes the guard from a dart, unless he has died or woken meanwhile.</summary>
    public IEnumerator<Wait> ActivateEnemy(float delay)
    {
        for (float clock = 0; clock <= delay;)
        {
            yield return Wait.Frame;
            if (!GlassesView.IsOn)
                clock += World.Time.Delta;
        }
        if (isEnemyDied || !isCollapsed)
            yield break;
        ResetAnimationTriggers();
        HideDartTimer();
        if (!Kind.IsLivingDog)
            animator.Set("GetUpState", fallDownDirection != 0 ? 3 : 2);
        animator.Fire("StandBack");
    }

    public void OnEnemyStandAfterPoisonDartAttack()
    {
        if (canFallFromBalcony || isEnemyDied)
            return;
        enemyFallDown = false;
        WakeUp();
        EnableOrDisableVisionCone(true);
        UpdateEnemyTurn();
        bool isFight = player is { IsPlayerInCombatMode: true };
        if (enemyBehaviour.CanTriggerVantrelSequence())
            StartEscapeSequenceForVantrel();
        else if (isMovingTowardscufflinkMine && !isFight)
            MoveTowardsCufflinkMine(cufflingMinePosition);
        else
            LookAroundAfterSleep(isFight);
    }

    private void Rise()
    {
        stabIndex = StabIndex.None;
        enemyBehaviour.SetVisibilityStatusForStabButton(false);
        ResetAnimationTriggers();
        if (enemyFallDown)
        {
            animator.Set("GetUpState", fallDownDirection);
            Pose(AnimationState.StandBack);
        }
        EnableOrDisableVisionCone(true);
        falldownCompleted = false;
        HealthPointsBg?.LocalPosition = healthBarPosition;
    }

    private void LookAroundAfterSleep(bool isFight)
    {
        if (isFight)
        {
            isMovingTowardscufflinkMine = false;
            playerDetected |= IsPlayerVisible() && CanSeePlayerInSecondaryScope() && CanDetectPlayer();
        }
        if (Kind.IsLivingDog)
        {
            StartUpdateAgain();
            return;
        }
        if (IsBoss)
            player?.playerJumpedOrDashed = false;
        if (fallingFromMidAirDamage)
        {
            animator.Reset("BulletImpact");
            ResumeEnemy();
        }
        else
        {
            MoveEnemyToSearchState();
        }
        fallingFromMidAirDamage = false;
    }
}
