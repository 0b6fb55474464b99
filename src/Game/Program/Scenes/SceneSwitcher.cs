namespace Velbrand;

/// <summary>
/// Leads from one scene to another: the loading overlay closes, the small scene "SceneSwitcher" takes the place of the old
/// one and loads the new one. Told in this order: <see cref="OnLoadStarted"/> while the old scene still stands,
/// <see cref="OnLevelLoaded"/> when the new one is there, <see cref="SceneLoadingAnim.LevelLoadCompleted"/> when it can be seen.
/// </summary>
public sealed class SceneSwitcher
{
    public delegate void LoadCompleteDelegate(string LevelName);

    public delegate void LoadStartedDelegate(string previousScene, string nextScene);

    private const float UsualProgressTime = 1.5f;
    private const float ClosingTime = 1.2f;

    private string currentLoadedLevel = "";
    private string previousLoadedLevel = "";
    private float progressTime = UsualProgressTime;

    public event LoadStartedDelegate? OnLoadStarted;

    public event LoadCompleteDelegate? OnLevelLoaded;

    /// <summary>The scene requested last. During a change this is already the new one.</summary>
    public string CurrentLoadedLevel => currentLoadedLevel;

    public string PreviousLoadedLevel => previousLoadedLevel;

    public float GetProgressTime => progressTime;

    /// <summary>From the request until the new scene can be seen. Other requests are refused meanwhile.</summary>
    public bool IsChanging { get; internal set; }

    /// <param name="_progressTime">Seconds in which the progress picture fills; it holds nothing up.</param>
    public void LoadLevelAsynchrounously(string? level, float _progressTime)
    {
        if (string.IsNullOrEmpty(level))
            return;
        GameManager manager = GameManager.Instance;
        IsChanging = true;
        manager.uiManager.panelSwitcher.LeaveScene();
        manager.EnableSceneLoadAnim(true);
        (previousLoadedLevel, currentLoadedLevel) = (manager.World.Scenes.Active.Name, level);
        OnLoadStarted?.Invoke(previousLoadedLevel, level);
        progressTime = _progressTime;
        // The manager outlives the old scene, and so does its routine.
        manager.StartRoutine(OpenLoader(manager.World));
    }

    public void LoadPreviousLevel() => LoadLevelAsynchrounously(previousLoadedLevel, UsualProgressTime);

    /// <summary>Loads a scene at once, without overlay and notices.</summary>
    public void LoadLevelNormally(string level)
    {
        Scenes scenes = World.Current.Scenes;
        previousLoadedLevel = scenes.Active.Name;
        scenes.Load(level);
    }

    /// <summary>Called at the next change of the active scene, once.</summary>
    public void ConfirmLevelLoaded(Scene? old, Scene active)
    {
        World.Current.Scenes.ActiveChanged -= ConfirmLevelLoaded;
        // Without an overlay the scene has to be opened here.
        if (GameManager.Instance.sceneLoadingPanel is not { Gone: false })
            GameManager.Instance.IsLoading = IsChanging = false;
        OnLevelLoaded?.Invoke(active.Name);
    }

    /// <summary>Leads to the main menu, because the requested scene does not exist.</summary>
    internal void Redirect(string level)
    {
        currentLoadedLevel = level;
        if (GameManager.Instance.sceneLoadingPanel is { } overlay)
            overlay.currentlyLoadingScene = level;
    }

    private static IEnumerator<Wait> OpenLoader(World world)
    {
        yield return ClosingTime;
        // The old scene has gone on behind the doors: nobody would ever end a loop or a song that began there, and a hack may have been completed,
        // even one that blows up the base some seconds later.
        SoundManager.Instance.StopAllLoops();
        GameManager.Instance.ResetObjectivesForCampaignLevel();
        GameManager.Instance.timeManager.DropAll();
        world.Scenes.Load(SceneNames.SceneSwitcher);
    }
}
