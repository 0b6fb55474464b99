namespace Velbrand;

// The films of the story.
public sealed partial class MainDriver
{
    /// <summary>Shown before everything; a tap takes it away.</summary>
    public Image cutsceneImage = null!;
    public Image cutsceneBgFadeImage = null!;
    public Node skipButton = null!;

    /// <summary>The film that runs opens the mission.</summary>
    public bool levelStartCutscene;

    /// <summary>The film that runs ends the mission.</summary>
    public bool levelEndWithCutscene;
    public bool showingCutscene, videoPreparing;
    public string currentCutsceneCode = "";

    /// <summary>The server's second at which it began.</summary>
    public long cutScenePlayTime;

    /// <summary>A film is over; computers that started it go on.</summary>
    public event Action<Node?>? CutSceneDismissed;

    public void TriggerDialogueAfterCutscene() => CutSceneDismissed?.Invoke(null);
}

/// <summary>How a part of the story is told.</summary>
public enum CutsceneType
{
    Video = 0,
    Photo = 1,
}
