namespace Velbrand;

public sealed partial class GameManager
{
    private const string LevelUpTemplate = "Prefabs/Ingame_Prefabs/LevelUpScreen";

    /// <summary>Screens and alerts; a new one begins with empty hands.</summary>
    public UIManager uiManager = MakeUiManager();

    /// <summary>Stands in the main menu.</summary>
    public QuestManager? questManager;

    /// <summary>Stands in the hideout.</summary>
    public OffersController? offersController;

    internal static UIManager MakeUiManager()
    {
        var made = new UIManager();
        made.Init();
        return made;
    }

    /// <summary>Shows the level that the player has reached, and gives him its rewards.</summary>
    public void ShowLevelUpAlertWithInfo()
    {
        int level = gameSessionHandler.level;
        if (level < 0 || level >= owDataHolder.levelsInfo.Count)
            return;
        OWLevelsInfo info = owDataHolder.levelsInfo[level];
        Cost income = info.income ?? new();
        World.Resources.Load<Blueprint>(LevelUpTemplate)?.Build().GetBelow<LevelUpScreen>()?.updateUI(new()
        {
            ["name"] = Neutral.Text(level),
            ["weapon"] = info.rewardWeaponCode,
            ["intelReward"] = Neutral.Text(income.intel),
            ["xpReward"] = Neutral.Text(income.points),
            ["badgesReward"] = Neutral.Text(income.badges),
        });
        gameSessionHandler.UpdateScore(0, income.intel, income.badges, 0, false);
        SoundManager.Instance.PlayUISound("music_level_up", uiSourceIndex: 2, volume: 1, delay: 0, isLoop: false);
    }
}
