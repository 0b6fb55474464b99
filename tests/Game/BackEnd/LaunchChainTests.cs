namespace Velbrand.Tests;

[Collection(ServerTests.Name)]
public sealed class LaunchChainTests : IDisposable
{
    private readonly StandInServer server = new();
    private readonly LaunchStage stage = new();

    private GameSessionHandler Player => stage.Player;

    public void Dispose()
    {
        stage.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_new_player_gets_a_name_the_master_data_and_a_place_for_his_session()
    {
        Launch();

        Assert.Equal(["latest-version", "login", "download"], server.Asked[..3]);
        Assert.Equal(("player 7&8", "Guest 7"), (Player.userInfo!.owUDID, Player.userInfo.profileName));
        Assert.Equal("player 7&8", Preferences.Player.Text("Username"));
        Assert.True(stage.Manager.owDataHolder.armoryInfo.Count > 0);
        stage.Until(() => server.Session is not null);

        // Nothing has changed, so nothing is fetched again.
        server.Asked.Clear();
        Launch();
        Assert.DoesNotContain("download", server.Asked);
        Assert.DoesNotContain("get-static-session", server.Asked);
    }

    [Fact]
    public void A_newer_session_of_the_server_replaces_the_one_here_once()
    {
        Launch();
        stage.Quit();
        var newer = new GameSession { level = 6, xp = 900, intel = 777, intelCap = 1000, badges = 3 };
        server.Session = StandInServer.Zip(("GameSession.json", ((JsonRecord)newer).ToString()),
            ("BaseSession1.json", "{\"baseID\": 1}"), ("InactiveBase1.json", "{\"baseID\": 1}"), ("Other.json", "{}"));
        server.Details.Put("level", "6");

        Launch();
        Assert.Equal((6, 777L), (Player.level, Player.intel));
        Assert.False(GameFiles.Persistent.Exists("ServerDB/Other.json"));

        Player.UpdateScore(0, 23, 0, 0, false);
        Launch();
        Assert.Equal(800, Player.intel);
    }

    [Theory]
    [InlineData("get-static-session")]
    [InlineData("download")]
    public void What_is_no_archive_changes_nothing_and_is_asked_for_again(string page)
    {
        Launch();
        Player.UpdateScore(0, 5, 0, 0, false);
        var intel = Player.intel;
        server.Details.Put("manuallyModified", "1").Put("version", "2");
        server.Broken.Add(page);

        stage.Launch();
        stage.Until(() => server.Asked.FindAll(asked => asked == page).Count > 2);
        Assert.False(stage.Manager.gameLaunched);
        Assert.Equal(intel, JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json")).Long("intel"));

        server.Details.Put("manuallyModified", "0");
        server.Broken.Clear();
        if (page == "download")
            stage.Until(() => stage.Manager.gameLaunched);
    }

    [Fact]
    public void Without_a_connection_the_player_may_play_with_what_he_has()
    {
        Launch();
        server.IsOnline = false;
        server.Broken.Add("latest-version");

        stage.Launch();
        InternetValidator.Instance.IsInternetAvailable = false;
        stage.Until(() => stage.Manager.owApiHandler is { offlineAlertShowing: true });
        stage.Manager.uiManager.alertController.RemoveAlert(isBackButton: true);
        stage.Until(() => stage.Manager.gameLaunched);

        Assert.True(stage.Manager.isOfflineMode);
        Player.SaveAndUploadSession(false, false);
        Assert.True(GameFiles.Persistent.Exists("Offline/GameSession.json"));
    }

    [Fact]
    public void The_server_forgets_the_player_before_the_device_does()
    {
        Launch();
        server.Broken.Add("delete");
        stage.Manager.ResetGame();
        stage.Until(() => server.Asked.Contains("delete"));
        stage.Pass(0.5f);
        Assert.True(GameFiles.Persistent.Exists("LocalDB/UserInfo.json"));

        server.Broken.Clear();
        stage.Until(() => server.Asked.FindAll(asked => asked == "login").Count == 2);
        Assert.Equal("player 7&8", server.Query["delete"]["username"]);
    }

    private void Launch()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }
}
