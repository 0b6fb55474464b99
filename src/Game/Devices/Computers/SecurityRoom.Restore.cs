namespace Velbrand;

// A resumed mission finds the computer hacked, a revived hero finds it as it was.
public sealed partial class SecurityRoom
{
    /// <summary>Whether the computer was locked at the last checkpoint.</summary>
    private bool wasLocked;

    /// <summary>By the hack: a checkpoint that had not appeared yet stays hidden when the hack is undone.</summary>
    private readonly List<Node> switchedOff = [];

    /// <summary>What the hero has paid for a hack that he has not completed yet.</summary>
    internal int DrivesPaid => !isHacked && !isDoorLocked && eventSource?.flashLocksList is [var drives, ..] ? drives.keyCount : 0;

    InteractableType IRecorded.Kind => InteractableType.kSecurityRoom;

    void IRemembered.Remember() => wasLocked = isDoorLocked;

    void IRemembered.Undo() => ResetComputer();

    void IRecorded.Redo(InteractableObject end) => HackComputerForRelaunch();

    /// <summary>
    /// The computer was hacked before the player left the mission: no sound and no tour. Its intel is paid when the mission is won.
    /// </summary>
    public void HackComputerForRelaunch()
    {
        if (Mission is not { } mission)
            return;
        CreditIntel(mission, Intel);
        isDoorLocked = false;
        ShowHackAnimation();
        ShowPadDone(true);
        UpdateColor();
        UpdateObjects();
        ShowModel(isHackedNow: true);
        PlayHackedAudio();
        foreach (Node linked in unlockedObjects)
            linked.GetBelow<CCCameraController>(hidden: true)?.hackCompleted(null);
        OnTriggerPublished?.Invoke(Node);
        foreach (Node waiting in mission.unlockTriggersController.GetTriggerReceiversForPublisher(Node) ?? [])
        {
            waiting.Get<TwoPanelDoor>()?.DisableLockTrigger();
            waiting.Get<SecurityRoom>()?.eventSource?.DisableTriggerOnResume();
        }
        // The computer's countdown does not run again, but the way out that it opened is open.
        if (levelDestructTrigger)
            WayOut?.Active = true;
        MainSystemFunctionality();
        ClosePad();
    }

    /// <summary>The hero is revived at a checkpoint before the hack.</summary>
    public void ResetComputer()
    {
        // At each further retry the computer is reset once more, hacked again or not.
        if (isHacked && Mission is { } mission)
        {
            if (isComputer)
                mission.computersHacked = Math.Max(0, mission.computersHacked - 1);
            CreditIntel(mission, -Intel);
        }
        isHacked = false;
        Mission?.timeManager.RemoveTimer(StartSelfDestruction);
        PlayAmbientAudio();
        RemoveSign();
        if (eventSource is { } pad)
        {
            pad.Node.Active = true;
            (pad.playerOnCol, pad.collisionsNeeded) = (false, true);
            pad.SetAnimTriggers(ClickableType.kActionHackSystem);
            if (wasLocked)
                pad.EnabledTrigger();
        }
        isDoorLocked = wasLocked;
        keyRecieved = false;
        triggerIcon = null;
        PlayerInEventSource = false;
        ShowPadDone(false);
        ShowModel(isHackedNow: false);
        ResetObjects();
        if (Mission?.componentLoader is { } wiring && wiring.TriggerPublisherList.Find(record => record.TriggerPublisher == Node) is { } locks)
            wiring.RevokeLockingForTrigger(locks);
    }

    /// <summary>The way out of a base that blows itself up.</summary>
    private Node? WayOut => World.Find("LevelFinishTrigger")?.Find("LevelFinish");

    private void ResetObjects()
    {
        if (levelDestructTrigger)
            WayOut?.Active = false;
        foreach (Node one in effectedObjects)
        {
            if (one.Get<CraneAnimationEventDispatcher>() is { } crane)
            {
                crane.Raise();
                continue;
            }
            one.Active = false;
            one.Get<Animator>()?.On = false;
        }
        foreach (Node one in switchedOff)
        {
            one.Active = true;
            one.Get<Animator>()?.On = true;
        }
        switchedOff.Clear();
    }
}
