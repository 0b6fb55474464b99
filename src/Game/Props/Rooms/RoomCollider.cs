namespace Velbrand;

/// <summary>The hero's sense for the room he is in: it shows the room and lets the camera frame it.</summary>
public sealed partial class RoomCollider : Component
{
    public Node? CurrentRoom;
    public DarkRoomBehaviour? currentRoomVisibility;
}
