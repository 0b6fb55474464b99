namespace Velbrand;

// From the opening of the loading overlay to the moment in which the player has control: first the cut-scene of the chapter, if it has one, then its
// first dialogue, then its objectives.
public sealed partial class MainDriver
{
    /// <summary>The cell is the smallest room of all: from farther away, half of the first picture would be dark rock.</summary>
    private const float CellView = -32;

    private const float SitTime = 1.9f;

    public Node? engageButton;

    /// <summary>The objectives are loaded: the mission counts, and can be paused.</summary>
    public bool isEngageButtonClicked;

    public void LevelStart()
    {
        Mission?.cameraController?.Snap();
        if (Manager.isInfiniteLevel)
        {
            BeginRun();
            return;
        }
        if (Manager.ReloadGameplayFromSavePoint)
        {
            BeginPlay();
            PrepareGlassesLesson(isButtonShown: Session.levelSession.arButtonStatus);
        }
        else
            StartAnew();
        if (Manager.currentLevelCode == "L2A")
        {
            objectives.DalmerView.Active = false;
            objectives.MoveObjectiveSlide(false);
        }
    }

    /// <summary>Has no effect but the time it takes.</summary>
    public IEnumerator<Wait> SetEngageButtonActive(bool status, float delay)
    {
        yield return delay;
    }

    /// <summary>The mission counts from now on: its objectives are loaded.</summary>
    public void OnEngageButtonClicked()
    {
        if (Mission is not { } mission)
            return;
        if (mission.cameraController is { roomFollow: { } room } camera)
            camera.setRoomExtents(room);
        engageButton?.Active = false;
        string level = Manager.CurrentBaseName;
        mission.objectiveController.Init(level.Length > 0 ? level : mission.missionBaseLoader?.levelname ?? "");
        if (Manager.Crossing is { } crossing)
            mission.BeginSecondPart(crossing);
        isEngageButtonClicked = true;
        UpdateHintText();
    }

    private void StartAnew()
    {
        string chapter = Manager.currentLevelCode;
        if (chapter == "L7" && Manager.CurrentBaseName == "Level7_2")
            Later(1, ShowCheckPointPopUp);
        string? film = chapter switch
        {
            "L1" => Films.First,
            "L6" or "L8" or "L10" => chapter + "_1",
            _ => null,
        };
        if (film is null)
        {
            BeginPlay();
            PrepareGlassesLesson(isButtonShown: false);
            return;
        }
        if (film == Films.First)
        {
            Session.userInfo?.storyboardAnimShown = true;
            Mission?.cameraController?.SetMinZoomDistance(CellView);
        }
        films.Open(film);
    }

    private void BeginPlay()
    {
        if (!Manager.isInfiniteLevel)
            Dialogues?.DisplayStartingDialogue(2);
        Later(0.2f, OnEngageButtonClicked);
        films.SwitchCamerasToGameplay();
        StartRoutine(veil.FadeScreen(1, fadeToDark: false, null, 1.25f));
        PlayLevelSounds();
    }

    /// <summary>The opening cut-scene is over.</summary>
    internal void BeginPlayAfterFilm(string film)
    {
        OnEngageButtonClicked();
        Dialogues?.DisplayStartingDialogue(1.2f);
        if (film == Films.First && Dialogues is { } dialogues)
        {
            if (!Manager.hardLevelSelected)
                dialogues.DialogueEndAction += ShowTouchControls;
            dialogues.DialogueEndAction += ResetCamZoom;
            StartRoutine(PlayZuvekGetUpAnimation());
        }
        PlayLevelSounds();
    }

    /// <summary>At the beginning, and when the hero is revived.</summary>
    internal void PlayLevelSounds()
    {
        SoundManager.Instance.Stop(AudioSources.Instance.uiAudio[2]);
        SoundManager.Instance.PlayMusic("music_gameplay", 0, volume: 0.65f);
        StartRoutine(SoundManager.Instance.AmbientSoundSwitch("sfx_factory_ambience", 0));
    }

    /// <summary>The second and the third chapter teach the glasses; in the second the hero has yet to find them.</summary>
    private void PrepareGlassesLesson(bool isButtonShown)
    {
        if (Manager.hardLevelSelected || Manager.currentLevelCode is not ("L2" or "L3"))
            return;
        aRTutorial.isTaught = true;
        if (Manager.currentLevelCode == "L2")
            arButton.Node.Active = isButtonShown;
    }

    private IEnumerator<Wait> PlayZuvekGetUpAnimation()
    {
        player?.SetSitAnimation();
        yield return SitTime;
        player?.SetIdleState();
    }

    private void ShowTouchControls()
    {
        Dialogues?.DialogueEndAction -= ShowTouchControls;
        Dialogues?.ShowControlScreen(ControlScreen.movement, null);
        if (!objectives.campaignObjectivesPopUp.Active)
            return;
        // One thing at a time.
        objectives.HideAtOnce();
        objectives.ShowObjectives();
    }

    private void ResetCamZoom()
    {
        Dialogues?.DialogueEndAction -= ResetCamZoom;
        Mission?.cameraController?.ResetMinZoomDistance();
    }
}
