namespace Velbrand;

/// <summary>Nothing has got hold of the guard: he goes about his work, and deals with the hero if he notices him.</summary>
internal class OnDuty(EnemyPatrol guard) : GuardDeed(guard)
{
    /// <summary>Who has a post stays there. Nobody walks on while he deals with the hero.</summary>
    public override bool Stands => Guard.idleByDefault || Guard.currentState == EnemyState.Alert;

    public override void Step()
    {
        StayInPlay();
        GoAbout();
    }
}
