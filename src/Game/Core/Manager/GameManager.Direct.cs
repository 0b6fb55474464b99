namespace Velbrand;

// For developers: a level without launch and menus.
public sealed partial class GameManager
{
    /// <summary>Opens a level as the menus would, with the player's own files.</summary>
    public void PlayDirectly(LevelTable level)
    {
        SetBasicConfig();
        LocalizationManager.Instance.LoadUsingSystemLanguage();
        owDataHolder = OWDataHolder.LoadDataFromResources() ?? new();
        gameSessionHandler = AddComponent<GameSessionHandler>();
        gameSessionHandler.ResumeUserSession();
        if (gameSessionHandler.userInfo is { firstLaunch: true })
            IsTrajectoryControlReversed = false;
        sceneLoadingPanel = World.Resources.Load<Blueprint>(OverlayTemplate)?.Build().GetBelow<SceneLoadingAnim>(hidden: true);

        currentChapterIndex = level.Chapter;
        currentLevelCode = gameSessionHandler.currentLevel = $"L{level.Chapter}";
        gamePlayType = GamePlayType.Campaign;
        LoadScene(SceneNames.Mission, level.Name, LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, 0);
    }
}
