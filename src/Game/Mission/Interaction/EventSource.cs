namespace Velbrand;

/// <summary>
/// The zone in front of a level object in which the hero can use it. It shows an action icon, and its lock while it is locked. What
/// a tap does is up to the object that owns the point.
/// </summary>
public sealed partial class EventSource : Component
{
    /// <summary>Publishers that must be used before the point unlocks.</summary>
    public List<string> triggersList = [];
    /// <summary>The point was used; told with its own object.</summary>
    public event Action<Node>? OnEventTriggered;
    /// <summary>Its name as a publisher.</summary>
    public string triggerName = "";
    /// <summary>Arrow of the lesson.</summary>
    public Node? hackPadArrow;
    public Node? doorLockedText;
    /// <summary>Shown when a point without a lock light unlocks.</summary>
    public Node? lockIdentifier;
    /// <summary>The lock light: red or green.</summary>
    public Node? lockIndicationColorObject;

    // The owner, one of these
    private TwoPanelDoor? panelInstance;
    public SecurityRoom? roomInstance;
    public CollectibleSafe? safeInstance;
    public PlayerHider? hiderInstance;
    public MovingBox? movingBoxInstance;

    /// <summary>Shown while the hero is in the zone.</summary>
    public Node? border;
    /// <summary>Unlocked.</summary>
    public bool collisionsNeeded = true;
    public Clickable? triggerIcon;
    /// <summary>The hero stands in the zone.</summary>
    public bool playerOnCol;
    /// <summary>False while a guard stands where the hero hides.</summary>
    public bool canEnableTriggerIcon = true;

    // Locks that take what the hero carries; the first record of a list counts
    public List<ECEnemyWithKeysModal> keyLocksList = [];
    public List<ECEnemyWithDocsModal> docLocksList = [];
    public List<ECEnemyWithRetinaKeyModal> retinaLocksList = [];
    public List<ECEnemyWithFlashDriveModal> flashLocksList = [];

    public Node? iconAnim;
    /// <summary>Lifting its lock locks the point again.</summary>
    public bool hasLockTrigger;
    /// <summary>A point of the lesson about the glasses: the hero stops here, and an arrow shows the icon.</summary>
    public bool forced;
}
