namespace Velbrand;

/// <summary>Raises the player's level when he has enough experience.</summary>
public sealed class LevelUpValidator
{
    /// <summary>A level-up that the player has not been shown yet.</summary>
    public bool canShowLevelUp;

    public event Action<object?>? OnLevelUp;

    /// <summary>In a mission the pop-up would be in the way.</summary>
    internal static bool IsInMenu =>
        GameManager.Instance.sceneSwitcher.CurrentLoadedLevel is SceneNames.LevelMap or SceneNames.MainMenu or SceneNames.BaseBuilder;

    /// <summary>Raises the level by one at most. The next gain checks again.</summary>
    public void CheckForLevelUp(int currentXp, int currentLevel)
    {
        List<OWLevelsInfo> levels = GameManager.Instance.owDataHolder.levelsInfo;
        if (currentLevel < 0 || currentLevel >= levels.Count || currentXp < levels[currentLevel].points)
            return;
        // Whoever hears of the level finds that it is news.
        canShowLevelUp = true;
        GameManager.Instance.gameSessionHandler.UpdateScore(0, 0, 0, 1, false);
        OnLevelUp?.Invoke(null);
        canShowLevelUp = !IsInMenu;
        if (canShowLevelUp)
            GameManager.Instance.PayLevelUp();
        else
            GameManager.Instance.ShowLevelUpAlertWithInfo();
    }
}
