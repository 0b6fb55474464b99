/*
 * Lets a player write a name and leave, go on or change his mind before the server has answered.
 * TestServer.Await, hooked to the frames, takes in the answers. The tests unhook it and call Break
 * to hold an answer back, then call Mend and hook it again to let the answer in. They differ in
 * where the player is at that moment, and check that the right name counts or that he is told of a
 * refusal.
 */
namespace Velbrand.Tests;

/// <summary>A player chooses the name that others read, which the server checks.</summary>
[Collection(ServerTests.Name)]
public sealed class NamePlayTests : PlayedProgram
{
    /// <summary>
    /// C# runs field initialisers before the base constructor, so the server exists before anything
    /// of the program does.
    /// </summary>
    private readonly TestServer server = new();

    public override void Dispose()
    {
        // The game goes first, as it may still be talking to the server.
        base.Dispose();
        server.Dispose();
    }

    /// <param name="isWritten">The answer comes after the new name, not in the middle of it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_changes_his_mind_while_a_name_is_checked_gets_the_new_one(bool isWritten)
    {
        GoToName();
        // Unhooked before the name is written, or the answer could arrive before he changes his
        // mind.
        game.Framed -= TestServer.Await;
        server.Break("json", Fault.Late);
        Write("Anna");
        menu.Press("card/editButton");
        Write("Bel");
        // Here the answer about Anna arrives between "Bel" and "la", and must not disturb what he
        // is writing.
        if (!isWritten)
            Answer();
        Write("la");
        menu.Press("card/okButton");
        if (isWritten)
            Answer();
        game.Until(() => !menu.Offers("card/close"), 5, "leaves with his name");
        Assert.Equal("Bella", Player.gameSession!.GuestProfileName);

        // The server is mended before Await is hooked again, and the short wait gives the answer
        // frames in which to arrive.
        void Answer()
        {
            server.Mend();
            game.Framed += TestServer.Await;
            game.Wait(0.1f);
        }
    }

    [Fact]
    public void Who_leaves_with_a_name_that_nobody_can_check_hears_that_it_does_not_count()
    {
        GoToName();
        // Await stays hooked here: the answer is not late, the request fails.
        server.Break("json", Fault.Gone);
        Write("Anna");
        game.World.Touches.PressBack();
        game.Until(() => menu.Offers("right/button"), 5, "is told");
        Assert.Equal(LocalizationManager.Instance.GetText("unableToConnect"),
            GameManager.Instance.uiManager.alertController.CurrentAlert!.Get<AlertView>()!.alertMessage);
    }

    [Fact]
    public void Who_leaves_before_his_name_is_checked_reads_it_in_his_hideout_as_soon_as_it_counts()
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("hideout");
        game.Until(() => menu.Offers("editModeButton"), 20, "is in his hideout");
        menu.Press("editModeButton");
        game.Wait(0.5f);
        // Taken off only now, because the way to this page still needs the server's answers.
        game.Framed -= TestServer.Await;
        server.Break("json", Fault.Late);
        Write("Anna");
        game.World.Touches.PressBack();
        game.Wait(3);
        server.Mend();
        game.Framed += TestServer.Await;
        // Any visible label will do; the hideout writes the name in capitals.
        game.Until(() => game.World.FindAll<Label>().Exists(static label => label.Node.IsShown && label.Text == "ANNA"), 5, "reads his name");
    }

    [Theory]
    [InlineData("Anna")]
    [InlineData("Shit")]
    public void Who_has_gone_on_before_his_name_is_checked_has_it_or_hears_that_it_does_not_count(string name)
    {
        GoOnWithout(name);
        server.Mend();
        game.Framed += TestServer.Await;
        // One name is allowed and has to appear; the other is refused, and he has to read why.
        if (name == "Anna")
            game.Until(() => game.World.FindAll<Label>().Exists(static label => label.Node.IsShown && label.Text == "ANNA"), 5, "reads his name");
        else
            game.Until(() => menu.Read("message") == LocalizationManager.Instance.GetText("TL270"), 5, "is told");
    }

    [Theory]
    [InlineData("Anna", true)]
    [InlineData("Shit", false)]
    public void Who_looks_at_the_page_again_before_his_name_is_checked_has_it_or_hears_that_it_does_not_count(string name, bool isAllowed)
    {
        GoToName();
        game.Framed -= TestServer.Await;
        server.Break("json", Fault.Late);
        Write(name);
        game.World.Touches.PressBack();
        game.Wait(0.5f);
        menu.Press("passport/pen");
        game.Wait(0.5f);
        game.World.Touches.PressBack();
        game.Wait(0.5f);
        server.Mend();
        game.Framed += TestServer.Await;
        game.Wait(1);
        // Both are compared at once: an allowed name is shown and brings no message, so null is
        // expected. A refused one is not shown and brings the text.
        Assert.Equal((isAllowed, isAllowed ? null : LocalizationManager.Instance.GetText("TL270")),
            (menu.Read("passport/playerNameTxt") == "ANNA", menu.Read("message")));
    }

    [Fact]
    public void Who_is_on_the_page_again_when_his_name_counts_reads_it_there()
    {
        GoToName();
        game.Framed -= TestServer.Await;
        server.Break("json", Fault.Late);
        Write("Anna");
        game.World.Touches.PressBack();
        game.Wait(0.5f);
        menu.Press("passport/pen");
        game.Wait(0.5f);
        server.Mend();
        game.Framed += TestServer.Await;
        game.Wait(1);
        // This page keeps the name as he wrote it, unlike the passport with its capitals.
        Assert.Equal("Anna", game.World.FindFirst<ProfileNameScreen>()!.namePlaceHolderText.Text);
    }

    [Fact]
    public void A_late_answer_about_his_first_name_does_not_bring_that_back()
    {
        GoOnWithout("Anna");
        // Lets the request for the second name through, while the answer about the first is still
        // held back.
        server.Break("json", Fault.None);
        menu.Press("editModeButton");
        game.Wait(0.5f);
        Write("Bella");
        game.World.Touches.PressBack();
        game.Until(static () =>
        {
            // Await is not hooked, so no frame waits for the server. The short sleep gives it real
            // time to answer while the game's own time runs on.
            Thread.Sleep(10);
            return Player.gameSession!.GuestProfileName == "Bella";
        }, 60, "has his second name");
        server.Mend();
        // Called once by hand, to take in the late answer about Anna; the wait after it lets any
        // effect on the name show.
        TestServer.Await();
        game.Wait(1);
        Assert.Equal("Bella", Player.gameSession!.GuestProfileName);
    }

    /// <summary>He chooses a name, and is in his hideout before it is checked.</summary>
    private void GoOnWithout(string name)
    {
        GoToName();
        game.Framed -= TestServer.Await;
        server.Break("json", Fault.Late);
        Write(name);
        game.World.Touches.PressBack();
        game.Wait(0.5f);
        game.World.Touches.PressBack();
        menu.Press("hideout");
        game.Until(() => menu.Offers("editModeButton"), 20, "is in his hideout");
    }

    /// <summary>
    /// Hooks Await before the menu is reached and leaves it hooked; tests that want a late answer
    /// take it off themselves.
    /// </summary>
    private void GoToName()
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("player/level");
        menu.Press("passport/pen");
        game.Wait(0.5f);
    }
}
