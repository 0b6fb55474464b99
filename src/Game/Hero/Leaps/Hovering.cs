namespace Velbrand;

/// <summary>In a fight a long leap stops in mid-air: the hero floats while the others take their turn, then flies on.</summary>
/// <param name="flight">The hero's velocity before the pause.</param>
/// <param name="end">Where the aimed curve ends.</param>
internal sealed class Hovering(PlayerControl hero, Vector2 flight, Vector2 end) : Deed(hero)
{
    private const float Rest = 0.4f, RestAfterShot = 0.1f;

    public Vector2? Mark { get; init; }

    /// <summary>The hero has fired from here and stayed.</summary>
    public bool HasFired { get; set; }

    public override Allows Allows =>
        Allows.Stick | Allows.Aim | Allows.Offers | Allows.Strike | Allows.Shoot | Allows.Throw | Allows.AimAtHim | Allows.Turn;

    public override void Begin()
    {
        Hero.rigidBody.Frozen = Axes.All;
        Hero.prevPausePosition = Hero.Node.Position;
        Hero.Animator.Reset(PlayerControl.JumpAnticipation);
        Hero.Animator.Reset(PlayerControl.JumpStart);
        Float();
    }

    /// <summary>The hero may have stretched out a foot to kick, or his rifle.</summary>
    public void Float()
    {
        Hero.Animator.Set(PlayerControl.JumpVelocity, 0);
        if (Hero.Animator.State != PlayerControl.JumpAscending)
            Hero.Animator.Fire(PlayerControl.JumpAscending);
    }

    /// <param name="after">What the hero used from here.</param>
    /// <param name="owedShot">Given when the fight is over: <see cref="Leaping.OwedShot"/>.</param>
    public void FlyOn(Weapon? after, bool? owedShot = null)
    {
        // The player aimed from up here.
        Hero.trajectory?.BreakOff();
        float rest = after is not null ? RestAfterShot : Hero.isTurnAction || flight.Y > 0 ? 0 : Rest;
        Hero.Do(new Leaping(Hero, flight, end) { IsResumed = true, Mark = Mark, After = after, Delay = rest, OwedShot = owedShot });
    }

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.Frozen = Axes.Rotation;
        Lessons.PauseIsOver(Hero);
    }
}
