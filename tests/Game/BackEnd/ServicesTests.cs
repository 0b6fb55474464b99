/*
 * Lets the launched game use the server's services for letters, master data, honour, other
 * players' sessions, events and replays, and checks the result in the game, on the server or on
 * both. Ask turns a request with a callback into a plain bool, and Send writes a letter through
 * the menu as a player would. Launch runs in the constructor, and some tests call it again to play
 * the next start of the game against the same server. Such tests depend on the order of their
 * steps, since what one start leaves behind is what the next one finds.
 */
using System.Globalization;

namespace Velbrand.Tests;

/// <summary>What the server keeps for players besides their sessions, asked for by the game itself.</summary>
[Trait("Keeps", "Players")]
[Collection(ServerTests.Name)]
public sealed class ServicesTests : IDisposable
{
    private const string Battle = "0123456789abcdef0123456789abcdef";

    private readonly TestServer server = new();
    private readonly LaunchStage stage = new();

    private OWApiHandler Client => stage.Manager.owApiHandler!;

    /// <summary>
    /// Read anew at each use, so it follows a test that changes owUDID. A test that needs the first
    /// value later has to copy it.
    /// </summary>
    private string Id => stage.Player.userInfo!.owUDID;

    public ServicesTests() => Launch();

    public void Dispose()
    {
        stage.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_long_letter_is_kept_and_names_no_secret()
    {
        // About 11,000 characters, with Cyrillic letters and with signs such as & = % that have a
        // meaning of their own in a web request and must arrive as text.
        string text = string.Concat(Enumerable.Repeat("Дверь & замок = 100 %\n", 500));
        Assert.True(Ask(done => Client.SendSupportMail("a@b.example", "", text, done)));

        string letter = Assert.Single(server.Letters);
        // Trimmed, because the line break at the very end need not survive.
        Assert.Contains(text.Trim(), letter);
        Assert.Contains(server.Players.Find(Id)!.PublicId, letter);
        // The letter names the player by his public id; the id that his game uses must not be in
        // it.
        Assert.DoesNotContain(Id, letter);
        Assert.False(Ask(done => Client.SendSupportMail("a@b.example", "", "", done)));
    }

    /// <summary>A Chinese sign takes nine bytes on its way, a Latin letter one.</summary>
    [Theory]
    [InlineData('漢')]
    [InlineData('x')]
    public void The_longest_letter_that_can_be_written_arrives(char sign)
    {
        // At nine bytes a sign, 30,000 Chinese signs make 270,000 bytes on the way. The letter may
        // be shortened, as long as 5000 signs in a row are kept.
        Send(new string(sign, 30_000));
        stage.Until(() => stage.Manager.uiManager.AlertControllerInstance.CurrentAlert is not null);
        Assert.Contains(new string(sign, 5000), Assert.Single(server.Letters));
    }

    /// <summary>On a slow server the player sees that his letter is under way, and afterwards he can send another one.</summary>
    [Theory]
    [InlineData(Fault.Late)]
    [InlineData(Fault.NoAnswer)]
    public void The_button_for_letters_rests_until_the_server_has_answered(Fault fault)
    {
        // Broken before the letter is sent, so that the request is still open when the button is
        // looked at.
        server.Break("send", fault);
        Send("My hat is gone");
        Assert.False(stage.Hand.Offers("supportpanel/send"));
        // A late answer can come once the server is mended. With NoAnswer nothing is mended, and
        // the game has to end the waiting by itself.
        if (fault == Fault.Late)
            server.Mend();
        stage.Until(() => stage.Hand.Offers("right/button"));
        stage.Hand.Press("right/button");
        stage.Until(() => stage.Hand.Offers("supportpanel/send"));
    }

    [Theory]
    [InlineData("email", "subject")]
    [InlineData("subject", "email")]
    public void Whoever_corrects_a_letter_that_is_under_way_can_send_it_again(string field, string next)
    {
        // The server is not mended in this test, so it is the change of the text, and not an
        // answer, that brings the button back.
        server.Break("send", Fault.Late);
        Send("My hat is gone");
        Write(field, "s");
        // The empty text adds nothing. The step moves the focus to the other field, as a player
        // does who has finished with the first.
        Write(next, "");
        Assert.True(stage.Hand.Offers("supportpanel/send"));
    }

    [Fact]
    public void Who_needs_a_newer_game_is_led_to_the_operators_page()
    {
        server.Place("index.html", "<h1>Velbrand 2</h1>"u8.ToArray());
        // The bare address of the server, without a file name, has to lead to index.html.
        var page = WebRequest.Get(GameConstants.ORRINWELL_URL);
        stage.Until(() => page.IsDone);
        Assert.Equal("<h1>Velbrand 2</h1>", page.Text);
    }

    [Fact]
    public void While_the_master_data_is_replaced_games_get_the_last_valid_one()
    {
        // Fetched while the file is still valid, as the measure for both later downloads.
        byte[] before = Download();
        Assert.NotEmpty(before);
        // Half of the text is no longer complete JSON. The server must go on giving out the
        // earlier bytes and say so in its log.
        server.ChangeGameInfo(static text => text[..(text.Length / 2)]);
        Assert.Equal(before, Download());
        Assert.Contains(server.Log, static line => line.Contains("GameInfo.json is not handed out"));
        server.ChangeGameInfo(static _ => null);
        Assert.Equal(before, Download());

        static byte[] Download()
        {
            var request = WebRequest.Get($"{GameConstants.URL_PREFIX}/game-info/download.json");
            TestServer.Await();
            return request.Bytes;
        }
    }

    [Fact]
    public void Honour_is_ranked_by_week_and_for_good_and_belongs_to_the_player_at_the_next_launch()
    {
        // The id is copied here because it is needed again after the game has quit and been
        // launched anew.
        string id = Id, rival = server.Players.Add().Id;
        // The rival's 50 weekly points belong to a week long past. The player's 20 therefore make
        // him first in the league, while his 300 points in all stand behind the rival's 900 and
        // make him second in the global list.
        server.Players.Change(rival, player => (player.HonorPoints, player.WeeklyHonorPoints, player.Week) = (900, 50, "2020-W01"));
        // The save of the launch may still be under way, with the honour that he had before.
        stage.Until(() => server.Players.Find(id) is { HasSession: true });
        Assert.True(Ask(done => Client.UpdateHonorPointToServer("300", "20", done)));

        Assert.True(Ask(done => Client.GetLeagueLeaderBoardInfo(done, 1)));
        Assert.True(Ask(done => Client.GetGlobalLeaderBoardInfo(done, 1)));
        Assert.Equal(("1", "2"), (JsonTree.Text(Client.leagueLeaderBoardInfo!["usersRank"]), JsonTree.Text(Client.globalLeaderBoardInfo!["usersRank"])));

        // A raid on him while he was away: the end of the program has sent all that he had.
        stage.Quit();
        // Changed only after the game has quit, so that no save of the running game can overwrite
        // it. The next launch must take 70 and 5 from the server in place of 300 and 20.
        server.Players.Change(id, player => (player.HonorPoints, player.WeeklyHonorPoints) = (70, 5));
        Launch();
        Assert.Equal((70, 5), (stage.Player.honorPoints, stage.Player.weeklyHonorPoints));
        Assert.InRange(Client.leagueEndTime, DateTimeOffset.UtcNow.ToUnixTimeSeconds(), DateTimeOffset.UtcNow.AddDays(7).ToUnixTimeSeconds());
        // Five points are enough for the first place, as the rival has none in this week.
        Assert.Equal(1, Client.leagueRank);
    }

    [Fact]
    public void Honour_of_a_week_survives_in_a_game_that_stood_open_for_several()
    {
        // The league ended 20 days ago. If the first call moved the end on by just one week, it
        // would still lie 13 days back, and the second call would wipe out the 8 new points as
        // well. One call has to catch up with all the weeks.
        Client.leagueEndTime = ServerTimer.Instance.ServerTimeStamp - (long)TimeSpan.FromDays(20).TotalSeconds;
        stage.Player.weeklyHonorPoints = 30;
        Client.ForgetLastWeek();
        Assert.Equal(0, stage.Player.weeklyHonorPoints);

        stage.Player.weeklyHonorPoints = 8;
        Client.ForgetLastWeek();
        Assert.Equal(8, stage.Player.weeklyHonorPoints);
    }

    [Fact]
    public void Another_players_session_is_found_by_the_name_that_the_ranking_shows()
    {
        string rival = server.Players.Add().Id;
        var session = new GameSession { level = 7, intel = 5 };
        server.Players.KeepSession(rival, TestServer.Zip(("GameSession.json", ((JsonRecord)session).ToString())), 1, 1);

        // The session is kept under the rival's id but asked for by his public id, so the server
        // has to find the one by the other.
        Assert.True(Ask(done => Client.CheckAndDownloadLeaderBoardSession(server.Players.Find(rival)!.PublicId, done)));
        Assert.Equal(7, GameSession.LoadFromPVPFile().level);
    }

    [Fact]
    public void Events_leave_the_machine_only_with_the_players_word_and_survive_a_server_that_is_away()
    {
        Report("a", 12);
        // Shows only that nothing has come so far. The later search for name=a& shows that these
        // twelve are not sent afterwards either, once sending is allowed.
        Assert.Empty(server.Events);

        OWAnalytics.IsAllowed = true;
        server.Break("analytics", Fault.ErrorPage);
        Report("b & ]]>", 10);
        // Waits until the game has really tried to send, so that the events have met the failure
        // before the next launch. That launch then has to find them again.
        stage.Until(() => server.Asked.Contains("analytics"));
        stage.Pass(0.5f);
        Launch();
        server.Mend();
        Report("c", 1);
        string[] lines = [];
        // The event c is reported last and serves as the sign that sending works again.
        stage.Until(() => (lines = [.. server.Events]).Any(static line => line.Contains("name=c&")));

        // Exactly ten: none was lost in the failure or the new start, and none came twice. The
        // name must be escaped, or its & would end the value early.
        Assert.Equal(10, lines.Count(line => line.Contains("name=b%20%26%20%5D%5D%3E&") && line.Contains("&weapon=o88")));
        Assert.DoesNotContain(lines, line => line.Contains("name=a&") || line.Contains(Id) || line.Contains(Device.Identifier));

        // The next start tells of the time before it.
        Launch();
        stage.Until(() => (lines = [.. server.Events]).Any(static line => line.StartsWith("sessions/end?", StringComparison.Ordinal)));
        // The end of a session carries the time of its start, which must match the ts of a start
        // that was reported.
        string end = Assert.Single(lines, static line => line.StartsWith("sessions/end?", StringComparison.Ordinal)), start = Value(end, "sessionStartTs");
        Assert.Contains(lines, line => line.StartsWith("sessions/start?", StringComparison.Ordinal) && Value(line, "ts") == start);
        Assert.True(long.Parse(Value(end, "ts"), CultureInfo.InvariantCulture) >= long.Parse(start, CultureInfo.InvariantCulture));

        // Deleting a player deletes all data of his.
        Ask(done => Client.SendSupportMail("a@b.example", "", "Goodbye", done));
        WebRequest request = WebRequest.Get(WebRequest.Address(GameConstants.URL_PREFIX + "/users/delete.json", ("username", Id)));
        stage.Until(() => request.IsDone);
        Assert.Empty(server.Letters);
        Assert.Empty(server.Events);
    }

    [Fact]
    public void An_hour_of_play_is_reported_as_one_hour_and_each_event_once()
    {
        OWAnalytics.IsAllowed = true;
        // Launched again after the permission, so that a session begins with sending allowed.
        Launch();
        Report("a", 3);
        // Going to the background and back must neither end the session nor send the three events
        // a second time.
        stage.World.Tell(Notice.WentToBackground);
        stage.World.Tell(Notice.CameBack);
        Report("b", 10);
        // Moves the game's clock on by an hour, so the test need not wait for it.
        ServerTimer.Instance.ServerStartupTime += 3600;

        // As after a change of language.
        stage.Manager.ReloadGame();
        stage.Until(() => stage.Manager.gameLaunched);
        OWAnalytics.Instance.sendEventDetailsToServer();
        // An empty file and no open request mean that all has been handed over. A launch before
        // that could leave events to be sent again.
        stage.Until(() => OWAnalytics.Instance.getNumberOfEntriesAvailableInFile() == 0 && !WebRequest.IsAnyUnderWay);
        stage.Pass(0.5f);
        Launch();
        string[] lines = [], ends = [];
        stage.Until(() => (ends = [.. (lines = [.. server.Events]).Where(static line => line.StartsWith("sessions/end?", StringComparison.Ordinal))]).Length == 2);
        // The first of the two ends belongs to the long session. The 100 seconds above the hour
        // leave room for the running time of the test.
        Assert.InRange(TimeOf("ts") - TimeOf("sessionStartTs"), 3600, 3700);
        Assert.Equal((3, 10), (lines.Count(static line => line.Contains("name=a&")), lines.Count(static line => line.Contains("name=b&"))));

        long TimeOf(string key) => long.Parse(Value(ends[0], key), CultureInfo.InvariantCulture);
    }

    [Fact]
    public void The_server_reports_a_newer_session_and_the_local_one_can_be_reset()
    {
        // The server needs a session of the player first, to have something to compare with. The
        // first check must then find nothing newer, and only the mark set on the server turns the
        // answer to true.
        stage.Player.SaveAndUploadSession(false, false);
        stage.Until(() => server.Players.Find(Id) is { HasSession: true });
        Assert.False(Ask(done => Client.StartRoutine(Client.CheckForUpdatesFromOwOnGameActive(done))));
        server.Players.Change(Id, static player => player.ManuallyModified = 1);
        Assert.True(Ask(done => Client.StartRoutine(Client.CheckForUpdatesFromOwOnGameActive(done))));

        stage.Player.intel = 777;
        stage.Player.SaveAndUploadSession(false, false);
        // Makes sure that 777 has reached the file; otherwise the check after the reset would
        // prove nothing.
        Assert.Equal(777, GameSession.LoadFromFile().intel);
        Client.DeleteRawDataAndCache();
        Assert.NotEqual(777, GameSession.LoadFromFile().intel);
    }

    [Fact]
    public void A_replay_comes_back_and_only_its_owner_replaces_it()
    {
        GameFiles.Persistent.WriteText("Replay/ReplayFile.json", "{\"aTS\":[]}");
        Assert.True(Ask(done => Client.UploadReplay(Battle, done)));
        // With the local copy gone, the text read below can only come from the download.
        GameFiles.Persistent.DeleteFolder("Replay");
        Assert.True(Ask(done => Client.DownloadReplayFile(Battle, done)));
        Assert.Equal("{\"aTS\":[]}", GameFiles.Persistent.ReadText("Replay/ReplayFile.json"));

        // From here on another player asks. The battle already has a replay of the first one, so
        // the upload is refused.
        stage.Player.userInfo!.owUDID = server.Players.Add().Id;
        Assert.False(Ask(done => Client.UploadReplay(Battle, done)));
        // As long as a good battle id, 32 characters, but with a step up to the parent folder in
        // it.
        Assert.False(Ask(done => Client.DownloadReplayFile("../" + Battle[3..], done)));
    }

    private void Launch()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }

    /// <summary>Writes a letter to support in the settings, and sends it.</summary>
    private void Send(string letter)
    {
        // Set before the new launch, which has to bring up the menu that the presses below work
        // on.
        stage.HasMenu = true;
        stage.Player.userInfo!.firstLaunch = false;
        stage.Launch();
        stage.Until(() => stage.Manager.IsIdleInMenu);
        stage.Hand.Press("MainMenu/settings");
        stage.Hand.Press("sheet/support");
        Write("email", "anna@velbrand.example");
        Write("subject", letter);
        stage.Hand.Press("supportpanel/send");
    }

    private void Write(string field, string text)
    {
        // The text is pasted into whichever field has the focus, so the field must be focused
        // first. It is found by the end of its path.
        stage.World.FindAll<InputField>().Find(found => found.Node.Path.EndsWith($"supportpanel/{field}", StringComparison.Ordinal))!.Focus();
        stage.World.Interface.Paste(text);
    }

    /// <summary>
    /// Waits for any answer, yes or no. Null stands for none yet, so a refusal ends the waiting too
    /// and is returned as false.
    /// </summary>
    private bool Ask(Action<Action<bool>> request)
    {
        bool? answer = null;
        request(done => answer = done);
        stage.Until(() => answer is not null);
        return answer!.Value;
    }

    /// <summary>
    /// Compares the start of each part with the key and its equals sign, so "ts" does not hit
    /// "sessionStartTs". From "sessions/end?ts=5&amp;sessionStartTs=3" the key "ts" gives "5". The
    /// value stays escaped, and a key that is not there makes First throw.
    /// </summary>
    private static string Value(string line, string key) => line.Split('?', '&').First(part => part.StartsWith(key + "=", StringComparison.Ordinal))[(key.Length + 1)..];

    private static void Report(string name, int times)
    {
        // Fires the event as often as asked, and not at all for 0. The entry without a value goes
        // along to show that it does not keep the event from arriving.
        while (times-- > 0)
            AnalyticsManager.FireAnalyticsEvent(name, new() { ["weapon"] = "o88", ["nothing"] = null });
    }
}
