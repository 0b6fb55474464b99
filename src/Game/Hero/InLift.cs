namespace Velbrand;

/// <summary>The hero is in a lift or on a stairway, from the moment he wants in until he is out again. Nobody sees him.</summary>
internal sealed class InLift(PlayerControl hero, ElevatorStop stop) : Deed(hero)
{
    /// <summary>Where the hero gets on or off.</summary>
    public ElevatorStop Stop { get; set; } = stop;

    /// <summary>The hero is on his way out.</summary>
    public bool IsLeaving { get; set; }

    public override Allows Allows => Allows.Stick | Allows.Turn;

    public override void Begin() => Hero.SetVelocityZero();

    public void GetOff() => Done();

    protected override void End(bool isCutOff)
    {
        Hero.Node.Active = Hero.IsActive = true;
        if (Stop.truckPortal)
            Hero.rigidBody.GravityScale = PlayerControl.UsualGravity;
        Hero.ReturnToDepth();
        if (isCutOff)
            Stop.Forget();
    }
}
