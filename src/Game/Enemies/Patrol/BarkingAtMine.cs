namespace Velbrand;

/// <summary>The dog has found the mine that drew it, and stays with it until it sees the hero.</summary>
internal sealed class BarkingAtMine(EnemyPatrol dog) : OnDuty(dog)
{
    public override EnemyState? State => EnemyState.NormalWalk;

    public override bool HoldsStill => true;

    public override void Begin()
    {
        Guard.animator.Set("BarkState", 1f);
        Guard.animator.Fire("Bark");
    }

    public override void Step()
    {
        StayInPlay();
        if (Guard.isPlayerVisible && Guard.CanSeePlayerInTertiaryScope())
            Guard.SetEnemyState(EnemyState.Alert);
    }
}
