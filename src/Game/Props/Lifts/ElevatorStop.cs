namespace Velbrand;

/// <summary>
/// Where a lift or stairway can be entered and left. A stop of a lift has a door, and the hero chooses where to go once he is inside.
/// A stairway stop has none: it carries him to the other end by itself.
/// </summary>
public sealed partial class ElevatorStop : Component, IRemembered
{
    public Clickable? upIcon, downIcon, openIcon;
    public Node? doorLockText, doorLockImage, doorUnlockImage;
    public TwoPanelDoor? door;
    /// <summary>Points that have to be used before the stop opens.</summary>
    public List<string> triggersList = [];
    public bool canOpenDoor = true;
    public bool isStaircase, isDarkEffect;
    public Elevator? elevator;
    /// <summary>Seconds of the step in or out.</summary>
    public float duration = 0.25f;
    public PlayerControl? player;
    public CameraController? cameraController;
    public bool playerInside, stateChanging, playerOnCol;
    /// <summary>The hero enters the level here.</summary>
    public bool LevelEntryStop;
    /// <summary>The stop leads to the second part of the level.</summary>
    public bool truckPortal;
    /// <summary>Started when the hero reaches the truck.</summary>
    public List<Node> EffectedObjects = [];

    /// <summary>Its depth is the one at which the hero steps out.</summary>
    private Vector3 playerStartPos;

    /// <summary>The points that the stop was waiting for at the last checkpoint.</summary>
    private List<string> awaited = [];
    private LevelControl? levelControl;
    private TriggersController? triggers;

    private static LevelManager? Mission => LevelManager.Instance;

    private bool IsLowest => elevator is { stops: [var lowest, ..] } && lowest == this;

    private bool IsHighest => elevator is { stops: [.., var highest] } && highest == this;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void FirstFrame()
    {
        if (Mission is not { playerController: { } hero } mission)
            return;
        player = hero;
        playerStartPos = hero.Node.Position;
        cameraController = mission.cameraController;
        if (triggersList.Count > 0)
            Lock(mission);
        if (truckPortal)
            BeTruck();
        else if (door is null)
            isStaircase = true;
        else
        {
            door.OnDoorOpenComplete += HandleDoorOpenComplete;
            door.isElevatorDoor = true;
        }
        MakeIcons();
        RefreshIcons();
        changeOpenIconState(false);
        upIcon?.Node.Active = false;
        downIcon?.Node.Active = false;

        InputController.OnMoving += OnMoving;
    }

    public override void Destroyed()
    {
        InputController.OnMoving -= OnMoving;
        door?.OnDoorOpenComplete -= HandleDoorOpenComplete;
        levelControl?.OnTriggerRecieved -= OnTriggerRecieved;
        triggers?.OnTriggerRecieved -= OnTriggerRecieved;
    }

    /// <summary>A point was used that this stop may wait for.</summary>
    public void OnTriggerRecieved(object sender)
    {
        if ((sender as Node)?.GetBelow<EventSource>(hidden: true) is not { } point || !triggersList.Contains(point.triggerName))
            return;
        Mission?.NoteForRevive(this);
        triggersList.Remove(point.triggerName);
        ShowLock(isLocked: triggersList.Count > 0);
    }

    void IRemembered.Remember() => awaited = [.. triggersList];

    void IRemembered.Undo()
    {
        triggersList = [.. awaited];
        ShowLock(isLocked: triggersList.Count > 0);
    }

    private void ShowLock(bool isLocked)
    {
        canOpenDoor = !isLocked;
        doorLockImage?.Active = isLocked;
        doorUnlockImage?.Active = !isLocked;
        if (!isLocked)
            doorLockText?.Active = false;
    }

    private void Lock(LevelManager mission)
    {
        levelControl = World.FindFirst<LevelControl>();
        levelControl?.OnTriggerRecieved += OnTriggerRecieved;
        triggers = mission.unlockTriggersController;
        triggers.OnTriggerRecieved += OnTriggerRecieved;
        ShowLock(isLocked: true);
    }
}
