namespace Velbrand;

/// <summary>Sees whether the player's experience reaches the end of his level.</summary>
public sealed partial class LevelUpValidator
{
    /// <summary>A level-up that the player has not been shown yet.</summary>
    public bool canShowLevelUp;

    public event Action<object?>? OnLevelUp;

    /// <summary>One level at most for each gain; the next gain looks again.</summary>
    public void CheckForLevelUp(int currentXp, int currentLevel)
    {
        canShowLevelUp = false;
        var levels = GameManager.Instance.owDataHolder.levelsInfo;
        if (currentLevel < 0 || currentLevel >= levels.Count || currentXp < levels[currentLevel].points)
            return;
        canShowLevelUp = true;
        GameManager.Instance.gameSessionHandler.UpdateScore(0, 0, 0, 1, false);
        OnLevelUp?.Invoke(null);
        // Elsewhere it waits until the player is back at the map.
        if (GameManager.Instance.sceneSwitcher.CurrentLoadedLevel is not (SceneNames.LevelMap or SceneNames.BaseBuilder))
            return;
        canShowLevelUp = false;
        GameManager.Instance.ShowLevelUpAlertWithInfo();
    }
}
