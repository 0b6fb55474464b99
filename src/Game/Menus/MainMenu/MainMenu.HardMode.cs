namespace Velbrand;

// Announces the hard mode, once, when the campaign is won.
public sealed partial class MainMenu
{
    private static readonly Colour dark = Colour.Black;

    /// <summary>The announcement, with its own backdrop over the whole screen.</summary>
    public Node? HardModePopUp;
    public Node? HMDetailsPopUp, HMInfoPopUp, HMSettingsInfoPopUp, HMDifficultyPanel, HMOkButton, HMBackButton;

    /// <summary>The announcement has begun. Closing the settings leads back to it.</summary>
    public bool ShowingHMUnlockPopup;

    private Image? Backdrop => HardModePopUp?.Get<Image>();

    public void ShowHardModeDifficultPopUp()
    {
        ShowingHMUnlockPopup = true;
        HardModePopUp?.Active = true;
        HMOkButton?.Active = false;
    }

    public void OnClickedHardModeBackButton()
    {
        HMInfoPopUp?.Active = false;
        HMBackButton?.Active = false;
        Backdrop?.Colour = Colour.Clear;
        ShowSettingsPanel();
        StartRoutine(AnimateHardModeUnlockPopUp());
    }

    public void OnClickedHardModeAlertOkButton()
    {
        HMInfoPopUp?.Active = false;
        HMBackButton?.Active = false;
        StartRoutine(LeadToSettings());
    }

    public void OnClickedHardModeSettingsInfoPopUpOkButton()
    {
        HMSettingsInfoPopUp?.Active = false;
        HardModePopUp?.Active = false;
        if (settingsPanel.Get<SettingsHandler>() is { } settings)
            StartRoutine(settings.EnableHardModeButtonForPopUp());
    }

    public void OnClickedHardModePopupOkButton() => HMDetailsPopUp?.Active = false;

    public void AnimateHardModePopUp()
    {
        HardModePopUp?.Active = true;
        Backdrop?.Colour = Colour.Clear;
        StartRoutine(AnimateHardModeUnlockPopUp());
    }

    /// <summary>The switch on the announcement does the same as the one in the settings.</summary>
    public void OnClickedHardModeSwitch(bool isHard)
    {
        Manager.SetMode(isHard);
        Player.SaveSoon();
        ShowSwitch();
    }

    public void OnClickedCloseButtonForHardModePopUp()
    {
        HardModePopUp?.Active = false;
        ShowingHMUnlockPopup = false;
        Player.gameSession?.displayedHMPopUp = true;
        Player.SaveSoon();
        settingsPanel.Get<SettingsHandler>()?.ShowDifficulty();
        Node.GetBelow<CarouselScroll>()?.ResetToStart();
    }

    /// <summary>Called by the back key during the announcement. It always leads on, or the settings would stay locked.</summary>
    internal void GoBackInAnnouncement()
    {
        if (HMInfoPopUp is { IsShown: true })
            OnClickedHardModeBackButton();
        else if (HMSettingsInfoPopUp is { IsShown: true })
            OnClickedHardModeSettingsInfoPopUpOkButton();
        else if (HMOkButton is { IsShown: true })
            OnClickedCloseButtonForHardModePopUp();
        else if (HardModePopUp is { IsShown: false })
        {
            // A page of the settings may be open.
            if (settingsPanel.IsShown)
                AnimateHardModePopUp();
            Manager.uiManager.BackClick();
        }
    }

    private IEnumerator<Wait> AnimateHardModeUnlockPopUp()
    {
        yield return 0.2f;
        HardModePopUp?.Active = true;
        HMDetailsPopUp?.Active = true;
        Backdrop?.Colour = dark;
        yield return 0.2f;
        HMDifficultyPanel?.Active = true;
        // Its animation throws the switch to hard. The player may have chosen normal in the settings.
        if (!Manager.hardLevelSelected)
            ShowSwitch();
        yield return 0.9f;
        HMOkButton?.Active = true;
    }

    private void ShowSwitch() => HMDifficultyPanel?.Get<Animator>()?.Play(Manager.hardLevelSelected ? "Hard" : "Normal");

    private IEnumerator<Wait> LeadToSettings()
    {
        yield return 0.2f;
        Backdrop?.Colour = Colour.Clear;
        ShowSettingsPanel();
        HMSettingsInfoPopUp?.Active = true;
    }
}
