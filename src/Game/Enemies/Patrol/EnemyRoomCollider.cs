namespace Velbrand;

/// <summary>Keeps a guard on the lists of the rooms that he stands in.</summary>
public sealed class EnemyRoomCollider : Component
{
    /// <summary>The room that the guard entered last.</summary>
    public Node? CurrentRoom;

    private EnemyPatrol? thisEnemy;

    public override void Created() => thisEnemy = Node.GetAbove<EnemyPatrol>();

    public override void TouchBegan(in Contact contact)
    {
        Node room = contact.Other.Node;
        if (room.Layer != Layers.Room || room == CurrentRoom || room.Get<RoomBounds>() is not { } rooms || thisEnemy is not { } guard)
            return;
        CurrentRoom = room;
        rooms.AddEnemyToList(guard);
    }

    public override void TouchEnded(in Contact contact)
    {
        Node room = contact.Other.Node;
        if (room.Layer != Layers.Room)
            return;
        if (thisEnemy is { } guard)
            room.Get<RoomBounds>()?.enemiesInRoom.Remove(guard);
        if (CurrentRoom == room)
            CurrentRoom = null;
    }
}
