namespace Velbrand;

// Replace by the real ones.
public sealed partial class DialogueController
{
    /// <summary>The hints about the controls are on the screen.</summary>
    public bool showingControls;

    /// <summary>The hero learns to climb past lasers.</summary>
    public bool laserLadderTutorialOn;

    public void ShowControlScreen(ControlScreen screen, Node? jumpHighlight) => Open.Seam();

    /// <param name="index">Entry of the chapter's script.</param>
    /// <param name="film">Held while a line stands.</param>
    public void DisplayCutsceneSubtitles(int index, VideoPlayer film) => Open.Seam();

    public void DismissSubtitles() => Open.Seam();
}
