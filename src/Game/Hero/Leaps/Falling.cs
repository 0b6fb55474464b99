namespace Velbrand;

/// <summary>The hero comes down on his feet: after a dash, from a hold, a ladder or a rope.</summary>
internal sealed class Falling(PlayerControl hero) : Deed(hero)
{
    private const float Speed = 70, FromHold = 50, Deadly = 130;

    /// <summary>After a kick the hero hangs in the air long enough to be seen.</summary>
    private const float KickTime = 0.14f;

    private float kicked;

    public bool HasKicked { get; init; }

    /// <summary>The hero has let go of a ledge or a wall.</summary>
    public bool IsOutOfHold { get; init; }

    public override Allows Allows => Allows.Catch;

    public override void Step()
    {
        if (Hero.IsCarriedByAir)
        {
            Hero.Drift();
            return;
        }
        if (HasKicked && kicked < KickTime)
        {
            kicked += Clock.Step;
            Hero.rigidBody.Velocity = Vector2.Zero;
        }
        else if (!Hero.IsGrounded)
            Hero.rigidBody.Velocity = new(0, -(Hero.dieAtground ? Deadly : IsOutOfHold ? FromHold : Speed));
        else if (Hero.dieAtground)
            Hero.DieOfFall();
        else
            Done(new Landing(Hero) { HasKicked = HasKicked });
    }

    protected override void End(bool isCutOff) => Hero.SetParametersIfPlayerOnStairs();
}
