/*
 * Loads the scene named by the switcher in the background while a bar fills. The routine starts
 * the load and waits, while each frame allows activation once enough is loaded and moves the bar.
 * A successful load ends this component with its scene, so code after the wait runs only on
 * failure and falls back to the main menu.
 */
namespace Velbrand;

/// <summary>Part of the scene "SceneSwitcher": loads the requested scene.</summary>
public sealed class SceneLoader : Component
{
    private const float Ready = 0.9f;
    private const float Delay = 0.1f;
    private const float ShownMissionTime = 4;

    /// <summary>Fills while the scene loads.</summary>
    public Image? loadingImage;

    private string sceneToBeLoaded = "";
    private float loadingProgressValue;
    private float time;
    private SceneLoad? operation;

    public override void FirstFrame()
    {
        SceneSwitcher switcher = GameManager.Instance.sceneSwitcher;
        World.Scenes.ActiveChanged += switcher.ConfirmLevelLoaded;
        sceneToBeLoaded = switcher.CurrentLoadedLevel;
        // A mission's 2.5 seconds become 4 for the bar, so after 2 seconds it is half full instead
        // of at 80 percent.
        loadingProgressValue = switcher.GetProgressTime == LoadTime.Mission ? ShownMissionTime : switcher.GetProgressTime;
        Later(Delay, Load);
    }

    public void Load() => StartRoutine(LoadAsync());

    public override void EachFrame()
    {
        CheckForSceneActivation();
        UpdateProgress();
    }

    private IEnumerator<Wait> LoadAsync()
    {
        GC.Collect();
        operation = World.Scenes.LoadInBackground(sceneToBeLoaded);
        // Holds the scene back until EachFrame sees a progress of at least 0.9.
        operation.AllowActivation = false;
        yield return Wait.For(operation);

        // If the requested scene had come, this one would have ended.
        if (sceneToBeLoaded == SceneNames.MainMenu)
        {
            Log.Write("The game cannot go on without its main menu");
            World.Quit();
            yield break;
        }
        sceneToBeLoaded = SceneNames.MainMenu;
        // The switcher must learn of the new target before the second load starts.
        GameManager.Instance.sceneSwitcher.Redirect(sceneToBeLoaded);
        Load();
    }

    private void CheckForSceneActivation()
    {
        if (operation is { Progress: >= Ready })
            operation.AllowActivation = true;
    }

    private void UpdateProgress()
    {
        if (loadingImage is null)
            return;
        time += World.Time.Delta;
        // Time is not reset for the fallback load, and the bar never moves backwards.
        float progress = MathF.Min(1, time / loadingProgressValue);
        // The last tenth belongs to the scene itself.
        if (operation is not null && progress > loadingImage.Fill && (progress <= Ready || operation.Progress >= Ready))
            loadingImage.Fill = progress;
    }
}
