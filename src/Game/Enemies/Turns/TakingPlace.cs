namespace Velbrand;

/// <summary>The guard walks to where he can shoot the hero, and stops as soon as he can.</summary>
internal class TakingPlace(EnemyPatrol guard) : OnDuty(guard)
{
    public sealed override EnemyState? State => EnemyState.ForceMove;

    public override bool Stands => false;

    /// <summary>The guard's shot would be too steep. False: the hero is only too far away.</summary>
    public bool ForAngle { get; init; }

    /// <summary>There is no better place on either side: the guard shoots from here.</summary>
    public bool IsCornered { get; init; }

    protected float NextX => Guard.Node.Position.X + Guard.speed * Guard.World.Time.Delta;

    protected override void Act()
    {
        if (!IsCornered && Guard.player is { } hero && !Guard.CheckEnemyAndPlayerAreAtValidAngle(Guard.Node.Position, new(hero.bounds.Centre, Guard.Node.Position.Z))
            && Guard.IsWithinPatrol(NextX))
            Guard.Step();
        else
            Guard.TargetPlayerDuringEnemyForceMove();
    }
}
