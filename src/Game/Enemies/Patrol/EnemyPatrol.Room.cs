namespace Velbrand;

// The room that a guard belongs to, and its doors.
public sealed partial class EnemyPatrol
{
    /// <summary>Alarms spread within this room.</summary>
    public BoxCollider? roomSizeCollider;
    /// <summary>The next door on each side: the guard sees through it while it is open.</summary>
    public TwoPanelDoor? leftDoor => Cone.LeftDoor;

    public TwoPanelDoor? rightDoor => Cone.RightDoor;

    public void GetRoomBounds()
    {
        if (Look(new(Node.Position.X, Node.Position.Y + Knee), Vector2.UnitX, Layers.Room, MathF.Max(roomWidth, 1)) is { } room)
            roomSizeCollider = room.Get<BoxCollider>();
    }

    public IEnumerator<Wait> GetDoorComponents(float yPos, float duration)
    {
        yield return duration;
        FindDoors(yPos);
    }

    /// <summary>A guard who walks in has arrived when he reaches his room, or any room once he sees the hero.</summary>
    public void CheckEnemyIsInPlayerRoom(bool playerTargeted)
    {
        if (Look(new(Node.Position.X, Node.Position.Y + Knee), Side * Vector2.UnitX, Layers.Room | Layers.Ground) is not { } met)
            return;
        if (playerTargeted)
            roomSizeCollider = met.Get<BoxCollider>();
        else if (roomSizeCollider is null || met != roomSizeCollider.Node || met.Layer != Layers.Room)
            return;
        ComeIn();
        if (playerTargeted)
            RemoveModeIndicator();
        else if (!shooting)
            playerDetected = false;
    }

    /// <summary>The guard is inside: from now on he keeps to his stretch of floor.</summary>
    internal void ComeIn()
    {
        CalculateBounds(0);
        isEnemySpawned = false;
        if (deed is WalkingIn)
            GoOn(deed, new Hurrying(this));
    }

    /// <summary>The camera shows the guard's room.</summary>
    public bool CheckPlayerAndEnemyAreInSameRoom() =>
        roomSizeCollider is { } room && LevelManager.Instance?.cameraController?.roomFollow == room;

    /// <param name="roomCollider">Null: the guard has left his room, and checks whether he stands in the hero's.</param>
    public void AssignRoomCollider(BoxCollider? roomCollider)
    {
        if (roomCollider is not null)
            return;
        roomSizeCollider = null;
        CheckBounds();
    }

    private void FindDoors(float yPos)
    {
        Vector2 from = new(Node.Position.X, (yPos != 0 ? yPos : Node.Position.Y) + Knee);
        Cone.LeftDoor = DoorAt(from, -Vector2.UnitX) ?? leftDoor;
        Cone.RightDoor = DoorAt(from, Vector2.UnitX) ?? rightDoor;
    }

    private TwoPanelDoor? DoorAt(Vector2 from, Vector2 direction)
    {
        Node? met = Look(from, direction, Layers.WallwithDoor | Layers.Ground);
        if (met?.Layer == Layers.Ground)
            met = met.Get<DoorCollider>() is null ? null : met.Parent;
        return met?.GetBelow<EventSource>(hidden: true)?.PanelInstance;
    }
}
