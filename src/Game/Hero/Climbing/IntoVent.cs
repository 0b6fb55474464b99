namespace Velbrand;

/// <summary>The hero climbs into a vent, onto a crate or a platform: he pulls himself up on the spot, then swings over the edge.</summary>
/// <param name="start">Where the hero stands before he climbs a crate.</param>
/// <param name="goal">Where the hero is once he is up.</param>
internal sealed class IntoVent(PlayerControl hero, Vector3 start, Vector3 goal) : Deed(hero)
{
    private const string BoxJumping = "BoxJumping";
    private const float StepUp = 0.5f, Rest = 0.12f;

    public bool IsOntoCrate { get; init; }

    public bool IsOntoPlatform { get; init; }

    public Vector3 Start => start;

    public Vector3 Goal => goal;

    public override void Begin()
    {
        Hero.Animator.Reset(PlayerControl.GoToIdle);
        Hero.SetVelocityZero();
        if (IsOntoCrate)
        {
            Hero.Sounds.PlayAnew("sfx_hero_climb", 0.2f);
            Run(StepUpAndClimb());
            return;
        }
        float rest = IsOntoPlatform ? Rest : 0;
        if (IsOntoPlatform)
            Hero.rigidBody.Frozen = Axes.Y | Axes.Rotation;
        Hero.Sounds.PlayAnew("sfx_hero_climb", rest);
        SwingUp(rest);
    }

    /// <summary>The hero is up.</summary>
    public void Arrive() => Done(IsOntoCrate || IsOntoPlatform ? null : new InVent(Hero, start));

    /// <summary>The clip pulls the hero up a little before he swings.</summary>
    public void PullUp()
    {
        if (!IsOntoCrate && !IsOntoPlatform)
            return;
        Hero.rigidBody.Frozen = Axes.Y | Axes.Rotation;
        Hero.Node.Position = start + new Vector3(0, IsOntoCrate ? 0.7f : 1.4f, 0);
    }

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.Kind = BodyKind.Dynamic;
        Hero.rigidBody.Frozen = Axes.Rotation;
        if (!isCutOff && (IsOntoCrate || IsOntoPlatform))
            Hero.SetIdleState();
        Hero.movementDirection = Hero.rigidBody.Velocity = Vector2.Zero;
        Hero.CheckForGround();
    }

    /// <summary>The hero steps up to the crate, then climbs it.</summary>
    public IEnumerator<Wait> StepUpAndClimb()
    {
        yield return StepUp;
        Hero.Node.Position = start;
        Hero.rigidBody.Frozen = Axes.Y | Axes.Rotation;
        SwingUp(Rest);
    }

    private void SwingUp(float rest)
    {
        Hero.rigidBody.Kind = BodyKind.Kinematic;
        Hero.rigidBody.Velocity = Vector2.Zero;
        Hero.Animator.Fire(BoxJumping);
        Vector3 from = Hero.Node.Position;
        Run(Hero.GoToPositionBezier(from, OverEdge.Bend(from, goal, Hero.Ahead), goal, OverEdge.Over, OverEdge.PullUp, Arrive, rest));
    }
}
