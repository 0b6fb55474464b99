namespace Velbrand;

/// <summary>The pause menu. While it is open the mission stands still and is silent; however it closes, everything goes on.</summary>
public sealed partial class MenuScene : Component
{
    public Label chapterNumber = null!;
    public Area restartButton = null!, quitButton = null!;

    /// <summary>The direction in which he aims his leaps.</summary>
    public Node aim = null!;

    /// <summary>What the mission asks for. A raid shows its goals elsewhere, and the tower has none.</summary>
    public ObjectiveItem[] objectives = [];

    /// <summary>A raid allows one try: leaving it loses it.</summary>
    private static bool IsRaid => LevelManager.Instance?.raid is not null;

    /// <summary>The main menu offers the checkpoint only to a player who has a retry left.</summary>
    private static bool CanGoOnLater => LevelManager.Instance is { HasActiveCheckPoint: true }
        && Manager.gameSessionHandler.gameSession is { LevelRetryCount: > 0 };

    private static GameManager Manager => GameManager.Instance;

    private static AlertController Alerts => Manager.uiManager.AlertControllerInstance;

    public override void Enabled()
    {
        SoundManager.Instance.Hold(this);
        Manager.timeManager.Hold(this);
        Controls.Take(this);
        if (IsRaid)
        {
            restartButton.Node.Active = false;
            quitButton.AnchoredPosition = restartButton.AnchoredPosition;
        }
        // In the tower a tap is a leap.
        aim.Active = !Manager.isInfiniteLevel;
        chapterNumber.Text = Manager.isInfiniteLevel ? LocalizationManager.Instance.GetText("tower")
            : IsRaid ? Invariant.Upper(Manager.pvpController?.currentGuestName ?? "")
            : $"{LocalizationManager.Instance.GetText("TL02")} - {Manager.currentLevelCode.TrimStart('L')}";
        ShowObjectives();
        ShowSwitches();
        SetTrajectroyUI();
    }

    public override void Disabled()
    {
        Controls.Give(this);
        Manager.timeManager.Give(this);
        SoundManager.Instance.Give(this);
    }

    private void ShowObjectives()
    {
        Objective[] asked = IsRaid || Manager.isInfiniteLevel ? [] : LevelManager.Instance?.objectiveController.levelObjectives ?? [];
        foreach ((int i, ObjectiveItem row) in objectives.Index())
        {
            row.Node.Active = i < asked.Length;
            if (i < asked.Length)
                row.Init(asked[i], i);
        }
    }

    public void OnClickedResumeButton() => ResumeGame();

    public void ResumeGame() => Node.Destroy();

    /// <summary>Opens the brief of the current chapter.</summary>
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

    /// <summary>To many, this means back to the checkpoint: they read that it is given up.</summary>
    public void RestartGame() => Ask("TL71", Loss("checkpointIsLost"), ProceedWithRestart);

    public void OnQuitButtonClick() => QuitButtonAction();

    public void QuitButtonAction() => Ask("TL73", Loss("quitAtCheckpoint"), ProceedWithQuit);

    public void ProceedWithRestart(bool restart, bool isBackButton)
    {
        if (!restart)
            return;
        LevelManager.Instance?.FireAnalyticsForBattleQuit("Campaign_Battle_Restart");
        Node.Destroy();
        Manager.RestartMission();
    }

    public void ProceedWithQuit(bool isQuit, bool isBackButton)
    {
        if (!isQuit)
            return;
        bool isRaid = IsRaid;
        SoundManager.Instance.StopAllSound();
        TapSound.Play();
        LevelManager.Instance?.timeManager.Resume();
        Node.Destroy();
        if (isRaid)
            LevelManager.Instance?.LevelFailed();
        else
            LevelManager.Instance?.mainDriver?.QuitToMenu();
    }

    /// <summary>What a yes costs. Nothing in the tower, where a record counts as soon as its floor is reached, nor during the last words of a mission.</summary>
    private static string? Loss(string atCheckpoint) => Manager.isInfiniteLevel || LevelManager.Instance is { IsNearlyWon: true } ? null
        : CanGoOnLater ? atCheckpoint : "missionIsLost";

    /// <param name="result">The consequence of a yes.</param>
    private static void Ask(string title, string? result, Action<bool, bool> answer)
    {
        Alerts.RemoveAndDeQueueAlert();
        string message = Text("TL72");
        if (result is not null)
            message += $"\n{Text(result).Replace("#", Manager.currentLevelCode.TrimStart('L'))}";
        Alerts.Ask(Text(title), message, Text("TL75"), Text("TL74"), answer, AlertController.Warning);

        static string Text(string key) => LocalizationManager.Instance.GetText(key);
    }
}
