namespace Velbrand;

// His round: to an end of the way, a pause, and back; now and then a pause on the way.
public sealed partial class EnemyPatrol
{
    private const float DogPause = 4, StairSpeed = 10, DogStairSpeed = 12;

    /// <summary>Whether he stops on the way, and when.</summary>
    private int randNumber;
    private float randTimer;

    /// <summary>Between the ends of his patrol; searching, between those of the place that he searches.</summary>
    public void UpdateEnemyPatrolPosition()
    {
        float left = patrolLeftEndPosition.X, right = patrolRightEndPosition.X;
        if (isOnStairCases)
        {
            rigidBody.Velocity = new(Side * (IsDog ? DogStairSpeed : StairSpeed), 0);
        }
        else
        {
            rigidBody.Velocity = Vector2.Zero;
            Step();
        }
        float x = Node.Position.X;
        if (inAttack)
            Node.Position = Node.Position with { X = Math.Clamp(x, leftPatrolEndPosition.X, MathF.Max(leftPatrolEndPosition.X, rightPatrolEndPosition.X)) };
        else if (IsFacingRight ? x >= right : x <= left)
            EndOfWay();
        if (currentState == EnemyState.Search)
            CheckAndUpdateEnemyProgressBarDirectionInSearchState();
    }

    public void UpdateTargetSpeed() => speed = Side * propertiesComponent.walkSpeed;

    public void UpdateWalkSpeed(float speedValue)
    {
        if (!isOnStairCases)
            speed = Side * speedValue * propertiesComponent.walkSpeed;
    }

    public void Flip()
    {
        IsFacingRight = !IsFacingRight;
        speed = -speed;
    }

    /// <summary>The pause is over: away from the end that he stands at.</summary>
    public void ResumeWalkFromPatrolIdleState()
    {
        timeManager.RemoveTimer(ResumeWalkFromPatrolIdleState);
        WalkOn();
    }

    public void DogSitToStandCompleted() => WalkOn();

    public void ResumeWalkFromDogSitPatrolIdleState()
    {
        timeManager.RemoveTimer(ResumeWalkFromDogSitPatrolIdleState);
        enemyBehaviour.SetEnemyAnimationState(AnimationState.SitToStand);
    }

    /// <summary>The dog sits.</summary>
    public void TriggerDogStandToIdleSitAnimation() => enemyBehaviour.SetEnemyAnimationState(AnimationState.IdleSit);

    /// <summary>Somewhere on his way: perhaps he stops for a moment. Not where a comrade stands already.</summary>
    public void PauseEnemyOnSearchState()
    {
        timeManager.RemoveTimer(PauseEnemyOnSearchState);
        if (enemyController.CheckMultipleEnemiesAreAtSamePositionInPatrolState(this))
        {
            Soon(randTimer, PauseEnemyOnSearchState);
            return;
        }
        if (!enemyFallDown && !isOnStairCases && !isEnemyPaused && !enemykickedPlayer && forceWalkCompleted && !shooting
            && minRandomNumber < randNumber && randNumber <= maxRandomNumber)
            SetEnemyState(EnemyState.Patrol);
        randTimer = randNumber = 0;
    }

    internal void Step() => Node.Position += new Vector3(speed * World.Time.Delta, 0, 0);

    internal bool IsWithinPatrol(float x) => x > leftPatrolEndPosition.X && x < rightPatrolEndPosition.X;

    private void EndOfWay()
    {
        if (currentState == EnemyState.ForceAlert)
            OnForceWalkCompletion();
        if (currentState == EnemyState.Aware)
        {
            OnAwareStateCompletion();
            return;
        }
        if (patrolDisable)
            return;
        if (currentState == EnemyState.NormalWalk)
            TurnIndicator?.Active = false;
        speed = -speed;
        UpdateEnemyMovement();
    }

    private void UpdateEnemyMovement()
    {
        if (shooting || handsAnimating)
            return;
        if (currentState is EnemyState.Search or EnemyState.SearchAware)
        {
            MoveEnemyToPatrolIdleInSearchState();
            return;
        }
        if (patrolDisable)
            return;
        randNumber = World.Current.Random.Next(1, 10);
        randTimer = (World.Current.Random.Next(1, 3) + Between(minRandomTimer, maxRandomTimer)) * Between(1, 2);
        SetEnemyState(EnemyState.Patrol);
    }

    private void MoveEnemyToPatrolIdleState()
    {
        timeManager.RemoveTimer(ResumeWalkFromPatrolIdleState);
        timeManager.RemoveTimer(PauseEnemyOnSearchState);
        if (shooting)
            return;
        patrolDisable = true;
        ResetAnimationTriggers();
        if (IsDog)
            enemyBehaviour.SetEnemyAnimationState(World.Current.Random.Next(1, 9) > 4 ? AnimationState.Idle : AnimationState.StandToSit);
        else if (IsWounded)
            enemyBehaviour.SetEnemyAnimationState(AnimationState.StoopDown);
        else
            SetPatrolIdleAnimation(0);
        Soon(IsDog ? DogPause : 2 * Between(1, 2), ResumeWalkFromPatrolIdleState);
    }

    private void WalkOn()
    {
        float x = Node.Position.X;
        if (x >= rightPatrolEndPosition.X || x <= leftPatrolEndPosition.X)
        {
            Head(x < rightPatrolEndPosition.X, 1);
            Soon(randTimer, PauseEnemyOnSearchState);
        }
        SetEnemyState(EnemyState.NormalWalk);
    }

    private static float Between(float least, float most) => float.Lerp(least, most, World.Current.Random.NextSingle());
}
