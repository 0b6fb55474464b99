namespace Velbrand;

/// <summary>The time of the guard's search is up: one more look, then he goes back to his patrol.</summary>
internal sealed class LookingOnceMore(EnemyPatrol guard) : OnDuty(guard)
{
    private const float Time = 3;

    public override EnemyState? State => EnemyState.SearchAware;

    public override bool Stands => true;

    public override void Begin()
    {
        Guard.ShowModeIndicator(Time);
        Guard.Pose(Guard.IsDog ? AnimationState.Idle : AnimationState.SuspiciousIdle);
        Guard.UpdateWalkSpeed(1);
        Soon(Time, Guard.ResumeEnemyFromSearchState);
    }
}
