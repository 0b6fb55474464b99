namespace Velbrand;

/// <summary>A zone that switches something on or off, once, and may explain it in a dialogue. Only for players of the normal difficulty.</summary>
public sealed class DisableObjectOnTrigger : Component, IRecorded
{
    public Node? objectToDisable;

    /// <summary>Whether the object is switched on or off.</summary>
    public bool status;

    /// <summary>Not before the dialogue has ended.</summary>
    public bool setStatusAfterDialogue;
    public bool stopPlayer, isLaserLadderTutorial;

    /// <summary>Below 0: no dialogue.</summary>
    public int dialogueIndex = -1;

    // How the dialogue is shown.
    public bool ping, disableHUD, darkenScreen;
    public float delayTime, hudAppearDelay;

    public bool triggered;

    public override void Created()
    {
        Node.Layer = Layers.Trigger;
        if (GameManager.Instance.hardLevelSelected)
            Node.Active = false;
    }

    public override void TouchBegan(in Contact contact)
    {
        if (triggered || !contact.IsHero() || LevelManager.Instance is not { } mission)
            return;
        triggered = true;
        Say();
        if (dialogueIndex < 0 || !setStatusAfterDialogue)
            SetObjectStatus();
        if (stopPlayer && mission.playerController is { } hero)
            hero.Halt();
        mission.NoteChange(this);
    }

    public void SetObjectStatus() => objectToDisable?.Active = status;

    InteractableType IRecorded.Kind => InteractableType.kDisableObjectOnTrigger;

    void IRemembered.Undo() => Reset();

    void IRecorded.Redo(InteractableObject end)
    {
        SetObjectStatus();
        triggered = true;
    }

    /// <summary>The hero resumes from a checkpoint before this zone.</summary>
    public void Reset()
    {
        objectToDisable?.Active = !status;
        triggered = false;
    }

    private void Say()
    {
        if (DialogueController.instance is not { } dialogues)
            return;
        dialogues.laserLadderTutorialOn = isLaserLadderTutorial;
        if (dialogueIndex >= 0)
            dialogues.DisplayDialogue(dialogueIndex, ping, delayTime, setStatusAfterDialogue ? SetObjectStatus : null, disableHUD, hudAppearDelay,
                darkenScreen);
    }
}
