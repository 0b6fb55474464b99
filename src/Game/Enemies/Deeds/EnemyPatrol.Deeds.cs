namespace Velbrand;

// What has got hold of the guard, and the names by which the rest of the game asks for it.
public sealed partial class EnemyPatrol
{
    private GuardDeed? deed;

    public bool isEnemyStunned => deed is Stunned;

    public float stunDuration => (deed as Stunned)?.Passed ?? 0;

    /// <summary>A dart has put the guard to sleep.</summary>
    public bool isCollapsed => deed is Asleep;

    private void Do(GuardDeed next)
    {
        EndDeed(isCutOff: true);
        deed = next;
        next.Begin();
    }

    internal void EndDeed(bool isCutOff)
    {
        GuardDeed? last = deed;
        deed = null;
        last?.Leave(isCutOff);
    }

    private void WakeUp()
    {
        if (isCollapsed)
            EndDeed(isCutOff: false);
    }
}
