namespace Velbrand;

// The camera shows what the computer has unlocked and switched off.
public sealed partial class SecurityRoom
{
    private const float LightDelay = 0.5f;

    /// <summary>Doors and cameras that belong to the computer; they register themselves.</summary>
    public List<Node> unlockedObjects = [];

    private readonly CameraTour tour = new();

    /// <summary>Cameras listen, but nothing raises this: the tour shuts them down itself.</summary>
    public event Action<Node?>? OnHackCompleted;

    /// <summary>The camera has arrived at the object.</summary>
    private void OnCameMoveAnimStart(Node shown)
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
            // The player sees the device work, and then go out.
            Later(LightDelay, () => ShutDown(shown));
    }

    private static void ShutDown(Node shown)
    {
        if (shown.GetBelow<CCCameraController>(hidden: true) is not { canTrackPlayer: true } camera)
            return;
        Mission?.NoteForRevive(camera);
        camera.hackCompleted(null);
    }
}
