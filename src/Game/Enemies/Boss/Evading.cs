namespace Velbrand;

/// <summary>The boss blocks a shot, or leaps away from a blow. The clips say when he goes on.</summary>
internal sealed class Evading(EnemyPatrol boss) : GuardDeed(boss)
{
    /// <summary>A dart has hit the boss: afterwards he goes straight for the hero.</summary>
    public bool ByDart { get; set; }

    public override bool HoldsStill => true;

    public override bool MayHang => true;

    public override void Step() => StayInPlay();
}
