namespace Velbrand;

/// <summary>What a computer or story zone unlocks when it fires.</summary>
public sealed class ECTrigger
{
    public Node? TriggerPublisher;
    /// <summary>Locked until the publisher fires.</summary>
    public List<Node> TriggerReceivers = [];
    /// <summary>Locked when the publisher fires.</summary>
    public List<Node> TriggerLockers = [];
}

/// <summary>A lock that takes things the hero carries. Doors and computers share the record, so a changed count applies at once.</summary>
public abstract class ItemLock
{
    /// <summary>How many things the lock takes.</summary>
    public int keyCount = 1;
}

/// <summary>A door that takes key cards.</summary>
public sealed class ECEnemyWithKeysModal : ItemLock
{
    public TwoPanelDoor? doorObject;
}

/// <summary>A door that takes retina keys.</summary>
public sealed class ECEnemyWithRetinaKeyModal : ItemLock
{
    public TwoPanelDoor? doorObject;
}

/// <summary>A door that takes documents.</summary>
public sealed class ECEnemyWithDocsModal : ItemLock
{
    public TwoPanelDoor? doorObject;
}

/// <summary>A computer that takes flash drives.</summary>
public sealed class ECEnemyWithFlashDriveModal : ItemLock
{
    public SecurityRoom? roomObject;
}

/// <summary>A ladder to be built around the stops in the layout.</summary>
public sealed class ECLadderComponent
{
    /// <summary>From bottom to top; the foot is created.</summary>
    public List<LadderStop> balconies = [];
    public bool largeLadder;
    /// <summary>How far the ladder extends below its first balcony.</summary>
    public int ladderheight;
    public bool ropeLadder;
    public Node? ropeComponent;
}

/// <summary>A lift or stairway to be built around the stops in the layout.</summary>
public sealed class ECElevatorComponent
{
    /// <summary>The cabin; a lift without one gets one.</summary>
    public Node? elevatorBox;
    public bool isStairCase;
    /// <summary>From bottom to top.</summary>
    public List<ElevatorStop> elevatorStops = [];
    public Sprite? activatedSprite;
    /// <summary>On the icon of a stairway.</summary>
    public Sprite? deactivatedSprite;
    public bool stairCaseDarkEffect;
}
