namespace Velbrand.Tests;

/// <summary>A player who goes from one computer to another with a name and a code.</summary>
[Collection(ServerTests.Name)]
public sealed class TwoMachinesTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly LaunchStage home = new() { HasMenu = true }, office = new() { HasMenu = true };

    public void Dispose()
    {
        home.Dispose();
        office.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Two_data_folders_share_one_player_by_name_and_code()
    {
        Begin(home);
        home.Player.UpdateScore(0, 500, 0, 3, true);
        long intel = home.Player.intel;
        Link(home, "Zuvek", "umbrella 7");
        home.Hand.Press("right/button");
        string id = home.Player.userInfo!.owUDID;
        home.Quit();

        Begin(office);
        Link(office, "zuvek ", "umbrella 7");
        // Asked before what is here is replaced.
        office.Hand.Press("left/button");
        Assert.NotEqual(intel, office.Player.intel);
        office.Hand.Press("connect");
        office.Hand.Press("right/button");
        office.Until(() => office.Manager.IsIdleInMenu && office.Player.intel == intel);
        Assert.Equal((id, 4), (office.Player.userInfo!.owUDID, office.Player.level));
        office.Player.UpdateScore(0, 11, 0, 0, true);
        office.Quit();

        // What he won there is at home the next day.
        home.Launch();
        home.Until(() => home.Manager.IsIdleInMenu);
        Assert.Equal(intel + 11, home.Player.intel);
    }

    [Theory]
    [InlineData("get-static-session")]
    [InlineData("latest-version")]
    [InlineData("login")]
    public void Whatever_fails_on_the_way_leaves_the_player_as_he_was(string page)
    {
        Begin(home);
        Link(home, "Zuvek", "umbrella 7");
        home.Hand.Press("right/button");
        home.Quit();

        Begin(office);
        office.Player.UpdateScore(0, 77, 0, 0, true);
        (string id, long intel) = (office.Player.userInfo!.owUDID, office.Player.intel);
        server.Break(page, Fault.ErrorPage);
        Link(office, page == "login" ? "Nobody" : "Zuvek", "umbrella 7");
        if (page == "get-static-session")
            office.Hand.Press("right/button");
        office.Until(() => office.Hand.Offers("right/button"));
        office.Hand.Press("right/button");
        Assert.Equal((id, "", intel), (office.Player.userInfo.owUDID, office.Player.userInfo.thirdPartyUDId, office.Player.intel));
        Assert.Equal(intel, JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json")).Long("intel"));
    }

    private static void Begin(LaunchStage machine)
    {
        machine.Launch();
        machine.Until(() => machine.Manager.gameLaunched);
        machine.Player.userInfo!.firstLaunch = false;
        machine.Launch();
        machine.Until(() => machine.Manager.IsIdleInMenu);
    }

    private static void Link(LaunchStage machine, string name, string code)
    {
        machine.Hand.Press("settings");
        machine.Hand.Press("link");
        machine.Until(() => machine.Hand.Offers("connect"));
        LinkPanel panel = machine.World.FindFirst<LinkPanel>()!;
        (panel.owner.Text, panel.code.Text) = (name, code);
        machine.Hand.Press("connect");
        machine.Until(() => machine.Hand.Offers("right/button"));
    }
}
