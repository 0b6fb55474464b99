/*
 * Works the settings, the support form and the panel that links another computer through touches
 * and typed keys. The constructor opens the settings, so each test begins with them on the screen
 * and ready after 0.4 seconds. Results are read from the user's stored choices, from the handler's
 * fields and from the alert that is currently open. Typing goes to whichever field has the focus,
 * so the order of taps, tabs and enter keys matters, as do the waits between them.
 */
namespace Velbrand.Tests;

/// <summary>The settings, by touches alone.</summary>
public sealed class SettingsTests : IDisposable
{
    private readonly MainMenuStage menu = new();

    public SettingsTests()
    {
        menu.Menu.ShowSettingsPanel();
        menu.Pass(0.4f);
    }

    private UserInfo User => menu.Player.userInfo!;

    private Node Panel => menu.Menu.settingsPanel;

    private SettingsHandler Settings => Panel.Get<SettingsHandler>()!;

    /// <summary>
    /// Null when no alert is open, which the tests use to check that one has closed or never came.
    /// </summary>
    private AlertView? Alert => menu.Screens.alertController.CurrentAlert?.Get<AlertView>();

    public void Dispose() => menu.Dispose();

    /// <summary>Also for whoever double-clicks everything.</summary>
    [Fact]
    public void What_is_switched_off_stays_off()
    {
        // The parent is tapped because the icons for on and off take turns in being shown. Both
        // clicks hit the same switch, and if each counted, the music would be on again.
        menu.DoubleClick(Settings.musicOn.Parent);
        menu.DoubleClick(Settings.trajectroyIcon.Node.Parent);
        Assert.Equal((false, true, false), (User.musicOn, User.soundOn, User.trajectroyReversed));
        menu.Back();
        menu.Menu.ShowSettingsPanel();
        menu.Pass(0.4f);
        Assert.Equal((true, true), (Settings.musicOff.IsShown, Settings.soundOn.IsShown));
        Assert.Equal(Settings.dragUpTrajectoryIcon, Settings.trajectroyIcon.Sprite);
        // Reads the file again, so the choices must have been saved and not only changed in
        // memory.
        Assert.Equal((false, false), (UserInfo.LoadFromFile().musicOn, UserInfo.LoadFromFile().trajectroyReversed));
    }

    [Fact]
    public void Whoever_turns_the_sounds_on_hears_so()
    {
        // Gives the world the real sound files, without which there would be nothing to play.
        menu.World.Clips = new(ContentFolder.Find());
        menu.Tap(Settings.soundOn.Parent);
        // The pause keeps the two taps from being taken for a double click, of which only one
        // counts.
        menu.Pass(1);
        menu.Tap(Settings.soundOn.Parent);
        Assert.True(User.soundOn);
        Assert.True(AudioSources.Instance.uiAudio[0] is { IsPlaying: true, Mute: false, Volume: > 0 });
    }

    /// <summary>This build follows the device and hides the way to the list.</summary>
    [Theory]
    [InlineData(4, "de", true)]
    [InlineData(10, "ja", true)]
    [InlineData(4, "en", false)]
    public void A_language_is_taken_once_the_player_has_confirmed_it(int row, string expected, bool confirms)
    {
        User.currentLanguage = "en";
        Settings.enableLanguagePanel();
        menu.Pass(0.4f);
        menu.Tap(Settings.languagepanel!.Find($"stage/languagepanel/language{row}"));
        // The right button accepts and the left one declines. Row 4 is used both ways: accepted it
        // gives "de", declined the language stays "en".
        menu.Tap((confirms ? Alert!.rightButtonText : Alert!.leftButtonText).Node);
        Assert.Equal(expected, User.currentLanguage);
    }

    [Fact]
    public void Support_is_offered_only_where_a_message_can_arrive()
    {
        Assert.False(Settings.supportButton!.IsShown);
        GameConstants.SUPPORT_MAIL = "help@velbrand.example";
        menu.Back();
        menu.Menu.ShowSettingsPanel();
        menu.Pass(0.1f);
        // Put back before the assertion, because the value is static and a failing assertion would
        // otherwise leave it changed for other tests.
        GameConstants.SUPPORT_MAIL = "";
        Assert.True(Settings.supportButton.IsShown);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(0.17f, false)]
    [InlineData(-0.17f, false)]
    public void Only_a_tap_on_its_text_asks_whether_to_delete_the_account(float screensAside, bool isAsked)
    {
        // Shifts the touch sideways by a part of the screen's width: on a screen 1000 wide, 0.17
        // means 170 to either side of the middle of the text.
        Vector2 place = Panel.Find("stage/sheet/delete")!.Area!.ScreenMiddle + Vector2.UnitX * screensAside * menu.World.Screen.Size.X;
        menu.World.Touches.Down(1, place);
        menu.World.Touches.Up(1, place);
        menu.Pass(0.1f);
        Assert.Equal(isAsked, Alert is not null);
    }

    [Fact]
    public void A_message_to_support_needs_an_address()
    {
        menu.Screens.CreateScreen("SupportPanel", popPreviousScreen: false);
        menu.Pass(0.4f);
        SettingsHandler form = Settings;
        Write(form.email!, "nobody");
        // Tapping another field ends the writing in the first one, and that is when the address is
        // checked. A bad one is wiped from the field and never reaches emailID.
        menu.Tap(form.subject!.Node);
        Assert.Equal(("", ""), (form.emailID, form.email!.Text));
        menu.Tap(Alert!.rightButtonText.Node);
        Write(form.email!, "a@b.example");
        Write(form.subject!, "My hat is gone");
        // The same rule serves the subject: it is taken over only when the focus leaves its field.
        menu.Tap(form.email!.Node);
        Assert.Equal(("a@b.example", "My hat is gone", null), (form.emailID, form.subjectString, Alert));
    }

    [Theory]
    [InlineData("nobody", false)]
    [InlineData("me@some.org", true)]
    public void The_key_that_ends_the_writing_does_not_close_an_alert(string address, bool isThereBefore)
    {
        menu.Screens.CreateScreen("SupportPanel", popPreviousScreen: false);
        menu.Pass(0.4f);
        Write(Settings.email!, address);
        // A valid address raises no alert of its own, so this case opens one beforehand. With
        // "nobody" the alert comes from the enter key itself.
        if (isThereBefore)
            menu.Screens.alertController.Tell("alert", "storeFull");
        menu.Pass(0.1f);
        menu.World.Interface.Type('\r');
        // One stroke of enter arrives both as a typed character and as a key. The character ends
        // the writing, and the key that follows at once must not close the alert. Half a second
        // later a new stroke does.
        PressEnter();
        Assert.NotNull(Alert);
        menu.Pass(0.5f);
        PressEnter();
        Assert.Null(Alert);
    }

    /// <summary>He would write behind the alert, and each enter key would begin a new line there instead of closing it.</summary>
    [Fact]
    public void The_tab_key_leads_to_no_field_behind_an_alert()
    {
        menu.Screens.CreateScreen("SupportPanel", popPreviousScreen: false);
        menu.Pass(0.4f);
        // The tab leaves the address, which is refused and raises the alert. Neither "My" nor the
        // tab and "hat" typed later may reach the subject behind it.
        Write(Settings.email!, "nobody\tMy");
        Assert.NotNull(Alert);
        menu.Pass(0.6f);
        Write("\that");
        Assert.Equal("", Settings.subject!.Text);
        PressEnter();
        Assert.Null(Alert);
        // With the alert gone the tabs move the focus again, and what follows them arrives in the
        // subject.
        Write("\t\tMy hat");
        Assert.Equal("My hat", Settings.subject.Text);
    }

    [Fact]
    public void Enter_connects_another_computer_once_there_is_a_code()
    {
        Settings.LinkDeviceButtonClick();
        menu.Pass(0.4f);
        LinkPanel panel = menu.World.FindFirst<LinkPanel>()!;
        Confirm(panel.owner, "Anna");
        Assert.Null(Alert);
        Confirm(panel.code, "short");
        Assert.NotNull(Alert);

        // Ends each entry as the keyboard would, with the character and the key. The owner's name
        // passes without an alert, while the code "short" raises one.
        void Confirm(InputField field, string text)
        {
            Write(field, text);
            menu.Pass(0.1f);
            menu.World.Interface.Type('\r');
            PressEnter();
        }
    }

    /// <summary>
    /// Time passes after both the press and the release, so that a frame sees each of them and the
    /// next call counts as a new stroke.
    /// </summary>
    private void PressEnter()
    {
        menu.World.Keys.Press(Key.Enter);
        menu.Pass(0.1f);
        menu.World.Keys.Release(Key.Enter);
        menu.Pass(0.1f);
    }

    private void Write(InputField field, string text)
    {
        menu.Tap(field.Node);
        Write(text);
    }

    /// <summary>
    /// Taps nothing first, so the letters go to the field that has the focus, or to none while an
    /// alert holds it back.
    /// </summary>
    private void Write(string text)
    {
        foreach (char letter in text)
            menu.World.Interface.Type(letter);
    }
}
