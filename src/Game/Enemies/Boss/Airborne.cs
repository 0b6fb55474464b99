namespace Velbrand;

/// <summary>The boss may be on his way through the air, in a jump or a dash, to <see cref="EnemyPatrol.playerPrevPosition"/>.</summary>
internal abstract class Airborne(EnemyPatrol boss) : GuardDeed(boss)
{
    public override EnemyState? State => EnemyState.MidAirJump;

    public bool IsJumping { get; set; }

    public bool IsDashing { get; set; }

    /// <summary>The jump goes upwards: at its end the boss hangs in the air.</summary>
    public bool Rises { get; set; }

    /// <summary>The distance left, as of the last step. A flight whose distance no longer shrinks is over.</summary>
    public float Left { get; set; }

    public override void PhysicsStep()
    {
        if (IsJumping || IsDashing)
            Guard.Fly();
    }

    public void Arrive()
    {
        IsJumping = IsDashing = false;
        Left = 0;
    }
}
