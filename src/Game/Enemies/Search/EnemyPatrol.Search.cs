namespace Velbrand;

// He searches the place where he last knew the hero to be.
public sealed partial class EnemyPatrol
{
    private const float SearchReach = 9, BodySearchReach = 20;

    public void MoveEnemyToSearchState()
    {
        if (isEnemyDied)
            return;
        surprisedAnimationPlaying = spawnEnemyWalking = false;
        forceWalkCompleted = true;
        Collect();
        LevelManager.Instance?.cameraController?.RemoveEnemyFromCombatantList(Node);
        player ??= LevelManager.Instance?.playerController;
        LetGoOfHero();
        if (isPaused || midAirAttack)
        {
            EndPauseState();
            return;
        }
        if (isJumping)
            StartJump(false);
        ForgetHero();
        if (player is { isDead: true })
        {
            GiveUpSearch();
            return;
        }
        float time = propertiesComponent.searchModeTime * propertiesComponent.searchTimerFactor;
        enemyController.ShowSearchModeTimerDisplay(time);
        if (lure is { } mine)
        {
            MoveTowardsCufflinkMine(mine);
            return;
        }
        (float left, float right) = SetSearchWindow();
        ShowModeIndicator(time);
        timeManager.AddTimer(time, MoveEnemyToAwareModeInSearchState, Node);
        BeginSearchWalk(left, right);
    }

    /// <summary>There is nobody left to look for.</summary>
    private void GiveUpSearch()
    {
        if (IsBoss)
            Node.Position = Node.Position with { Y = initialYPosition };
        SetEnemyState(EnemyState.NormalWalk);
        enemyController.DisableSearchModeTimer();
    }

    /// <summary>Who cannot go on at the end of the place turns and looks about first.</summary>
    private void BeginSearchWalk(float left, float right)
    {
        int x = (int)Node.Position.X;
        if (x < (int)right && x <= (int)left && !CanEnemyMoveInForwardDirection())
        {
            IsFacingRight = false;
            MoveEnemyToPatrolIdleInSearchState();
        }
        else if (x >= (int)right && !CanEnemyMoveInForwardDirection())
        {
            IsFacingRight = true;
            MoveEnemyToPatrolIdleInSearchState();
        }
        else
        {
            StartSearchWalk();
        }
    }

    private void ForgetHero()
    {
        currentState = EnemyState.Search;
        BeOnFeet();
        DestoryTrajectoryPath();
        enemyBehaviour.EnableOrDisableTurnIndicator(false);
        ResetAnimationTriggers();
        DisableHandsWithDelay(false);
        playerDetected = false;
        enemyController.CanEnemiesTargetPlayer();
        DropShot();
        EndCharge();
        patrolDisable = isEnemyPaused = false;
        RemoveModeIndicator();
        RemoveAllTimers();
    }

    /// <summary>A stretch around him; near an end of his patrol the whole patrol.</summary>
    /// <returns>The ends before they are joined to those of the patrol.</returns>
    private (float Left, float Right) SetSearchWindow()
    {
        if (IsBoss && MathF.Abs(Node.Position.Y - leftPatrolEndPosition.Y) > 1)
        {
            leftPatrolEndPosition = rightPatrolEndPosition = Vector3.Zero;
            CalculateBounds(0);
        }
        float x = Node.Position.X, reach = alertedFromDeadBody ? BodySearchReach : SearchReach;
        float left = x - reach, right = x + reach;
        if (left < leftPatrolEndPosition.X || right > rightPatrolEndPosition.X)
            (left, right) = (leftPatrolEndPosition.X, rightPatrolEndPosition.X);
        bool isAtLeftEnd = (int)x <= (int)leftPatrolEndPosition.X, isAtRightEnd = (int)x >= (int)rightPatrolEndPosition.X;
        patrolLeftEndPosition = Node.Position with { X = isAtLeftEnd ? leftPatrolEndPosition.X : left };
        patrolRightEndPosition = Node.Position with { X = isAtRightEnd ? rightPatrolEndPosition.X : right };
        return (left, right);
    }

    private void StartSearchWalk()
    {
        propertiesComponent.searchTimerFactor = 1;
        Pose(AnimationState.FastWalk);
        if (!alertedFromDeadBody)
            TargetHeroCharcter();
        alertedFromDeadBody = false;
        UpdateWalkSpeed(1);
    }
}
