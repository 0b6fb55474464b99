namespace Velbrand;

/// <summary>A ladder to place, with its stops in places of the ladder.</summary>
public sealed class ECLadderObject
{
    public Vector3 ladderPosition;
    public List<Vector3> LadderStopList = [];
    /// <summary>The floors through which the stops above the first are reached.</summary>
    public List<BoxCollider> ladderTopBaseboxColliderList = [];
}

/// <summary>A hiding spot to place.</summary>
public sealed class ECHiderObject
{
    public Vector3 hiderPosition;
    public Vector3 hiderScaleVector;
}

/// <summary>A door to place.</summary>
public sealed class ECDoorObject
{
    public List<Node> DoorPanelList = [];
    public Vector3 DoorPosition;
    /// <summary>Names that have to publish before the door opens.</summary>
    public List<string> DoorTriggerList = [];
    public bool lockOnLeftSide;
    /// <summary>The placed computers that open the door, by number.</summary>
    public List<int> hackSourceIndexes = [];
    /// <summary>Shows whether the door is locked.</summary>
    public Node? doorIndicator;
    public Node? effectedObject;
    public BoxCollider? doorCollider;
    public bool CanInteractableIntutorial;
    public bool LockDoorOnOpening;
}

/// <summary>A camera to place.</summary>
public sealed class ECCameraObject
{
    public Vector3 cameraPosition;
    public Node? CameraVision;
    public Node? movingCamera;
    public bool isLeftFacing;
    /// <summary>The placed computers that switch the camera off, by number.</summary>
    public List<int> hackSourceIndexes = [];
}

/// <summary>A security computer to place.</summary>
public sealed class ECSecuritySystemObject
{
    public Vector3 position;
    public Node? scaleTransform;
    public List<Node> effectedObjects = [];
    public Node? mainSystemAnimation;
    /// <summary>The name under which the computer publishes.</summary>
    public string triggerName = "";
    public Vector3 hackImagePosition;
    public Vector3 hackImageScale;
    public Vector3 progressBarPosition;
    public bool hasIntel;
    public bool isLevelFinishedTrigger;
    public List<Node> triggerReceivers = [];
}

/// <summary>A computer of the main system; a level with one has no cameras placed.</summary>
public sealed class ECSystemHackRoom
{
    public SecurityRoom? hackRoom;
}

/// <summary>A lift or stairway to place.</summary>
public sealed class ECElevatorObject
{
    public Vector3 ElevatorPosition;
    public Node? elevatorBox;
    public bool isStairCase;
    public List<ECElevatorStop> elevatorStopList = [];
    public Sprite? activatedSprite;
    public Sprite? deactivatedSprite;
}

/// <summary>A stop of a lift, in a place of the lift.</summary>
public sealed class ECElevatorStop
{
    public Vector3 stopPosition;
    public List<Node> doorsList = [];
    /// <summary>Names that have to publish before the stop opens.</summary>
    public List<string> lockTriggerList = [];
    public Node? effectedObj;
}
