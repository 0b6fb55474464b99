namespace Velbrand;

/// <summary>
/// The launch: files are copied and the splash plays while the server is asked. Whichever ends last opens the first scene.
/// </summary>
public sealed partial class GameManager
{
    private const string SplashTemplate = "Prefabs/DevPrefabs/Splash";
    private const string OverlayTemplate = "Prefabs/DevPrefabs/SceneLoadingAnimation";
    private const float ManagersDelay = 0.2f;
    private const float OverlayDelay = 0.1f;
    private const float EditedTime = 1;

    /// <summary>Set on the manager of the scene "Launch": only there the launch runs.</summary>
    public bool isFirstScene;
    /// <summary>The layout that builds for level authors begin with.</summary>
    public string LevelName = "";
    public GameLaunchStates gameLaunchStates = new();
    public Node? splashContainer;

    /// <summary>The player's state; null only before the managers are set up.</summary>
    public GameSessionHandler gameSessionHandler = null!;
    public OWDataRefiner owDataRefiner = null!;
    /// <summary>The server's client; null in worlds that did not start with the launch.</summary>
    public OWApiHandler? owApiHandler;
    /// <summary>Created when the player first moves his progress to another machine.</summary>
    public SessionSyncHandler? sessionSyncHandler;
    public GameCenterManager gameCenterManager = new();

    /// <summary>Created on first use.</summary>
    public NativeHandler nativeHandler => field ??= new();
    public OWPvPHandler? owPvPHandler;
    public PVPController? pvpController;
    /// <summary>Content that can be fetched later; the delivered game is whole without it.</summary>
    public AssetBundleManager? assetBundleManager;

    /// <summary>The first scene after the start has been loaded: from now on there is something to save.</summary>
    public bool gameLaunched;
    public bool isOfflineMode;
    public bool resetClicked;
    public string currentGameVersion = "";
    public string countryCode = "";

    /// <summary>This launch is offline, or the one before was.</summary>
    public bool isOfflineSessionSync
    {
        get => field || isOfflineMode;
        set;
    }

    public bool IsSplashLoadingCompleted => gameLaunchStates.splashLoadingCompleted;

    public IEnumerator<Wait> Init()
    {
        SetBasicConfig();
        // Requests contain the language, so it is chosen before the first one.
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        ShareOutPreferences();
        new Bootstrap().InitProcess(InitSplashLoading);
        yield return Wait.Frame;
        yield return StartRoutine(InitManager());
    }

    /// <summary>Whether nothing is open in the main menu, not even news that the player reads, no lock falls, and no finger is on it.</summary>
    public bool IsIdleInMenu => !IsLoading && !showChapterUnlockAnimation && World.Scenes.Active.Name == SceneNames.MainMenu && World.Touches.Count == 0
        && uiManager is { panelSwitcher.ScreenTraceStack.Count: 0, alertController.CurrentAlert: null }
        && World.FindFirst<LevelUpScreen>() is null && World.FindFirst<MainMenu>() is not { HasPopUp: true };

    /// <summary>The server is back: uploads the progress made offline.</summary>
    public void GoOnline()
    {
        isOfflineMode = false;
        gameSessionHandler.SaveAndUploadSession(updateToServer: false);
        ReloadGame();
    }

    /// <summary>Sets everything up again, without splash and file copy: after a change of language, or to go online.</summary>
    public void ReloadGame()
    {
        // Blocks the start of a mission, which the new scene would end at once.
        IsLoading = true;
        SetBasicConfig();
        gameLaunchStates.splashLoadingCompleted = true;
        StartRoutine(InitManager());
    }

    private void SetBasicConfig()
    {
        isLevel2ATutorial = false;
        gamePauseTimeStamp = 0;
        gameLaunched = false;
        isOfflineSessionSync = false;
        isOfflineMode = false;
        ReloadGameplayFromSavePoint = false;
        currentLeaderBoardGuestName = "";
        levelStates = new();
        gameLaunchStates = new();
        uiManager = MakeUiManager();
        sceneSwitcher.OnLevelLoaded -= GameSceneLoaded;
        sceneSwitcher.OnLevelLoaded += GameSceneLoaded;
    }

    private IEnumerator<Wait> InitManager()
    {
        yield return ManagersDelay;
        currentGameVersion = Device.AppVersion;
        owDataRefiner = AddComponent<OWDataRefiner>();
        gameSessionHandler = AddComponent<GameSessionHandler>();
        pvpController = AddComponent<PVPController>();
        assetBundleManager = AddComponent<AssetBundleManager>();
        SoundManager.Instance.UpdateAudioSettings();
        if (isFirstScene)
            owApiHandler = AddComponent<OWApiHandler>();
        AnalyticsManager.StartAnalyticsManager();
        AnalyticsManager.Init();
        InitOWOperations();
        AnalyticsManager.FireAnalyticsEvent("game_launch", null);
    }

    private void InitOWOperations()
    {
        if (owApiHandler is not null)
        {
            owApiHandler.ProcessOwOperations(OnOwOperationsDidComplete);
            return;
        }
        owDataHolder = Utility.CanPlayOffline() ? OWDataHolder.LoadSavedData() : OWDataHolder.LoadDataFromResources() ?? new();
        gameSessionHandler.ResumeUserSession();
    }

    public void InitSplashLoading()
    {
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        // For developers who test the start: they have seen the intro.
        bool isFilmLeftOut = GameConstants.RESET_BUILD && (resetClicked || splashContainer is not { Gone: false });
        // A splash in the first scene was removed together with that scene.
        if (splashContainer is not { Gone: false } && !isFilmLeftOut)
            splashContainer = World.Resources.Load<Template>(SplashTemplate)?.Build();
        if (!isFilmLeftOut && splashContainer?.Get<SplashLoader>() is { } splash)
            splash.InitProcess(OnSplashLoadingDidComplete);
        else
            OnSplashLoadingDidComplete();
        if (!GameConstants.RESET_BUILD || !resetClicked)
            StartRoutine(LoadSceneLoadingAnimPanel());
    }

    private IEnumerator<Wait> LoadSceneLoadingAnimPanel()
    {
        yield return OverlayDelay;
        // A panel from before a reset would answer every change of scene a second time.
        DestorySceneLoadingAnimPanel();
        sceneLoadingPanel = World.Resources.Load<Template>(OverlayTemplate)?.Build().GetBelow<SceneLoadingAnim>(hidden: true);
    }

    public void DestorySceneLoadingAnimPanel()
    {
        if (sceneLoadingPanel is not { } overlay)
            return;
        overlay.Node.Root.Destroy();
        sceneLoadingPanel = null;
        // The removed panel would have ended the change of scene that it covered.
        sceneSwitcher.IsChanging = false;
    }

    public void OnSplashLoadingDidComplete()
    {
        if (gameLaunchStates.splashLoadingCompleted)
            return;
        gameLaunchStates.splashLoadingCompleted = true;
        if (!gameLaunched)
            CheckForGameLoad();
    }

    private void OnOwOperationsDidComplete() => OnSessionSyncCompletion(false);

    public void OnSessionSyncCompletion(bool newSessionDownloaded)
    {
        gameLaunchStates.launchOperationsCompleted = true;
        CheckForGameLoad();
    }

    public void CheckForGameLoad()
    {
        if (gameLaunchStates is { launchOperationsCompleted: true, splashLoadingCompleted: true })
            LoadGame();
    }

    /// <summary>A new player goes straight into the first mission, everybody else to the main menu.</summary>
    public void LoadGame()
    {
        // The chain may report twice; the game begins once for each launch.
        if (gameLaunchStates.gameSceneLoaded)
            return;
        gameLaunchStates.gameSceneLoaded = true;
        resetClicked = false;
        if (GameConstants.LEVEL_EDITOR)
        {
            gameSessionHandler.currentLevel = owDataHolder.GetLevelWithPrefabName(LevelName)?.objectCode ?? "";
            LoadScene(SceneNames.Mission, LevelName, LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, EditedTime);
            return;
        }
        if (!gameSessionHandler.userInfo!.firstLaunch)
        {
            LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
            return;
        }
        gameSessionHandler.currentLevel = currentLevelCode = "L1";
        currentChapterIndex = 1;
        IsTrajectoryControlReversed = false;
        LoadScene(SceneNames.Mission, "Level1", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, LoadTime.Mission);
    }
}
