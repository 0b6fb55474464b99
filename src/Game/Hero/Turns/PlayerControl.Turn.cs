namespace Velbrand;

// What the hero reports to the turns of a fight, and how they affect him.
public sealed partial class PlayerControl
{
    /// <param name="fromEnemyFall">A guard was struck down: the hero's leap may still be under way.</param>
    public void UpdatePlayersTurn(bool fromEnemyFall) => Turn?.GiveTo(this, fromEnemyFall);

    /// <summary>The hero has acted: it is everybody else's turn.</summary>
    public void HandlePlayersTurnCompletion()
    {
        if (!isPlayerTargeted)
            pauseCamPosition = null;
        Turn?.HeroIsDone(this);
    }

    /// <summary>The hero's time has run out.</summary>
    public void AutomaticTurnCompletion()
    {
        trajectory?.BreakOff();
        Turn?.RunOut(this);
        FightLesson.DismissJumpTutorial();
    }

    /// <summary>Everybody who aims at the hero answers.</summary>
    public void TriggerEnemyShoot()
    {
        // The leap that has just met a guard was about to say the same.
        CancelLater(TriggerEnemyShoot);
        Ambush.End();
        Turn?.HeroActs();
    }

    /// <summary>
    /// The hero is offered a blow. The world waits for it in a fight, and behind a guard who has not noticed him; elsewhere he may want to walk on.
    /// </summary>
    internal void AwaitBlow(EnemyPatrol victim)
    {
        if (inCombatMode)
            Turn?.WaitForHero();
        else if (IsSneakWalking)
            Ambush.Begin(victim);
    }

    /// <summary>The hero has made his move: the world does not wait for him any more.</summary>
    internal void LetWorldGoOn()
    {
        Ambush.End();
        Turn?.GoOn();
    }

    public void ResetCombatTimer() => TriggerEnemyShoot();

    public void setCombatTime() => Turn?.Wind();

    /// <summary>An enemy opens fire on the hero.</summary>
    public void PlayerTargeted()
    {
        animator.Set(Speed, 0);
        onFoot.IsRolling = false;
        isPlayerTargeted = true;
        if (!isJumping)
            rigidBody.Velocity = Vector2.Zero;
        if (isPlayerHacking)
            StopHack();
    }

    public void EnablePlayerTurnIndicator() => TurnIndicator?.Active = inCombatMode && !fallDown;

    public void DisablePlayerTurnIndicator() => TurnIndicator?.Active = false;

    /// <summary>The shots have been fired: a hero who still floats after his time falls.</summary>
    public IEnumerator<Wait> CheckAndSetJumpAfterCombatTimerFinished()
    {
        yield return 0.4f;
        if (isPaused && isTurnAction)
            EndPauseState(false);
    }
}
