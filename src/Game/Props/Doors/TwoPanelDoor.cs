namespace Velbrand;

/// <summary>
/// A door between two rooms: one panel that swings, or several that slide away. The hero taps it, pushes or dashes into it; guards walk through
/// its points. Its lock may need things that he carries, or another event of the level.
/// </summary>
public sealed partial class TwoPanelDoor : Component, IRecorded
{
    private const float HeroTime = 0.3f, GuardTime = 0.2f;

    // Parts of the door
    public EventSource[] eventSources = [];
    /// <summary>How far each panel slides when it opens.</summary>
    public Vector3[] distance = [];
    public Node[] doorPanels = [];
    /// <summary>Nobody can pass while this is on.</summary>
    public BoxCollider? doorCollider;
    /// <summary>The door is one panel that swings.</summary>
    public bool isSingleDoor;
    public bool isMetalDoor;
    /// <summary>The door belongs to a lift, which opens and closes it.</summary>
    public bool isElevatorDoor;
    /// <summary>The door closes and locks itself behind the hero.</summary>
    public bool autoCloseDoor;
    /// <summary>Leaning on the door is not enough: the player learns here to tap.</summary>
    public bool opensByTap;
    /// <summary>A dash into the door opens it.</summary>
    public bool openDoorByDash = true;
    /// <summary>Computers that unlock the door.</summary>
    public SecurityRoom[] directHackSources = [];
    /// <summary>The dark room behind the door.</summary>
    public DarkRoomBehaviour? darkRoomInstance;
    /// <summary>Hides something once the door is open.</summary>
    public ComponentUnhider? effectedObject;

    // State of the door
    public Vector3[] openState = [], closedState = [];
    public bool isOpen;
    public bool doorInTransition;
    public bool isPlayerOpenedDoor;
    public List<Tween> tweens = [];
    public float duration = GuardTime;
    public Node? leftRoom, rightRoom;
    /// <summary>The place of the closed door.</summary>
    public Vector3 doorCollidercenter;

    // Locks
    public bool isDoorLocked;
    /// <summary>Whether the hero has shown enough of each. Only locks that the door really has set these to false.</summary>
    public bool keyRecieved = true, flashkeyRecieved = true, retinakeyRecieved = true, docKeyRecieved = true;
    /// <summary>Another event in the level unlocks the door.</summary>
    public bool forceLocked;
    /// <summary>The resume record already has the use of the door.</summary>
    public bool interactionUpdated;

    /// <summary>The panel swung to +90 degrees: whoever opened it stood on the right.</summary>
    private bool isOpenedLeftSide;
    private bool isDoorBashed;
    /// <summary>A revive is putting the door back: no sounds.</summary>
    private bool reloadFromCheckPoint;
    private string sfxOpen = "", sfxClose = "", sfxKick = "";

    public event Action<TwoPanelDoor>? OnDoorOpenComplete;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    /// <summary>Where the hero stands; without a hero it does not matter to which side the door opens.</summary>
    private float HeroX => (Hero?.Node ?? Node).Position.X;

    public override void Created()
    {
        (sfxOpen, sfxClose) = isMetalDoor ? ("sfx_door_metal_open", "sfx_door_metal_close") : ("sfx_door_open", "sfx_door_close");
        sfxKick = "sfx_door_kick";
    }

    public override void FirstFrame()
    {
        foreach (EventSource point in eventSources)
        {
            point.OnEventTriggered += TriggerDoor;
            point.PanelInstance = this;
        }
        foreach (SecurityRoom computer in directHackSources)
            computer.unlockedObjects.Add(Node);
        if (doorCollider?.Node.Get<DoorCollider>() is { } sensor)
        {
            sensor.OnDoorEnter += DoorEnter;
            sensor.OnDoorExit += DoorExit;
        }
        MeasurePanels();
        if (isDoorLocked)
            LockPoints();
        duration = HeroTime;
        if (!isElevatorDoor && Node.Parent is { } wall)
            wall.GetOrAdd<WallWithDoor>().panelInstance = this;
        leftRoom = FindRoom(-1);
        rightRoom = FindRoom(1);
        if (doorCollider is not null)
            doorCollidercenter = new Vector3(doorCollider.Bounds.Centre, doorCollider.Node.Position.Z);
    }

    public override void Destroyed()
    {
        foreach (EventSource point in eventSources)
            point.OnEventTriggered -= TriggerDoor;
        if (doorCollider?.Node.Get<DoorCollider>() is not { } sensor)
            return;
        sensor.OnDoorEnter -= DoorEnter;
        sensor.OnDoorExit -= DoorExit;
    }

    private void MeasurePanels()
    {
        const float reach = 0.8f;
        closedState = [.. doorPanels.Select(static panel => panel.Position)];
        openState = [.. closedState.Select((closed, i) => i < distance.Length ? closed + distance[i] * new Vector3(reach, 1, 1) : closed)];
    }

    private Node? FindRoom(int side)
    {
        const float aside = 5, up = 5, length = 5;
        Vector2 from = Node.Place + new Vector2(side * aside, up);
        return World.Physics.Find(Probe.Ray(from, new Vector2(side, 0), length), Layers.Room, out Hit hit) ? hit.Node : null;
    }
}
