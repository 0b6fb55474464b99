/*
 * Sends letters through the support form to a test server and controls when the answer comes.
 * Normally TestServer.Await is hooked to the frames. A test that needs a letter under way takes
 * the hook off, acts, and then lets the server catch up. The helpers open and fill the form, tap
 * its parts and read the alerts.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A player writes to the people behind the game.</summary>
[Collection(ServerTests.Name)]
public sealed class SupportPlayTests : PlayedProgram
{
    private readonly TestServer server = new();

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_double_click_sends_one_letter()
    {
        WriteLetter();
        // The answer takes longer than the second tap.
        game.Framed -= TestServer.Await;
        Tap("send");
        Tap("send");
        TestServer.Await();
        game.Until(() => menu.Offers("right/button"), 5, "reads that it has arrived");
        // Single fails on none as well as on two, so both a lost letter and a doubled one are
        // noticed.
        Assert.Contains("My hat is gone", Assert.Single(server.Letters));
    }

    [Fact]
    public void Who_adds_something_while_his_letter_is_under_way_sends_that_too()
    {
        WriteLetter();
        game.Framed -= TestServer.Await;
        // Keeps the first letter under way while the text grows. The second tap therefore comes
        // before any answer, and only then is the server mended and awaited again.
        server.Break("send", Fault.Late);
        Tap("send");
        Tap("subject");
        Write(", and my cane");
        Tap("send");
        server.Mend();
        game.Framed += TestServer.Await;
        // Looks through all letters, because the first one may have arrived without the addition.
        game.Until(() => server.Letters.Exists(static letter => letter.Contains("and my cane")), 5, "has sent the rest");
    }

    [Fact]
    public void Who_sends_half_a_letter_hears_what_is_missing()
    {
        OpenForm();
        // Three attempts, each stopped by one alert: no address, then "fox", which is no address,
        // then a proper address with no message. Each alert has to be closed before the next tap.
        Tap("send");
        Read("enterEmailId");
        Tap("email");
        Write("fox");
        Tap("send");
        Read("enterEmailId");
        Tap("email");
        Write("fox@mail.example");
        Tap("send");
        Read("enterMessage");
        Assert.Empty(server.Letters);
    }

    [Fact]
    public void An_answer_that_comes_during_a_mission_is_read_after_it()
    {
        WriteLetter();
        game.Framed -= TestServer.Await;
        server.Break("send", Fault.Late);
        Tap("send");
        menu.Press("back");
        menu.Press("back");
        menu.Press("tapToPlay");
        menu.Press("startButton");
        WaitForMission();
        // The answer must fall into the running mission, not into the loading before it.
        game.Until(static () => !GameManager.Instance.IsLoading, 5, "waits for the doors");
        server.Mend();
        TestServer.Await();
        game.Wait(1);
        // The answer has had a second to show itself and must stay back. The alert is expected
        // only once the menu has loaded again.
        Assert.Null(GameManager.Instance.uiManager.alertController.CurrentAlert);

        GameManager.Instance.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, LoadTime.Usual);
        game.Until(() => menu.Offers("right/button"), 20, "reads that it has arrived");
    }

    private void WriteLetter()
    {
        OpenForm();
        Tap("email");
        Write("fox@mail.example");
        Tap("subject");
        Write("My hat is gone");
    }

    private void OpenForm()
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("settings");
        menu.Press("support");
        game.Wait(0.5f);
    }

    /// <summary>One alert, which closes.</summary>
    private void Read(string key)
    {
        game.Until(static () => GameManager.Instance.uiManager.alertController.CurrentAlert is not null, 5, "is told something");
        // Compared through the key, so the test holds in whatever language the game runs.
        Assert.Equal(LocalizationManager.Instance.GetText(key), GameManager.Instance.uiManager.alertController.CurrentAlert?.Get<AlertView>()?.messageText.Text);
        menu.Press("right/button");
        game.Wait(0.5f);
        Assert.Null(GameManager.Instance.uiManager.alertController.CurrentAlert);
    }

    private void Tap(string name)
    {
        // The part is looked up beside the first input field, so the name must belong to something
        // under the same parent.
        new Hand(game, 1).Tap(game.World.FindFirst<InputField>()!.Node.Parent!.Find(name)!.Area!.ScreenMiddle);
        // Also sets the pace of a double click: the two taps on "send" lie about a tenth of a
        // second apart.
        game.Wait(0.1f);
    }
}
