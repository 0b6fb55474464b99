namespace Velbrand;

/// <summary>After a jump upwards the boss hangs in the air, and fights from there.</summary>
internal sealed class HangingInAir(EnemyPatrol boss) : GuardDeed(boss)
{
    /// <summary>The boss has just struck the hero in the air.</summary>
    public bool HasStruck { get; set; }

    public override void Step()
    {
        StayInPlay();
        GoAbout();
    }
}
