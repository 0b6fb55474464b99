namespace Velbrand.Tests;

/// <summary>What other code sees when a guard does something, without everything that leads to it.</summary>
internal static class PretendingGuard
{
    public static void Pretend(this EnemyPatrol guard, Func<EnemyPatrol, GuardDeed> deed) => guard.deed = deed(guard);

    public static void PretendToLie(this EnemyPatrol guard) => guard.Pretend(static guard => new Floored(guard));

    public static void PretendToBeDead(this EnemyPatrol guard) => guard.Pretend(static guard => new Killed(guard));
}
