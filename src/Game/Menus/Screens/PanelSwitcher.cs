namespace Velbrand;

/// <summary>
/// The stack of open screens, of which one is shown. Those that wait below the main canvas are hidden when they are left; those made
/// from a template are destroyed, unless going back leads to them again.
/// </summary>
public sealed class PanelSwitcher
{
    private const string Templates = "Prefabs/Panels/", PopUpTemplates = "Prefabs/UI/";

    /// <summary>The record of the current screen object.</summary>
    private ScreenTraceClass shown = new();

    /// <summary>Null as soon as it is destroyed.</summary>
    public Node? CurrentScreenObject
    {
        get => field is { Gone: false } ? field : null;
        private set;
    }

    public Stack<ScreenTraceClass> ScreenTraceStack = new();
    public ScreenTraceClass? CurrentScreenInfo = new();
    public ScreenTraceClass? PreviousScreenInfo = new();

    private Node? Parent => field is { Gone: false } ? field : field = MainCanvas.MainCanvasInstance?.Node;

    /// <summary>Leaves the current screen and shows another one; null: only leaves it.</summary>
    public Node? LoadScreen(ScreenTraceClass? newScreenInfo, bool isFirst, bool allowPush, EScreenAnimation animation, bool popPrevious,
        bool keepPreviousScreen, bool fromStack)
    {
        Node? next = newScreenInfo is null ? null : Find(newScreenInfo);
        if (newScreenInfo is not null && next is null && (fromStack || !CanMake(newScreenInfo)))
        {
            Log.Write($"there is no screen \"{newScreenInfo.Path}\"");
            return null;
        }

        PreviousScreenInfo = CurrentScreenInfo;
        CurrentScreenInfo = newScreenInfo;
        if (popPrevious && !keepPreviousScreen && ScreenTraceStack.Count > 0 && IsSamePath(PreviousScreenInfo, newScreenInfo))
            ScreenTraceStack.Pop();
        if (!keepPreviousScreen)
            Leave(next);
        CurrentScreenObject = null;
        if (newScreenInfo is null)
            return null;

        next ??= Make(newScreenInfo);
        next.Active = true;
        CurrentScreenObject = next;
        shown = new(newScreenInfo) { Screen = next };
        if (allowPush)
            ScreenTraceStack.Push(shown);
        next.Get<UIBase>()?.SetData(newScreenInfo.Data);
        return next;
    }

    /// <summary>Goes back one screen, whatever the number says.</summary>
    public Node? GoToPreviousScreen(int previousScreenNo)
    {
        if (ScreenTraceStack.Count > 0)
            ScreenTraceStack.Pop();
        if (CurrentScreenObject is not null)
        {
            if (CurrentScreenObject.Get<UIBase>() is { } screen)
                screen.BackButtonPress();
            else
                CurrentScreenObject.Active = false;
        }
        // Whatever was destroyed while it waited is no step back.
        while (ScreenTraceStack.TryPeek(out ScreenTraceClass? gone) && gone.Screen is not { Gone: false })
            ScreenTraceStack.Pop();
        if (!ScreenTraceStack.TryPeek(out ScreenTraceClass? previous))
            return LoadScreen(null, true, false, EScreenAnimation.Right, true, false, false);

        // The record stays on the stack, so nothing may take it away here.
        Node? back = LoadScreen(previous, true, false, EScreenAnimation.Right, popPrevious: false, false, fromStack: true);
        back?.Get<UIBase>()?.InitClass();
        return back;
    }

    /// <summary>Closes everything.</summary>
    public void GoToHomeScreen()
    {
        CurrentScreenObject?.Destroy();
        LeaveScene();
    }

    /// <summary>The scene changes. The current screen stays until the doors have closed over it, and goes with its scene.</summary>
    public void LeaveScene()
    {
        CurrentScreenObject = null;
        ScreenTraceStack.Clear();
    }

    /// <summary>Shows a template over everything, beside the stack.</summary>
    public Node? LoadPopup(string path, EScreenAnimation animation) => FromTemplate(PopUpTemplates + path, path);

    public void changeScreenState(ScreenTraceClass record) => (PreviousScreenInfo, CurrentScreenInfo) = (CurrentScreenInfo, record);

    public void ChangeCurrentScreenObject(Node? screen)
    {
        CurrentScreenObject?.Destroy();
        CurrentScreenObject = screen;
    }

    private void Leave(Node? next)
    {
        if (CurrentScreenObject is null || CurrentScreenObject == next)
            return;
        if (shown.IsLoadFromResources && !IsWaiting(CurrentScreenObject))
            CurrentScreenObject.Destroy();
        else
            CurrentScreenObject.Active = false;
    }

    private static bool IsSamePath(ScreenTraceClass? one, ScreenTraceClass? other) =>
        one is { Path.Length: > 0 } && other is not null && one.Path == other.Path;

    /// <summary>
    /// The only place that says which object a record means: the screen that it holds, or the one of that name that the scene has brought
    /// along. A screen made from a template may bear the same name, so no name ever leads to it, nor to anything inside a screen.
    /// </summary>
    private Node? Find(ScreenTraceClass record)
    {
        if (record.Screen is { Gone: false } || record.IsLoadFromResources)
            return record.Screen;
        foreach (Node child in Parent?.Children ?? [])
            if (child.Name == record.Path && !child.Gone && !IsMade(child))
                return child;
        return null;
    }

    /// <summary>Whether going back leads to the screen.</summary>
    internal bool IsWaiting(Node screen) => ScreenTraceStack.Any(record => record.Screen == screen);

    private bool IsMade(Node screen) => (shown.IsLoadFromResources && shown.Screen == screen)
        || ScreenTraceStack.Any(record => record.IsLoadFromResources && record.Screen == screen);

    private static bool CanMake(ScreenTraceClass record) =>
        record.IsLoadFromResources && World.Current.Resources.Load<Template>(Templates + record.Path) is not null;

    private Node Make(ScreenTraceClass record)
    {
        Node screen = FromTemplate(Templates + record.Path, record.Path)!;
        // The resource bar stays visible over every screen.
        if (MainCanvas.MainCanvasInstance?.hudView is { Gone: false } bar && bar.Parent == screen.Parent)
            screen.SiblingIndex = bar.SiblingIndex;
        return screen;
    }

    private Node? FromTemplate(string path, string name)
    {
        if (World.Current.Resources.Load<Template>(path) is not { } template)
        {
            Log.Write($"there is no template \"{path}\"");
            return null;
        }
        Node made = template.Build(parent: Parent);
        made.Name = NameOf(name);
        return made;
    }

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
}
