namespace Velbrand;

/// <summary>The hero climbs out of a vent, and down to the height at which he went in.</summary>
internal sealed class OutOfVent(PlayerControl hero, Vector3 entrance) : Deed(hero)
{
    public override void Begin()
    {
        Hero.holdTime = 0;
        Hero.IsPlayerAccessible = false;
        Play(PlayerControl.JumpEnd);
        Hero.Animator.Set(PlayerControl.JumpEndState, 0);
        Hero.Sounds.Play("sfx_hero_land");
        Hero.rigidBody.Velocity = Vector2.Zero;
        Hero.GoToPosition(entrance with { X = Hero.Node.Place.X + 2 * Hero.Ahead }, null, 0.1f);
    }

    /// <summary>The hero is down, and can be seen again.</summary>
    public bool IsOut { get; private set; }

    public void Arrive()
    {
        IsOut = true;
        Hero.CheckForGround();
    }

    /// <summary>The clip is over.</summary>
    public void Finish() => Done();

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.Frozen = Axes.Rotation;
        if (isCutOff)
            Hero.makePlayerAccesssible();
        else
            Hero.StandAfterLanding();
    }
}
