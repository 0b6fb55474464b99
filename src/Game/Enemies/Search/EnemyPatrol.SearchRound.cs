namespace Velbrand;

// The round of a search: to and fro around the place, a last look about, and back to his patrol.
public sealed partial class EnemyPatrol
{
    private const int FightMusic = 2;

    /// <summary>He has lost the hero.</summary>
    public void CheckAndSetSearchState(bool playerVisible)
    {
        if (playerDetected && !playerVisible && forceWalkCompleted && !IsSearching)
            SetEnemyState(EnemyState.Search);
    }

    /// <summary>He finds the hero only before him.</summary>
    public bool CheckAndTargetPlayerInSearchState(bool playerVisible)
    {
        if (!IsSearching || !playerVisible || player is not { } hero || !hero.CanPlayerTargeted() || (IsDog && hero.IsInLadder)
            || !CheckPlayerAndEnemyAreInSameDirection() || !CanSeePlayerInTertiaryScope())
            return false;
        timeManager.RemoveAllTimers(Node);
        RemoveModeIndicator();
        playerDetected = true;
        SetEnemyState(EnemyState.Alert);
        return true;
    }

    /// <summary>He stops at an end of the stretch and looks about.</summary>
    public void MoveEnemyToPatrolIdleInSearchState() => (deed as Searching)?.LookAbout();

    public void ResumeWalkFromPatrolIdleInSearchState() => (deed as Searching)?.WalkOn();

    /// <summary>His time is up: one more look.</summary>
    public void MoveEnemyToAwareModeInSearchState() => Do(new LookingOnceMore(this));

    /// <summary>It was nothing.</summary>
    public void ResumeEnemyFromSearchState()
    {
        Mutter("sfx_enemy_calm");
        RemoveModeIndicator();
        ResetAnimationTriggers();
        if (player is { IsPlayerInCombatMode: false })
            SoundManager.Instance.Stop(AudioSources.Instance.music[FightMusic]);
        if (idleByDefault)
        {
            SetInitialScaleAfterReloadFromCheckpoint();
            enemyBehaviour.SetEnemyAnimationState(IsDog ? AnimationState.Idle : AnimationState.IdleWithGun);
            currentState = EnemyState.NormalWalk;
        }
        else
        {
            float x = Node.Position.X;
            if (x >= rightPatrolEndPosition.X)
                Head(right: false, 1);
            else if (x <= leftPatrolEndPosition.X)
                Head(right: true, 1);
            SetEnemyState(EnemyState.NormalWalk);
        }
        enemyController.CheckAndUpdatePlayerDetectedTextFlag();
    }

    /// <summary>The hero is dead: nobody is left to be found.</summary>
    public void CheckAndMoveEnemyToNormalState()
    {
        if (!IsSearching)
            return;
        RemoveModeIndicator();
        timeManager.RemoveAllTimers(Node);
        SetEnemyState(EnemyState.NormalWalk);
        enemyController.DisableSearchModeTimer();
    }

    private bool IsSearching => currentState is EnemyState.Search or EnemyState.SearchAware;
}
