namespace Velbrand;

// Leaves the mission for a moment, or for good.
public sealed partial class MainDriver
{
    private const string PauseMenu = "Prefabs/Panels/PauseMenu";

    /// <summary>The pause button.</summary>
    public Button exitButton = null!;

    /// <summary>The pause menu while it is open.</summary>
    public MenuScene? pauseScreen;

    /// <summary>The pause stopped the timers; they may have been stopped before.</summary>
    public bool isGamePausedManually;

    /// <summary>The pause menu may open now: the button for it is there.</summary>
    public bool CanPause => !veil.cutsceneImage.Node.IsShown && isEngageButtonClicked && !GlassesView.IsOn && exitButton is { Node.IsShown: true, Interactable: true }
        && pauseScreen is not { Gone: false };

    /// <summary>A dialogue has hidden the pause button with everything else, or the page of a new weapon covers it.</summary>
    private bool IsButtonAway => Dialogues is { displaying: true, isHUDActive: false } || World.FindFirst<WeaponUnlockScreen>() is not null;

    public void OnPauseButtonClicked()
    {
        if (GlassesView.IsOn)
            return;
        PauseGame();
    }

    /// <summary>
    /// The button or the back key. It takes off the glasses, closes a picture, and skips a cut-scene that may be skipped. A slip while the mission
    /// opens does not end it.
    /// </summary>
    public void PauseGame()
    {
        if (films.IsOn)
        {
            if (skipButton.Active)
                SkipVideoAction();
        }
        else if (veil.cutsceneImage.Node.IsShown)
            veil.TapPicture();
        else if (GlassesView.IsOn)
        {
            if (arButton is { Node.IsShown: true, Interactable: true })
                OnARClicked();
        }
        else if (CanPause || IsButtonAway)
            OpenPauseMenu();
    }

    /// <summary>A player who switched to another window finds the pause menu on return. Cut-scenes and dialogues only stand still.</summary>
    public override void Noticed(Notice notice)
    {
        if (Mission is not { timeManager: { } timers })
            return;
        if (notice == Notice.LostFocus)
        {
            if (CanPause)
                OpenPauseMenu();
            timers.HoldTimers(this);
        }
        else if (notice == Notice.GotFocus)
        {
            timers.LetTimersGo(this);
        }
    }

    public void QuitToMenu()
    {
        Mission?.CreditWhatIsWon();
        SoundManager sounds = SoundManager.Instance;
        sounds.Stop(AudioSources.Instance.music);
        sounds.Stop("CufflinkMineBeep");
        sounds.Stop("sfx_alarm");
        Mission?.enemyController.DeleteEnemies();
        Mission?.Leave();
        Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
    }

    public void HomeAction() => Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.MAIN_MENU, LoadTime.Usual);

    /// <summary>The player gives up: with a star already earned that still counts as a success.</summary>
    public void RetreatAction()
    {
        if (Mission is not { raid: null } mission)
            return;
        if (Manager.levelStates.LevelType != LOADED_LEVEL_TYPE.CAMPAIGN_TUTORIAL && mission.objectiveController.levelStars > 0)
            mission.ShowMissionFinishedScreen();
        else
            mission.LevelFailed();
    }

    public void ShowCreditsPanel() => World.Resources.Load<Template>("Prefabs/Panels/CreditsPanel")?.Build(parent: canvas.Node);

    private void OpenPauseMenu()
    {
        // As long as the last picture of a cut-scene is shown, nothing of the interface is visible. Doors that move would stand still.
        if (Mission is not { missionCompleted: false } mission || pauseScreen is { Gone: false } || !canvas.On || Manager.IsLoading)
            return;
        isGamePausedManually = !mission.timeManager.IsPaused;
        // The black veil would not lift before time goes on, and would cover the menu.
        veil.cutsceneBgFadeImage.Node.Active = false;
        pauseScreen = World.Resources.Load<Template>(PauseMenu)?.Build(parent: canvas.Node).Get<MenuScene>();
    }
}
