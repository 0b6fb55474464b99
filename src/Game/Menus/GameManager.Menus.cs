namespace Velbrand;

public sealed partial class GameManager
{
    /// <summary>Screens and alerts; a new one begins with empty hands.</summary>
    public UIManager uiManager = MakeUiManager();

    internal static UIManager MakeUiManager()
    {
        var made = new UIManager();
        made.Init();
        return made;
    }
}
