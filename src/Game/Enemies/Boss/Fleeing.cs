namespace Velbrand;

/// <summary>The boss is beaten for now: he says his last words and leaves through the window. To all other code he counts as dead.</summary>
internal sealed class Fleeing(EnemyPatrol boss) : Airborne(boss)
{
    public override bool Sees => false;

    public override bool HoldsStill => true;

    /// <summary>The boss crouches. The clip says when his feet leave the floor.</summary>
    public void SetOff()
    {
        TakeOff();
        Guard.rigidBody.Frozen = Axes.All;
        Guard.animator.Set("JumpState", 3);
        Guard.animator.Fire("Jump");
        RaiseBox();
    }

    public void LeaveFloor()
    {
        IsJumping = true;
        Guard.animator.Fire("JumpPose");
        Guard.rigidBody.Frozen = Axes.Rotation;
    }

    /// <summary>Out of sight, the boss is gone.</summary>
    public override void PhysicsStep()
    {
        if ((IsJumping || IsDashing) && !Guard.isVisible)
            Guard.VantrelDeathSequenceFinished();
        else
            base.PhysicsStep();
    }

    public override void Arrive(bool atHero)
    {
        base.Arrive(atHero);
        if (Guard.isVisible)
            Guard.VantrelDeathSequenceFinished();
    }
}
