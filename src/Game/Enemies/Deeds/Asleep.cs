namespace Velbrand;

/// <summary>A dart has put the guard to sleep. The deed lasts until he stands again; the bar over him shows how long that takes.</summary>
internal sealed class Asleep(EnemyPatrol guard) : GuardDeed(guard)
{
    /// <summary>The tween that empties the bar.</summary>
    public Tween? Clock { get; set; }

    /// <summary>The hero has died meanwhile, and lives again elsewhere: the guard does not look for him.</summary>
    public bool HasForgotten { get; set; }

    public override bool Sees => false;

    protected override void End(bool isCutOff)
    {
        Clock?.Destroy();
        Guard.HideDartTimer();
    }
}
