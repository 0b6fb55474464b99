namespace Velbrand.Tests;

/// <summary>With a server, a player who has won something finds himself among the others.</summary>
[Collection(ServerTests.Name)]
public sealed class RankingPlayTests : PlayedProgram
{
    private readonly TestServer server = new();

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_name_that_he_chose_stands_in_the_ranking()
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        Assert.False(menu.Sees("ranks"));
        // Until then others know him by the name that the server gave him, and he should too.
        game.Until(static () => Player.ProfileName.Length > 0, 30, "waits for the server's name");
        menu.Press("player/level");
        game.Until(() => menu.Read("playerNameTxt") == Invariant.Upper(Player.ProfileName), 5, "reads his name");
        menu.Press("pen");
        menu.Press("editButton");
        Write("Fox");
        menu.Press("okButton");
        game.Until(() => menu.Read("playerNameTxt") == "FOX", 10, "waits for the check of the name");
        game.Until(() => !menu.Sees("okButton"), 5, "sees the panel close");

        // As a mission leaves it.
        Player.gameSession!.leaderBoardScore = 1500;
        Player.SaveAndUploadSession(updateToServer: true, useCoroutine: true);
        // Each time the menu opens it asks for the ranking. On a busy machine the server keeps its old list for seconds.
        for (int visits = 0; visits < 40 && menu.Read("NameLbl") is null; visits++)
        {
            GameManager.Instance.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, 1);
            menu.Press("ranks");
            game.Wait(0.5f);
        }
        Assert.Equal(("1", "FOX", "1500"), (menu.Read("RankLbl"), menu.Read("NameLbl"), menu.Read("ScoreLbl")));

        // The menu asks again, but a rise that he has seen is no news.
        GameManager.Instance.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, 1);
        menu.Press("hideout");
        menu.Press("campaign");
        WaitForMenu();
        game.Wait(1);
        Assert.Equal((true, false), (menu.Sees("ranks"), menu.Sees("leaderBoardBadge")));
    }

    [Theory]
    [InlineData(true, "TL270")]
    [InlineData(false, "unableToConnect")]
    public void A_refused_name_says_why(bool isOnline, string reason)
    {
        StartProgram();
        game.Framed += TestServer.Await;
        LetHimHaveComeFar();
        WaitForMenu();
        menu.Press("player/level");
        menu.Press("pen");
        menu.Press("editButton");
        if (!isOnline)
            server.Break("json", Fault.ErrorPage);
        Write("Shit");
        menu.Press("okButton");
        game.Until(() => menu.Sees("crossMark"), 10, "waits for the check of the name");
        Assert.Equal(LocalizationManager.Instance.GetText(reason), menu.Read("namePlaceHolderText"));
    }
}
