namespace Velbrand;

/// <summary>The pause menu. While it is open the mission stands still and is silent; whichever way it closes, all goes on.</summary>
public sealed partial class MenuScene : Component
{
    private readonly Dictionary<SoundSource, float> volumes = [];

    public Label chapterNumber = null!;
    public Area restartButton = null!, quitButton = null!;

    /// <summary>Of the game, before it stood still: a leap in the tower goes on as slowly as it began.</summary>
    private float pace = 1;

    /// <summary>In a stranger's house there is one try, and whoever leaves has lost.</summary>
    private static bool IsRaid => LevelManager.Instance?.raid is not null;

    private static GameManager Manager => GameManager.Instance;

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    public override void Enabled()
    {
        foreach (SoundSource source in AudioSources.Instance.music.Concat(AudioSources.Instance.ambienceAudio))
            (volumes[source], source.Volume) = (source.Volume, 0);
        SoundManager.Instance.PauseAllLoops(true);
        Hold(true);
        if (IsRaid)
        {
            restartButton.Node.Active = false;
            quitButton.AnchoredPosition = restartButton.AnchoredPosition;
        }
        chapterNumber.Text = Manager.isInfiniteLevel ? LocalizationManager.Instance.GetText("towerName")
            : IsRaid ? Neutral.Upper(Manager.pvpController?.currentGuestName ?? "")
            : $"{LocalizationManager.Instance.GetText("TL02")} - {Manager.currentLevelCode.TrimStart('L')}";
        ShowSwitches();
        SetTrajectroyUI();
    }

    public override void Disabled()
    {
        foreach ((SoundSource source, float volume) in volumes)
            source.Volume = volume;
        volumes.Clear();
        Hold(false);
    }

    public void OnClickedResumeButton()
    {
        TapSound.Play();
        ResumeGame();
    }

    public void ResumeGame()
    {
        SoundManager.Instance.PauseAllLoops(false);
        if (LevelManager.Instance is { mainDriver.isGamePausedManually: true } mission)
            mission.timeManager.Resume();
        Node.Destroy();
    }

    /// <summary>The brief of the chapter that is being played.</summary>
    public void loadWeaponSelection()
    {
        if (Manager.owDataHolder.GetLevel(Manager.currentLevelCode) is not { } level)
            return;
        Manager.gamePlayType = GamePlayType.Campaign;
        Node? brief = Manager.uiManager.CreateScreen("Map/LevelSelectionScreenV2", IsLoadFromResources: true);
        Manager.gameSessionHandler.FillDefaultSelectedWeaponList();
        brief?.Get<LevelScreen>()?.Init(level);
    }

    public void OnClickedRestartButton() => RestartGame();

    public void RestartGame()
    {
        TapSound.Play();
        Ask("TL71", "missionIsLost", ProceedWithRestart);
    }

    public void OnQuitButtonClick()
    {
        TapSound.Play();
        QuitButtonAction();
    }

    public void QuitButtonAction() => Ask("TL73",
        LevelManager.Instance is { HasActiveCheckPoint: true, raid: null } ? "quitAtCheckpoint" : "missionIsLost", ProceedWithQuit);

    public void ProceedWithRestart(bool restart, bool isBackButton)
    {
        Alerts.AlertDismissAction -= ProceedWithRestart;
        if (!restart)
            return;
        LevelManager.Instance?.FireAnalyticsForBattleQuit("Campaign_Battle_Restart");
        Node.Destroy();
        Manager.RestartMission();
    }

    public void ProceedWithQuit(bool isQuit, bool isBackButton)
    {
        Alerts.AlertDismissAction -= ProceedWithQuit;
        if (!isQuit)
            return;
        bool isRaid = IsRaid;
        SoundManager.Instance.StopAllSound();
        LevelManager.Instance?.timeManager.Resume();
        Node.Destroy();
        if (isRaid)
            LevelManager.Instance?.LevelFailed();
        else
            LevelManager.Instance?.mainDriver?.QuitToMenu();
    }

    /// <param name="result">What a yes costs.</param>
    private static void Ask(string title, string result, Action<bool, bool> answer)
    {
        Alerts.RemoveAndDeQueueAlert();
        Alerts.ShowCommonAlert(Text(title), $"{Text("TL72")}\n{Text(result)}", Text("TL75"), Text("TL74"), AlertType.NormalOkCancelAlert,
            AlertController.Warning);
        Alerts.AlertDismissAction += answer;

        static string Text(string key) => LocalizationManager.Instance.GetText(key);
    }

    private void Hold(bool isHeld)
    {
        if (isHeld && World.Time.Scale > 0)
            pace = World.Time.Scale;
        World.Time.Scale = isHeld ? 0 : pace;
        if (isHeld)
            Controls.Take(this);
        else
            Controls.Give(this);
    }
}
