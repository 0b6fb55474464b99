/*
 * Takes the game through its whole launch against a TestServer: version check, login, master data,
 * session, and then play or the main menu. A test usually launches once to get a player, quits or
 * spoils something on the disk or the server, and launches again to see what survived. The stage
 * holds the game and the server holds the players, and both last through all launches of one test.
 * Where the server fails, tests call the stage directly and press the alert's buttons, because the
 * Launch helper waits until the game has begun.
 */
namespace Velbrand.Tests;

[Collection(ServerTests.Name)]
public sealed class LaunchChainTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly LaunchStage stage = new();

    /// <summary>
    /// Read from the stage at each use, so after another launch it gives the player of that launch.
    /// Tests that need an id or a sum from before copy it first.
    /// </summary>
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

        // Only the first three requests are compared, because the session is uploaded some time
        // after them.
        Assert.Equal(["latest-version", "login", "download"], server.Asked[..3]);
        Assert.Equal(server.Players.Find(Id)!.GuestName, Player.userInfo!.profileName);
        Assert.Equal(Id, Preferences.Player.Text("Username"));
        Assert.True(stage.Manager.owDataHolder.armoryInfo.Count > 0);
        // The game counts as launched before the upload is through, so this has to be waited for.
        stage.Until(() => server.Players.Find(Id)!.HasSession);

        // Nothing has changed, so nothing is fetched again.
        server.Forget();
        Launch();
        Assert.DoesNotContain("download", server.Asked);
        Assert.DoesNotContain("get-static-session", server.Asked);
    }

    [Fact]
    public void Whoever_closes_his_first_launch_early_has_a_name_all_the_same()
    {
        Launch();
        string id = Id;
        stage.Until(() => server.Players.Find(id)!.HasSession);
        stage.Quit();
        // All that is left is what the server has noted at the login.
        server.Players.Remove(server.Players.Find(id)!);
        GameFiles.Persistent.DeleteFolder("");
        // The new record is tied to the device alone. With the folder emptied, the launch can get
        // the name only by way of the device's identifier.
        string name = server.Players.Add(Device.Identifier).GuestName;
        Launch();
        Assert.Equal(name, Player.ProfileName);
    }

    [Fact]
    public void A_newer_session_of_the_server_replaces_the_one_here_once()
    {
        Launch();
        stage.Until(() => server.Players.Find(Id)!.HasSession);
        string id = Id;
        stage.Quit();
        // The cap of 1000 leaves room for the 23 won below: 777 + 23 = 800.
        var newer = new GameSession { level = 6, xp = 900, intel = 777, intelCap = 1000, badges = 3 };
        server.Players.KeepSession(id, TestServer.Zip(("GameSession.json", ((JsonRecord)newer).ToString()),
            ("BaseSession1.json", "{\"baseID\": 1}"), ("InactiveBase1.json", "{\"baseID\": 1}"), ("Other.json", "{}")), 9, 1, player => player.Level = 6);

        Launch();
        Assert.Equal((6, 777L), (Player.level, Player.intel));
        // The archive carries a file that is no part of a session, and it must not be unpacked
        // with the rest.
        Assert.False(GameFiles.Persistent.Exists("ServerDB/Other.json"));

        Player.UpdateScore(0, 23, 0, 0, false);
        Launch();
        // Had the server's session been taken a second time, this would be 777 again.
        Assert.Equal(800, Player.intel);
    }

    [Fact]
    public void Progress_that_has_not_reached_the_server_stays_though_another_file_is_lost()
    {
        Launch();
        stage.Until(() => server.Players.Find(Id)!.HasSession);
        // With the upload broken, the 5 won next exist on this disk only, and the server's session
        // is the older one.
        server.Break("add-static-session", Fault.Gone);
        Player.UpdateScore(0, 5, 0, 0, false);
        long intel = Player.intel;
        stage.Quit();
        server.Mend();
        // One file of the set is missing now. Fetching the whole set from the server would fill
        // the gap but lose the 5, so the sum has to stay.
        GameFiles.Persistent.Delete("ServerDB/BaseSession1.json");

        Launch();
        Assert.Equal(intel, Player.intel);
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
        server.Break(page, fault);
        stage.Launch();
        // A second request for the same page shows that the game has met the fault and tries again
        // by itself.
        stage.Until(() => server.Asked.Count(asked => asked == page) > 1);
        Assert.False(stage.Manager.gameLaunched);
        // Matters for the climbing archive, whose entry would land outside its folder.
        Assert.False(GameFiles.Persistent.Exists("escaped.txt"));

        server.Mend();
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
        (string id, long intel) = (Id, Player.intel);
        stage.Quit();
        // The mark makes the next launch ask for the server's session. Without it an unchanged
        // session is not fetched, and the fault would never be met.
        server.Players.Change(id, player => player.ManuallyModified = 1);
        server.Break("get-static-session", fault);

        stage.Launch();
        stage.Until(() => server.Asked.Count(asked => asked == "get-static-session") > 1);
        // The launch is still trying at this point, so the file is read instead of the player in
        // memory. It must hold the sum from before.
        Assert.Equal(intel, JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json")).Long("intel"));
    }

    /// <summary>What is dead, and whether the player has played before.</summary>
    [Theory]
    [InlineData(false, Fault.Gone, false)]
    [InlineData(false, Fault.Gone, true)]
    [InlineData(true, Fault.ErrorPage, false)]
    [InlineData(true, Fault.NoAnswer, true)]
    public void Without_the_server_the_player_may_begin_with_what_he_has(bool answersProbe, Fault fault, bool hasPlayed)
    {
        if (hasPlayed)
            Launch();
        // The probe and the pages fail separately: the server may answer the probe and still send
        // error pages, and the player must get the same offer.
        server.IsOnline = answersProbe;
        server.Break("latest-version", fault);
        server.Break("login", fault);

        stage.Launch();
        // The title picture lies behind the alert and no finger passes it.
        stage.Until(() => stage.Hand.Offers("right/button"));
        stage.Hand.Press("right/button");
        stage.Until(() => stage.Manager.gameLaunched);

        Assert.True(stage.Manager.isOfflineMode);
        Assert.True(stage.Manager.owDataHolder.armoryInfo.Count > 0);
        // Offline progress goes into a folder of its own and so stays apart from the session that
        // the server knows.
        Player.SaveAndUploadSession(false, false);
        Assert.True(GameFiles.Persistent.Exists("Offline/GameSession.json"));
    }

    [Fact]
    public void Master_data_of_an_older_version_do_not_return_after_a_start_without_the_server()
    {
        Launch();
        // Both the user record and the master data are made to look as if version 0.9.0 had left
        // them, then written to the disk for the next launch to find.
        Player.userInfo!.gameVersion = stage.Manager.owDataHolder.masterValues!.supportedAppVersions = "0.9.0";
        UserInfo.SaveToFile(Player.userInfo);
        OWDataHolder.SaveToFile(stage.Manager.owDataHolder);
        server.Break("latest-version", Fault.Gone);
        // The second round starts from what the first one saved, so a wrong version mark written
        // offline would show itself there.
        for (int launch = 0; launch < 2; launch++)
        {
            stage.Launch();
            stage.Until(() => stage.Hand.Offers("right/button"));
            stage.Hand.Press("right/button");
            stage.Until(() => stage.Manager.gameLaunched);
            // As a find in a mission does.
            OWDataHolder.SaveToFile(stage.Manager.owDataHolder);
        }
        server.Mend();
        server.Forget();
        Launch();
        // The server's master data name no version. An empty text therefore means that its data
        // came in and that the old "0.9.0" is gone.
        Assert.Empty(stage.Manager.owDataHolder.masterValues!.supportedAppVersions);
        Assert.Contains("download", server.Asked);
    }

    [Fact]
    public void The_alert_takes_the_back_key_and_a_wish_to_wait_and_goes_when_the_server_is_back()
    {
        server.Break("latest-version", Fault.ErrorPage);
        stage.Launch();
        stage.Until(() => stage.Hand.Offers("left/button"));
        // The left button means waiting: the alert goes at once and comes back while the server
        // still fails.
        stage.Hand.Press("left/button");
        Assert.False(stage.Hand.Offers("right/button"));
        stage.Until(() => stage.Hand.Offers("right/button"));
        server.Mend();
        stage.Until(() => stage.Manager.gameLaunched);
        Assert.False(stage.Manager.isOfflineMode);

        server.Break("latest-version", Fault.ErrorPage);
        stage.Launch();
        stage.Until(() => stage.Hand.Offers("right/button"));
        // The back key has to do what the right button does, which is to begin offline.
        stage.World.Touches.PressBack();
        stage.Until(() => stage.Manager.gameLaunched);
        Assert.True(stage.Manager.isOfflineMode);
    }

    [Fact]
    public void When_the_server_is_back_the_main_menu_goes_online_and_sends_what_was_reached()
    {
        stage.HasMenu = true;
        Launch();
        // Only a player past his first launch gets to the idle menu, which the next launch is to
        // reach.
        Player.userInfo!.firstLaunch = false;
        server.Break("latest-version", Fault.Gone);
        stage.Launch();
        stage.Until(() => stage.Hand.Offers("right/button"));
        stage.Hand.Press("right/button");
        stage.Until(() => stage.Manager.IsIdleInMenu);
        Player.UpdateScore(100, 60, 0, 0, true);
        long intel = Player.intel;

        server.Mend();
        server.Forget();
        // The menu waits until the player has read which level he has reached.
        double end = stage.World.Time.RealNow + 60;
        stage.Until(() => stage.World.Time.RealNow > end);
        Assert.True(stage.Manager.isOfflineMode);
        stage.Hand.Press("closeButton");
        stage.Until(() => !stage.Manager.isOfflineMode);

        // On a slow server the menu says why it does not answer.
        server.Break("latest-version", Fault.Late);
        // The alert stands only while the answer is outstanding, so the game is moved on in steps
        // of 0.05 until it shows.
        SpinWait.SpinUntil(() =>
        {
            stage.Pass(0.05f);
            return stage.Manager.uiManager.AlertControllerInstance.CurrentAlert is not null;
        });
        Assert.Equal("LOADING", stage.Manager.uiManager.AlertControllerInstance.CurrentAlert!.Get<AlertView>()!.title);
        server.Mend();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        stage.Until(() => server.Asked.Contains("add-static-session"));
        Assert.Equal(intel, Player.intel);
        // Once the progress has been sent, the offline copy has to go, or a later start could take
        // it up again.
        Assert.False(GameFiles.Persistent.Exists("Offline/GameSession.json"));
    }

    /// <summary>In a large class the server takes some players only later. Until then their menu stays as it is.</summary>
    [Fact]
    public void Whoever_waits_for_his_account_is_left_in_peace()
    {
        stage.HasMenu = true;
        // The version page still answers and only the login fails, which sets this apart from a
        // dead server.
        server.Break("login", Fault.ErrorPage);
        stage.Launch();
        stage.Until(() => stage.Hand.Offers("right/button"));
        Player.userInfo!.firstLaunch = false;
        stage.Hand.Press("right/button");
        stage.Until(() => stage.Manager.IsIdleInMenu);
        // Clears the logins of the launch, so that the next one seen is the menu's own try.
        server.Forget();
        stage.Until(() => server.Asked.Contains("login"));
        // Five more seconds give an alert or a restart time to appear before the menu is checked.
        double end = stage.World.Time.RealNow + 5;
        stage.Until(() => stage.World.Time.RealNow > end);
        Assert.True(stage.Manager is { isOfflineMode: true, IsIdleInMenu: true });

        server.Mend();
        stage.Until(() => !stage.Manager.isOfflineMode && stage.Manager.IsIdleInMenu);
        Assert.NotNull(server.Players.Find(Id));
    }

    /// <summary>While new master data are copied from server to server, one of them tells of the new ones and the next one still hands out the old.</summary>
    [Fact]
    public void Old_master_data_of_another_server_do_not_pass_for_the_new_ones()
    {
        Launch();
        WebRequest details = OWApiHandler.Get("/game-info/latest-version.json", ("username", Id));
        TestServer.Await();
        // Takes the server's true answer for this player and changes only the version in it. The
        // page now announces data that the download does not hand out.
        server.Pages["latest-version"] = details.Text.Replace(Player.userInfo!.gameInfoVersion, "0123456789ABCDEF");
        Launch();
        server.Forget();
        Launch();
        // The launch before got the old data under the new announcement. Had it noted the
        // announced version as its own, nothing would be downloaded now.
        Assert.Contains("download", server.Asked);
    }

    [Fact]
    public void The_game_starts_though_its_server_counts_milliseconds()
    {
        server.Pages["latest-version"] = """{"status":"success","ts":1798675248000,"isLogin":false,"version":"1","isUserSessionExists":false,"manuallyModified":0,"level":1}""";
        Launch();
        // Taken as seconds, the answer's 1798675248000 would put the server's clock absurdly far
        // ahead. The two clocks must stay within a minute of each other.
        Assert.InRange(ServerTimer.Instance.ServerTimeStamp - ServerTimer.Instance.LocalTimeStamp, -60, 60);
    }

    [Theory]
    [InlineData("LocalDB/RefinedGameInfo.json", false)]
    [InlineData("LocalDB/RefinedGameInfo.json", true)]
    [InlineData("GameInfo/announcements.json", false)]
    [InlineData("GameInfo/announcements.json", true)]
    public void Damaged_master_data_and_news_are_fetched_again(string file, bool isFirstOffline)
    {
        Launch();
        server.Place("../announcements.json", """{ "announcements": [] }"""u8.ToArray());
        // The changed 150 can only have come from the server, so it tells its data from those the
        // game starts with when it has no others.
        server.ChangeGameInfo(static text => text.Replace("\"medKit\": 200,", "\"medKit\": 150,"));
        Launch();
        stage.Quit();
        string path = GameFiles.Persistent.Resolve(file), whole = File.ReadAllText(path);
        // Half of the file is no longer readable JSON, though the file exists and the user record
        // still names its version.
        File.WriteAllText(path, whole[..(whole.Length / 2)]);
        // An offline start in between must get by without the file, and whatever it saves must not
        // pass for the server's data afterwards.
        if (isFirstOffline)
        {
            server.Break("latest-version", Fault.ErrorPage);
            stage.Launch();
            stage.Until(() => stage.Hand.Offers("right/button"));
            stage.Hand.Press("right/button");
            stage.Until(() => stage.Manager.gameLaunched);
            stage.Quit();
            server.Mend();
        }

        Launch();
        Assert.Equal((150, whole), (stage.Manager.owDataHolder.masterValues!.medikitHealth, File.ReadAllText(path)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Master_data_that_cannot_be_used_are_fetched_once_and_others_take_their_place(bool hasPlayed)
    {
        if (hasPlayed)
            Launch();
        // The text stays readable JSON, but one entry gets values of the wrong kind, such as a
        // list for its cost. The fault shows only when the data are read in.
        server.ChangeGameInfo(text => text.Replace("\"code\": \"o88\"", "\"code\": \"o88\", \"type\": 7, \"status\": \"1\", \"cost\": []"));
        server.Forget();

        Launch();
        // Data that were no good are not asked for again in the same launch, which could otherwise
        // go round for ever.
        Assert.Single(server.Asked, "download");
        Assert.True(stage.Manager.owDataHolder.armoryInfo.Count > 0);
        Assert.False(stage.Manager.isOfflineMode);
    }

    [Fact]
    public void Master_data_reach_the_game_with_comments_and_whatever_an_editor_leaves_in_them()
    {
        // Puts a byte order mark and a line comment in front and a block comment inside. The last
        // brace is cut off and ",}" added, which leaves a comma after the last member.
        server.ChangeGameInfo(static text => "\uFEFF// Prices of the autumn\n" + text.Replace("\"medKit\": 200,", "\"medKit\": 150, /* was 200 */").TrimEnd()[..^1] + ",}");
        Launch();
        Assert.Equal(150, stage.Manager.owDataHolder.masterValues!.medikitHealth);
    }

    /// <param name="versions">Those that the master data names: "#" is this one, and no name means all.</param>
    /// <param name="weapon">Of what type the first weapon is there.</param>
    [Theory]
    [InlineData("", 0, true)]
    [InlineData("0.9, #", 0, true)]
    [InlineData("0.9", 0, false)]
    [InlineData("#", 1, false)]
    [InlineData("2.0,#", 0, true, "tractorBeam")]
    [InlineData("2.0", 0, false, "tractorBeam")]
    public void Only_versions_that_the_server_supports_may_be_played(string versions, int mustUpdate, bool isAllowed, string weapon = "knife")
    {
        // With an app version of 1.0, "0.9, #" becomes "0.9, 1.0" and lets the game in, while
        // "0.9" alone does not. A forced update keeps it out even if its version is named. The
        // changed weapon type must not alter the verdict either way.
        server.ChangeGameInfo(text => text
            .Replace("\"supportedVersions\": \"\"", $"\"supportedVersions\": \"{versions.Replace("#", Device.AppVersion)}\"")
            .Replace("\"forceUpdateAndroid\": 0", $"\"forceUpdateAndroid\": {mustUpdate}")
            .Replace("\"bluePrintType\": \"knife\"", $"\"bluePrintType\": \"{weapon}\""));
        stage.Launch();
        // A refusal shows as an alert with a button, so either end stops the wait and the check
        // below tells which it was.
        stage.Until(() => stage.Manager.gameLaunched || stage.Hand.Offers("right/button"));

        Assert.Equal(isAllowed, stage.Manager.gameLaunched);
    }

    /// <summary>The master data are then the same as before.</summary>
    [Fact]
    public void A_version_that_was_retired_by_mistake_can_be_played_again()
    {
        Launch();
        server.ChangeGameInfo(static text => text.Replace("\"supportedVersions\": \"\"", "\"supportedVersions\": \"0.9\""));
        stage.Launch();
        stage.Until(() => stage.Hand.Offers("right/button"));

        server.ChangeGameInfo(static text => text.Replace("\"supportedVersions\": \"0.9\"", "\"supportedVersions\": \"\""));
        stage.Launch();
        // Waiting for the alert too makes a lasting refusal fail the check instead of keeping the
        // test waiting.
        stage.Until(() => stage.Manager.gameLaunched || stage.Hand.Offers("right/button"));
        Assert.True(stage.Manager.gameLaunched);
    }

    [Fact]
    public void A_session_that_the_disk_refused_does_not_pass_for_the_newest()
    {
        Launch();
        Player.userInfo!.firstLaunch = false;
        Win(300);
        long intel = Player.intel;
        // A folder blocks the session file; the user record can be written.
        string blocked = GameFiles.Persistent.Resolve("ServerDB/GameSession.json.new");
        Directory.CreateDirectory(blocked);
        Win(5000);
        stage.Quit();
        // The way is free again before the next launch, which has to write the session it fetches.
        Directory.Delete(blocked);

        Launch();
        // The disk still has the sum after the first win and the server has 5000 more. The user
        // record must not claim that the local session is the newest, or the 5000 would be lost.
        Assert.Equal(intel + 5000, Player.intel);

        void Win(long won)
        {
            Player.UpdateScore(0, won, 0, 0, true);
            Player.SaveAndUploadSession(true, false);
            // Waits for the sum itself, since after the first win the server has a session anyway.
            stage.Until(() => server.Players.Find(Id)!.Intel == Player.intel);
        }
    }

    [Theory]
    [InlineData("ServerDB", false)]
    [InlineData("ServerDB", true)]
    [InlineData("LocalDB", false)]
    [InlineData("", false)]
    public void What_was_lost_here_comes_back_from_the_server(string lost, bool isOfflineMeanwhile)
    {
        Launch();
        Player.userInfo!.firstLaunch = false;
        Player.gameSession!.episodeData[0].AllLevels.Add(new LevelModel { objectCode = "L2", levelUnlocked = true });
        Player.UpdateScore(0, 555, 0, 1, true);
        (string id, long intel) = (Id, Player.intel);
        Player.SaveAndUploadSession(true, false);
        // Quitting earlier could leave the server without the new level, and then there would be
        // nothing to bring back.
        stage.Until(() => server.Players.Find(id)!.Level == 2);
        stage.Quit();

        // An empty name clears the whole folder, the user record included, so the player has to be
        // recognised without it.
        GameFiles.Persistent.DeleteFolder(lost);
        if (isOfflineMeanwhile)
        {
            server.Break("latest-version", Fault.Gone);
            stage.Launch();
            stage.Until(() => stage.Hand.Offers("right/button"));
            stage.Hand.Press("right/button");
            stage.Until(() => stage.Manager.gameLaunched);
            // The offline start had nothing of his to show. What it saved must not win over the
            // server's session at the next launch.
            Assert.NotEqual(intel, Player.intel);
            server.Mend();
        }

        Launch();
        Assert.Equal((id, intel, 2, false), (Id, Player.intel, Player.level, Player.userInfo!.firstLaunch));
        Assert.Equal(id, server.Players.FindByDevice(Device.Identifier)!.Id);
    }

    [Fact]
    public void Whoever_changes_his_mind_while_the_server_is_busy_takes_back_that_he_wants_to_be_deleted()
    {
        stage.HasMenu = true;
        Launch();
        Player.userInfo!.firstLaunch = false;
        Launch();
        stage.Until(() => stage.Hand.Offers("settings"));
        // The request would otherwise end by itself, while the server goes on with it.
        GameConstants.REQUEST_TIMEOUT = 600;
        server.Break("delete", Fault.Late);
        foreach (string button in new[] { "settings", "delete", "right/button" })
            stage.Hand.Press(button);
        // The player may change his mind only after the request has reached the server, so the
        // game moves on in small steps until it is there.
        SpinWait.SpinUntil(() =>
        {
            stage.Pass(0.05f);
            return server.Asked.Contains("delete");
        });
        stage.Hand.Press("right/button");
        // A minute is far less than the timeout of 600 seconds, so the request can only have ended
        // because the button took it back.
        Assert.True(SpinWait.SpinUntil(static () => !WebRequest.IsAnyUnderWay, TimeSpan.FromMinutes(1)));
    }

    /// <summary>The server has deleted him already, but its answer was lost.</summary>
    [Fact]
    public void Whoever_changes_his_mind_too_late_plays_on_and_hears_of_no_other_computer()
    {
        stage.HasMenu = true;
        Launch();
        Player.userInfo!.firstLaunch = false;
        Player.UpdateScore(0, 77, 0, 0, forceAdd: true);
        stage.Pass(0.1f);
        Launch();
        (string first, long intel) = (Id, Player.intel);
        server.Break("delete", Fault.Unheard);
        foreach (string button in new[] { "settings", "delete", "right/button" })
            stage.Hand.Press(button);
        // The record is gone on the server while the game still waits for word of it. Only now
        // does the player cancel.
        stage.Until(() => server.Players.Find(first) is null);
        stage.Hand.Press("right/button");

        Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        // Leaves time for an alert about another computer to come up, which must not happen.
        stage.Pass(2);
        Assert.True(stage.Manager.IsIdleInMenu);
        Assert.Equal(intel, Player.intel);
        // He keeps what he has won but gets a new id, because the server no longer knows the old
        // one.
        Assert.NotEqual(first, Id);
    }

    [Fact]
    public void The_server_forgets_the_player_before_the_device_does()
    {
        stage.HasMenu = true;
        Launch();
        Player.userInfo!.firstLaunch = false;
        Launch();
        string first = Id;
        server.Break("delete", Fault.ErrorPage);
        AskForEnd();
        stage.Until(() => server.Asked.Contains("delete"));
        // As long as the server has not confirmed, the local record stays, so the player can still
        // go on as himself.
        Assert.True(GameFiles.Persistent.Exists("LocalDB/UserInfo.json"));

        // The player cancels: the server's return changes nothing any more.
        stage.Hand.Press("right/button");
        server.Forget();
        server.Mend();
        // Twenty seconds with a working server would be enough for a repeated request to show up
        // in the emptied list.
        stage.Pass(20);
        Assert.Empty(server.Asked);

        AskForEnd();
        // The player can be missing while the game starts over, which the pattern allows for. An
        // id that is not empty shows that the new login is through.
        stage.Until(() => stage.Player is { userInfo.firstLaunch: true } && Id.Length > 0);
        Assert.Null(server.Players.Find(first));
        Assert.NotEqual(first, Id);

        void AskForEnd()
        {
            // After a cancelled request the settings may still stand open, and then they need no
            // second press.
            if (!stage.Hand.Offers("delete"))
                stage.Hand.Press("settings");
            stage.Hand.Press("delete");
            stage.Hand.Press("right/button");
        }
    }

    [Fact]
    public void Behind_a_proxy_that_keeps_answers_whoever_begins_anew_is_a_new_player()
    {
        server.IsBehindCache = true;
        stage.HasMenu = true;
        Launch();
        Player.userInfo!.firstLaunch = false;
        Launch();
        string first = Id;
        foreach (string button in new[] { "settings", "delete", "right/button" })
            stage.Hand.Press(button);
        // The new login must get an answer of its own. One kept from the first player would bring
        // his id back.
        stage.Until(() => stage.Player is { userInfo.firstLaunch: true } && Id.Length > 0);
        Assert.NotEqual(first, Id);
        Assert.NotNull(server.Players.Find(Id));
    }

    [Fact]
    public void The_servers_log_names_no_player()
    {
        Launch();
        Player.SaveAndUploadSession(true, false);
        stage.Until(() => server.Players.Find(Id)!.HasSession);
        // An empty log would pass the next check without showing anything.
        Assert.NotEmpty(server.Log);
        Assert.DoesNotContain(server.Log, line => line.Contains(Id) || line.Contains(Device.Identifier));
    }

    private void Launch()
    {
        // Returns as soon as the game has begun. Tests about the menu also set HasMenu beforehand
        // and wait for the menu themselves.
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }
}
