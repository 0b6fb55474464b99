namespace Velbrand;

// Changes the scene.
public sealed partial class GameManager
{
    public SceneSwitcher sceneSwitcher = new();
    /// <summary>The loading overlay; null in a world that did not start with the launch.</summary>
    public SceneLoadingAnim? sceneLoadingPanel;

    /// <summary>A scene is being loaded. The interface ignores touches meanwhile.</summary>
    public bool IsLoading
    {
        get;
        set
        {
            field = value;
            SoundManager.Instance.IsSceneChanging = value;
            MainCanvas.MainCanvasInstance?.SetGraphicRaycastersActive(!value);
        }
    }

    /// <summary>Sets the loading flag after some seconds. The slow motion of a leap does not make them longer.</summary>
    public IEnumerator<Wait> SetLoadingFlag(bool status, float delay)
    {
        for (float left = delay; left > 0; left -= World.Time.RealDelta)
            yield return Wait.Frame;
        IsLoading = status;
    }

    /// <summary>Changes to another scene. Does nothing while another change is running.</summary>
    /// <param name="baseName">The layout that the scene shows.</param>
    public void LoadScene(string sceneName, string baseName, LOADED_LEVEL_TYPE type, float sceneLoadTime)
    {
        if (sceneSwitcher.IsChanging)
        {
            Log.Write($"{sceneName} is not loaded: {sceneSwitcher.CurrentLoadedLevel} is on its way");
            return;
        }
        SoundManager.Instance.Stop(AudioSources.Instance.music);
        // The song of a won mission would go on into that of the menu.
        SoundManager.Instance.Stop(AudioSources.Instance.uiAudio[2]);
        levelStates.LevelType = type;
        currentBaseName = baseName;
        isInfiniteLevel = sceneName == SceneNames.Mission && baseName == Tower.Name;
        MainCanvas.MainCanvasInstance?.SetRenderCamera();
        IsLoading = true;
        // The mission goes on until the doors have closed, but without the player.
        Controls.Take(this);
        // The doors close at their own pace, not in the slow motion of a leap.
        timeManager.Pace = 1;
        sceneSwitcher.LoadLevelAsynchrounously(sceneName == SceneNames.LevelMap ? SceneNames.MainMenu : sceneName, sceneLoadTime);
    }

    public void EnableSceneLoadAnim(bool status)
    {
        if (sceneLoadingPanel is not { } overlay)
            return;
        overlay.animContainer.Active = status;
        if (!status)
            ShowWaitingLevelUp();
        if (status || World.Scenes.Active.Name != SceneNames.MainMenu)
            return;
        CheckAndShowHardModeUnlockPopup();
        TellOfHardCampaign();
    }

    /// <summary>The next mission begins with nothing done.</summary>
    internal void ResetObjectivesForCampaignLevel()
    {
        if (owDataHolder.GetLevel(gameSessionHandler?.currentLevel ?? "") is not { } level)
            return;
        foreach (Objective objective in level.AllObjectives)
            objective.completedCount = 0;
    }
}
