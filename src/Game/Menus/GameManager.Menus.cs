namespace Velbrand;

public sealed partial class GameManager
{
    private const string LevelUpTemplate = "Prefabs/Ingame_Prefabs/LevelUpScreen";

    /// <summary>The screens and alerts. Replacing the manager forgets all that were open.</summary>
    public UIManager uiManager = MakeUiManager();

    /// <summary>Part of the main menu.</summary>
    public QuestManager? questManager;

    /// <summary>Part of the hideout; null elsewhere.</summary>
    public OffersController? offersController;

    internal static UIManager MakeUiManager()
    {
        var made = new UIManager();
        made.Init();
        return made;
    }

    private OWLevelsInfo? ReachedLevel => owDataHolder.levelsInfo.ElementAtOrDefault(gameSessionHandler.level);

    /// <summary>Shows the level that the player has reached, and gives him its rewards.</summary>
    public void ShowLevelUpAlertWithInfo()
    {
        ShowLevelUp();
        PayLevelUp();
    }

    internal void PayLevelUp() =>
        gameSessionHandler.UpdateScore(0, ReachedLevel?.income?.intel ?? 0, ReachedLevel?.income?.badges ?? 0, 0, false);

    /// <summary>Shows a level that was reached in a mission. Its rewards were given there.</summary>
    internal void ShowWaitingLevelUp()
    {
        if (gameSessionHandler is not { levelValidator: { canShowLevelUp: true } validator } || !LevelUpValidator.IsInMenu)
            return;
        validator.canShowLevelUp = false;
        ShowLevelUp();
    }

    private void ShowLevelUp()
    {
        if (ReachedLevel is not { } info)
            return;
        Cost income = info.income ?? new();
        World.Resources.Load<Template>(LevelUpTemplate)?.Build().GetBelow<LevelUpScreen>()?.updateUI(new()
        {
            ["name"] = Invariant.Text(gameSessionHandler.level),
            ["weapon"] = info.rewardWeaponCode,
            ["intelReward"] = Invariant.Text(income.intel),
            ["xpReward"] = Invariant.Text(income.points),
            ["badgesReward"] = Invariant.Text(income.badges),
        });
        SoundManager.Instance.PlayUISound("music_level_up", uiSourceIndex: 2);
    }
}
