namespace Velbrand;

// How a guard gets up: after a knock-down in turns, after a mine or a dart by the clock.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard leans on his hands: it is the hero's turn, and he may stab him now.</summary>
    public void EnemyHalfStandAnimationCompleted()
    {
        UpdatePlayersTurn(true);
        EnableStabButton(StabIndex.OnFloor);
        (deed as Floored)?.RisesEarly = false;
        // Nobody fights this guard, so no turn would make him rise.
        if (IsCalm)
            (deed as Floored)?.Run(RiseAlone());

        // The hero may have put his glasses on, in which time stands still.
        IEnumerator<Wait> RiseAlone()
        {
            while (timeManager.IsPaused)
                yield return Wait.Frame;
            StandBack();
        }
    }

    public void StandBack()
    {
        if (!clickedOnStabButton && !timeManager.IsPaused && deed is Floored { IsStill: true } down)
            down.Rise();
    }

    /// <summary>The fight in which the guard was struck down is over: no turn will make him rise.</summary>
    public void StandBackAfterRetry()
    {
        if (deed is not Floored down)
            return;
        // The guard does not know who struck him either, or he would search once he stands.
        waits = playerDetected = false;
        animator.On = true;
        down.Rise();
    }

    /// <summary>The guard moves while he rises.</summary>
    public void OnEnemyStanding()
    {
        if (player is not { } hero)
            return;
        float way = MathF.Sign((hero.Node.Position.X - Node.Position.X) * Node.Scale.X) * 5;
        Node.Position += new Vector3(way, 0, 0);
    }

    /// <summary>The guard stands.</summary>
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
        BeOnFeet();
        player?.playerJumpedOrDashed = false;
        DropShot();
        UpdateEnemyTurn();
        if (lure is { } mine)
            MoveTowardsCufflinkMine(mine);
        else
            ResumeEnemy();
    }

    /// <summary>Gets up after a mine. The view through the glasses stops the clock.</summary>
    public IEnumerator<Wait> GetUpWithDelay(float delay)
    {
        for (float clock = 0; clock <= delay;)
        {
            yield return Wait.Frame;
            if (!GlassesView.IsOn)
                clock += World.Time.Delta;
        }
        playerDetected = true;
        // A mine strikes guards in their sleep far away, too: asleep, one who fights would never notice that the hero is gone.
        SetEnemyPatrolActive(true);
        (deed as Floored)?.Rise();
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
        bool searches = deed is not (Floored { FromAir: true } or Asleep { HasForgotten: true });
        BeOnFeet();
        End<Asleep>();
        EnableOrDisableVisionCone(true);
        UpdateEnemyTurn();
        bool isFight = player is { IsPlayerInCombatMode: true };
        if (enemyBehaviour.CanTriggerVantrelSequence())
            StartEscapeSequenceForVantrel();
        else if (lure is { } mine && !isFight)
            MoveTowardsCufflinkMine(mine);
        else
            LookAroundAfterSleep(isFight, searches);
    }

    private void LookAroundAfterSleep(bool isFight, bool searches)
    {
        if (isFight)
        {
            lure = null;
            playerDetected |= IsPlayerVisible() && CanSeePlayerInSecondaryScope() && CanDetectPlayer();
        }
        if (Kind.IsLivingDog)
        {
            StartUpdateAgain();
            return;
        }
        if (IsBoss)
            player?.playerJumpedOrDashed = false;
        if (searches)
        {
            MoveEnemyToSearchState();
        }
        else
        {
            animator.Reset("BulletImpact");
            ResumeEnemy();
        }
    }
}
