namespace Velbrand;

/// <summary>How far the hero sees through his glasses: into his own room, rooms he has entered, and dark ones next door.</summary>
internal static class RoomsInReach
{
    /// <param name="isInView">The device is on the screen.</param>
    public static bool Include(BoxCollider? room, bool isInView)
    {
        if (room is null || LevelManager.Instance is not { playerController: { } hero, cameraController: var view })
            return false;
        if (room == view?.roomFollow)
            return true;
        if (room.Node.Get<RoomBounds>()?.darkRoom is not { } cover)
            return false;
        if (!cover.IsDarkRoomEnabled())
            return true;
        if (!isInView || view?.roomFollow is not { Bounds: var here })
            return false;
        Vector2 at = hero.bounds.Centre;
        return IsNext(room, new(here.Min.X - 1, at.Y), -Vector2.UnitX) || IsNext(room, new(here.Max.X + 1, at.Y), Vector2.UnitX)
            || IsNext(room, new(at.X, here.Max.Y + 1), Vector2.UnitY) || IsNext(room, new(at.X, here.Min.Y - 1), -Vector2.UnitY);
    }

    private static bool IsNext(BoxCollider room, Vector2 from, Vector2 way) =>
        room.World.Physics.Find(Probe.Ray(from, way), Layers.Room, out Hit first) && first.Collider == room;
}
