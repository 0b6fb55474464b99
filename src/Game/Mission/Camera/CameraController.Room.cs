namespace Velbrand;

// The room that the hero is in: its size decides how much is visible.
public sealed partial class CameraController
{
    private const float LargeRoom = 90, MiddlingRoom = 60, QuietRoom = 0.25f;

    /// <summary>As near as an enemy who hunts from above still fits in: the hero is an eighth of the picture.</summary>
    private const float SkyDepth = -74, DownFromSky = 0.7f;

    private bool watchesSky;

    private float roomDepth = FurthestRoomDepth;
    /// <summary>Where the view of the room begins; the game starts there.</summary>
    private Vector2 roomCorner;
    private List<EnemyPatrol>? roomFollowEnemies;

    /// <summary>The hero came into a room.</summary>
    public void setRoomExtents(BoxCollider goRoom)
    {
        roomFollow = goRoom;
        SoundManager.Instance.ChangeAmbientVolumeTo(QuietRoom);
        HideArrows(currentRoomEnemies);
        currentRoomEnemies.Clear();
        AddEnemiesOf(goRoom, currentRoomEnemies);

        Vector2 size = goRoom.Bounds.Size;
        roomDepth = DepthOf(goRoom);
        if (hero is not null)
            camPosition = new(HeroPlace, roomDepth);

        float left = size.X / 2, bottom = size.Y / 2 + 3;
        if (goRoom.Node.Get<RoomBounds>() is { } room)
        {
            roomFollowEnemies = room.enemiesInRoom;
            left = room.leftRooms.Count > 0 ? left + LookAhead : left - (size.X >= LargeRoom ? 0 : 5 * lens.Aspect);
            if (room.bottomRooms.Count > 0)
                bottom += (room.topRooms.Count == 0 && size.Y < MiddlingRoom ? -8 : -5) / lens.Aspect;
            AddEnemiesOf(room.leftRooms);
            AddEnemiesOf(room.rightRooms);
            AddEnemiesOf(room.bottomRooms);
            AddEnemiesOf(room.topRooms);
        }
        roomCorner = new(goRoom.Bounds.Centre.X - left, goRoom.Bounds.Min.Y + bottom);
    }

    /// <summary>The hero left the framed room.</summary>
    public void resetRoomExtents()
    {
        roomFollow = null;
        roomFollowEnemies = null;
        SoundManager.Instance.ChangeAmbientVolumeTo(1);
    }

    /// <summary>The farthest distance from which rooms are shown, as long as a zone wants it.</summary>
    public void SetMinZoomDistance(float value) => minRoomZoom = roomDepth = value;

    public void ResetMinZoomDistance()
    {
        minRoomZoom = FurthestRoomDepth;
        roomDepth = roomFollow is { } room ? DepthOf(room) : minRoomZoom;
    }

    /// <summary>An enemy hunts the hero from above: it has to be in the picture with him.</summary>
    public void WatchSky(bool isWatched)
    {
        if (watchesSky == isWatched)
            return;
        watchesSky = isWatched;
        if (isWatched)
            SetMinZoomDistance(SkyDepth);
        else
            ResetMinZoomDistance();
    }

    private float DepthOf(BoxCollider room)
    {
        float depth = MathF.Max(room.Bounds.Size.X, room.Bounds.Size.Y) switch
        {
            >= LargeRoom => minRoomZoom,
            >= MiddlingRoom => (minRoomZoom + maxRoomZoom) / 2,
            _ => maxRoomZoom,
        };
        // A caller may want a closer look than any room gets: that wins.
        return depth < minRoomZoom ? minRoomZoom : MathF.Min(depth, maxRoomZoom);
    }

    private void AddEnemiesOf(List<BoxCollider> neighbours)
    {
        foreach (BoxCollider neighbour in neighbours)
            AddEnemiesOf(neighbour, currentRoomEnemies);
    }

    private static void AddEnemiesOf(BoxCollider room, List<EnemyPatrol> list)
    {
        foreach (EnemyPatrol enemy in Mission?.enemyController.enemiesList ?? [])
        {
            if (ReferenceEquals(enemy.roomSizeCollider, room) && !list.Contains(enemy))
                list.Add(enemy);
        }
    }
}
