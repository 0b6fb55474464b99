namespace Velbrand;

/// <summary>Everything that cares for its room looks once for the one it stands in.</summary>
internal static class RoomFinder
{
    public static BoxCollider? RoomAt(this World world, Vector2 place) =>
        world.Physics.Find(Probe.Point(place), Layers.Room, out Hit hit) ? hit.Collider as BoxCollider : null;
}
