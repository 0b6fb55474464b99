namespace Velbrand;

/// <summary>
/// The wiring lists of a level. Shortly after the level is built they become ladders, lifts, the table of what unlocks what, and locks, in this
/// order.
/// </summary>
public sealed partial class ComponentsLoader : Component
{
    public List<ECLadderComponent> LaddersList = [];
    public List<ECElevatorComponent> ElivatorsList = [];
    public List<ECTrigger> TriggerPublisherList = [];
    /// <summary>Lifts that were built while the mission ran.</summary>
    public List<ECElevatorComponent> ElevatorsList = [];
    public List<ECEnemyWithKeysModal> itemsLockedWithKeys = [];
    public List<ECEnemyWithRetinaKeyModal> itemsLockedWithRetinaKeys = [];
    public List<ECEnemyWithFlashDriveModal> itemsLockedWithFlashDrives = [];
    public List<ECEnemyWithDocsModal> itemsLockedWithDocs = [];
    // Guards that carry something
    public List<EnemyPatrol> enemiesWithKeys = [];
    public List<EnemyPatrol> enemiesWithRetinaKeys = [];
    public List<EnemyPatrol> enemiesWithFlashDrives = [];
    /// <summary>Has the name of the layout that follows this one.</summary>
    public Node? extendedLevel;

    private static LevelManager Mission => LevelManager.Instance!;

    public IEnumerator<Wait> AssignComponentsOnDelay()
    {
        yield return 0.5f;
        CreateLadders();
        CreateElevators();
        Mission.CheckSecurityRooms();
        foreach (ECTrigger record in TriggerPublisherList)
            AddTriggerData(record);
        Mission.componentLoader = this;
        AddItemLocks();
    }

    public void AddTriggerData(ECTrigger obj)
    {
        if (obj.TriggerPublisher is not { } publisher)
            return;
        foreach (Node receiver in obj.TriggerReceivers)
            Mission.unlockTriggersController.AddEventTrigger(publisher, receiver, true);
        foreach (Node locker in obj.TriggerLockers)
            Mission.unlockTriggersController.AddEventTrigger(publisher, locker, false);
    }

    /// <summary>Locks again what the publisher had unlocked.</summary>
    public void RevokeLockingForTrigger(ECTrigger obj)
    {
        if (obj.TriggerPublisher is not { } publisher)
            return;
        foreach (Node receiver in obj.TriggerReceivers)
            Mission.unlockTriggersController.LockLeveObject(receiver, publisher);
        foreach (Node locker in obj.TriggerLockers)
            Mission.unlockTriggersController.AddEventTrigger(publisher, locker, false);
    }

    public void AssignEnemyDrops()
    {
        enemiesWithKeys = Carriers(static guard => guard.hasKeyCard);
        enemiesWithFlashDrives = Carriers(static guard => guard.hasFlashDrive);
        enemiesWithRetinaKeys = Carriers(static guard => guard.hasRetinaKey);

        static List<EnemyPatrol> Carriers(Func<EnemyProperties, bool> carries) =>
            Mission.enemyController.enemiesList.FindAll(guard => guard.propertiesComponent is { } properties && carries(properties));
    }

    // A record without its door or computer is reported when the level is read.
    private void AddItemLocks()
    {
        foreach (ECEnemyWithKeysModal record in itemsLockedWithKeys)
            record.doorObject?.EnableKeyLock(record);
        foreach (ECEnemyWithRetinaKeyModal record in itemsLockedWithRetinaKeys)
            record.doorObject?.EnableRetinaKeyLock(record);
        foreach (ECEnemyWithDocsModal record in itemsLockedWithDocs)
            record.doorObject?.EnableDocKeyLock(record);
        foreach (ECEnemyWithFlashDriveModal record in itemsLockedWithFlashDrives)
            record.roomObject?.EnableFlashKeyLock(record);
    }

    private Node? Make(string template) => World.Resources.Load<Template>(template)?.Build(parent: Node.Parent);
}
