namespace Velbrand;

/// <summary>The brief before a mission: the task, the hero's weapons, the guards, and the start button.</summary>
public sealed partial class LevelScreen : UIBase, IPaged
{
    private const string Armory = "Armory_Panel";

    public Node LevelInfoPanel = null!, ArmoryInfoPanel = null!;

    /// <summary>The level shown; null before a raid or a play test.</summary>
    public LevelModel? levelData;

    /// <summary>The four slots of the loadout; an empty one holds none.</summary>
    public ArmoryModel?[] selectedArmory = new ArmoryModel?[4];

    /// <summary>Raised when the player leaves the brief, for the mission or back to the map.</summary>
    [field: ThreadStatic] public static event Action? OnCameraZoomOut;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static bool IsCampaign => Manager.gamePlayType == GamePlayType.Campaign;

    private static HudView? Bar => MainCanvas.MainCanvasInstance?.hudView?.Get<HudView>();

    public override void Enabled()
    {
        zuvekTextBox?.Text = "";
        missionBriefText.Text = "";
        zuvekPortrait?.Active = false;
        Bar?.isWeaponSelectionActive = true;
    }

    public override void Disabled()
    {
        Bar?.isWeaponSelectionActive = false;
        SoundManager.Instance.Stop(UITextTypeWriter.Sound);
        EmptyArmoryList();
        if (!Node.IsLeaving)
            WeaponSelectBackClick();
    }

    public void Init(LevelModel? data)
    {
        levelData = data;
        if (Player.selectedArmories is { Count: > 0 } selected)
        {
            selectedArmory = new ArmoryModel?[4];
            for (int i = 0; i < Math.Min(selected.Count, selectedArmory.Length); i++)
                selectedArmory[i] = selected[i];
        }
        if (IsCampaign && data is not null)
        {
            setUI(data);
            return;
        }
        if (IsRaid)
        {
            ShowRaid();
            return;
        }
        startButton.Active = false;
        setArmoryUI();
        Show(ArmoryInfoPanel, LevelInfoPanel);
    }

    /// <summary>Called on return from the armory, where the player may have improved the weapons.</summary>
    public override void InitClass()
    {
        if (levelData is not { } level)
            return;
        Init(level);
        StopTypingBrief();
    }

    /// <summary>In the campaign each chapter sets the weapons, so the next page improves them instead of choosing them.</summary>
    public void NextClick()
    {
        if (IsCampaign)
            Manager.uiManager.CreateScreen(Armory, popPreviousScreen: false);
        else
            Show(ArmoryInfoPanel, LevelInfoPanel);
        UpdateAnalytics("weapon", null);
    }

    public void WeaponSelectBackClick()
    {
        if (IsRaid)
            ShowCarried();
        Show(LevelInfoPanel, ArmoryInfoPanel);
        UpdateAnalytics("brief", null);
    }

    public bool TurnBack()
    {
        if (!ArmoryInfoPanel.IsShown)
            return false;
        WeaponSelectBackClick();
        return true;
    }

    public void ArmoryItemClicked()
    {
        if (!ArmoryInfoPanel.IsShown)
            Show(ArmoryInfoPanel, LevelInfoPanel);
    }

    public void CloseButtonClick()
    {
        StopTypingBrief();
        Manager.uiManager.BackClick();
        UpdateAnalytics("start", null);
    }

    public override void BackButtonPress()
    {
        Manager.recentCompletedLevel = 0;
        MainCanvas.MainCanvasInstance?.blockingPanel?.Active = false;
        OnCameraZoomOut?.Invoke();
        if (World.Scenes.Active.Name == SceneNames.Mission)
            Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
        else
            Manager.ForgetChosenMode();
    }

    private void Show(Node page, Node other)
    {
        (page.Active, other.Active) = (true, false);
    }
}
