namespace Velbrand;

/// <summary>
/// Something has hit the guard out of the blue, or he has found a body: he is startled, and then either finds the hero or searches.
/// </summary>
internal sealed class Startled(EnemyPatrol guard) : GuardDeed(guard)
{
    /// <summary>The guard has found a body.</summary>
    public bool ByBody { get; set; }

    /// <summary>The dog was barking at a mine.</summary>
    public bool WasAtMine { get; } = guard.deed is BarkingAtMine;

    public override EnemyState? State => EnemyState.ForceAlert;

    public override bool MayHang => true;

    public override void Step()
    {
        StayHeld();
        Guard.CheckAndEnableStealthKillStabButton(Guard.isPlayerVisible);
    }

    protected override void End(bool isCutOff) => Guard.CancelLater(Guard.MoveEnemyToSearchState);
}
