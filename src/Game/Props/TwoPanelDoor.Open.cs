/*
 * Holds a door's collider, panels and hack sources, and answers the lock, unlock and reset calls
 * through Open.Seam. The arrays start empty, not null, while the collider and effectedObject may
 * be null.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class TwoPanelDoor
{
    public BoxCollider? doorCollider;
    public Node[] doorPanels = [];
    public SecurityRoom[] directHackSources = [];
    public ComponentUnhider? effectedObject;

    public bool autoCloseDoor;

    public void EnableLockTrigger() => Open.Seam();

    public void DisableLockTrigger() => Open.Seam();

    public void ResetDoors() => Open.Seam();

    public void EnableKeyLock(ECEnemyWithKeysModal itemLock) => Open.Seam();

    public void EnableRetinaKeyLock(ECEnemyWithRetinaKeyModal itemLock) => Open.Seam();

    public void EnableDocKeyLock(ECEnemyWithDocsModal itemLock) => Open.Seam();
}
