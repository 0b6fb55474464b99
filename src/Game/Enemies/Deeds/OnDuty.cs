namespace Velbrand;

/// <summary>Nothing holds the guard: he does his work, and deals with the hero if he notices him.</summary>
internal class OnDuty(EnemyPatrol guard) : GuardDeed(guard)
{
    /// <summary>A guard with a post stays there. No guard walks on while he deals with the hero.</summary>
    public override bool Stands => Guard.idleByDefault || Guard.currentState == EnemyState.Alert;

    public override void Step()
    {
        StayInPlay();
        GoAbout();
    }
}
