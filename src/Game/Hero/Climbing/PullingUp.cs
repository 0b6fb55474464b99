namespace Velbrand;

/// <summary>The hero climbs up from a hold: over a ledge, or off a wall and through an opening.</summary>
/// <param name="top">Where the hero will stand.</param>
internal sealed class PullingUp(PlayerControl hero, Vector3 top) : Deed(hero)
{
    public bool IsWall { get; init; }

    /// <summary>The guard who lies up there, and is stabbed.</summary>
    public EnemyPatrol? Victim { get; init; }

    public override void Begin()
    {
        Hero.rigidBody.Frozen = Axes.All;
        if (IsWall)
            // The clip says when the hero has got hold of the opening.
            Hero.Animator.Fire("ClingToClimbUp");
        else
        {
            Hero.Animator.Fire("ClimbUp");
            Swing(isOpening: false);
        }
        Hero.Sounds.PlayAnew("sfx_hero_climb");
    }

    /// <param name="isOpening">Through an opening, not over a ledge.</param>
    public void Swing(bool isOpening)
    {
        Hero.rigidBody.GravityScale = 0;
        Hero.SetVelocityZero();
        float ahead = Hero.Ahead;
        Vector3 here = Hero.Node.Position;
        var control = new Vector3(here.X - (isOpening ? 2 : 1.5f) * ahead, top.Y + (isOpening ? 5 : 3), here.Z);
        Vector3 goal = top + (isOpening ? new Vector3(ahead, 1.1f, 0) : new Vector3(0.3f * ahead, 0.15f, 0));
        Run(isOpening
            ? Hero.GoToPositionBezier(here, control, goal, 0.34f, 0, Stand, 0.075f)
            : Hero.GoToPositionBezier(here, control, goal, OverEdge.Over, OverEdge.PullUp, Stand, 0.12f));
        Hero.TriggerEnemyShoot();
        Hero.HandlePlayersTurnCompletion();
    }

    protected override void End(bool isCutOff)
    {
        Hero.rigidBody.GravityScale = PlayerControl.UsualGravity;
        Hero.rigidBody.Frozen = Axes.Rotation;
        if (!isCutOff)
            Hero.BeIdle();
    }

    private void Stand()
    {
        Done();
        if (Victim is { } victim)
            Hero.StabEnemy(victim, 1);
    }
}
