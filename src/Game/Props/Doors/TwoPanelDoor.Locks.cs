namespace Velbrand;

// What keeps a door locked.
public sealed partial class TwoPanelDoor
{
    public void EnableKeyLock(ECEnemyWithKeysModal itemLock)
    {
        keyRecieved = false;
        LockWith(itemLock, static point => point.keyLocksList);
    }

    public void EnableRetinaKeyLock(ECEnemyWithRetinaKeyModal itemLock)
    {
        retinakeyRecieved = false;
        LockWith(itemLock, static point => point.retinaLocksList);
    }

    public void EnableDocKeyLock(ECEnemyWithDocsModal itemLock)
    {
        docKeyRecieved = false;
        LockWith(itemLock, static point => point.docLocksList);
    }

    public void EnableFlashKeyLock(ECEnemyWithFlashDriveModal itemLock)
    {
        flashkeyRecieved = false;
        LockWith(itemLock, static point => point.flashLocksList);
    }

    /// <summary>Unlocks the door; a hero in front of it sees what is behind.</summary>
    public void DisableLock()
    {
        DisableLockTrigger();
        if (Array.Exists(eventSources, static point => point.triggerIcon is { Node.IsShown: true }))
            darkRoomInstance?.RevealRoom();
    }

    public void DisableLockTrigger()
    {
        isDoorLocked = false;
        foreach (EventSource point in eventSources)
        {
            point.hasLockTrigger = false;
            point.DisableTrigger();
        }
    }

    public void EnableLockTrigger()
    {
        isDoorLocked = true;
        foreach (EventSource point in eventSources)
            point.hasLockTrigger = true;
        LockPoints();
    }

    private void LockWith<T>(T itemLock, Func<EventSource, List<T>> locks) where T : ItemLock
    {
        isDoorLocked = true;
        foreach (EventSource point in eventSources)
        {
            point.EnabledTrigger();
            locks(point).Add(itemLock);
        }
    }

    /// <summary>The hero gets back what he paid for the door.</summary>
    private void LockAgain()
    {
        isDoorLocked = true;
        keyRecieved = !Takes(static point => point.keyLocksList);
        flashkeyRecieved = !Takes(static point => point.flashLocksList);
        retinakeyRecieved = !Takes(static point => point.retinaLocksList);
        docKeyRecieved = !Takes(static point => point.docLocksList);
        LockPoints();
    }

    private bool Takes<T>(Func<EventSource, List<T>> locks) where T : ItemLock => Array.Exists(eventSources, point => locks(point).Count > 0);

    private void LockPoints()
    {
        foreach (EventSource point in eventSources)
            point.EnabledTrigger();
    }

    /// <summary>Takes what the hero has shown at a point; false: the tap ends here.</summary>
    private bool SpendItems()
    {
        // A key card only unlocks the door; the next tap opens it.
        if (keyRecieved && Array.Exists(eventSources, static point => point.keyLocksList.Count > 0))
        {
            Hero?.AddKeys(-Lift(static point => point.keyLocksList, static point => point.removeLockForDoor()));
            // On another day the door must not ask for the key again.
            LevelManager.Instance?.NoteChange(this);
            return false;
        }
        if (flashkeyRecieved)
            Hero?.AddFlashDrives(-Lift(static point => point.flashLocksList, static point => point.removeFlashLockForDoor()));
        if (retinakeyRecieved)
            Hero?.AddRetinaKeys(-Lift(static point => point.retinaLocksList, static point => point.removeRetinaLockForDoor()));
        if (docKeyRecieved)
            Hero?.AddDocumentKeys(-Lift(static point => point.docLocksList, static point => point.removeDocumentLockForDoor()));
        return !isDoorLocked;
    }

    /// <summary>Lifts the lock at every point. The first record of the last point sets the price.</summary>
    private int Lift<T>(Func<EventSource, List<T>> locks, Action<EventSource> lift) where T : ItemLock
    {
        int price = 0;
        foreach (EventSource point in eventSources)
        {
            if (locks(point) is [var first, ..])
                price = first.keyCount;
            lift(point);
        }
        return price;
    }
}
