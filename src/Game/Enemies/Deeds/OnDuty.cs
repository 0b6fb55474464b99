namespace Velbrand;

/// <summary>Nothing has got hold of the guard: he goes about his work, and deals with the hero if he notices him.</summary>
internal class OnDuty(EnemyPatrol guard) : GuardDeed(guard)
{
    public override void Step()
    {
        StayInPlay();
        GoAbout();
    }
}
