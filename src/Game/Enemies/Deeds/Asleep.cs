namespace Velbrand;

/// <summary>A dart has put him to sleep, and he lies until he has got up again. The bar over him says for how long.</summary>
internal sealed class Asleep(EnemyPatrol guard) : GuardDeed(guard)
{
    protected override void End(bool isCutOff) => Guard.HideDartTimer();
}
