namespace Velbrand;

/// <summary>
/// The loading overlay: its doors close over the old scene, the dial between them turns while the new one loads, and they open
/// at the end of a turn. It survives every change of scene.
/// </summary>
public sealed partial class SceneLoadingAnim : Component
{
    private const float LoadingFlagDelay = 1.25f;

    /// <summary>Turns of the dial, 0.36 s each, that loading pictures may take. The rest is loaded during play.</summary>
    private const int MostTurns = 12;

    /// <summary>The visible part of the overlay. The component's own object always stays active.</summary>
    public Node animContainer = null!;
    public Animator anim = null!;
    /// <summary>The scene being waited for.</summary>
    public string currentlyLoadingScene = "";

    private bool canPlayDoorOpenAnim;
    private bool animRunning;
    private int turns;

    /// <summary>The new scene becomes visible. Listeners are called once and must subscribe again for the next scene.</summary>
    public event Action? LevelLoadCompleted;

    /// <summary>Subscribes at once, because the first scene may be requested before the first frame.</summary>
    public override void Created()
    {
        Node.Persist();
        animContainer.Active = false;
        SceneSwitcher switcher = GameManager.Instance.sceneSwitcher;
        switcher.OnLoadStarted += OnSceneLoadDidStarted;
        switcher.OnLevelLoaded += OnSceneLoadDidFinished;
    }

    public override void Destroyed()
    {
        // Removed behind closed doors, it will not open them.
        World.Screen.IsCovered = false;
        if (GameManager.Instance?.sceneSwitcher is not { } switcher)
            return;
        switcher.OnLoadStarted -= OnSceneLoadDidStarted;
        switcher.OnLevelLoaded -= OnSceneLoadDidFinished;
    }

    public void OnSceneLoadDidStarted(string previousScene, string nextScene)
    {
        if (animRunning)
            return;
        currentlyLoadingScene = nextScene;
        canPlayDoorOpenAnim = false;
        animRunning = true;
        anim.Play("VB_Logo_Close_Anim");
        StartHints();
    }

    /// <summary>Lets the doors open, except for a mission: its level has yet to be built.</summary>
    public void OnSceneLoadDidFinished(string sceneName)
    {
        if (sceneName != SceneNames.Mission)
            OnSceneLoadDidFinishedMission(sceneName);
    }

    public void OnSceneLoadDidFinishedMission(string sceneName)
    {
        if (sceneName != currentlyLoadingScene)
            return;
        canPlayDoorOpenAnim = true;
        turns = 0;
        animRunning = false;
        // What the scene is built of lasts. During play the collector would halt the picture to find that out.
        GC.Collect();
    }

    public void OnLogoDoorCloseAnimCompleted()
    {
        World.Screen.IsCovered = true;
        anim.Play("VB_Logo_Rotate_Anim");
    }

    /// <summary>Called at the end of each turn of the dial.</summary>
    public void OnLogoRotateAnimDidCompleted()
    {
        if (canPlayDoorOpenAnim && (World.Screen.IsUpToDate || ++turns >= MostTurns))
            PlayLogoOpenDoorAnimation();
    }

    public void PlayLogoOpenDoorAnimation()
    {
        canPlayDoorOpenAnim = World.Screen.IsCovered = false;
        anim.Play("VB_Logo_Open_Anim");
        StopHints();
        GameManager manager = GameManager.Instance;
        manager.sceneSwitcher.IsChanging = false;
        manager.StartRoutine(manager.SetLoadingFlag(false, LoadingFlagDelay));
        Action? listeners = LevelLoadCompleted;
        LevelLoadCompleted = null;
        listeners?.Invoke();
    }

    public void OnLogoDoorOpenAnimDidCompleted() => GameManager.Instance.EnableSceneLoadAnim(false);
}
