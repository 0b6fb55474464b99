/*
 * Turns each record into a template built below this object, then fits the component found in it
 * to the record. All of it happens once, in FirstFrame, and securityRooms links the steps:
 * PlaceComputers fills it, then PlaceDoor and PlaceCamera read it through Computers. Place does
 * the loading, naming and positioning for everything but cameras. The guards get their bounds
 * last, after all placing is done.
 */
namespace Velbrand;

/// <summary>
/// Places doors, ladders, hiding spots, computers, cameras and lifts from lists of positions: for layouts that do not place them one by one.
/// Everything it creates is named after its template and its number in the list.
/// </summary>
public sealed partial class LevelComponentsLoader : Component
{
    private const string Parts = "Prefabs/Ingame_Prefabs/";

    public List<ECHiderObject> HidersList = [];
    public List<ECLadderObject> LaddersList = [];
    public List<ECDoorObject> DoorsList = [];
    public List<ECCameraObject> SecurityCamerasList = [];
    public List<ECSecuritySystemObject> SecurityHackRooms = [];
    public List<ECElevatorObject> ElivatorsList = [];
    /// <summary>A level with any of these gets no cameras.</summary>
    public List<ECSystemHackRoom> SystemHackRooms = [];
    public LevelControl? levelController;
    public bool levelFinishesWhenAllEnemiesKilled;
    /// <summary>Computers with a main system start the self-destruction.</summary>
    public bool levelSelfDestructionMode;
    /// <summary>As placed; doors and cameras name them by number.</summary>
    public SecurityRoom[] securityRooms = [];

    public override void FirstFrame()
    {
        levelController = World.FindFirst<LevelControl>();
        foreach ((int i, ECLadderObject record) in LaddersList.Index())
            PlaceLadder(record, i);
        foreach ((int i, ECHiderObject record) in HidersList.Index())
        {
            if (Place<PlayerHider>(Parts + "Hider", i, record.hiderPosition)?.eventSource is { } point)
                point.Node.Scale = record.hiderScaleVector;
        }
        // Must come before doors and cameras: until then securityRooms is empty, and looking up
        // any number in it would throw.
        PlaceComputers();
        foreach ((int i, ECDoorObject record) in DoorsList.Index())
            PlaceDoor(record, i);
        if (SystemHackRooms.Count == 0)
        {
            foreach ((int i, ECCameraObject record) in SecurityCamerasList.Index())
                PlaceCamera(record, i);
        }
        foreach ((int i, ECElevatorObject record) in ElivatorsList.Index())
            PlaceLift(record, i);

        EnemyController? guards = LevelManager.Instance?.enemyController;
        guards?.CreateBoundsForEnemies();
        if (levelFinishesWhenAllEnemiesKilled)
            guards?.EnableLevelFinishTrigger();
    }

    /// <summary>
    /// Stops are placed relative to the ladder and listed in the record's order. If one cannot be
    /// placed, the rest are left out.
    /// </summary>
    private void PlaceLadder(ECLadderObject record, int number)
    {
        if (Place<LadderController>(Parts + "LadderStopController", number, record.ladderPosition) is not { } ladder)
            return;
        foreach ((int j, Vector3 place) in record.LadderStopList.Index())
        {
            if (Place<LadderStop>(Parts + "LadderStop", j, place, ladder.Node) is not { } stop)
                return;
            stop.parentLadderController = ladder;
            ladder.ladderStopsList.Add(stop);
            // The lowest index has no collider, so the list is one step behind: stop j takes entry
            // j - 1. With three stops and one collider, stop 1 takes entry 0 and stop 2 keeps what
            // its template has.
            if (j > 0 && record.ladderTopBaseboxColliderList.Count >= j)
                stop.topBaseCollider = record.ladderTopBaseboxColliderList[j - 1];
        }
    }

    private void PlaceDoor(ECDoorObject record, int number)
    {
        if (Place<TwoPanelDoor>(Parts + "Door", number, record.DoorPosition) is not { } door)
            return;
        if (record.doorCollider is { } collider)
            door.doorCollider = collider;
        door.doorPanels = [.. record.DoorPanelList];
        door.directHackSources = Computers(record.hackSourceIndexes);
        // Without an unhider in the record the door keeps its own effected object.
        door.effectedObject = record.effectedObject?.Get<ComponentUnhider>() ?? door.effectedObject;
        door.autoCloseDoor = record.LockDoorOnOpening;
        foreach (string side in (string[])["EventSourceLeft", "EventSourceRight"])
        {
            // Each side gets its own copy, so a later change to one side's list does not reach the
            // other or the record.
            if (door.Node.Find(side)?.Get<EventSource>() is { } point)
                point.triggersList = [.. record.DoorTriggerList];
        }
        if (record.doorIndicator is { } light && door.Node.Find("EventSourceLeft")?.Get<EventSource>() is { } left)
            left.lockIndicationColorObject = light;
        // A door without triggers shows no sign of a lock. With triggers the text appears, and the
        // lock picture only where no indicator light takes its place.
        if (record.DoorTriggerList.Count == 0)
            return;
        Show(door.Node, "DoorLockedText");
        if (record.doorIndicator is null)
            Show(door.Node, "DoorLock");
    }

    private void PlaceCamera(ECCameraObject record, int number)
    {
        // Built without Place, because the controller is not searched for directly but reached
        // through the holder.
        if (World.Resources.Load<Template>("Prefabs/CCCamera")?.Build(record.cameraPosition, parent: Node) is not { } placed)
            return;
        placed.Name = $"CCCamera{number}";
        if (placed.GetBelow<CCCameraHolder>(hidden: true)?.targetCameraController is not { } camera)
            return;
        if (record.isLeftFacing)
        {
            // Mirrors by turning the sign of x and keeps the size: a scale of (2, 2, 1) becomes
            // (-2, 2, 1).
            placed.Scale *= new Vector3(-1, 1, 1);
            camera.isLeftFacing = true;
        }
        camera.hackSources = Computers(record.hackSourceIndexes);
    }

    /// <summary>
    /// Each number must be a valid index of securityRooms, or this throws. No numbers give an empty
    /// array.
    /// </summary>
    private SecurityRoom[] Computers(List<int> numbers) => [.. numbers.Select(number => securityRooms[number])];

    /// <summary>
    /// Without a parent the object goes below this one and the place counts in the world; with a
    /// parent it is relative to that. Null means that the template did not load or that no T was
    /// found in it, inactive parts included.
    /// </summary>
    private T? Place<T>(string template, int number, Vector3 place, Node? parent = null) where T : Component
    {
        if (World.Resources.Load<Template>(template)?.Build(parent: parent ?? Node) is not { } placed)
            return null;
        // The part after the last slash and the number: "Prefabs/Ingame_Prefabs/Door" with 2
        // becomes "Door2".
        placed.Name = template[(template.LastIndexOf('/') + 1)..] + number;
        if (parent is null)
            placed.Position = place;
        else
            placed.LocalPosition = place;
        return placed.GetBelow<T>(hidden: true);
    }

    private static void Show(Node node, string child) => node.Find(child)?.Active = true;
}
