namespace Velbrand;

/// <summary>A dog does not fall from a blow: it jumps away. The clip says when it has landed.</summary>
internal sealed class JumpingAside(EnemyPatrol dog) : GuardDeed(dog)
{
    public override void Begin()
    {
        Guard.playerDetected = Guard.isEnemyPaused = true;
        Guard.animator.On = true;
    }

    public override void Step()
    {
        StayInPlay();
        Guard.OfferWhileHeld();
    }

    protected override void End(bool isCutOff) => Guard.isEnemyPaused = false;
}
