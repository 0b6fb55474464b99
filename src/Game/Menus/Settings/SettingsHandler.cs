/*
 * Shows the player's stored settings and writes his choices back. Enabled copies the switches from
 * the user record into fields and redraws the page section by section. A tap on music, sound or
 * vibration flips its field, hands the new value to Change, which stores it, and then redraws the
 * icons. Aiming and difficulty go through the game manager instead and are saved separately.
 */
namespace Velbrand;

/// <summary>The settings: sounds, vibration, aiming, difficulty, language, and the player's account.</summary>
public sealed partial class SettingsHandler : Component
{
    /// <summary>
    /// Copies of the record's switches, taken in Enabled. The buttons flip these and not the
    /// record, so they must match it before a tap.
    /// </summary>
    public bool isMusicOn, isSoundOn, isVibrationOn;
    public Node musicOn = null!, musicOff = null!, soundOn = null!, soundOff = null!, vibrateOn = null!, vibrateOff = null!;

    public Image trajectroyIcon = null!;
    public Sprite? dragUpTrajectoryIcon, dragDownTrajectoryIcon;

    public Button hardButton = null!, easyButton = null!;

    /// <summary>The padlock on the hard button until the campaign is won.</summary>
    public Image lockImage = null!;
    public Sprite? normalEnableSprite, normalDisableSprite, hardEnableSprite, hardDisableSprite;
    public Colour chosenText, otherText;
    public Label? cheatStatus;

    private static GameManager Manager => GameManager.Instance;

    private static GameSessionHandler Player => Manager.gameSessionHandler;

    /// <summary>
    /// Null if no main menu is found; the checks on the unlock popup then count it as not showing.
    /// </summary>
    private MainMenu? Menu => Node.GetAbove<MainMenu>() ?? World.FindFirst<MainMenu>();

    public override void Enabled()
    {
        // Without a user record the page stays as it was, and no event is sent.
        if (Player?.userInfo is not { } user)
            return;
        (isMusicOn, isSoundOn, isVibrationOn) = (user.musicOn, user.soundOn, user.vibrationOn);
        ShowSwitches();
        ShowTrajectory();
        ShowDifficulty();
        ShowLanguage();
        linkButton?.Active = OWApiHandler.HasServer;
        // Hidden only if there is neither a server nor a mail address.
        supportButton?.Active = OWApiHandler.HasServer || GameConstants.SUPPORT_MAIL.Length > 0;
        ShowUsageData();
        cheatStatus?.Text = LocalizationManager.Instance.Translate(user.cheatStatus ? "ON" : "OFF");
        AnalyticsManager.FireAnalyticsEvent("settings_button", null);
    }

    public void MusicBtnCkick()
    {
        isMusicOn = !isMusicOn;
        Change(user => user.musicOn = isMusicOn);
        ApplySounds();
    }

    public void SoundButtonClick()
    {
        isSoundOn = !isSoundOn;
        Change(user => user.soundOn = isSoundOn);
        ApplySounds();
    }

    public void VibrateBtnCkick()
    {
        isVibrationOn = !isVibrationOn;
        Change(user => user.vibrationOn = isVibrationOn);
        ShowSwitches();
    }

    public void TrajectroyButtonClick()
    {
        Manager.IsTrajectoryControlReversed = !Manager.IsTrajectoryControlReversed;
        Player.SaveSettings();
        ShowTrajectory();
    }

    /// <summary>
    /// True means hard. The tabs are drawn from the argument, since ShowDifficulty would show easy
    /// as chosen while the unlock popup is up.
    /// </summary>
    public void OnDifficultModeClick(bool status)
    {
        ShowChosen(status);
        if (status)
            lockImage.Node.Active = false;
        Manager.SetMode(status);
        Player.SaveSoon();
    }

    /// <summary>The padlock says what is missing.</summary>
    public void TellHardLocked()
    {
        if (Menu is not { ShowingHMUnlockPopup: true })
            Alerts.Tell("locked", "lockedHard");
    }

    public IEnumerator<Wait> EnableHardModeButtonForPopUp()
    {
        // The button is enabled by hand after this wait, because ShowDifficulty keeps it locked
        // during the popup.
        yield return 0.3f;
        hardButton.Interactable = true;
        OnDifficultModeClick(true);
    }

    /// <summary>The developers' switch: the hero cannot die, and never runs out of ammunition.</summary>
    public void ChangeCheatStatus()
    {
        Change(static user => user.cheatStatus = !user.cheatStatus);
        cheatStatus?.Text = LocalizationManager.Instance.Translate(Player.userInfo?.cheatStatus == true ? "ON" : "OFF");
    }

    private void ApplySounds()
    {
        ShowSwitches();
        SoundManager.Instance.UpdateAudioSettings();
    }

    private void ShowSwitches()
    {
        Switch(musicOn, musicOff, isMusicOn);
        Switch(soundOn, soundOff, isSoundOn);
        Switch(vibrateOn, vibrateOff, isVibrationOn);

        static void Switch(Node on, Node off, bool isOn) => (on.Active, off.Active) = (isOn, !isOn);
    }

    private void ShowTrajectory()
    {
        bool isReversed = Manager.IsTrajectoryControlReversed;
        trajectroyIcon.Sprite = isReversed ? dragDownTrajectoryIcon : dragUpTrajectoryIcon;
        // Sent with each redraw, so opening the page reports the current direction too, not just a
        // tap.
        AnalyticsManager.FireAnalyticsEvent(isReversed ? "reverseTrajectorySelecetd" : "trajectorySelecetd", null);
    }

    internal void ShowDifficulty()
    {
        // While the popup announces hard mode, the page still looks locked: even with the campaign
        // won and hard selected, the padlock shows and easy appears chosen.
        bool isAnnounced = Menu is { ShowingHMUnlockPopup: true };
        hardButton.Interactable = CampaignLevels.IsCampaignWon && !isAnnounced;
        lockImage.Node.Active = !hardButton.Interactable;
        ShowChosen(Manager.hardLevelSelected && !isAnnounced);
    }

    private void ShowChosen(bool isHard)
    {
        Show(hardButton, isHard, isHard ? hardEnableSprite : hardDisableSprite);
        Show(easyButton, !isHard, isHard ? normalDisableSprite : normalEnableSprite);

        void Show(Button tab, bool isChosen, Sprite? look)
        {
            tab.Node.Get<Image>()?.Sprite = look;
            tab.Node.GetBelow<Label>()?.Colour = isChosen ? chosenText : otherText;
        }
    }

    /// <summary>The player's record exists twice: beside the session, and inside it.</summary>
    internal static void Change(Action<UserInfo> change)
    {
        if (Player.userInfo is { } user)
            change(user);
        // Both references may point to one record. Without this check a flip such as the cheat
        // switch would run twice on it, false to true to false, and change nothing.
        if (Player.gameSession?.userInfo is { } saved && !ReferenceEquals(saved, Player.userInfo))
            change(saved);
        Player.SaveSettings();
    }
}
