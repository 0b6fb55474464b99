namespace Velbrand;

/// <summary>A dog does not fall from a blow: it jumps away. The clip says when it has landed.</summary>
internal sealed class JumpingAside(EnemyPatrol dog) : GuardDeed(dog)
{
    public override bool HoldsStill => true;

    /// <summary>Whoever strikes the dog has been found. A dog that went on searching would never notice that it has lost him again.</summary>
    public override EnemyState? State => Guard.currentState is EnemyState.Search or EnemyState.SearchAware ? EnemyState.NormalWalk : null;

    public override void Begin()
    {
        Guard.playerDetected = true;
        Guard.animator.On = true;
    }

    public override void Step() => StayHeld();
}
