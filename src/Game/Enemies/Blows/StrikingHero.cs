namespace Velbrand;

/// <summary>The guard kicks the hero, or leaps on him. The clip says when it is over; meanwhile the guard sees nothing else.</summary>
internal sealed class StrikingHero(EnemyPatrol guard) : GuardDeed(guard)
{
    public override void Begin() => Guard.EnableOrDisableVisionCone(false);

    public override void Step() => StayHeld();

    protected override void End(bool isCutOff) => Guard.EnableOrDisableVisionCone(true);
}
