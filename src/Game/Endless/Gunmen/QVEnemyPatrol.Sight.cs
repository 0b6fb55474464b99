namespace Velbrand;

// Whether the gunman sees the hero. Glass does not block his sight, a duct does.
public sealed partial class QVEnemyPatrol
{
    private const float Eyes = 0.75f, Chest = 0.5f;

    private readonly Hit[] between = new Hit[16];

    private bool isPlayerVisible;

    /// <summary>The result of the gunman's last look.</summary>
    public bool PlayerVisibleToEnemy() => isPlayerVisible;

    /// <summary>A hero on the floor is left alone until he is up.</summary>
    public bool IsPlayerVisible() => Hero is { isDead: false, IsInLift: false, IsPlayerFallDown: false } hero
        && (hero.isOpeningDoor || (hero.IsActive && hero.CanTargetInAirvent())) && RaycastToPlayer();

    public bool RaycastToPlayer()
    {
        if (Hero is not { } hero || isEnemyDied)
            return false;
        Vector2 from = bounds.Centre + new Vector2(0, Eyes), to = hero.PlayerBoxCollider.Bounds.Centre - new Vector2(0, Chest);
        int count = World.Physics.Find(Probe.Line(from, to), Layers.Ground | Layers.Trigger, between);
        for (int i = 0; i < count; i++)
            if (between[i].Node is var thing && (thing.Layer == Layers.Ground ? thing.GetAbove<GlassScattering>() is null : thing.Get<Airvent>() is not null))
                return false;
        return true;
    }

    public bool CheckForGroundOrBalconyLayer(Vector3 fromPosition, Vector3 toPosition, Layer layer) =>
        World.Physics.Find(Probe.Line(new(fromPosition.X, fromPosition.Y), new(toPosition.X, toPosition.Y)), layer, out _);
}
