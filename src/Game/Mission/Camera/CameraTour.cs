namespace Velbrand;

/// <summary>The camera shows one thing after the other, and goes back to where it was. A new round takes over from one that is under way.</summary>
internal sealed class CameraTour
{
    private const float OverFloor = 11;

    private List<Node> things = [];
    private Action<Node>? arrive;
    private Vector3 home;
    private int next;
    private bool isFast, hasLeft;

    public bool HurriesBack { get; init; }

    /// <summary>Called when the camera is on its way back.</summary>
    public Action? Ended { get; init; }

    private static LevelManager? Mission => LevelManager.Instance;

    /// <param name="arrive">Called for each thing that has come into the picture.</param>
    public void Begin(List<Node> things, Action<Node> arrive, bool isFast = false)
    {
        CameraController? view = Mission?.cameraController;
        bool isRoaming = view?.IsRoaming() is true;
        if (isRoaming)
            FinishUnseen();
        (this.things, this.arrive, this.isFast, next) = (things, arrive, isFast, 0);
        // From a round with nothing to show, too, the camera has to find home.
        hasLeft &= isRoaming;
        if (!hasLeft)
            home = view?.GetCameraPosition() ?? default;
        GoOn();
    }

    public void GoOn()
    {
        if (Mission is not { missionCompleted: false, cameraController: { } view })
            return;
        while (next < things.Count)
        {
            Node thing = things[next++];
            if (thing.Gone)
                continue;
            hasLeft = true;
            view.GoToPosition(PlaceOf(thing), () => arrive?.Invoke(thing), GoOn, isFast);
            return;
        }
        if (hasLeft)
            view.resetCameraToDefaultPosition(home, fasterAnimation: HurriesBack);
        hasLeft = false;
        Ended?.Invoke();
    }

    /// <summary>What the camera has no time to show, such as a door, opens all the same.</summary>
    private void FinishUnseen()
    {
        while (next < things.Count)
            if (things[next++] is { Gone: false } thing)
                arrive?.Invoke(thing);
    }

    /// <summary>For a room, its middle. A door is at its foot: looked at there, half the picture would be what is below the floor.</summary>
    private static Vector3 PlaceOf(Node thing) =>
        thing.Get<RoomBounds>() is not null && thing.Get<BoxCollider>() is { } room ? new(room.Bounds.Centre, thing.Position.Z)
        : thing.Get<TwoPanelDoor>() is not null ? thing.Position + new Vector3(0, OverFloor, 0)
        : thing.Position;
}
