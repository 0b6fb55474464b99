namespace Velbrand.Tests;

[Collection(ServerTests.Name)]
public sealed class LaunchChainTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly LaunchStage stage = new();

    private GameSessionHandler Player => stage.Player;

    private string Id => Player.userInfo!.owUDID;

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
        Assert.Equal(server.Players.Find(Id)!.GuestName, Player.userInfo!.profileName);
        Assert.Equal(Id, Preferences.Player.Text("Username"));
        Assert.True(stage.Manager.owDataHolder.armoryInfo.Count > 0);
        stage.Until(() => server.Players.Find(Id)!.HasSession);

        // Nothing has changed, so nothing is fetched again.
        server.Forget();
        Launch();
        Assert.DoesNotContain("download", server.Asked);
        Assert.DoesNotContain("get-static-session", server.Asked);
    }

    [Fact]
    public void A_newer_session_of_the_server_replaces_the_one_here_once()
    {
        Launch();
        stage.Until(() => server.Players.Find(Id)!.HasSession);
        var player = server.Players.Find(Id)!;
        stage.Quit();
        var newer = new GameSession { level = 6, xp = 900, intel = 777, intelCap = 1000, badges = 3 };
        player.Level = 6;
        server.Players.KeepSession(player, TestServer.Zip(("GameSession.json", ((JsonRecord)newer).ToString()),
            ("BaseSession1.json", "{\"baseID\": 1}"), ("InactiveBase1.json", "{\"baseID\": 1}"), ("Other.json", "{}")));

        Launch();
        Assert.Equal((6, 777L), (Player.level, Player.intel));
        Assert.False(GameFiles.Persistent.Exists("ServerDB/Other.json"));

        Player.UpdateScore(0, 23, 0, 0, false);
        Launch();
        Assert.Equal(800, Player.intel);
    }

    [Theory]
    [InlineData("latest-version", Fault.NoAnswer)]
    [InlineData("latest-version", Fault.ErrorPage)]
    [InlineData("login", Fault.Gone)]
    [InlineData("download", Fault.DamagedArchive)]
    [InlineData("download", Fault.ClimbingArchive)]
    [InlineData("download", Fault.Gone)]
    public void A_first_launch_gets_over_every_fault_of_the_server(string page, Fault fault)
    {
        server.Faults[page] = fault;
        stage.Launch();
        stage.Until(() => server.Asked.Count(asked => asked == page) > 1);
        Assert.False(stage.Manager.gameLaunched);
        Assert.False(GameFiles.Persistent.Exists("escaped.txt"));

        server.Faults.Clear();
        stage.Until(() => stage.Manager.gameLaunched);
        Assert.NotNull(server.Players.Find(Id));
    }

    [Theory]
    [InlineData(Fault.ErrorPage)]
    [InlineData(Fault.DamagedArchive)]
    [InlineData(Fault.ClimbingArchive)]
    public void A_session_that_arrives_damaged_changes_nothing(Fault fault)
    {
        Launch();
        stage.Until(() => server.Players.Find(Id)!.HasSession);
        Player.UpdateScore(0, 5, 0, 0, false);
        var (id, intel) = (Id, Player.intel);
        stage.Quit();
        var player = server.Players.Find(id)!;
        player.ManuallyModified = 1;
        server.Players.KeepSession(player, server.Players.ReadSession(player)!);
        server.Faults["get-static-session"] = fault;

        stage.Launch();
        stage.Until(() => server.Asked.Count(asked => asked == "get-static-session") > 1);
        Assert.Equal(intel, JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json")).Long("intel"));
    }

    [Fact]
    public void Without_a_connection_the_player_may_play_with_what_he_has()
    {
        Launch();
        server.IsOnline = false;
        server.Faults["latest-version"] = Fault.Gone;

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
        var first = Id;
        server.Faults["delete"] = Fault.ErrorPage;
        stage.Manager.ResetGame();
        stage.Until(() => server.Asked.Contains("delete"));
        stage.Pass(0.5f);
        Assert.True(GameFiles.Persistent.Exists("LocalDB/UserInfo.json"));

        server.Faults.Clear();
        stage.Until(() => server.Asked.Count(asked => asked == "login") == 2);
        Assert.Null(server.Players.Find(first));
    }

    [Theory]
    [InlineData("../../etc")]
    [InlineData("")]
    [InlineData("0123456789abcdef0123456789abcdeF")]
    public void Only_ids_of_its_own_form_reach_the_servers_folder(string id)
    {
        Assert.Null(server.Players.Find(id));
        server.Players.Remove(id);
    }

    private void Launch()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }
}
