namespace Velbrand;

/// <summary>
/// The guard has lost the hero or heard of him: he walks to and fro around the place and looks about at both ends, until his time is up.
/// </summary>
/// <param name="isAfterBody">The guard has found a body, and searches farther. If he fights meanwhile, he looks where he has lost the hero.</param>
internal sealed class Searching(EnemyPatrol guard, bool isAfterBody) : OnDuty(guard)
{
    private const float Reach = 9, ReachAfterBody = 20, Pause = 2, DogPause = 4;

    private bool looksAbout;

    public override EnemyState? State => EnemyState.Search;

    public override bool Stands => looksAbout;

    /// <summary>The ends of the stretch.</summary>
    public float Left { get; private set; }

    public float Right { get; private set; }

    public override void Begin()
    {
        Guard.ForgetHero();
        if (Guard.player is { isDead: true })
        {
            Guard.GiveUpSearch();
            return;
        }
        EnemyProperties own = Guard.propertiesComponent;
        float time = own.searchModeTime * own.searchTimerFactor;
        Guard.enemyController.ShowSearchModeTimerDisplay(time);
        if (Guard.lure is { } mine)
        {
            Guard.MoveTowardsCufflinkMine(mine);
            return;
        }
        (float left, float right) = SetStretch();
        Guard.ShowModeIndicator(time);
        Soon(time, Guard.MoveEnemyToAwareModeInSearchState);
        SetOff(left, right);
    }

    /// <summary>Something new stands in the guard's way.</summary>
    public void StayWithinPatrol() =>
        (Left, Right) = (MathF.Max(Left, Guard.leftPatrolEndPosition.X), MathF.Min(Right, Guard.rightPatrolEndPosition.X));

    public void LookAbout()
    {
        if (looksAbout)
            return;
        looksAbout = true;
        Guard.animator.Reset("Walk");
        if (Guard.IsDog)
            Guard.enemyBehaviour.SetEnemyAnimationState(World.Current.Random.Next(1, 9) > 4 ? AnimationState.Idle : AnimationState.StandToSit);
        else
            Guard.Pose(AnimationState.SuspiciousIdle);
        Soon(Guard.IsDog ? DogPause : Pause, Guard.ResumeWalkFromPatrolIdleInSearchState);
    }

    /// <summary>Walks away from the end at which the guard stands.</summary>
    public void WalkOn()
    {
        int x = (int)Guard.Node.Position.X;
        if (x >= (int)Right)
            Guard.Head(right: false, 1);
        else if (x <= (int)Left)
            Guard.Head(right: true, 1);
        looksAbout = false;
        Guard.Pose(AnimationState.FastWalk);
    }

    /// <summary>Sets a stretch around the guard, or his whole patrol near one of its ends.</summary>
    /// <returns>The ends before they are joined to those of the patrol.</returns>
    private (float Left, float Right) SetStretch()
    {
        Guard.FindFloor();
        float x = Guard.Node.Position.X, reach = isAfterBody ? ReachAfterBody : Reach;
        float left = x - reach, right = x + reach, leftEnd = Guard.leftPatrolEndPosition.X, rightEnd = Guard.rightPatrolEndPosition.X;
        if (left < leftEnd || right > rightEnd)
            (left, right) = (leftEnd, rightEnd);
        Left = (int)x <= (int)leftEnd ? leftEnd : left;
        Right = (int)x >= (int)rightEnd ? rightEnd : right;
        return (left, right);
    }

    /// <summary>A guard who cannot go on at the end of the stretch turns and looks about first.</summary>
    private void SetOff(float left, float right)
    {
        int x = (int)Guard.Node.Position.X;
        bool isAtLeftEnd = x < (int)right && x <= (int)left, isAtRightEnd = x >= (int)right;
        if ((isAtLeftEnd || isAtRightEnd) && !Guard.CanEnemyMoveInForwardDirection())
        {
            Guard.IsFacingRight = isAtRightEnd;
            LookAbout();
            return;
        }
        Guard.propertiesComponent.searchTimerFactor = 1;
        Guard.Pose(AnimationState.FastWalk);
        if (!isAfterBody)
            Guard.TargetHeroCharcter();
        Guard.UpdateWalkSpeed(1);
    }
}
