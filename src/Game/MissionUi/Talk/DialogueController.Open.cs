namespace Velbrand;

// Replace by the real ones.
public sealed partial class DialogueController
{
    /// <summary>The hints about the controls are on the screen.</summary>
    public bool showingControls;

    public void ShowControlScreen(ControlScreen screen, Node? jumpHighlight) => Open.Seam();
}
