/*
 * Steers the camera while a jump is aimed and when it ends. OnTrajectoryStart raises the aiming
 * flag, then each FollowTrejectory call records the landing point, shows enemy indicators and sets
 * camPosition through AimPoint. A landing point in another room also gathers that room's enemies,
 * which stay listed until a different room replaces them or OnTrajectoryEnd clears them. OnJumpEnd
 * puts the camera back on the hero.
 */
namespace Velbrand;

// While the hero aims a jump, the picture takes in where he would land.
public sealed partial class CameraController
{
    /// <summary>
    /// Limits the fitted depth before AimPoint multiplies it by 1.2, so -120 becomes -144; a long
    /// drop goes further still.
    /// </summary>
    private const float FurthestAimDepth = -120;

    private bool isAiming;
    /// <summary>The room under the landing point, if it is another one.</summary>
    private BoxCollider? trajectoryRoom;
    private readonly List<EnemyPatrol> trajectoryRoomEnemies = [];

    public void OnTrajectoryStart() => isAiming = true;

    public void FollowTrejectory(Callback? OnTargetReached, Vector3 destination)
    {
        if (hero is null)
            return;
        var target = new Vector2(destination.X, destination.Y);
        (landing, landingUntil) = (target, World.Time.Now + UsualFollowTime);
        ShowInvisibleEnemiesIndicator(currentRoomEnemies);
        LookIntoRoomAt(target);
        camPosition = AimPoint(target, GetCamFollowPosition(hero));
    }

    public void OnTrajectoryEnd()
    {
        isAiming = false;
        trajectoryRoom = null;
        // Hide first: the list is what tells which arrows to remove.
        HideArrows(trajectoryRoomEnemies);
        trajectoryRoomEnemies.Clear();
    }

    /// <summary>The hero landed, or hangs in the pause of a jump in a fight.</summary>
    public void OnJumpEnd()
    {
        isAiming = false;
        if (hero is null)
            return;
        // Without a followed room there is no room depth to return to, so the present depth stays.
        camPosition = new(HeroPlace, roomFollow is null ? camPosition.Z : roomDepth);
        if (roomFollow is null)
            return;
        ShowInvisibleEnemiesIndicator(currentRoomEnemies);
        heroBefore = HeroPlace;
    }

    private void LookIntoRoomAt(Vector2 target)
    {
        if (World.RoomAt(target) is not { } room || room == roomFollow)
            return;
        // The enemies are gathered only when the room changes, as the aim may stay in one room
        // over many calls.
        if (room != trajectoryRoom)
        {
            trajectoryRoom = room;
            HideArrows(trajectoryRoomEnemies);
            trajectoryRoomEnemies.Clear();
            AddEnemiesOf(room, trajectoryRoomEnemies);
        }
        ShowInvisibleEnemiesIndicator(trajectoryRoomEnemies);
    }

    private Vector3 AimPoint(Vector2 target, Vector3 follow)
    {
        var way = Vector2.Abs(target - HeroPlace);
        float longer = MathF.Max(way.X, way.Y), shorter = MathF.Min(way.X, way.Y);
        float span = longer > shorter ? longer / lens.Aspect : shorter;
        float fitting = -span / 2 / Slope - longer / 2;
        float step = (target.Y - follow.Y) / 3;

        // The usual view is kept if it is already far enough back and the target lies within the
        // room's width, less than 18 units above or below.
        if (roomFollow is { Bounds: var room } && fitting >= roomDepth && MathF.Abs(step) < 6 && target.X > room.Min.X && target.X < room.Max.X)
            return follow;

        float depth = 1.2f * MathF.Min(MathF.Max(fitting, FurthestAimDepth), minRoomZoom);
        // Upwards the camera goes two thirds of the way, downwards one third: from height 0, a
        // target at 30 gives 20, one at -30 gives -10.
        float height = Node.Position.Y;
        if (step > 3)
            height = target.Y - step;
        else if (step < -3)
            height = follow.Y + step;
        // Drops of more than 57 units pull back further: step -20 adds -30.
        if (step < -19)
            depth += 1.5f * step;
        return new(follow.X + (target.X - follow.X) / 5, height, depth);
    }
}
