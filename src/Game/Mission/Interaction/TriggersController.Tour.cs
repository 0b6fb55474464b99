namespace Velbrand;

// The camera goes from one changed object to the next, and back.
public sealed partial class TriggersController
{
    private const float TimeToUnlock = 0.25f;

    private List<Node> shown = [];
    private int next;
    private Vector3 home;

    private static CameraController? View => LevelManager.Instance?.cameraController;

    /// <summary>A tour that is on its way gives up for the new one.</summary>
    private void ShowAndUnlock(List<Node> objects)
    {
        // Platforms are heard before they are seen, and never shown.
        if (objects.FindIndex(static one => one.Get<MovingPlatformAnimationEventDIspatcher>() is not null) is >= 0 and var platform)
            objects.RemoveAt(platform);
        if (View is { } view)
            (home, next, shown) = (view.GetCameraPosition(), 0, objects);
        ShowNext();
        foreach (Node one in objects)
            one.GetBelow<CCCameraController>(hidden: true)?.disableTimerForCamera();
    }

    private void ShowNext()
    {
        if (View is not { } view || LevelManager.Instance is not { missionCompleted: false })
            return;
        while (next < shown.Count)
        {
            Node one = shown[next++];
            if (one.Gone || one.Get<LadderStop>() is not null || one.Get<OnOffLaseTrap>() is not null)
                continue;
            bool isFast = GameManager.Instance.currentLevelCode != "L1";
            view.GoToPosition(PlaceOf(one), () => Unlock(one), ShowNext, isFast);
            return;
        }
        if (view.IsRoaming())
            view.resetCameraToDefaultPosition(home);
    }

    private static Vector3 PlaceOf(Node one) => one.Get<RoomBounds>() is not null && one.Get<BoxCollider>() is { } room
        ? new(room.Bounds.Centre, one.Position.Z)
        : one.Position;

    /// <summary>The camera has arrived.</summary>
    private void Unlock(Node one)
    {
        TimeManager time = LevelManager.Instance!.timeManager;
        foreach (EventSource point in PointsOf(one))
            time.AddTimer(TimeToUnlock, point.DisableTrigger, Node);
        if (OnHackCompleted is null)
            Sound.Play("sfx_tap_computer", volume: 0.5f);
        else
            one.GetBelow<CCCameraController>(hidden: true)?.hackCompleted(null);
    }
}
