namespace Velbrand;

/// <summary>A mine has gone up beside the boss, who starts back from it. At the end of the clip he leaps away.</summary>
internal sealed class FearingMine(EnemyPatrol boss) : GuardDeed(boss)
{
    public override bool HoldsStill => true;

    public override bool MayHang => true;

    public override void Begin()
    {
        Guard.animator.On = true;
        Play("CufflinkMineFear");
    }

    public override void Step() => StayInPlay();
}
