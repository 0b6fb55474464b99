namespace Velbrand;

// Out of the mission for a moment, or for good.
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
    public bool CanPause => isEngageButtonClicked && !IsInGlassesView && exitButton is { Node.IsShown: true, Interactable: true }
        && pauseScreen is not { Gone: false };

    public void OnPauseButtonClicked()
    {
        if (!isEngageButtonClicked)
            QuitToMenu();
        else if (!IsInGlassesView)
        {
            TapSound.Play();
            PauseGame();
        }
    }

    /// <summary>The button or the back key. In the view of the glasses it takes them off.</summary>
    public void PauseGame()
    {
        if (!isEngageButtonClicked)
            QuitToMenu();
        else if (IsInGlassesView)
        {
            if (arButton is { Node.IsShown: true, Interactable: true })
                OnARClicked();
        }
        else if (CanPause)
            OpenPauseMenu();
    }

    public void QuitToMenu()
    {
        SoundManager sounds = SoundManager.Instance;
        sounds.Stop(AudioSources.Instance.music);
        sounds.Stop("CufflinkMineBeep");
        sounds.Stop("sfx_alarm");
        TapSound.Play();
        Mission?.enemyController.DeleteEnemies();
        Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, 1.5f);
    }

    public void HomeAction() => Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.MAIN_MENU, 1.5f);

    /// <summary>He gives up: with a star in his hands that still counts as a success.</summary>
    public void RetreatAction()
    {
        if (Mission is not { } mission || Manager.levelStates.LevelType == LOADED_LEVEL_TYPE.PVP)
            return;
        if (Manager.levelStates.LevelType != LOADED_LEVEL_TYPE.CAMPAIGN_TUTORIAL && mission.objectiveController.levelStars > 0)
            mission.ShowMissionFinishedScreen();
        else
            mission.LevelFailed();
    }

    public void ShowCreditsPanel() => World.Resources.Load<Blueprint>("Prefabs/Panels/CreditsPanel")?.Build(parent: canvas.Node);

    private void OpenPauseMenu()
    {
        if (Mission is not { } mission)
            return;
        isGamePausedManually = !mission.timeManager.IsPaused;
        if (isGamePausedManually)
            mission.timeManager.Pause();
        pauseScreen = World.Resources.Load<Blueprint>(PauseMenu)?.Build(parent: canvas.Node).Get<MenuScene>();
    }
}
