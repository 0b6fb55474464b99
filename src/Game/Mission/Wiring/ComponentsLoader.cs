namespace Velbrand;

/// <summary>
/// The wiring lists of a level. Shortly after the level stands they become ladders, lifts, locks, and the table of who unlocks what.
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
    /// <summary>Called like the layout that follows this one.</summary>
    public Node? extendedLevel;

    public IEnumerator<Wait> AssignComponentsOnDelay()
    {
        yield return 0.5f;
        Open.Seam();
    }

    public void AddTriggerData(ECTrigger obj) => Open.Seam();

    /// <summary>Locks again what the publisher had unlocked.</summary>
    public void RevokeLockingForTrigger(ECTrigger obj) => Open.Seam();

    public void AssignEnemyDrops() => Open.Seam();

    public void CreateElevatorsListAtRunTime(Node lift) => Open.Seam();
}
