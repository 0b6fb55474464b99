/*
 * Moves the guard along his stretch and decides what happens at its ends. Each update shifts him
 * by physics on stairs or by Step on a floor, then tests the end he is facing. EndOfWay finishes a
 * forced or aware walk, or reverses speed and starts a search idle or a Resting deed. When that
 * rest is over, ResumeWalkFromPatrolIdleState turns him inward and hands the roll and delay drawn
 * during it to a new Patrolling deed. The sign of speed carries the walking direction, so code
 * that turns him has to keep it in step with his facing.
 */
namespace Velbrand;

// The guard's round: to one end of the way, a pause, and back, with an occasional pause on the way.
public sealed partial class EnemyPatrol
{
    private const float StairSpeed = 10, DogStairSpeed = 12;

    public float minRandomTimer => propertiesComponent.minRandomTimer;

    public float maxRandomTimer => propertiesComponent.maxRandomTimer;

    public int minRandomNumber => propertiesComponent.minRandomNumber;

    public int maxRandomNumber => propertiesComponent.maxRandomNumber;

    /// <summary>Walks between the ends of the guard's patrol or, when he searches, of the stretch that he searches.</summary>
    public void UpdateEnemyPatrolPosition()
    {
        // The stretch being walked now; leftPatrolEndPosition and rightPatrolEndPosition, used for
        // the clamp below, come from Beat instead.
        float left = patrolLeftEndPosition.X, right = patrolRightEndPosition.X;
        if (isOnStairCases)
        {
            rigidBody.Velocity = new(Side * (IsDog ? DogStairSpeed : StairSpeed), 0);
        }
        else
        {
            // Step writes the position itself, so velocity left over from stairs would be added to
            // it.
            rigidBody.Velocity = Vector2.Zero;
            Step();
        }
        float x = Node.Position.X;
        // Math.Clamp throws when its upper limit is below the lower, hence the Max.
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

    /// <summary>The pause is over: the guard walks away from the end at which he stands.</summary>
    public void ResumeWalkFromPatrolIdleState()
    {
        float x = Node.Position.X;
        if (IsWithinPatrol(x))
        {
            SetEnemyState(EnemyState.NormalWalk);
            return;
        }
        // With ends at 10 and 30, a guard at 30 is not within, and 30 < 30 is false, so he heads
        // left.
        Head(x < rightPatrolEndPosition.X, 1);
        (int roll, float after) = (deed as Resting)?.Whim ?? default;
        Do(new Patrolling(this, roll, after));
    }

    public void DogSitToStandCompleted() => ResumeWalkFromPatrolIdleState();

    public void ResumeWalkFromDogSitPatrolIdleState()
    {
        timeManager.RemoveTimer(ResumeWalkFromDogSitPatrolIdleState);
        enemyBehaviour.SetEnemyAnimationState(AnimationState.SitToStand);
    }

    /// <summary>The dog sits.</summary>
    public void TriggerDogStandToIdleSitAnimation() => enemyBehaviour.SetEnemyAnimationState(AnimationState.IdleSit);

    /// <summary>Somewhere on his way the guard may stop for a moment.</summary>
    public void PauseEnemyOnSearchState() => (deed as Patrolling)?.PerhapsRest();

    internal void Step() => Node.Position += new Vector3(speed * World.Time.Delta, 0, 0);

    internal bool IsWithinPatrol(float x) => x > leftPatrolEndPosition.X && x < rightPatrolEndPosition.X;

    private void EndOfWay()
    {
        // There is no return here: the checks below read whatever state the completion leaves.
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
        // Facing stays as it is until Head sets both after the rest.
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
        // Being at an end makes Resting draw a fresh Whim.
        if (!patrolDisable)
            Do(new Resting(this, isAtEnd: true));
    }

    internal static float Between(float least, float most) => float.Lerp(least, most, World.Current.Random.NextSingle());
}
