namespace Velbrand;

/// <summary>The root of a scene's interface: screens and alerts hang below it.</summary>
public sealed partial class MainCanvas : Component
{
    private const float OverlayDelay = 2;

    [ThreadStatic] private static MainCanvas? mainCanvasInstance;

    /// <summary>The main canvas of the current scene, or null.</summary>
    public static MainCanvas? MainCanvasInstance => mainCanvasInstance is { Gone: false } standing ? standing : null;

    /// <summary>The resource bar; screens are drawn below it.</summary>
    public Node? hudView;

    /// <summary>Keeps all taps from what lies behind it.</summary>
    public Node? blockingPanel;

    /// <summary>The map of the campaign, where the scene has one.</summary>
    public CampaignLevelsManager? campaignLevelsManager;

    /// <summary>False while a tap is being handled that allows no second one.</summary>
    public bool canTapButton = true;

    /// <summary>Kept clear of notches and rounded corners.</summary>
    public Area? safeAreaPanel;

    private readonly Holders holders = new("the touches");
    private Canvas canvas = null!;
    private EarlyTap? earlyTap;
    private bool isLoading;

    public override void Created()
    {
        mainCanvasInstance = this;
        canvas = Node.GetOrAdd<Canvas>();
        SetGraphicRaycastersActive(!GameManager.Instance.IsLoading);
    }

    public override void FirstFrame()
    {
        if (GameManager.Instance is not { } manager)
            return;
        manager.sceneLoadingPanel?.LevelLoadCompleted += LevelStart;
        manager.uiManager.alertController.EnterScene(World.Scenes.Active.Name == SceneNames.Mission);
    }

    public override void LateFrame()
    {
        if (earlyTap is null || GameManager.Instance.sceneLoadingPanel is not { animContainer.Active: false })
            return;
        earlyTap.Watch();
        if (isLoading || earlyTap.IsPressing)
            return;
        earlyTap.CarryOut();
        earlyTap = null;
    }

    public override void Destroyed()
    {
        if (ReferenceEquals(mainCanvasInstance, this))
            mainCanvasInstance = null;
        GameManager.Instance?.sceneLoadingPanel?.LevelLoadCompleted -= LevelStart;
        hudView = blockingPanel = null;
        campaignLevelsManager = null;
    }

    /// <summary>Enables or disables touches for the whole interface, such as while a scene loads.</summary>
    public void SetGraphicRaycastersActive(bool active)
    {
        isLoading = !active;
        Feel();
        if (isLoading)
            earlyTap = null;
    }

    /// <summary>The canvas ignores touches until the moving screen calls <see cref="LetTouchesGo"/>, also when it is left half-way.</summary>
    internal void TakeTouches(object screen)
    {
        holders.Take(screen);
        Feel();
    }

    internal void LetTouchesGo(object screen)
    {
        holders.LetGo(screen);
        Feel();
    }

    private void Feel() => canvas.Touchable = !isLoading && holders.AreNone;

    /// <summary>Draws the interface over everything again, shortly after a level has been loaded.</summary>
    public void LevelStart()
    {
        Later(OverlayDelay, SetRenderOverlay);
        // In a mission the world feels the same tap.
        earlyTap = World.Scenes.Active.Name == SceneNames.Mission ? null : new(canvas);
    }

    public void SetRenderOverlay() => canvas.Mode = CanvasMode.Overlay;

    /// <summary>Draws the loading overlay over the interface when a change of scene begins.</summary>
    public void SetRenderCamera()
    {
        CancelAllLater();
        canvas.Mode = CanvasMode.Camera;
    }
}
