namespace Velbrand;

/// <summary>A zone of the level that shows a part of the story, once. It waits for a dialogue to end.</summary>
public sealed class CutsceneTrigger : Component, IRecorded
{
    public CutsceneType cutsceneType;
    public string cutsceneCode = "";

    /// <summary>Below 0: none.</summary>
    public int subtitlesIndex = -1;
    public float delay;

    /// <summary>The mission is won when the cut-scene is over.</summary>
    public bool levelEndCutscene;

    /// <summary>Closes behind the hero, for good.</summary>
    public TwoPanelDoor? doorLockedOnTrigger;
    public bool triggered;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact) => Check(contact);

    /// <summary>The hero may already stand here when the dialogue ends.</summary>
    public override void TouchStayed(in Contact contact) => Check(contact);

    public void TriggerCutscene()
    {
        if (LevelManager.Instance is not { mainDriver: { } driver } mission)
            return;
        if (cutsceneType == CutsceneType.Video)
            driver.ShowCutsceneVideo(cutsceneCode, delay, levelEndCutscene, subtitlesIndex);
        else
            driver.ShowCutScene(cutsceneCode);
        doorLockedOnTrigger?.CloseDoorAndLockIt();
        mission.NoteChange(this);
        triggered = true;
    }

    InteractableType IRecorded.Kind => InteractableType.kCutSceneTrigger;

    void IRemembered.Undo() => ResetTrigger();

    void IRecorded.Redo(InteractableObject end)
    {
        triggered = true;
        doorLockedOnTrigger?.CloseDoorAndLockIt();
    }

    /// <summary>The hero resumes from a checkpoint before this zone.</summary>
    public void ResetTrigger()
    {
        triggered = false;
        Node.Get<CameraPanTrigger>()?.triggered = false;
    }

    private void Check(in Contact contact)
    {
        if (!triggered && contact.IsHero() && DialogueController.instance is not { displaying: true }
            && LevelManager.Instance is { missionCompleted: false })
            TriggerCutscene();
    }
}
