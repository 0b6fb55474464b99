/*
 * Follows the announcement of hard mode from its first popup in the main menu through the settings
 * to the panel where the difficulty is chosen. CheckAndShowHardModeUnlockPopup starts it, and
 * answering one step leads to the next, by tap, Enter or the back key. The waits between the steps
 * are needed because the next popup is not there at once. The outcome is read from
 * hardLevelSelected in the GameManager singleton and from what the menu shows.
 */
namespace Velbrand.Tests;

public sealed class HardModeTests : IDisposable
{
    /// <summary>
    /// L10 is open and rated in the first chapter; with this session the announcement appears.
    /// </summary>
    private readonly MainMenuStage stage = new(prepare: static session => session.episodeData[0].AllLevels
        .Add(new() { objectCode = "L10", levelUnlocked = true, levelRating = "B" }));

    private static GameManager Manager => GameManager.Instance;

    private MainMenu Menu => stage.Menu;

    private SettingsHandler Settings => Menu.settingsPanel.Get<SettingsHandler>()!;

    public void Dispose()
    {
        // This is static and outlives the stage, so a test's value has to be taken back here.
        GameConstants.ORRINWELL_URL = "";
        stage.Dispose();
    }

    [Fact]
    public void The_winner_is_led_to_the_switch_and_plays_hard_from_then_on()
    {
        Manager.CheckAndShowHardModeUnlockPopup();
        stage.Tap(Menu.HMInfoPopUp!.Find("okay"));
        stage.Pass(0.3f);
        // The switch stays locked until the popup in the settings has been answered.
        Assert.True(Settings.lockImage.Node.IsShown);
        stage.Tap(Menu.HMSettingsInfoPopUp!.Find("okay"));
        stage.Pass(0.4f);
        Assert.False(Settings.lockImage.Node.IsShown);
        Assert.Equal(Settings.hardEnableSprite, Settings.hardButton.Node.Get<Image>()!.Sprite);

        stage.Tap(Menu.settingsPanel.Find("stage/back"));
        stage.Pass(1.6f);
        stage.Tap(Menu.HMOkButton);
        Assert.False(Menu.HardModePopUp!.IsShown);
        Assert.True(Menu.HardText.IsShown);
        Assert.True(Manager.hardLevelSelected && stage.Player.gameSession!.HardModePlayed);
        // Now that HardModePlayed is set, the same call shows nothing.
        Manager.CheckAndShowHardModeUnlockPopup();
        Assert.False(Menu.ShowingHMUnlockPopup);
    }

    [Fact]
    public void The_switch_on_the_announcement_shows_the_mode_and_changes_it()
    {
        Manager.CheckAndShowHardModeUnlockPopup();
        stage.Tap(Menu.HMInfoPopUp!.Find("okay"));
        stage.Pass(0.3f);
        stage.Tap(Menu.HMSettingsInfoPopUp!.Find("okay"));
        stage.Pass(0.4f);
        // Easy is chosen before the last popup opens, so its panel has to take over that choice
        // and not simply show hard.
        stage.Tap(Settings.easyButton.Node);
        stage.Tap(Menu.settingsPanel.Find("stage/back"));
        stage.Pass(1.6f);
        Node normal = Menu.HMDifficultyPanel!.Find("normal")!, hard = Menu.HMDifficultyPanel.Find("hard")!;
        Assert.Equal(Settings.normalEnableSprite, normal.Get<Image>()!.Sprite);

        stage.Tap(hard);
        stage.Pass(0.1f);
        // The choice counts as soon as it is tapped, before the okay button.
        Assert.True(Manager.hardLevelSelected);
        Assert.Equal(Settings.hardEnableSprite, hard.Get<Image>()!.Sprite);
        stage.Tap(normal);
        stage.Tap(Menu.HMOkButton);
        Assert.False(Manager.hardLevelSelected);
    }

    [Fact]
    public void Enter_presses_each_of_its_buttons()
    {
        Manager.CheckAndShowHardModeUnlockPopup();
        stage.Pass(0.1f);
        stage.PressEnter();
        Assert.False(Menu.HMInfoPopUp!.IsShown);
        stage.Pass(0.3f);
        stage.PressEnter();
        Assert.False(Menu.HMSettingsInfoPopUp!.IsShown);
        stage.Pass(0.4f);
        stage.Back();
        stage.Pass(1.6f);
        stage.PressEnter();
        Assert.False(Menu.HardModePopUp!.IsShown);
    }

    [Fact]
    public void A_double_click_on_its_last_button_does_not_press_the_settings_below()
    {
        Manager.CheckAndShowHardModeUnlockPopup();
        stage.Pass(0.1f);
        // This button leads to the last popup without the one in the settings.
        stage.Tap(Menu.HMBackButton);
        stage.Pass(1.6f);
        // The settings lie open below, and the second click would reach them once the popup is
        // gone. An alert would betray that it did.
        stage.DoubleClick(Menu.HMOkButton);
        Assert.False(Menu.HardModePopUp!.IsShown);
        Assert.True(Menu.settingsPanel.IsShown);
        Assert.Null(stage.Screens.alertController.CurrentAlert);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_back_key_never_leaves_the_settings_locked(int tapsBefore)
    {
        GameConstants.ORRINWELL_URL = "http://localhost:9";
        Manager.CheckAndShowHardModeUnlockPopup();
        // The number says how far the player has gone before he turns to the back key: 0 is the
        // first popup, 3 the support button in the settings.
        if (tapsBefore > 0)
            stage.Tap(Menu.HMInfoPopUp!.Find("okay"));
        stage.Pass(0.3f);
        if (tapsBefore > 1)
            stage.Tap(Menu.HMSettingsInfoPopUp!.Find("okay"));
        if (tapsBefore > 2)
            stage.Tap(Settings.supportButton);
        // How many presses it takes depends on the step. The limit of four lets a stuck
        // announcement fail the check below instead of looping for ever.
        for (int i = 0; i < 4 && Menu.ShowingHMUnlockPopup; i++)
        {
            stage.Back();
            stage.Pass(1.6f);
        }
        Assert.False(Menu.ShowingHMUnlockPopup);
        // The way back may have closed the settings, and the switch can only be tried when they
        // are open.
        if (!Menu.settingsPanel.IsShown)
            Menu.ShowSettingsPanel();
        // Easy first and then hard, so that the value has to change at least once whatever it was
        // before.
        stage.Tap(Settings.easyButton.Node);
        Assert.False(Manager.hardLevelSelected);
        stage.Tap(Settings.hardButton.Node);
        Assert.True(Manager.hardLevelSelected);
    }
}
