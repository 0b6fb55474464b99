namespace Velbrand;

/// <summary>The field of a wall turret. It has an object of its own, because it outlasts the turret.</summary>
public sealed class WallTurretComponent : Component
{
    /// <summary>From the foot of the wall below the turret to the ceiling in front of it.</summary>
    private static readonly Vector2[] corners = [new(2, 23.5f), new(6.5f, 2), new(18.75f, 2), new(25, 6.5f), new(29, 17), new(29.5f, 26)];
    private static readonly Vector3 belowTurret = new(-15.03f, -13.99f, -1);

    public WallTurret? currentWallTurret;
    /// <summary>The room that the turret guards.</summary>
    public BoxCollider? roomSizeCollider;

    public override void FirstFrame() => Node.GetOrAdd<PolygonCollider>().Points = corners;

    public override void TouchBegan(in Contact contact) => currentWallTurret?.PlayerEnterTurretRegion(contact.Other);

    public override void TouchStayed(in Contact contact) => currentWallTurret?.PlayerEnterTurretRegion(contact.Other);

    public override void TouchEnded(in Contact contact) => currentWallTurret?.PlayerExitTurretRegion(contact.Other);

    public bool Covers(Vector2 place) => Node.Get<PolygonCollider>()?.Bounds is { } field && place.X > field.Min.X && place.X < field.Max.X;

    /// <summary>Moves to the place of its turret.</summary>
    public void Serve(WallTurret turret)
    {
        currentWallTurret = turret;
        Node.Attach(turret.Node.Parent);
        (Node.LocalRotation, Node.LocalPosition) = (Vector3.Zero, belowTurret);
        CalculateBounds();
    }

    public void CalculateBounds()
    {
        if (currentWallTurret is { } turret)
            roomSizeCollider = World.RoomAt(turret.turretBoxCollider.Bounds.Centre) ?? roomSizeCollider;
    }
}
