/*
 * Turns a tap on a level into the choice between normal and hard beside it. OnLevelClick pauses
 * further taps, sends the camera to the level through OnCameraZoomIn and, a moment later, lets
 * HandleLevelClick open the choice. The choice keeps a reference to this level, so that closing it
 * calls ZoomOutAnimation and the camera goes back.
 */
namespace Velbrand;

// The player chooses a level.
public sealed partial class Level
{
    private const string ChoiceScreen = "Map/DifficultySelectionScreen";
    private const float TapPause = 1.5f, ChoiceDelay = 0.3f, PulseDelay = 0.5f;

    /// <summary>How far beside the level the choice opens, in its own widths.</summary>
    private const float ChoiceDistance = 0.75f;

    public void OnLevelClick()
    {
        if (MainCanvas.MainCanvasInstance is not { canTapButton: true } canvas
            || (Manager.isPvpTutorialShowing && InternetValidator.Instance.IsInternetAvailable))
            return;
        // The raid button reads the same flag, so it pauses too. Leaving the map sets the flag
        // back as well, through GiveTouchesBack.
        canvas.canTapButton = false;
        Later(TapPause, EnableLvlButtonAction);
        if (isAnimationStarted)
            return;
        TapSound.Play();
        tutorialArrow?.Active = false;
        isAnimationStarted = true;
        OnCameraZoomIn?.Invoke(Node.Place);
        // The camera's move takes 0.25 s by default, so the choice opens just after it arrives.
        Later(ChoiceDelay, HandleLevelClick);
        Later(PulseDelay, PlayCurrentLevelAnimation);
    }

    public void EnableLvlButtonAction() => MainCanvas.MainCanvasInstance?.canTapButton = true;

    /// <summary>Opens the choice of the difficulty beside the level, while the map stays open.</summary>
    public void HandleLevelClick()
    {
        isAnimationStarted = false;
        // Set before the screen is made, because the choice later finds the brief by this code.
        Manager.currentLevelCode = levelCode;
        Manager.currentChapterIndex = levelNo;
        if (Manager.uiManager.CreateScreen(ChoiceScreen, IsLoadFromResources: true, keepPreviousScreenAlive: true) is not { } screen
            || screen.GetBelow<DifficultyLevelSelectionScreen>() is not { } choice)
            return;
        screen.Attach(Node.Parent?.Parent?.Parent);
        screen.Scale = Vector3.One;
        screen.Area!.Margin = 0;
        (choice.currentLevelRef, choice.levelModel) = (this, levelModel);
        // The panel takes over the level's anchors first, so that both anchored positions count
        // from the same point.
        Area panel = choice.Node.Area!, own = Node.Area!;
        (panel.AnchorMin, panel.AnchorMax) = (own.AnchorMin, own.AnchorMax);
        // A panel 400 wide moves 300: beside a level at X 100 it lands at 400, or at -200 on the
        // left.
        float way = ChoiceDistance * panel.Width;
        panel.AnchoredPosition = own.AnchoredPosition + new Vector2(displayAlertOnLeft ? -way : way, 0);
        if (displayAlertOnLeft)
            choice.FlipViewToDisplayOnLeftSide();
    }

    /// <summary>Raises the reached level to the highest one in the saved session.</summary>
    public void GetLockedLevelNumber() => Manager.gameSessionHandler.CurrentCampaignLevel = Math.Max(Reached,
        Manager.gameSessionHandler.gameSession?.episodeData.FirstOrDefault()?.AllLevels
            .Max(static level => CampaignLevels.NumberOf(level.objectCode)) ?? 0);

    public void addDefaultArmoriesInSelected(string objectCode)
    {
        // The player's own record of the weapon comes before the catalogue's; a code that neither
        // knows adds nothing.
        if ((Manager.gameSessionHandler.gameSession?.armoryData.GetArmory(objectCode) ?? Manager.owDataHolder.GetArmory(objectCode)) is { } weapon)
            Manager.gameSessionHandler.selectedArmories.Add(weapon);
    }
}
