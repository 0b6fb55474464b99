namespace Velbrand;

/// <summary>The guard kicks the hero, or leaps on him. The clip says when it is over; meanwhile the guard sees nothing else.</summary>
internal sealed class StrikingHero(EnemyPatrol guard) : GuardDeed(guard)
{
    public override void Begin()
    {
        // A hit may cut off the clip that has just been ordered. Nobody reports the end of the blow then, and the hero would wait for it forever.
        EndWith(Guard.animator.Next);
        Guard.EnableOrDisableVisionCone(false);
    }

    public override void Step() => StayInPlay();

    protected override void End(bool isCutOff) => Guard.EnableOrDisableVisionCone(true);
}
