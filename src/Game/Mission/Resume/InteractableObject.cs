namespace Velbrand;

/// <summary>The kinds of level objects whose end states a resumed mission brings back.</summary>
public enum InteractableType
{
    None = 0,
    kDoor = 1,
    kRoom = 2,
    kSecurityRoom = 3,
    kEnemy = 4,
    kCamera = 5,
    kSentryGun = 6,
    kBarrel = 7,
    kMovingBox = 8,
    kCollectibleSafe = 9,
    kShootableProp = 10,
    kGlassScatter = 11,
    kDialogueTrigger = 12,
    kEventTrigger = 13,
    kMedikit = 14,
    kDisableObjectOnTrigger = 15,
    kCutSceneTrigger = 16,
    kEnemySpawner = 17,
    kChopper = 18,
    kCameraPanTrigger = 19,
    kWallTurret = 20,
    kCheckpoint = 21,
    kARTutorialTrigger = 22,
    kRoomRevealTrigger = 23,
    kNarrativeObject = 24,
    kLadderStop = 25,
}

/// <summary>How a camera or gun ended.</summary>
public enum DefenseSaveState
{
    none = 0,
    Hacked = 1,
    Destroyed = 2,
}

/// <summary>A level object that reached its end state. It is found again by its kind and place, a guard by his number.</summary>
public sealed class InteractableObject
{
    private static readonly SavedForm<InteractableObject> Form = new SavedForm<InteractableObject>()
        .Number("type", o => ref o.type)
        .Float("posx", o => ref o.posx)
        .Float("posy", o => ref o.posy)
        .Float("savedPosX", o => ref o.savedPosX)
        .Float("savedPosY", o => ref o.savedPosY)
        .Flag("status", o => ref o.status)
        .Int("objectIndex", o => ref o.objectIndex)
        .Number("defenseSaveState", o => ref o.defenseSaveState);

    public InteractableType type;
    public float posx;
    public float posy;
    /// <summary>Where a pushed box was left.</summary>
    public float savedPosX;
    public float savedPosY;
    public bool status;
    /// <summary>A guard's number, -1 for everything else.</summary>
    public int objectIndex;
    public DefenseSaveState defenseSaveState;

    public static JsonRecord GetBaseJson(InteractableObject interactable) => Form.Write(interactable);

    public static InteractableObject GetBaseModel(JsonRecord json) => Form.Read(json, new InteractableObject());

    /// <summary>Guards are told apart by their numbers; other objects by their places, in whole units.</summary>
    internal bool Is(InteractableType kind, Vector2 position, int index) => type == kind && (index > 0
        ? objectIndex == index
        : (int)posx == (int)position.X && (int)posy == (int)position.Y);
}
