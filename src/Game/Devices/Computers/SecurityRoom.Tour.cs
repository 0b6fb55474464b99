namespace Velbrand;

// The camera shows what it has unlocked and switched off: one after the other, and back.
public sealed partial class SecurityRoom
{
    private const float LightDelay = 0.5f;

    /// <summary>Doors and cameras that belong to it; they come by themselves.</summary>
    public List<Node> unlockedObjects = [];

    private int camToMoveIndex;
    private Vector3 camDefaultPos;

    /// <summary>Cameras listen, but nobody tells: the tour shuts them down itself.</summary>
    public event Action<Node?>? OnHackCompleted;

    private void StartTour(LevelManager mission)
    {
        camToMoveIndex = 0;
        camDefaultPos = mission.cameraController?.GetCameraPosition() ?? default;
        MoveCamToUnlockedObjPosition();
    }

    private void MoveCamToUnlockedObjPosition()
    {
        if (Mission is not { missionCompleted: false, cameraController: { } view })
            return;
        while (camToMoveIndex < unlockedObjects.Count)
        {
            Node shown = unlockedObjects[camToMoveIndex++];
            if (shown.Gone)
                continue;
            view.GoToPosition(shown.Position, () => Unlock(shown), MoveCamToUnlockedObjPosition);
            return;
        }
        if (unlockedObjects.Count > 0)
            view.resetCameraToDefaultPosition(camDefaultPos);
    }

    /// <summary>The view has arrived there.</summary>
    private void Unlock(Node shown)
    {
        if (shown.Get<TwoPanelDoor>() is { } door)
        {
            door.DisableLockTrigger();
            foreach (EventSource point in door.eventSources)
                point.Later(LightDelay, point.showLockIndicatorChangeEffect);
        }
        if (OnHackCompleted is null)
            Sound.Play("sfx_tap_computer", volume: 0.5f);
        else
            // One sees it work, and then go out.
            Later(LightDelay, () => ShutDown(shown));
    }

    private static void ShutDown(Node shown)
    {
        if (shown.GetBelow<CCCameraController>(hidden: true) is not { canTrackPlayer: true } camera)
            return;
        camera.hackCompleted(null);
        Mission?.NoteForRevive(camera);
    }
}
