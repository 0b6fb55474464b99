namespace Velbrand;

/// <summary>The map of the campaign. Its own camera goes close to the level that the player chooses.</summary>
public sealed partial class CampaignLevelsManager : Component
{
    private const float CleanUpDelay = 1.5f, MusicDelay = 0.05f;

    public Sprite? levelLockedSprite;
    public Node? pvpArrow;
    public Node? NarrativeView;
    public Label? NarrativeText;
    public Node? narrativeSlider;

    /// <summary>The strip of chapters.</summary>
    public Node? mainMenu;
    public Label? campaignPregress;
    public Image? campaignPregressFiller;
    public Label? currentChapterText;

    /// <summary>The object of each chapter that is shown while the chapter is the current one.</summary>
    public List<Node> episodeMaps = [];
    public List<Node> episodeButtons = [], levels = [];
    public Node? offersPanel;

    /// <summary>Only levels that the player has reached can be chosen.</summary>
    public bool locksLevels;

    /// <summary>The map itself, shown together with this screen.</summary>
    public Node? world;

    /// <summary>The canvas that would lie over the map.</summary>
    public Canvas? covered;

    /// <summary>What Dalmer says about the current chapter.</summary>
    private string story = "";
    private bool hasMusic, isReady;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    private static int LevelCount => Math.Max(1, CampaignLevels.Count);

    public override void Created() => MainCanvas.MainCanvasInstance?.campaignLevelsManager = this;

    public override void Enabled()
    {
        if (!hasMusic)
            SoundManager.Instance.PlayMusic("music_levelmap", musicSourceIndex: 0);
        hasMusic = true;
        // On the map the chapters count their stars.
        Manager.levelStates.LevelType = LOADED_LEVEL_TYPE.NONE;
        world?.Active = true;
        zoomCam ??= World.Find("Camera")?.Get<Camera>();
        Show(isReady);
        Level.OnCameraZoomIn += CameraZoomIn;
        Level.OnCameraZoomOut += CameraZoomOut;
        LevelScreen.OnCameraZoomOut += CameraZoomOut;
        ShowWhole();
    }

    public override void Disabled()
    {
        Level.OnCameraZoomIn -= CameraZoomIn;
        Level.OnCameraZoomOut -= CameraZoomOut;
        LevelScreen.OnCameraZoomOut -= CameraZoomOut;
        GiveTouchesBack();
        if (Node.IsLeaving)
            return;
        Manager.levelStates.LevelType = LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR;
        world?.Active = false;
        covered?.On = true;
        Later(MusicDelay, GiveMusicBack);
    }

    /// <summary>Returns to the hideout's music, unless the screen on top leads back to the map.</summary>
    private void GiveMusicBack()
    {
        if (Node.IsShown || Manager.uiManager.panelSwitcher.IsWaiting(Node) || Manager.IsLoading)
            return;
        hasMusic = false;
        MainMenuHandler.PlayMusic();
    }

    public override void FirstFrame()
    {
        isReady = true;
        Show(true);
        DisableAllChapters();
        LoadChapter(Manager.currentChapterIndex);
        ShowProgress();
        Player.ClearArmoryList();
        Manager.ShowWaitingLevelUp();
        if (Manager.isRestartingMission)
            HandleMissionRestart();
        StartRoutine(UnloadAssets());
    }

    public void DisableAllChapters()
    {
        for (int i = episodeMaps.Count - 1; i >= 0; i--)
            episodeMaps[i].Active = false;
    }

    /// <param name="index">From 1.</param>
    public void LoadChapter(int index)
    {
        DisableAllChapters();
        if (index >= 1 && index <= episodeMaps.Count)
            episodeMaps[index - 1].Active = true;
        currentChapterText?.Text = $"{LocalizationManager.Instance.GetText("TL02")} {index}";
        if (Manager.owDataHolder.GetLevel($"L{index}") is not { } level)
            return;
        story = LocalizationManager.Instance.Translate(level.objectDescription.Split('#')[0]);
        if (!IsNear)
            ShowNarrativeView(story);
    }

    public void HandleMissionRestart()
    {
        Manager.isRestartingMission = false;
        CampaignLevels.OpenBrief(Manager.owDataHolder.GetLevel(Manager.currentLevelCode));
    }

    public IEnumerator<Wait> UnloadAssets()
    {
        yield return CleanUpDelay;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }

    /// <summary>The map takes the hideout's place. The first time it needs a frame before: its levels do not know yet whether they are open.</summary>
    private void Show(bool status)
    {
        covered?.On = !status;
        zoomCam?.On = status;
        Node.GetOrAdd<CanvasGroup>().Alpha = status ? 1 : 0;
    }

    /// <summary>Text and bar count the same levels.</summary>
    private void ShowProgress()
    {
        campaignPregress?.Text = $"{CampaignLevels.Passed}/{LevelCount}";
        campaignPregressFiller?.Fill = CampaignLevels.Passed / (float)LevelCount;
    }
}
