namespace Velbrand;

/// <summary>
/// The way out of a level. The mission is won there: at once, after a last cut-scene or dialogue, or on a rope ladder into the sky. Other such
/// zones show how the boss escapes, or are below a fatal fall.
/// </summary>
public sealed partial class MissionAchieved : Component, IRemembered
{
    /// <summary>The cut-scene about the boss, which leads to the last one of the mission.</summary>
    public bool showVantrelCutScene;

    /// <summary>A hero who falls through here dies when he lands.</summary>
    public bool IsLevelFail;

    // The last cut-scene
    public bool showCutscene;
    public CutsceneType cutsceneType;
    public string cutsceneCode = "";
    public float delay;

    /// <summary>The mission is won when the cut-scene is over.</summary>
    public bool levelEndCutscene;

    /// <summary>The last dialogue, or the subtitles of the cut-scene; below 0: none.</summary>
    public int dialogueIndex = -1;

    // How the dialogue is shown.
    public bool ping, disableHUD, darkenScreen;
    public float displayDelay, hudAppearDelay;

    public override void Created() => Node.Layer = Layers.Trigger;

    public override void TouchBegan(in Contact contact)
    {
        if (!contact.IsHero()
            || LevelManager.Instance is not { missionCompleted: false, playerController: { } hero, mainDriver: { } driver } mission)
            return;
        if (IsLevelFail)
        {
            mission.cameraController?.StopRoomFollow();
            hero.dieAtground = true;
            return;
        }
        mission.NoteForRevive(this);
        // A picture or film does not have to be the last.
        mission.IsNearlyWon |= showVantrelCutScene || !showCutscene;
        if (showVantrelCutScene)
        {
            Node.Active = false;
            driver.ShowCutsceneVideo("L5_2", 0, levelEndCutscene: false, -1);
            return;
        }
        if (GameManager.Instance.currentLevelCode == "L1")
            LookAtExit(mission, hero);
        Leave(mission, driver);
    }

    /// <summary>The last dialogue is over.</summary>
    public void EndMissionAfterDialogue()
    {
        DialogueController.instance?.DialogueEndAction -= EndMissionAfterDialogue;
        LevelManager.Instance?.MissionAchieved();
    }

    /// <summary>Has no effect.</summary>
    public void UpdateAnalytics()
    {
    }

    void IRemembered.Undo() => ResetAfterCheckPoint();

    /// <summary>The hero died on the way out, and resumes from a checkpoint before it.</summary>
    public void ResetAfterCheckPoint()
    {
        Node.Active = true;
        TakeLadderBack();
    }

    private void Leave(LevelManager mission, MainDriver driver)
    {
        if (showCutscene && cutsceneType == CutsceneType.Photo)
        {
            Node.Active = false;
            driver.ShowCutScene(cutsceneCode);
            return;
        }
        // The hero is out: neither an alarm, a search nor the end of the base reaches him any more.
        driver.DisableCountDownTimer();
        driver.DisableSearchModeTimerText();
        mission.timeManager.RemoveTimer(mission.LevelFailed);
        if (showCutscene)
        {
            Node.Active = false;
            driver.ShowCutsceneVideo(cutsceneCode, delay, levelEndCutscene, dialogueIndex);
        }
        else if (dialogueIndex >= 0)
        {
            Node.Active = false;
            DialogueController.instance?.DisplayDialogue(dialogueIndex, ping, displayDelay, null, disableHUD, hudAppearDelay, darkenScreen);
            // Also when another dialogue cuts in.
            DialogueController.instance?.DialogueEndAction += EndMissionAfterDialogue;
        }
        else if (animator is null)
            mission.MissionAchieved();
        else if (!animator.Active)
            fallLadder();
    }

    /// <summary>The first mission ends with a look at the open door.</summary>
    private void LookAtExit(LevelManager mission, PlayerControl hero)
    {
        hero.SetVelocityZero();
        Controls.Take(mission);
        Vector2 middle = Node.Get<BoxCollider>()?.Bounds.Centre ?? Node.Place;
        mission.cameraController?.SetMaxZoomDistance(new Vector3(middle + new Vector2(-5, 2.5f), -40), null, 0.3f, checkForMovementEnable: true);
    }
}
