namespace Velbrand;

/// <summary>A dart has put the guard to sleep. Lasts until he stands again; the bar over him shows how long that takes.</summary>
internal sealed class Asleep(EnemyPatrol guard) : GuardDeed(guard)
{
    public override bool Sees => false;

    protected override void End(bool isCutOff) => Guard.HideDartTimer();
}
