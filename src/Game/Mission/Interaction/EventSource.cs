namespace Velbrand;

/// <summary>
/// The zone in front of a level object in which the hero can use it. While he stands there, an icon offers the action, or shows what the lock
/// takes. The object that owns the point decides what a tap does.
/// </summary>
public sealed partial class EventSource : Component
{
    /// <summary>Publishers that must be used before the point unlocks.</summary>
    public List<string> triggersList = [];
    /// <summary>The point was used; carries the point's own object.</summary>
    public event Action<Node>? OnEventTriggered;
    /// <summary>The point's name as a publisher.</summary>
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

    /// <summary>Outline shown while the hero is in the zone.</summary>
    public Node? border;
    /// <summary>Unlocked.</summary>
    public bool collisionsNeeded = true;
    public Clickable? triggerIcon;
    /// <summary>The hero stands in the zone.</summary>
    public bool playerOnCol;

    // Locks that take what the hero carries; the first record of a list counts
    public List<ECEnemyWithKeysModal> keyLocksList = [];
    public List<ECEnemyWithDocsModal> docLocksList = [];
    public List<ECEnemyWithRetinaKeyModal> retinaLocksList = [];
    public List<ECEnemyWithFlashDriveModal> flashLocksList = [];

    public Node? iconAnim;
    /// <summary>The event that lifts its lock locks the point again.</summary>
    public bool hasLockTrigger;
    /// <summary>A point of the lesson about the glasses: the hero stops here, and an arrow shows the icon.</summary>
    public bool forced;

    private PlayerControl? hero;
    private TimeManager? time;

    /// <summary>The door that the point belongs to. Setting it gives the point a door's icon.</summary>
    public TwoPanelDoor? PanelInstance
    {
        get => panelInstance;
        set
        {
            panelInstance = value;
            SetAnimTriggers(ClickableType.kActionDoor);
        }
    }

    private static LevelManager? Mission => LevelManager.Instance;

    /// <summary>The hero is neither fighting nor dead: only then is anything offered to him.</summary>
    private bool IsHeroFree => hero is { IsPlayerInCombatMode: false, isDead: false };

    public override void Created()
    {
        Node.Layer = Layers.Trigger;
        if (triggerIcon is not { } icon)
            return;
        icon.Node.Active = false;
        icon.OnClick += Use;
    }

    public override void FirstFrame()
    {
        if (Mission is not { } mission)
            return;
        if (Node.Get<BoxCollider>() is null)
            Node.Add<BoxCollider>().Trigger = true;
        if (triggersList.Count > 0)
        {
            unlocksByName = true;
            EnabledTrigger();
        }
        usualPicture ??= Picture?.Sprite;
        (hero, time) = (mission.playerController, mission.timeManager);
    }

    public override void Destroyed()
    {
        StopListening();
        if (triggerIcon is not { Gone: false } icon)
            return;
        icon.OnClick -= Use;
        icon.Node.Destroy();
    }

    /// <summary>The icon was tapped, or used by the action button.</summary>
    private void Use(Node icon)
    {
        if (OnEventTriggered is null)
            return;
        OnEventTriggered(Node);
        if (forced)
            EndLesson();
    }
}
