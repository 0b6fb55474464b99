namespace Velbrand;

/// <summary>A dog does not fall from a blow: it jumps away. The clip says when it has landed.</summary>
internal sealed class JumpingAside(EnemyPatrol dog) : GuardDeed(dog)
{
    public override bool HoldsStill => true;

    public override void Begin()
    {
        Guard.playerDetected = true;
        Guard.animator.On = true;
    }

    public override void Step() => StayInPlay();
}
