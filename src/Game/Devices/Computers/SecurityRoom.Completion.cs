namespace Velbrand;

// What a completed hack changes in the level, in the order in which it happens.
public sealed partial class SecurityRoom
{
    private const float GameMusic = 0.65f, DestructDelay = 2;
    private const int Intel = 50;

    /// <summary>Switched on by the hack, and switched off.</summary>
    public Node[] effectedObjects = [], objectsToLock = [];
    /// <summary>Marks the main system of the mission; goes out with it.</summary>
    public Node? MainSystemAnimation;
    public bool isMainSystem;
    /// <summary>Hacking it wins the mission.</summary>
    public bool isLevelFinishedTrigger;
    /// <summary>The hack starts the self-destruction of the base.</summary>
    public bool levelDestructTrigger;
    /// <summary>The hack counts for the story of its chapter.</summary>
    public bool canUpdateQuest;
    /// <summary>Above 0: the mission is lost after this many seconds.</summary>
    public float levelEndTimer = -1;
    /// <summary>Stops such a countdown.</summary>
    public bool removesLevelEndTimer;

    // What follows in the story: a cut-scene, or a dialogue
    public bool showCutSceneOnHack;
    public CutsceneType cutsceneType;
    public string cutsceneCode = "";
    public float delay;
    public bool levelEndCutscene;
    /// <summary>Below 0: no dialogue.</summary>
    public int dialogueIndex = -1;
    public bool pingOnDisplay = true;
    public float displayDelay;
    public bool disableHud;
    public float hudAppearDelay;
    public bool darkenScreen;

    /// <summary>Unlocks everything that waits for this computer; carries the computer's object.</summary>
    public event Action<Node>? OnTriggerPublished;

    /// <summary>The bar is full.</summary>
    public void OnHackAnimCompleted(Node sender)
    {
        if (Mission is not { } mission)
            return;
        OnHackDidComplted(true);
        PlayHackedAudio();
        RunClocks(mission);
        Tell(mission);
        mission.NoteChange(this);
    }

    /// <param name="withAnimation">The hero has typed, and now steps back.</param>
    public void OnHackDidComplted(bool withAnimation)
    {
        if (Mission is not { } mission)
            return;
        ShowHackAnimation();
        mission.playerController?.SetVelocityZero();
        if (isComputer)
        {
            mission.computersHacked++;
            QuestManager.Count(QuesTypes.kHackComputers);
        }
        ShowPadDone(true);
        UpdateColor();
        UpdateObjects();
        if (withAnimation)
            mission.playerController?.EndHacking(playerZValue);
        if (levelDestructTrigger)
        {
            mission.objectiveController.UpdateObjective(ObjectiveType.MissionSelfExplossion);
            mission.timeManager.AddTimer(DestructDelay, StartSelfDestruction, Node);
        }
        // One camera cannot show two things at once: the way that the computer opens is more important.
        if (mission.unlockTriggersController.GetTriggerReceiversForPublisher(Node) is null)
            tour.Begin(unlockedObjects, OnCameMoveAnimStart);
        else
            unlockedObjects.ForEach(OnCameMoveAnimStart);
        CreditIntel(mission, Intel);
        if (mission.raid is null)
            mission.UpdateIntelObjectiveCount();
        if (healthBar is null)
            return;
        ClosePad();
        ShowModel(isHackedNow: true);
    }

    /// <summary>A raid counts its intel itself.</summary>
    private static void CreditIntel(LevelManager mission, int intel)
    {
        if (mission.raid is null)
            mission.mainDriver?.AddScore(intel, 0, 0);
    }

    /// <summary>The hack counts for the mission and its story.</summary>
    public void MainSystemFunctionality()
    {
        CountForMission();
        CountForStory();
    }

    /// <summary>The main system of the mission: the mission ends here, or comes one step closer to its end.</summary>
    private void CountForMission()
    {
        if (Mission is not { } mission)
            return;
        if (MainSystemAnimation is { } system)
        {
            system.Get<Animator>()?.On = false;
            system.Active = false;
            mission.objectiveController.UpdateObjective(ObjectiveType.HackMainSystem);
        }
        if (isMainSystem || isLevelFinishedTrigger)
            mission.objectiveController.UpdateObjective(ObjectiveType.HackMainSystem);
        if (isLevelFinishedTrigger)
            mission.MissionAchieved();
        else if (isMainSystem || MainSystemAnimation is not null)
            mission.CheckIfLevelFinished();
    }

    private void CountForStory()
    {
        if (canUpdateQuest && StoryObjective() is { } story)
            Mission?.objectiveController.UpdateObjective(story);
    }

    /// <summary>Has no effect: the hero still has to leave.</summary>
    public void CheckIfObjectivesCompleted()
    {
    }

    /// <summary>The cut-scene that the hack started is over.</summary>
    public void CutSceneDismissed(Node? sender)
    {
        Mission?.mainDriver?.CutSceneDismissed -= CutSceneDismissed;
        OnTriggerPublished?.Invoke(Node);
        MainSystemFunctionality();
    }

    /// <summary>The hero takes what he came for.</summary>
    public void CollectSim()
    {
        if (Mission is { missionCompleted: false } mission)
            mission.objectiveController.UpdateObjective(ObjectiveType.kGatherIntel);
    }

    public void alertDismissed(bool status)
    {
        if (!status)
            Mission?.ShowMissionFinishedScreen();
    }

    private ObjectiveType? StoryObjective() => GameManager.Instance.currentLevelCode switch
    {
        "L2" => ObjectiveType.kReachserverRoom,
        "L3" when dialogueIndex == 1 => ObjectiveType.kSearchLab,
        "L8" => ObjectiveType.kDisableJammers,
        "L10" => ObjectiveType.kGiveControlToDalmer,
        _ => null,
    };

    private void RunClocks(LevelManager mission)
    {
        if (mission.mainDriver is not { } driver)
            return;
        if (removesLevelEndTimer)
        {
            mission.timeManager.RemoveTimer(mission.LevelFailed);
            driver.isSelfDestructionMode = false;
            driver.DisableRedAlertForCanvas();
            Sounds.PlayMusic("music_gameplay", 0, volume: GameMusic);
        }
        if (levelEndTimer <= 0)
            return;
        mission.timeManager.AddTimer(levelEndTimer, mission.LevelFailed, displayText: driver.levelCountdown);
        Sounds.PlayMusic("music_gameplay_tense", 0, volume: GameMusic);
        driver.isSelfDestructionMode = true;
        driver.EnableRedAlertForCanvas();
    }

    private void Tell(LevelManager mission)
    {
        if (showCutSceneOnHack && mission.mainDriver is { } driver)
        {
            driver.CutSceneDismissed += CutSceneDismissed;
            if (cutsceneType == CutsceneType.Video)
                driver.ShowCutsceneVideo(cutsceneCode, delay, levelEndCutscene, dialogueIndex);
            else
                driver.ShowCutScene(cutsceneCode);
            return;
        }
        if (dialogueIndex < 0 || DialogueController.instance is not { } talk)
        {
            OnTriggerPublished?.Invoke(Node);
            MainSystemFunctionality();
            return;
        }
        // Not at the end of the talk: the hero may walk on into the next one, which cuts it off, or reach a checkpoint meanwhile.
        CountForStory();
        if (canUpdateQuest && GameManager.Instance.currentLevelCode == "L7")
            CollectSim();
        talk.DisplayDialogue(dialogueIndex, pingOnDisplay, displayDelay, CountForMission, disableHud, hudAppearDelay, darkenScreen);
        OnTriggerPublished?.Invoke(Node);
    }

    private void UpdateObjects()
    {
        foreach (Node one in effectedObjects)
        {
            if (one.Get<MissionCheckPoint>() is { } checkpoint)
            {
                checkpoint.EnabledCheckPointFromComputer();
                continue;
            }
            one.Active = true;
            one.Get<Animator>()?.On = true;
            one.Get<CraneAnimationEventDispatcher>()?.EnableAnimator();
        }
        foreach (Node one in objectsToLock)
        {
            if (one.Active)
                switchedOff.Add(one);
            one.Active = false;
            one.Get<Animator>()?.On = false;
        }
    }

    private void StartSelfDestruction()
    {
        Mission?.timeManager.RemoveTimer(StartSelfDestruction);
        Mission?.mainDriver?.ShowLevelShutDownTimer();
    }
}
