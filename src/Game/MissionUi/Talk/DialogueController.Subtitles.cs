/*
 * Plays one entry of levelDialogues over a film in a single routine, halting the film while each
 * line stands.
 */
namespace Velbrand;

// The subtitles of cut-scenes. The cut-scene waits while there is something to read.
public sealed partial class DialogueController
{
    public Node? subtitlesDialogueBox;
    public Image? subtitlesSpeakerIcon;
    public Label? subtitlesTextBox;

    private Routine? subtitles;

    public void DisplayCutsceneSubtitles(int index, VideoPlayer videoPlayer)
    {
        // Comes before the index is checked, so an entry that does not exist still ends the
        // running subtitles.
        DismissSubtitles();
        if (index >= 0 && index < levelDialogues.Length && subtitlesDialogueBox is { } box)
            subtitles = StartRoutine(Subtitle(levelDialogues[index], videoPlayer, box));
    }

    public void DismissSubtitles()
    {
        subtitles?.Stop();
        subtitles = null;
        // A routine stopped in mid-line no longer hides the box itself.
        subtitlesDialogueBox?.Active = false;
    }

    private IEnumerator<Wait> Subtitle(DialogueLine[] lines, VideoPlayer film, Node box)
    {
        foreach (DialogueLine line in lines)
        {
            // Counted from the end of the previous line: two lines with After 1 and Seconds 2
            // appear at 1 and 4 seconds.
            if (line.After > 0)
                yield return line.After;
            if (subtitlesSpeakerIcon is not null)
                DialogueScript.ShowFace(subtitlesSpeakerIcon, line.Who);
            subtitlesTextBox?.Text = Invariant.Upper(LocalizationManager.Instance.GetText(line.Text));
            box.Active = true;
            film.Pause();
            yield return line.Seconds;
            box.Active = false;
            film.Resume();
        }
    }
}
