/*
 * Keeps canMoveCam, true from the start, and answers both locking calls through Open.Seam.
 */
namespace Velbrand;

// Replace by the real ones.
public sealed partial class TriggersController
{
    public bool canMoveCam = true;

    public void AddEventTrigger(Node sourceObject, Node unlockObject, bool lockTrigger) => Open.Seam();

    public void LockLeveObject(Node obj, Node lockingObject) => Open.Seam();
}
