namespace Velbrand;

/// <summary>A pause on the guard's patrol: at an end of the way, or on a whim before it.</summary>
internal sealed class Resting(EnemyPatrol guard, bool isAtEnd) : OnDuty(guard)
{
    private const float DogPause = 4;

    public override EnemyState? State => EnemyState.Patrol;

    public override bool Stands => true;

    /// <summary>Whether the guard stops on his way back, and when.</summary>
    public (int Roll, float After) Whim { get; private set; }

    public override void Begin()
    {
        if (isAtEnd)
            Whim = (World.Current.Random.Next(1, 10),
                (World.Current.Random.Next(1, 3) + EnemyPatrol.Between(Guard.minRandomTimer, Guard.maxRandomTimer)) * EnemyPatrol.Between(1, 2));
        Guard.ResetAnimationTriggers();
        if (Guard.IsDog)
            Guard.enemyBehaviour.SetEnemyAnimationState(World.Current.Random.Next(1, 9) > 4 ? AnimationState.Idle : AnimationState.StandToSit);
        else if (Guard.IsWounded)
            Guard.enemyBehaviour.SetEnemyAnimationState(AnimationState.StoopDown);
        else
            Guard.SetPatrolIdleAnimation(0);
        Soon(Guard.IsDog ? DogPause : 2 * EnemyPatrol.Between(1, 2), Guard.ResumeWalkFromPatrolIdleState);
    }
}
