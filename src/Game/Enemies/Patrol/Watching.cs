namespace Velbrand;

/// <summary>The guard knows where the hero is but cannot reach him: the guard stands ready until he loses sight of him.</summary>
internal sealed class Watching(EnemyPatrol guard) : OnDuty(guard)
{
    public override EnemyState? State => EnemyState.NormalWalk;

    public override bool Stands => true;

    public override bool MayHang => true;

    protected override void Act()
    {
        base.Act();
        if (!Guard.isPlayerVisible && !Guard.idleByDefault)
            Done();
    }
}
