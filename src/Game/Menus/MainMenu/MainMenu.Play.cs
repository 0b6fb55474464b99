namespace Velbrand;

// Starts a mission: from its last checkpoint, or with a brief.
public sealed partial class MainMenu
{
    public Area resumePopUp = null!;
    public Label RetryCountText = null!, waitingMode = null!;
    public Area? difficultyPanel;
    public Label? breifText;
    public Image? lockImage;
    public Sprite? buttonSelSprite, buttonUnSelSprite;

    /// <summary>The card that was tapped last; pop-ups lie on it.</summary>
    public Node? chapterTransform;

    public void ShowResumePopUp()
    {
        RetryCountText.Number = Player.gameSession!.LevelRetryCount;
        waitingMode.Text = WaitingMission.OtherMode;
        PutOnCard(resumePopUp);
    }

    public void HideResumePopup() => TakeOff(resumePopUp);

    /// <summary>Whether a pop-up lies on the card and replaces its start button.</summary>
    internal bool Covers(Node card) => resumePopUp.Node.Parent == card || difficultyPanel?.Node.Parent == card;

    private void RefreshTap() => chapterTransform?.Get<ChapterBehaviour>()?.ShowTap();

    public void OnResumeLevelClicked()
    {
        HideResumePopup();
        if (!WaitingMission.GoOn())
            CreateLevelBriefScreen();
    }

    /// <summary>The checkpoint stays until the new mission reaches its own: "Restart" is next to "Resume", and the brief leads back.</summary>
    public void OnRestartLevelClicked()
    {
        HideResumePopup();
        // The pop-up speaks of that mission, hard or not, whatever the menu is set to.
        Manager.hardLevelSelected = WaitingMission.IsHard;
        CreateLevelBriefScreen();
    }

    public void CreateLevelBriefScreen()
    {
        Manager.ReloadGameplayFromSavePoint = false;
        CampaignLevels.OpenBrief(Manager.owDataHolder.GetLevel(Manager.currentLevelCode == "L11" ? "L10" : Manager.currentLevelCode));
    }

    /// <summary>Asks on the card in the middle for the difficulty of its chapter.</summary>
    public void ChooseMode()
    {
        int chapter = 1 + (Node.GetBelow<CarouselScroll>()?.currentIndex ?? 0);
        if (Node.GetAllBelow<ChapterBehaviour>().FirstOrDefault(card => card.chapterIndex == chapter) is not { } card)
            return;
        if (card.isLocked)
        {
            card.TellLocked();
            return;
        }
        HideResumePopup();
        card.Choose();
        ShowLevelDifficultySelectionPopUp(DifficultyLevelSelectionScreen.IsHardOpen(card.Level));
    }

    /// <summary>The player reads the announcement of the hard mode, or a question on a card.</summary>
    internal bool HasPopUp => ShowingHMUnlockPopup || IsAsking;

    private bool IsAsking => resumePopUp.Node.IsShown || difficultyPanel is { Node.IsShown: true };

    /// <summary>Closes the pop-ups on the cards. Returns false when there was none.</summary>
    internal bool ClosePopUps()
    {
        bool wasOpen = IsAsking;
        HideResumePopup();
        HideLevelDifficultySelectionPopUp();
        return wasOpen;
    }

    public void ShowLevelDifficultySelectionPopUp(bool enableLevelHardMode)
    {
        if (difficultyPanel is not { } panel)
            return;
        PutOnCard(panel);
        breifText?.Text = LocalizationManager.Instance.Translate(
            Manager.owDataHolder.GetLevel(Manager.currentLevelCode)?.objectDescription.Split('#')[0] ?? "");
        if (lockImage is not { } padlock)
            return;
        padlock.On = padlock.Node.Active = !enableLevelHardMode;
        padlock.Node.Parent?.Get<Button>()?.Interactable = enableLevelHardMode;
        padlock.Node.Parent?.Get<Image>()?.Sprite = enableLevelHardMode ? buttonSelSprite : buttonUnSelSprite;
    }

    public void HideLevelDifficultySelectionPopUp() => TakeOff(difficultyPanel);

    public void OnClikcedLevelDifficultyMode(bool easyMode)
    {
        HideLevelDifficultySelectionPopUp();
        Manager.hardLevelSelected = !easyMode;
        CreateLevelBriefScreen();
        WaitingMission.Offer();
    }

    private void PutOnCard(Area panel)
    {
        panel.Node.Attach(chapterTransform);
        panel.Node.MoveToEnd();
        panel.Node.Scale = Vector3.One;
        panel.Margin = 0;
        panel.Node.Active = true;
        RefreshTap();
    }

    /// <summary>Hides a pop-up and hangs it below the menu, so that it does not outlive the scene.</summary>
    private void TakeOff(Area? panel)
    {
        if (panel is null || !panel.Node.Active)
            return;
        panel.Node.Active = false;
        panel.Node.Attach(Node);
        RefreshTap();
    }
}
