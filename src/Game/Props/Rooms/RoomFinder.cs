namespace Velbrand;

/// <summary>Finds the room of an object, once.</summary>
internal static class RoomFinder
{
    public static BoxCollider? RoomAt(this World world, Vector2 place) =>
        world.Physics.Find(Probe.Point(place), Layers.Room, out Hit hit) ? hit.Collider as BoxCollider : null;
}
