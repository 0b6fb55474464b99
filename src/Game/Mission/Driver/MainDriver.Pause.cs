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

    public void OnPauseButtonClicked()
    {
        TapSound.Play();
        PauseGame();
    }

    public void PauseGame()
    {
        if (pauseScreen is { Gone: false } || LevelManager.Instance is not { missionCompleted: false } mission)
            return;
        isGamePausedManually = !mission.timeManager.IsPaused;
        if (isGamePausedManually)
            mission.timeManager.Pause();
        pauseScreen = World.Resources.Load<Blueprint>(PauseMenu)?.Build(parent: Node).Get<MenuScene>();
    }

    public void QuitToMenu()
    {
        SoundManager.Instance.StopAllSound();
        TapSound.Play();
        LevelManager.Instance?.enemyController.DeleteEnemies();
        GameManager.Instance.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, 1.5f);
    }
}
