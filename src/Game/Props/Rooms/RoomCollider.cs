namespace Velbrand;

/// <summary>Detects the room that the hero is in: reveals it and lets the camera frame it.</summary>
public sealed class RoomCollider : Component
{
    public Node? CurrentRoom;
    public DarkRoomBehaviour? currentRoomVisibility;

    private static CameraController? Camera => LevelManager.Instance?.cameraController;

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other.Node.Layer == Layers.Room && !ReferenceEquals(contact.Other.Node, CurrentRoom))
            Enter(contact.Other);
    }

    /// <summary>Where two rooms meet, the hero is in both. If he turns round there, he is in the first again once he has left the second.</summary>
    public override void TouchStayed(in Contact contact)
    {
        if (CurrentRoom is null && contact.Other.Node.Layer == Layers.Room)
            Enter(contact.Other);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (!ReferenceEquals(contact.Other.Node, CurrentRoom))
            return;
        Camera?.resetRoomExtents();
        CurrentRoom = null;
    }

    private void Enter(Collider room)
    {
        CurrentRoom = room.Node;
        currentRoomVisibility = room.Node.Get<DarkRoomBehaviour>();
        currentRoomVisibility?.RevealRoom();
        if (room is BoxCollider box)
            Camera?.setRoomExtents(box);
    }
}
