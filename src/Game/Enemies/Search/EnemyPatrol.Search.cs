namespace Velbrand;

// How a search begins. What follows is in Searching.
public sealed partial class EnemyPatrol
{
    /// <summary>The stretch that the guard searches.</summary>
    public Vector3 patrolLeftEndPosition => Node.Position with { X = (deed as Searching)?.Left ?? leftPatrolEndPosition.X };

    public Vector3 patrolRightEndPosition => Node.Position with { X = (deed as Searching)?.Right ?? rightPatrolEndPosition.X };

    public void MoveEnemyToSearchState()
    {
        if (isEnemyDied || isEnemyStunned || isCollapsed || canFallFromBalcony)
            return;
        bool isAfterBody = deed is Startled { ByBody: true };
        End<Startled>();
        if (IsCalm)
        {
            // The guard looks towards the noise and stays where he stands.
            SetEnemyState(EnemyState.NormalWalk);
            return;
        }
        LevelManager.Instance?.cameraController?.RemoveEnemyFromCombatantList(Node);
        player ??= LevelManager.Instance?.playerController;
        LetGoOfHero();
        if (isPaused || midAirAttack)
        {
            EndPauseState();
            return;
        }
        BeOnFeet();
        DropShot();
        End<Charging>();
        Do(new Searching(this, isAfterBody));
    }

    /// <summary>There is no hero left to look for.</summary>
    internal void GiveUpSearch()
    {
        if (IsBoss)
            Node.Position = Node.Position with { Y = initialYPosition };
        SetEnemyState(EnemyState.NormalWalk);
    }

    internal void ForgetHero()
    {
        DestoryTrajectoryPath();
        enemyBehaviour.EnableOrDisableTurnIndicator(false);
        ResetAnimationTriggers();
        DisableHandsWithDelay(false);
        playerDetected = false;
        enemyController.EndFightIfOver();
        RemoveModeIndicator();
    }

    /// <summary>The boss may have come down on another floor.</summary>
    internal void FindFloor()
    {
        if (!IsBoss || MathF.Abs(Node.Position.Y - leftPatrolEndPosition.Y) <= 1)
            return;
        MeasureAgain();
    }
}
