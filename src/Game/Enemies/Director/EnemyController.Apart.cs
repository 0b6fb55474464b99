namespace Velbrand;

// Guards who stand on the same spot step apart.
public sealed partial class EnemyController
{
    private const float TooClose = 2, StepAside = 5;

    /// <summary>Of two guards who shoot from the same place, the first one moves.</summary>
    public void CheckEnemiesAreAtSamePositionInFloor(EnemyPatrol currentAlertedEnemy)
    {
        if (RoomOf(currentAlertedEnemy) is not { } room)
            return;
        for (int i = 0; i < enemiesList.Count; i++)
            for (int k = i + 1; k < enemiesList.Count; k++)
                if (ShootsIn(room, enemiesList[i]) && ShootsIn(room, enemiesList[k]) && ShootFromOnePlace(enemiesList[i], enemiesList[k]))
                    CalucalteAndMoveEnemyForcefully(enemiesList[i], World.Current.Random.Next(1, 10) < 6, false);
    }

    /// <summary>One of the two makes room.</summary>
    public void CanMoveEnemiesAtSamePositionDuringPlayerPause(EnemyPatrol currentAlertedEnemy, bool currentEnemyMovingBack, bool calledFromRaycast)
    {
        if (enemiesList.Find(guard => !guard.forceMove && IsBeside(guard, currentAlertedEnemy)) is { } comrade)
            CalucalteAndMoveEnemyForcefully(comrade, currentEnemyMovingBack, calledFromRaycast);
    }

    public bool CheckMultipleEnemiesAreAtSamePositionInPatrolState(EnemyPatrol currentAlertedEnemy) =>
        enemiesList.Exists(guard => guard.currentState == EnemyState.Patrol && IsBeside(guard, currentAlertedEnemy));

    /// <summary>The guard moves within his patrol, and not to where a wall hides the hero from him. Whoever lies, sleeps or is stunned stays.</summary>
    public void CalucalteAndMoveEnemyForcefully(EnemyPatrol enemy1, bool currentEnemyMovingBack, bool calledFromRaycast)
    {
        if (enemy1.deed is not (OnDuty or TakingAim))
            return;
        Vector3 target = enemy1.Node.Position;
        target.X += currentEnemyMovingBack == calledFromRaycast ? StepAside : -StepAside;
        float margin = calledFromRaycast ? 0 : StepAside, left = enemy1.leftPatrolEndPosition.X, right = enemy1.rightPatrolEndPosition.X;
        if (target.X > right || target.X < left)
        {
            target.X = target.X > right ? right - margin : left + margin;
            // So short a beat has no room: the guard would step to and fro for as long as the hero thinks.
            if (!calledFromRaycast && MathF.Abs(target.X - enemy1.Node.Position.X) <= TooClose + 1)
                return;
            if (LevelManager.Instance?.playerController is { } hero
                && enemy1.CheckForGroundOrBalconyLayer(target, new(hero.bounds.Centre, target.Z), Layers.Ground))
                return;
        }
        MoveEnemy(enemy1, target);
    }

    public void MoveEnemy(EnemyPatrol enemy, Vector3 enemyPosition)
    {
        enemy.DestoryTrajectoryPath();
        enemy.MoveEnemyWhenOverlappedWithOtherEnemy(enemyPosition);
    }

    private static bool IsBeside(EnemyPatrol guard, EnemyPatrol other) =>
        guard != other && RoomOf(other) is { } room && IsThere(guard, room) && AreTooClose(guard, other);

    private static bool ShootsIn(Node room, EnemyPatrol guard) => IsThere(guard, room) && guard.IsShooting();

    private static bool ShootFromOnePlace(EnemyPatrol one, EnemyPatrol other) => one.IsFacingRight == other.IsFacingRight && AreTooClose(one, other);

    private static bool IsThere(EnemyPatrol guard, Node room) => !guard.isEnemyDied && RoomOf(guard) == room;

    private static bool AreTooClose(EnemyPatrol one, EnemyPatrol other)
    {
        Vector2 way = Vector2.Abs(one.Node.Place - other.Node.Place);
        return way is { X: < TooClose, Y: < TooClose };
    }
}
