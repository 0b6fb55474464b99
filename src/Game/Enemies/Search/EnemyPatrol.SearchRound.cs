namespace Velbrand;

// What other code asks of a searching guard, and his way back to his patrol.
public sealed partial class EnemyPatrol
{
    /// <summary>The guard has lost the hero.</summary>
    public void CheckAndSetSearchState(bool playerVisible)
    {
        if (playerDetected && !playerVisible && forceWalkCompleted)
            SetEnemyState(EnemyState.Search);
    }

    /// <summary>A searching guard finds the hero only in front of him.</summary>
    public bool CheckAndTargetPlayerInSearchState(bool playerVisible)
    {
        if (!IsSearching || !playerVisible || player is not { } hero || MustListen(hero) || !hero.CanPlayerTargeted() || (IsDog && hero.IsInLadder)
            || !CheckPlayerAndEnemyAreInSameDirection() || !CanSeePlayerInTertiaryScope())
            return false;
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        playerDetected = true;
        SetEnemyState(EnemyState.Alert);
        return true;
    }

    /// <summary>The guard stops at an end of the stretch and looks about.</summary>
    public void MoveEnemyToPatrolIdleInSearchState() => (deed as Searching)?.LookAbout();

    public void ResumeWalkFromPatrolIdleInSearchState() => (deed as Searching)?.WalkOn();

    /// <summary>The guard's time is up: one more look.</summary>
    public void MoveEnemyToAwareModeInSearchState() => Do(new LookingOnceMore(this));

    /// <summary>It was a false alarm.</summary>
    public void ResumeEnemyFromSearchState()
    {
        Mutter("sfx_enemy_calm");
        RemoveModeIndicator();
        ResetAnimationTriggers();
        float x = Node.Position.X;
        if (idleByDefault)
            SetInitialScaleAfterReloadFromCheckpoint();
        else if (!IsWithinPatrol(x))
            Head(x < rightPatrolEndPosition.X, 1);
        SetEnemyState(EnemyState.NormalWalk);
    }

    /// <summary>The hero is dead: there is nobody to find.</summary>
    public void CheckAndMoveEnemyToNormalState()
    {
        if (!IsSearching)
            return;
        RemoveModeIndicator();
        timeManager.RemoveAllTimers(Node);
        SetEnemyState(EnemyState.NormalWalk);
    }

    /// <summary>A guard whom the hero attacks meanwhile knows where he is, and has to lose him again.</summary>
    private bool IsSearching => !playerDetected && currentState is EnemyState.Search or EnemyState.SearchAware;
}
