namespace Velbrand;

// For developers: opens a level or a screen without the launch.
public sealed partial class GameManager
{
    /// <summary>Opens a level as the menus would, with the player's own files.</summary>
    public void PlayDirectly(LevelTable level)
    {
        PrepareWithoutLaunch();
        if (RaidHouse.IsOne(level.Name))
        {
            gameSessionHandler.FillDefaultSelectedWeaponList();
            pvpController!.Visit(level.Name);
            return;
        }
        currentChapterIndex = level.Chapter;
        currentLevelCode = gameSessionHandler.currentLevel = $"L{level.Chapter}";
        gamePlayType = GamePlayType.Campaign;
        LoadScene(SceneNames.Mission, level.Name, LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, 0);
    }

    /// <summary>Opens a scene of the menus at once, with the player's saves.</summary>
    public void OpenDirectly(string scene)
    {
        PrepareWithoutLaunch();
        LoadScene(scene, "", LOADED_LEVEL_TYPE.MAIN_MENU, 0);
    }

    /// <summary>Loads what the launch would have loaded: texts, catalogue and the player's files.</summary>
    private void PrepareWithoutLaunch()
    {
        SetBasicConfig();
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        owDataHolder = OWDataHolder.LoadDataFromResources() ?? new();
        gameSessionHandler = AddComponent<GameSessionHandler>();
        gameSessionHandler.ResumeUserSession();
        pvpController = AddComponent<PVPController>();
        if (gameSessionHandler.userInfo is { firstLaunch: true })
            IsTrajectoryControlReversed = false;
        sceneLoadingPanel = World.Resources.Load<Template>(OverlayTemplate)?.Build().GetBelow<SceneLoadingAnim>(hidden: true);
    }
}
