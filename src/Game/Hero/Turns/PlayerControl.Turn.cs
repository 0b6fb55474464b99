namespace Velbrand;

// His turn begins, and what he does or the clock ends it.
public sealed partial class PlayerControl
{
    private const float Turn = 10, FirstTurn = 15;

    private static float TurnLength => Chapter == 1 ? FirstTurn : Turn;

    /// <param name="fromEnemyFall">Somebody was struck down: a leap of his may still be under way.</param>
    public void UpdatePlayersTurn(bool fromEnemyFall)
    {
        isPlayersTurn = true;
        isTurnAction = false;
        if (!inCombatMode || Mission?.mainDriver is not { CombatTimerPanel.Active: false } driver)
            return;
        if ((isJumping || jumpStarted) && (fromEnemyFall || isFallingFromMidAirShoot || inJumpEndAnim))
        {
            // He gets it once he has landed.
            turnBeforeJumpCompletion = true;
            return;
        }
        playerJumpedOrDashed = false;
        if (!enableCombatTimer || Teacher is { combatTutorialShowing: true, currentDialogueIndex: 9 or 11 })
            return;
        driver.ShowCombatTimerText();
        driver.UpdateCombatTimerText(TurnLength);
    }

    /// <summary>He has acted: everybody else is next.</summary>
    public void HandlePlayersTurnCompletion()
    {
        Mission?.mainDriver?.DisableCombatTimerText();
        setCombatTime();
        isPlayersTurn = false;
        if (!isPlayerTargeted)
            pauseCamPosition = null;
        Mission?.enemyController.UpdateEnemiesTurn();
        if (!turnBeforeJumpCompletion)
            return;
        UpdatePlayersTurn(false);
        turnBeforeJumpCompletion = false;
    }

    /// <summary>His time has run out.</summary>
    public void AutomaticTurnCompletion()
    {
        trajectory?.DestroyTrajectory();
        Mission?.enemyController.SetVantrelParametersAfterPlayerAutomaticTurnCompletion();
        TriggerEnemyShoot();
        HandlePlayersTurnCompletion();
        isTurnAction = true;
        DismissJumpTutorial();
    }

    /// <summary>Lets those who aim at him answer.</summary>
    public void TriggerEnemyShoot()
    {
        Mission?.timeManager.Resume();
        ResetCombatTimer();
    }

    public void ResetCombatTimer()
    {
        isPlayersTurn = false;
        setCombatTime();
        Mission?.enemyController.ShootBullet();
        Mission?.mainDriver?.DisableCombatTimerText();
    }

    public void setCombatTime() => counter = TurnLength;

    /// <summary>Somebody opens fire on him.</summary>
    public void PlayerTargeted()
    {
        animator.Set(Speed, 0);
        inRollState = false;
        isPlayerTargeted = true;
        Mission?.enemyController.CheckAndUpdatePlayerDetectedTextFlag();
        if (!isJumping)
            rigidBody.Velocity = Vector2.Zero;
        if (isPlayerHacking)
            StopHack();
    }

    public void EnablePlayerTurnIndicator() => TurnIndicator?.Active = inCombatMode && !fallDown;

    public void DisablePlayerTurnIndicator() => TurnIndicator?.Active = false;

    /// <summary>The shots have been fired: whoever still floats after his time falls.</summary>
    public IEnumerator<Wait> CheckAndSetJumpAfterCombatTimerFinished()
    {
        yield return 0.4f;
        if (isPaused && isTurnAction)
            EndPauseState(false);
    }
}
