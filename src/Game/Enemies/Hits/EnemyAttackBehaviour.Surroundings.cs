namespace Velbrand;

// Looks for walls, edges and broken panes beside the guard.
public sealed partial class EnemyAttackBehaviour
{
    private const float ArmsLength = 4;

    /// <summary>A wall is close in front of the guard.</summary>
    public bool CheckForGroundForStealthAttackNearWall() =>
        Meets(enemyPatrol.Side * (ArmsLength + enemyPatrol.bounds.Size.Y), Layers.Ground);

    /// <summary>An edge is near: in front of the guard or, if he is not taken from behind, on the side away from the hero.</summary>
    public bool CheckForBalconyEndForKinfeAttack(bool stealth)
    {
        bool toRight = stealth ? enemyPatrol.IsFacingRight : player is not { } hero || Node.Position.X >= hero.Node.Position.X;
        return Meets(toRight ? ArmsLength : -ArmsLength, Layers.Clinging);
    }

    /// <summary>Where the hero would meet a wall on his way; zero when there is none.</summary>
    public Vector3 GetColliderPoint(Vector3 from, Vector3 to, Layer layer) =>
        World.Physics.Find(Probe.Line(Flat(from), Flat(to)), layer, out Hit hit)
            ? new(NearSideOf(hit), player?.Node.Position.Y ?? from.Y, Node.Position.Z)
            : Vector3.Zero;

    /// <summary>The first broken pane on the way; zero when there is none.</summary>
    public Vector3 GetGlassColliderPoint(Vector3 from, Vector3 to)
    {
        foreach (Hit hit in World.Physics.FindAll(Probe.Line(Flat(from), Flat(to)), Layers.Default))
            if (hit.Node.Get<GlassScattering>() is { glassBroken: true })
                return (player?.Node.Position ?? from) with { X = NearSideOf(hit) };
        return Vector3.Zero;
    }

    /// <summary>The height at which the guard would stand on the floor found there; 0 when there is none.</summary>
    public float GetGroundColliderYPoint(Vector3 from, Vector3 to, Layer layer) =>
        World.Physics.Find(Probe.Line(Flat(from), Flat(to)), layer, out Hit hit) ? hit.Collider.Bounds.Centre.Y + 1 : 0;

    private bool Meets(float way, Layer layer)
    {
        Vector3 place = Node.Position;
        var from = new Vector2(place.X, enemyPatrol.isOnStairCases ? enemyPatrol.touchCollider.Bounds.Max.Y : place.Y + 1);
        return World.Physics.Find(Probe.Line(from, from + new Vector2(way, 0)), layer, out _);
    }

    private float NearSideOf(Hit hit) => Node.Position.X < hit.Node.Position.X ? hit.Node.Position.X : hit.Collider.Bounds.Max.X;

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
