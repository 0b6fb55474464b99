namespace Velbrand;

/// <summary>The guard walks to the other end of his patrol. Somewhere on the way he may stop for a moment.</summary>
internal sealed class Patrolling(EnemyPatrol guard, int roll, float after) : OnDuty(guard)
{
    public override EnemyState? State => EnemyState.NormalWalk;

    public override void Begin()
    {
        Soon(after, Guard.PauseEnemyOnSearchState);
        Guard.StartUpdateAgain();
    }

    /// <summary>The guard does not stop where a comrade already stands.</summary>
    public void PerhapsRest()
    {
        if (Guard.enemyController.CheckMultipleEnemiesAreAtSamePositionInPatrolState(Guard))
            Soon(after, Guard.PauseEnemyOnSearchState);
        else if (!Guard.isOnStairCases && !Guard.isEnemyPaused && !Guard.enemykickedPlayer && Guard.minRandomNumber < roll && roll <= Guard.maxRandomNumber)
            Guard.SetEnemyState(EnemyState.Patrol);
    }
}
