namespace Velbrand;

/// <summary>
/// The volume of a room. It knows who belongs to it and, a second after it was built, which rooms are around it; when the hero comes in, its
/// spikes rise.
/// </summary>
public sealed partial class RoomBounds : Component
{
    public List<BoxCollider> leftRooms = [], rightRooms = [], bottomRooms = [], topRooms = [];
    public List<EnemyPatrol> enemiesInRoom = [];
    public BoxCollider? thisRoom;
    public Layer roomLayer;
    /// <summary>Revealed soon after a certain event in the story.</summary>
    public bool respondsToTrigger;
    /// <summary>Where the fifth chapter's last fight begins.</summary>
    public bool L5VantrelSpawnRoom;
    /// <summary>The spike plates on the room's floor add themselves.</summary>
    public List<Node> spikePlateObject = [];
    /// <summary>The room's cover, if it starts dark.</summary>
    public DarkRoomBehaviour? darkRoom;

    private TriggersController? triggers;

    public override void Created() => thisRoom = Node.Get<BoxCollider>();

    public override void FirstFrame()
    {
        roomLayer = Layers.Room;
        Later(1, setNearRooms);
        darkRoom = Node.Get<DarkRoomBehaviour>();
        if (!respondsToTrigger || LevelManager.Instance is not { } mission)
            return;
        triggers = mission.unlockTriggersController;
        triggers.OnTriggerRecieved += OnTriggerRecieved;
    }

    public override void Destroyed()
    {
        triggers?.OnTriggerRecieved -= OnTriggerRecieved;
        // Without this each floor of the tower would refer to the one below, and all floors ever built would stay in memory.
        foreach (List<BoxCollider> rooms in (List<BoxCollider>[])[leftRooms, rightRooms, bottomRooms, topRooms])
            rooms.Clear();
    }

    public void AddEnemyToList(EnemyPatrol enemy)
    {
        if (!enemiesInRoom.Contains(enemy))
            enemiesInRoom.Add(enemy);
    }

    /// <summary>Looks for the rooms behind its four sides, at every third of their length.</summary>
    public void setNearRooms()
    {
        if (thisRoom is null)
            return;
        (Vector2 min, Vector2 max) = thisRoom.Bounds;
        var step = new Vector2(Step(max.X - min.X), Step(max.Y - min.Y));
        for (float y = min.Y + step.Y; y < max.Y; y += step.Y)
        {
            Look(new Vector2(max.X + 1, y), Vector2.UnitX, rightRooms);
            Look(new Vector2(min.X - 1, y), -Vector2.UnitX, leftRooms);
        }
        for (float x = min.X + step.X; x < max.X; x += step.X)
        {
            Look(new Vector2(x, max.Y + 1), Vector2.UnitY, topRooms);
            Look(new Vector2(x, min.Y - 1), -Vector2.UnitY, bottomRooms);
        }
    }

    /// <summary>An event of the story happened.</summary>
    public void OnTriggerRecieved(Node sender)
    {
        if (sender.Get<NarrativeObject>() is not null)
            Later(0.75f, RevealRoomOnDelay);
    }

    public void RevealRoomOnDelay() => Node.Get<DarkRoomBehaviour>()?.RevealRoom();

    private int Step(float length)
    {
        int step = (int)length / 3;
        if (step >= 1)
            return step;
        Log.Write($"{Node.Path} is too small for a room");
        return 1;
    }

    private void Look(Vector2 from, Vector2 way, List<BoxCollider> found)
    {
        const float reach = 3;
        if (World.Physics.Find(Probe.Ray(from, way, reach), roomLayer, out Hit hit) && hit.Collider is BoxCollider room && !found.Contains(room))
            found.Add(room);
    }
}
