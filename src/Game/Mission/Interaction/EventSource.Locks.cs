namespace Velbrand;

// Three kinds of locks: by the names of other points, by the trigger table, and by things that the hero has to carry.
public sealed partial class EventSource
{
    private const string LockPictures = "Sprites/new Icons/";
    private static readonly Colour Red = new(1, 0, 0), Green = new(0, 1, 0);

    /// <summary>The point unlocks when all names are crossed out.</summary>
    private bool unlocksByName;
    private bool isListening;
    private LevelControl? relay;
    private TriggersController? table;

    /// <summary>Locks the point until something publishes.</summary>
    public void EnabledTrigger()
    {
        collisionsNeeded = false;
        Listen();
        SetLight(Red);
        panelInstance?.isDoorLocked = true;
    }

    /// <summary>The point can still be used, but its publisher locks it instead of unlocking it.</summary>
    public void EnableLockTrigger()
    {
        hasLockTrigger = true;
        Listen();
    }

    /// <summary>Lifts the lock.</summary>
    public void DisableTrigger()
    {
        if (hasLockTrigger)
        {
            EnabledTrigger();
            return;
        }
        Unlock();
        Paint(usualPicture, Green, isOpen: true);
        if (panelInstance is not { } door)
            return;
        door.isDoorLocked = false;
        RevealRoomBehindDoor();
    }

    /// <summary>Lifts the lock of a resumed mission; the icon stays as it is.</summary>
    public void DisableTriggerOnResume()
    {
        if (hasLockTrigger)
            EnabledTrigger();
        else
            Unlock();
    }

    public void removeLockForDoor()
    {
        if (keyLocksList is not [{ keyCount: > 0 }, ..])
            return;
        LiftItemLock();
        panelInstance?.DisableLock();
    }

    public void removeRetinaLockForDoor()
    {
        if (retinaLocksList is not [{ keyCount: > 0 }, ..])
            return;
        LiftItemLock();
        panelInstance?.DisableLock();
    }

    public void removeDocumentLockForDoor()
    {
        if (docLocksList is not [{ keyCount: > 0 }, ..])
            return;
        LiftItemLock();
        panelInstance?.DisableLock();
    }

    public void removeFlashLockForDoor()
    {
        if (flashLocksList is not [{ keyCount: > 0 }, ..])
            return;
        LiftItemLock();
        roomInstance?.DisableLock();
    }

    public void showLockIndicatorChangeEffect() => SetLight(Green);

    private void LiftItemLock()
    {
        collisionsNeeded = true;
        DisableTrigger();
    }

    private void Unlock()
    {
        Mission?.timeManager.RemoveTimer(DisableTrigger);
        if (lockIndicationColorObject is null)
            lockIdentifier?.Active = true;
        collisionsNeeded = true;
        triggerIcon?.IsForButton = true;
        SetLight(Green);
    }

    private void SetLight(Colour colour) => lockIndicationColorObject?.Get<PictureRenderer>()?.Colour = colour;

    /// <summary>
    /// Shows the hero at a locked point what the lock takes. True when he has it and a tap is enough. The lock looks each time: he may have spent it
    /// elsewhere since, or lost it with a retry.
    /// </summary>
    private bool ShowLock()
    {
        // A computer that waits for another one only shows its border.
        playerOnCol = roomInstance is null || flashLocksList.Count > 0;
        if (panelInstance is { } door)
            return ShowDoorLock(door);
        if (roomInstance is not { } computer)
            return false;
        if (!computer.isHacked)
            computer.lightningBorder?.Active = true;
        return flashLocksList is [var drives, ..] && (computer.keyRecieved = Ask("drive", drives, hero!.flashDrivesCount));
    }

    private bool ShowDoorLock(TwoPanelDoor door)
    {
        RevealRoomBehindDoor();
        if (keyLocksList is [var keys, ..])
            return door.keyRecieved = Ask("key", keys, hero!.keysCount);
        if (retinaLocksList is [var retinas, ..])
            return door.retinakeyRecieved = Ask("retina", retinas, hero!.retinakeysCount);
        if (docLocksList is [var documents, ..])
            return door.docKeyRecieved = Ask("document", documents, hero!.docKeysCount);
        Paint(World.Resources.Load<Sprite>(Pictures + "SP_hack"), Red, isOpen: false);
        return false;
    }

    private bool Ask(string item, ItemLock itemLock, int carried)
    {
        int needed = itemLock.keyCount;
        bool isEnough = needed > 0 && carried >= needed;
        Sprite? picture = World.Resources.Load<Sprite>($"{LockPictures}{(isEnough ? "green" : "red")}_{item}");
        Paint(picture, Colour.White, isEnough, isEnough ? 0 : needed);
        doorLockedText?.Active = false;
        return isEnough;
    }

    private void Listen()
    {
        if (isListening)
            return;
        isListening = true;
        (relay, table) = (World.FindFirst<LevelControl>(), Mission?.unlockTriggersController);
        relay?.OnTriggerRecieved += HearPublisher;
        table?.OnTriggerRecieved += HearPublisher;
    }

    private void StopListening()
    {
        relay?.OnTriggerRecieved -= HearPublisher;
        table?.OnTriggerRecieved -= HearPublisher;
    }

    /// <summary>Only points have names. Computers and story zones have their point on a child, or none.</summary>
    private void HearPublisher(Node sender)
    {
        if (sender.Get<EventSource>() is { } publisher && (publisher.triggerName == "" || !triggersList.Remove(publisher.triggerName)))
            return;
        if (unlocksByName && triggersList.Count == 0)
            DisableTrigger();
    }
}
