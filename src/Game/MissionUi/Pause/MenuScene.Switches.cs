/*
 * Flips the player's music, sound, vibration and aiming settings and redraws their switches. The
 * first three go through Switch, which changes the user's record; the aiming direction is held by
 * the GameManager and saved on its own. Enabled also calls ShowSwitches and SetTrajectroyUI, so
 * the menu opens with the current state.
 */
namespace Velbrand;

// The settings that a player wants at hand in the pause menu.
public sealed partial class MenuScene
{
    public Node musicOn = null!, musicOff = null!, soundOn = null!, soundOff = null!, vibrationOn = null!, vibrationOff = null!;
    public Image trajectroyIcon = null!;
    public Sprite? dragUpTrajectoryIcon, dragDownTrajectoryIcon;

    public void OnClickedMusicMuteButton() => Switch(static user => user.musicOn = !user.musicOn);

    public void OnClickedSFXMuteButton() => Switch(static user => user.soundOn = !user.soundOn);

    public void OnClickedVibrateButton() => Switch(static user => user.vibrationOn = !user.vibrationOn);

    public void OnClickedTrajectoryButton()
    {
        Manager.IsTrajectoryControlReversed = !Manager.IsTrajectoryControlReversed;
        Manager.gameSessionHandler.SaveSettings();
        SetTrajectroyUI();
    }

    private void Switch(Action<UserInfo> change)
    {
        // Must come first: the switches are redrawn from the stored flags, not from this change.
        SettingsHandler.Change(change);
        ShowSwitches();
        SoundManager.Instance.UpdateAudioSettings();
    }

    private void ShowSwitches()
    {
        // Without a user the switches keep their last look.
        if (Manager.gameSessionHandler.userInfo is not { } user)
            return;
        SetMusicUI(user.musicOn);
        SetSoundUI(user.soundOn);
        (vibrationOn.Active, vibrationOff.Active) = (user.vibrationOn, !user.vibrationOn);
    }

    public void SetMusicUI(bool status) => (musicOn.Active, musicOff.Active) = (status, !status);

    public void SetSoundUI(bool status) => (soundOn.Active, soundOff.Active) = (status, !status);

    /// <summary>
    /// Reports the direction to analytics on each call, so opening the menu sends an event as well
    /// as a tap.
    /// </summary>
    public void SetTrajectroyUI()
    {
        bool isReversed = Manager.IsTrajectoryControlReversed;
        trajectroyIcon.Sprite = isReversed ? dragDownTrajectoryIcon : dragUpTrajectoryIcon;
        AnalyticsManager.FireAnalyticsEvent(isReversed ? "reverseTrajectorySelecetd" : "trajectorySelecetd", null);
    }
}
