namespace Velbrand;

/// <summary>The boss strikes the hero who has come to him in the air. The clip says when he falls, or hangs on.</summary>
internal sealed class StrikingInAir(EnemyPatrol boss, bool hangsOn) : GuardDeed(boss)
{
    public override EnemyState? State => EnemyState.MidAirJump;

    /// <summary>The hero was hanging there after a shot.</summary>
    public bool HangsOn { get; } = hangsOn;
}
