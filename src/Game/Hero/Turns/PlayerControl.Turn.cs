namespace Velbrand;

// What he tells those who keep the turns of a fight, and what it does to him.
public sealed partial class PlayerControl
{
    /// <param name="fromEnemyFall">Somebody was struck down: a leap of his may still be under way.</param>
    public void UpdatePlayersTurn(bool fromEnemyFall) => Turn?.GiveTo(this, fromEnemyFall);

    /// <summary>He has acted: everybody else is next.</summary>
    public void HandlePlayersTurnCompletion()
    {
        if (!isPlayerTargeted)
            pauseCamPosition = null;
        Turn?.HeroIsDone(this);
    }

    /// <summary>His time has run out.</summary>
    public void AutomaticTurnCompletion()
    {
        trajectory?.DestroyTrajectory();
        Turn?.RunOut(this);
        DismissJumpTutorial();
    }

    /// <summary>Lets those who aim at him answer.</summary>
    public void TriggerEnemyShoot() => Turn?.HeroActs();

    public void ResetCombatTimer() => TriggerEnemyShoot();

    public void setCombatTime() => Turn?.Wind();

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
