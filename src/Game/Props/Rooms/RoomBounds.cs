namespace Velbrand;

/// <summary>The volume of a room: it knows the rooms around it and who belongs to it.</summary>
public sealed partial class RoomBounds : Component
{
    public List<BoxCollider> leftRooms = [], rightRooms = [], bottomRooms = [], topRooms = [];
    public List<EnemyPatrol> enemiesInRoom = [];
    public BoxCollider? thisRoom;
    /// <summary>Shown soon after something in the story happened.</summary>
    public bool respondsToTrigger;
    /// <summary>Where the fifth chapter's last fight begins.</summary>
    public bool L5VantrelSpawnRoom;
    /// <summary>The spike plates on its floor add themselves.</summary>
    public List<Node> spikePlateObject = [];
    /// <summary>Its cover, if it starts dark.</summary>
    public DarkRoomBehaviour? darkRoom;

    public void AddEnemyToList(EnemyPatrol enemy)
    {
        if (!enemiesInRoom.Contains(enemy))
            enemiesInRoom.Add(enemy);
    }
}
