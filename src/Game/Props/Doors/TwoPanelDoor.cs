namespace Velbrand;

/// <summary>
/// A door between two rooms: one panel that swings, or two that slide apart. The hero taps it, pushes or dashes into it; guards walk
/// through its points. It may be locked by things he has to carry, or by whatever the level says.
/// </summary>
public sealed partial class TwoPanelDoor : Component
{
    // What it consists of
    public EventSource[] eventSources = [];
    /// <summary>How far each panel slides when it opens.</summary>
    public Vector3[] distance = [];
    public Node[] doorPanels = [];
    /// <summary>Nobody passes while this is on.</summary>
    public BoxCollider? doorCollider;
    /// <summary>One panel that swings.</summary>
    public bool isSingleDoor;
    public bool isMetalDoor;
    /// <summary>Belongs to a lift, which opens and closes it.</summary>
    public bool isElevatorDoor;
    /// <summary>Closes and locks itself behind the hero.</summary>
    public bool autoCloseDoor;
    /// <summary>Whoever dashes into it opens it.</summary>
    public bool openDoorByDash = true;
    /// <summary>Computers that unlock it.</summary>
    public SecurityRoom[] directHackSources = [];
    /// <summary>The dark room behind it.</summary>
    public DarkRoomBehaviour? darkRoomInstance;
    /// <summary>Hides something once the door is open.</summary>
    public ComponentUnhider? effectedObject;

    // How it stands
    public Vector3[] openState = [], closedState = [];
    public bool isOpen;
    public bool doorInTransition;
    /// <summary>The panel swung to +90 degrees: whoever opened it stood on the right.</summary>
    public bool isOpenedLeftSide;
    public bool isPlayerOpenedDoor;
    public bool isDoorBashed;
    public List<Tween> tweens = [];
    public float duration = 0.2f;
    public Node? leftRoom, rightRoom;
    /// <summary>Where the closed door stands.</summary>
    public Vector3 doorCollidercenter;

    // Locks
    public bool isDoorLocked;
    /// <summary>Whether the hero has shown enough of them. Only the locks that the door has take it back.</summary>
    public bool keyRecieved = true, flashkeyRecieved = true, retinakeyRecieved = true, docKeyRecieved = true;
    /// <summary>Something else in the level unlocks it.</summary>
    public bool forceLocked;
    /// <summary>Locked itself since the last checkpoint.</summary>
    public bool lockedAfterCheckPoint;
    /// <summary>A revive is putting it back: no sounds.</summary>
    public bool reloadFromCheckPoint;
    /// <summary>A resumed mission knows that it was used.</summary>
    public bool interactionUpdated;

    public string sfxOpen = "", sfxClose = "", sfxKick = "";

    public event Action<TwoPanelDoor>? OnDoorOpenComplete;
}
