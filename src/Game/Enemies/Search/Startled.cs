namespace Velbrand;

/// <summary>
/// Something has hit the guard out of the blue, or he has found a body: he is startled, and then either finds the hero or searches.
/// </summary>
internal sealed class Startled(EnemyPatrol guard) : GuardDeed(guard)
{
    private const float ListeningTime = 2;

    /// <summary>The dog was barking at a mine.</summary>
    private readonly bool wasAtMine = guard.deed is BarkingAtMine;

    /// <summary>The guard has found a body.</summary>
    public bool ByBody { get; set; }

    /// <summary>Nothing has hit the guard: he stops and listens.</summary>
    public bool Listens { get; init; }

    public override EnemyState? State => EnemyState.ForceAlert;

    public override bool MayHang => true;

    public override void Begin()
    {
        if (Listens)
        {
            Guard.SetPatrolIdleAnimation(0);
            Run(SearchAfterListening());
        }
        else if (Guard.IsDog)
        {
            Guard.animator.Set("BarkState", 1);
            Guard.animator.Fire("Bark");
        }
        else
        {
            Guard.animator.Set("ImpactDirection", Guard.CheckPlayerAndEnemyAreFacingEacthOther() ? 1 : 0);
            Guard.enemyBehaviour.SetEnemyAnimationState(AnimationState.BulletImpact);
        }
    }

    public override void Step()
    {
        StayInPlay();
        Guard.CheckAndEnableStealthKillStabButton(Guard.isPlayerVisible);
    }

    /// <summary>The guard has collected himself.</summary>
    public void Recover()
    {
        if (Guard.IsBoss)
        {
            Done();
            Guard.animator.On = true;
            Guard.TriggerVantrelDashAction();
        }
        else if (wasAtMine)
        {
            Guard.MoveToDogJumpState(default);
        }
        else if (Guard.stabIndex == StabIndex.FromBehind && Guard.clickedOnStabButton)
        {
            // The knife comes before the end of the guard's fright.
            Done();
        }
        // A calm dog has to look for the hero first. One that fights him would end the fight for a moment.
        else if ((!Guard.IsDog || Guard.playerDetected) && Guard.canSeePlayer && Guard.CanSeePlayerInTertiaryScope()
            && Guard.player is { } hero && !EnemyPatrol.MustListen(hero))
        {
            Guard.playerDetected = true;
            Guard.SetEnemyState(EnemyState.Alert);
        }
        else
        {
            Guard.MoveEnemyToSearchState();
        }
    }

    private IEnumerator<Wait> SearchAfterListening()
    {
        yield return ListeningTime;
        Guard.MoveEnemyToSearchState();
    }
}
