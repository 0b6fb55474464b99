namespace Velbrand;

/// <summary>
/// The guard hurries to where he knows the hero to be: he has come in, or has kicked the hero away. At the end of his way he searches.
/// </summary>
internal sealed class Hurrying(EnemyPatrol guard) : OnDuty(guard)
{
    public override EnemyState? State => EnemyState.ForceAlert;

    public override bool Stands => false;
}
