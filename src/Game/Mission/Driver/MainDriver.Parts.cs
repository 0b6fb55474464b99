namespace Velbrand;

// The parts of the mission's interface, and the names by which the rest of the game reaches them.
public sealed partial class MainDriver
{
    public Films films = null!;
    public Veil veil = null!;
    public Glasses glasses = null!;
    public ARTutorial aRTutorial = null!;

    // Films

    /// <summary>A film or a picture covers the game.</summary>
    public bool showingCutscene => films.IsOn || veil.IsPictureOn;

    public bool videoPreparing => films.videoPreparing;

    public string currentCutsceneCode => films.currentCutsceneCode;

    public Node skipButton => films.skipButton;

    public event Action<Node?>? CutSceneDismissed
    {
        add => films.CutSceneDismissed += value;
        remove => films.CutSceneDismissed -= value;
    }

    /// <param name="levelEndCutscene">The mission is won when it is over.</param>
    /// <param name="subtitlesIndex">Below 0: none.</param>
    public void ShowCutsceneVideo(string sceneCode, float delay, bool levelEndCutscene, int subtitlesIndex) =>
        films.Play(sceneCode, delay, levelEndCutscene, subtitlesIndex);

    public void PlayVideo(string sceneCode) => films.Play(sceneCode, 0, -1);

    public void SkipVideoAction() => films.OnMovieFinished();

    // Black screens and pictures

    public Image cutsceneImage => veil.cutsceneImage;

    public Image cutsceneBgFadeImage => veil.cutsceneBgFadeImage;

    public void ShowCutScene(string scenecode)
    {
        films.currentCutsceneCode = scenecode;
        veil.ShowPicture(scenecode);
    }

    /// <summary>The hero rides a lift: it gets dark, and light again.</summary>
    public void FadeInDarkBg() => veil.Darken(1);

    /// <summary>On stairs one still sees where he is going.</summary>
    internal void DimForStairs() => veil.Darken(0.75f);

    // Glasses

    public int ArModeHackLimit
    {
        get => glasses.ArModeHackLimit;
        set => glasses.ArModeHackLimit = value;
    }

    public int ArModeHackCount
    {
        get => glasses.ArModeHackCount;
        set => glasses.ArModeHackCount = value;
    }

    public bool inTransitionToArMode
    {
        get => glasses.inTransitionToArMode;
        set => glasses.inTransitionToArMode = value;
    }

    public Button arButton => glasses.arButton;

    public Label ArHackCountText => glasses.ArHackCountText;

    public bool CanHackInArMode() => glasses.ChargesLeft > 0;

    public int GetARAmmoCount() => glasses.ChargesLeft;

    /// <param name="count">Charges left.</param>
    public void SetARAmmoCount(int count) => glasses.UseCharges(ArModeHackLimit - count);

    /// <summary>A device has been hacked.</summary>
    public void UpdateArModeHackCount() => glasses.UseCharges(ArModeHackCount + 1);

    /// <summary>Gives charges back.</summary>
    public void ReduceArHackCount(int count) => glasses.UseCharges(Math.Max(0, ArModeHackCount - count));

    /// <summary>Shows a number other than the charges.</summary>
    public void UpdateArHackCount(int count) => ArHackCountText.Number = Math.Max(0, count);

    public void SetArButtonInteractable(bool status) => glasses.SetArButtonInteractable(status);

    public void OnARClicked() => glasses.OnARClicked();

    public void DisableARMode() => glasses.DisableARMode();

    public void EnableArButtonAfterHack() => glasses.EnableArButtonAfterHack();
}
