namespace Velbrand;

/// <summary>
/// The camera's way from one room to another. On the straight line it might show nothing but the ground between them; then the way leads round a
/// corner.
/// </summary>
internal readonly record struct CameraWay(Vector2 From, Vector2 To, Vector2? Corner)
{
    private const int Looks = 8;

    public static CameraWay ThroughRooms(World world, Vector2 from, Vector2 to)
    {
        CameraWay best = new(from, to, null);
        int most = best.RoomsSeen(world);
        foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[new(from.X, to.Y), new(to.X, from.Y)])
        {
            CameraWay way = new(from, to, corner);
            int rooms = way.RoomsSeen(world);
            if (rooms > most)
                (best, most) = (way, rooms);
        }
        return best;
    }

    /// <summary>Where the way is when the straight line would be at that place.</summary>
    public Vector2 Bend(Vector2 place)
    {
        Vector2 line = To - From;
        return Corner is null ? place : At(Vector2.Dot(place - From, line) / line.LengthSquared());
    }

    private Vector2 At(float part)
    {
        if (Corner is not { } corner)
            return Vector2.Lerp(From, To, part);
        float left = 1 - part;
        return left * left * left * From + 3 * left * part * corner + part * part * part * To;
    }

    private int RoomsSeen(World world)
    {
        int rooms = 0;
        for (int i = 1; i < Looks; i++)
            rooms += world.RoomAt(At((float)i / Looks)) is null ? 0 : 1;
        return rooms;
    }
}
