namespace Velbrand;

// How far a guard's kick throws the hero: up to a wall, through a broken pane, over an edge or to the end of the guard's patrol, but not into a trap.
public sealed partial class EnemyPatrol
{
    private const float HeroSlide = 0.2f, StepBack = 5, StepBackTime = 0.3f, Clearance = 2, ShinHeight = 0.4f;

    private float KickLength => Kind.IsGiant ? 8 : IsDog ? 3 : 5;

    /// <param name="isBackwards">The hero has struck from behind, and the guard has not turned round yet.</param>
    /// <returns>Where the hero lands. He is still on his way there.</returns>
    public Vector3 MovePlayerWhenKicked(bool isBackwards = false)
    {
        if (player is not { } hero)
            return Node.Position;
        float side = isBackwards ? -Side : Side;
        Vector3 here = hero.Node.Position, target = new(here.X + side * KickLength, here.Y, hero.playerZvalue);
        Vector3 shin = here + new Vector3(0, ShinHeight, 0), to = shin with { X = target.X + side * hero.bounds.Size.Y };
        // Obstacles are checked on the side the hero comes flying from: the guard may have run past him, and the hero would stay behind a wall.
        float back = -side * Clearance;

        hero.wallhit = CheckForGroundOrBalconyLayer(shin, to, Layers.Ground);
        if (hero.wallhit)
            return target with { X = enemyBehaviour.GetColliderPoint(shin, to, Layers.Ground).X + back };
        target.X = FindLanding(here.X, target.X, shin, to, back);
        // Whoever fights beside acid or spikes would die of the first kick, at full health: there he falls where he stands.
        if (hero.IsHarmTowards(new(target.X, target.Y)))
            target.X = here.X;
        hero.Node.MoveTo(target, HeroSlide);
        if (hero.IsFacingRight == side > 0)
            hero.IsFacingRight = !hero.IsFacingRight;
        return target;
    }

    public bool CheckForGroundOrBalconyLayer(Vector3 from, Vector3 to, Layer layer) =>
        World.Physics.Find(Probe.Line(new(from.X, from.Y), new(to.X, to.Y)), layer, out _);

    private float FindLanding(float start, float end, Vector3 from, Vector3 to, float back)
    {
        bool isOverEdge = CheckForGroundOrBalconyLayer(from, to, Layers.Clinging);
        if (isOverEdge)
        {
            Vector3 edge = enemyBehaviour.GetColliderPoint(from, to, Layers.Clinging);
            return edge == Vector3.Zero ? end : edge.X - back;
        }
        if (IsBoss)
            return end;
        int left = (int)leftPatrolEndPosition.X, right = (int)rightPatrolEndPosition.X;
        if ((int)start > left && (int)start < right)
        {
            if ((int)end > left && (int)end < right)
                return end;
            Vector3 pane = enemyBehaviour.GetGlassColliderPoint(from, to);
            if (pane != Vector3.Zero)
                return pane.X - back;
            start = end;
        }
        // The hero stays at the end of the patrol, and the guard makes room, but not beyond the other end: there may be a wall.
        bool isLeft = (int)start <= left;
        float here = Node.Position.X, place = isLeft
            ? MathF.Min(here + StepBack, MathF.Max(here, rightPatrolEndPosition.X))
            : MathF.Max(here - StepBack, MathF.Min(here, leftPatrolEndPosition.X));
        Node.MoveTo(Node.Position with { X = place }, StepBackTime);
        return isLeft ? leftPatrolEndPosition.X : rightPatrolEndPosition.X;
    }
}
