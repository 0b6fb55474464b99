namespace Velbrand;

/// <summary>Opens screens, goes back from them, and holds the queue of alerts.</summary>
public sealed class UIManager
{
    public AlertController alertController = null!;
    public PanelSwitcher panelSwitcher = null!;

    /// <summary>Every opened screen is described here; the stack keeps copies.</summary>
    public ScreenTraceClass screen_cache = null!;

    public AlertController AlertControllerInstance => alertController;

    public void Init()
    {
        panelSwitcher = new();
        alertController = new();
        screen_cache = new();
    }

    /// <summary>Opens a screen. It is active when this returns, and its component can be fetched from it.</summary>
    /// <param name="path">The name of a child of the main canvas, "SupportPanel", or a template below "Prefabs/Panels/".</param>
    /// <param name="isFirst">Puts a new screen below the topmost ones.</param>
    /// <param name="identifier">Free text.</param>
    /// <param name="IsLoadFromResources">The path names a template.</param>
    /// <param name="popPreviousScreen">The screen takes the place of the one it is opened from; going back skips that one.</param>
    /// <param name="keepPreviousScreenAlive">The old screen stays visible below.</param>
    public Node? CreateScreen(string path, bool isFirst = true, string identifier = "", bool IsLoadFromResources = false,
        bool popPreviousScreen = true, bool keepPreviousScreenAlive = false)
    {
        screen_cache.Path = path;
        screen_cache.Identifier = identifier;
        screen_cache.IsLoadFromResources = IsLoadFromResources;
        screen_cache.Screen = null;
        return panelSwitcher.LoadScreen(screen_cache, isFirst, allowPush: true, EScreenAnimation.None, popPreviousScreen,
            keepPreviousScreenAlive, fromStack: false);
    }

    /// <summary>Opens a panel that exists already, over whatever is shown.</summary>
    public void OpenPanel(Node panel)
    {
        (screen_cache.Path, screen_cache.Identifier, screen_cache.IsLoadFromResources, screen_cache.Screen) = (panel.Name, "", false, panel);
        panelSwitcher.LoadScreen(screen_cache, isFirst: true, allowPush: true, EScreenAnimation.None, popPrevious: false, keepPreviousScreen: true,
            fromStack: false);
    }

    /// <summary>One step back: from a page to the one before it, or out of the screen.</summary>
    public void StepBack()
    {
        Node? screen = panelSwitcher.CurrentScreenObject;
        if (screen?.Get<UIBase>() is not { HasWayBack: false } && screen?.GetBelow<IPaged>()?.TurnBack() != true)
            BackClick();
    }

    public void BackClick() => panelSwitcher.GoToPreviousScreen(1);

    public void HomeClick() => panelSwitcher.GoToHomeScreen();
}
