/*
 * Plays raids between the machines "fox" and "heron" against a test server and checks what both
 * sides win, lose and hear of. SitDown ends the running program and starts the named machine's, so
 * a change of player, a restart and a closed window are the same call. The server outlives these
 * programs and keeps players, raids and the pages asked for. FindOpponent goes through the menus
 * into a house, while AskForOpponent stops at the search. Tests of a slow network break a page,
 * take TestServer.Await off the frame event so that frames run on, and let the answers in with
 * AnswerLate.
 */
using Velbrand.Bots;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>Two players with a real server between them, each at his own machine.</summary>
[Collection(ServerTests.Name)]
public sealed class RaidPlayTests : PlayedProgram
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so each has its own server. What it was
    /// asked adds up across restarts of the program until Forget is called.
    /// </summary>
    private readonly TestServer server = new();

    private static PVPController Raids => GameManager.Instance.pvpController!;

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// Fox has 900 intel, so heron's raid brings him a tenth, 90, and leaves fox 810. Fox then
    /// takes revenge and fails, which costs 5 honour and shows no intel. Heron hears of it through
    /// the server.
    /// </summary>
    [Fact]
    public void A_raided_player_reads_it_in_the_log_and_takes_revenge()
    {
        SitDown("fox");
        // UpdateScore adds to what is there, so passing the difference sets intel to 900 whatever
        // he began with.
        Player.UpdateScore(0, 900 - Player.intel, 0, 0, true);
        Player.SaveAndUploadSession(updateToServer: true, useCoroutine: true);
        game.Until(() => server.Asked.Contains("add-static-session"), 10, "sends his session");
        game.Wait(1);

        SitDown("heron");
        (string Code, int Chapter) campaign = (GameManager.Instance.currentLevelCode, GameManager.Instance.currentChapterIndex);
        int carousel = Player.userInfo!.currentLevel = 3;
        FindOpponent();
        new Walkthrough(game, House, "quiet", isAlone: true).Play();
        game.Until(() => server.Asked.Contains("uploadReplayFile"), 20, "sends the replay");
        Assert.Equal("+90", menu.Read("intelRewardText"));
        menu.Press("successBtn/menu");
        // A new level may lie over the menu.
        game.Until(static () => LevelManager.Instance is null, 20, "leaves the house");
        Assert.Equal((campaign, carousel), ((GameManager.Instance.currentLevelCode, GameManager.Instance.currentChapterIndex), Player.userInfo.currentLevel));

        SitDown("fox");
        Assert.Equal(810, Player.intel);
        menu.Press("hideout");
        game.Until(() => menu.Offers("left/button"), 20, "hears of the visitor");
        menu.Press("left/button");
        // A raided player has a shield, which a raid of his own lowers.
        game.Wait(0.5f);
        menu.Press("left/button");
        WaitForMission();
        game.Wait(1);
        Player.honorPoints = 20;
        LoseTheRaid();
        Assert.Equal("-5", menu.Read("trophiesRewardText"));
        Assert.False(menu.Sees("intelRewardText"));
        game.Wait(1);
        Assert.Equal(2, server.Asked.Count(static page => page == "uploadReplayFile"));

        SitDown("heron");
        menu.Press("hideout");
        game.Wait(4);
        Assert.False(menu.Sees("left/button"));
        // Fox's raid is the single entry in heron's log, yet with status 2 it offers no revenge
        // for a revenge.
        Assert.Equal("2", JsonTree.Text(((List<object?>)Raids.offlineBattleLogs["list"]!).OfType<Dictionary<string, object?>>().Single()["status"]));
    }

    /// <summary>
    /// The raids are heard of newest first: 32 intel, then 71 from half a minute earlier. After
    /// both were heard the hideout must stay quiet, whichever of the two statuses the server's rows
    /// carry.
    /// </summary>
    [Fact]
    public void Whoever_was_raided_several_times_hears_of_each_visitor_once()
    {
        AddOpponents(1);
        SitDown("fox");
        menu.Press("hideout");
        game.Until(() => Raids.offlineBattleLogs.Count > 0, 20, "reads that nobody was there");
        NoteTwoRaidsOn(Player.userInfo!.owUDID);

        SitDown("fox");
        menu.Press("hideout");
        game.Until(() => menu.Read("message")?.Contains(" 32 ") == true, 20, "hears of the last visitor");
        menu.Press("right/button");
        game.Until(() => menu.Read("message")?.Contains(" 71 ") == true, 5, "hears of the one before");
        menu.Press("left/button");
        WaitForMission();
        game.Wait(1);
        LoseTheRaid();
        menu.Press("failureBtn/menu");
        WaitForMenu();
        // More raids have pushed these two out of the log, until the server forgets some of them.
        foreach (int status in new[] { 0, 1 })
        {
            server.Database.Write(work => work.Run($"UPDATE raids SET status = {status}"));
            menu.Press("hideout");
            game.Wait(4);
            Assert.False(menu.Sees("left/button"));
            game.World.Touches.PressBack();
            WaitForMenu();
        }
    }

    /// <summary>
    /// The next start comes up under a player id other than the one with which this machine read
    /// its log before. That player's log holds both raids, but after the newer one, with 32 intel,
    /// the older must not be brought up.
    /// </summary>
    [Fact]
    public void Whoever_plays_on_the_computer_of_another_player_hears_of_his_last_visitor_only()
    {
        AddOpponents(1);
        SitDown("fox");
        menu.Press("hideout");
        game.Until(() => Raids.offlineBattleLogs.Count > 0, 20, "reads that nobody was there");
        Player.userInfo!.owUDID = server.Players.Add().Id;
        NoteTwoRaidsOn(Player.userInfo.owUDID);

        SitDown("fox");
        menu.Press("hideout");
        game.Until(() => menu.Read("message")?.Contains(" 32 ") == true, 20, "hears of the last visitor");
        menu.Press("right/button");
        game.Wait(2);
        Assert.False(menu.Sees("left/button"));
    }

    [Fact]
    public void Whoever_breaks_off_his_revenge_stays_in_the_hideout_and_is_asked_again_next_time()
    {
        AddOpponents(1);
        SitDown("fox");
        NoteTwoRaidsOn(Player.userInfo!.owUDID);
        menu.Press("hideout");
        game.Until(() => menu.Offers("left/button"), 20, "hears of the last visitor");
        // The opponent's house is held back, so the radar stays long enough for the revenge to be
        // broken off. With Await taken off, frames run on while that request is open.
        server.Break("getPvPSession", Fault.Late);
        game.Framed -= TestServer.Await;
        menu.Press("left/button");
        game.Until(() => menu.Sees("search/lamp"), 1, "sees the radar");
        game.World.Touches.PressBack();
        game.Until(() => !menu.Sees("search/lamp"), 5, "sees the hideout again");
        Assert.Equal((SceneNames.BaseBuilder, false), (GameManager.Instance.sceneSwitcher.CurrentLoadedLevel, GameManager.Instance.IsLoading));

        game.World.Touches.PressBack();
        WaitForMenu();
        server.Mend();
        game.Framed += TestServer.Await;
        menu.Press("hideout");
        game.Until(() => menu.Read("message")?.Contains(" 32 ") == true, 20, "hears of the same visitor");
    }

    /// <summary>
    /// Fox has 900 intel and 50 honour when heron takes a tenth. The 7 won meanwhile must survive,
    /// so 900 + 7 - 90 = 817, and 50 - 20 = 30 honour. The last restart would show less if the loss
    /// were taken twice.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_raided_while_he_plays_has_lost_what_the_news_say_and_nothing_more_the_next_day(bool wasAtAnotherWindow)
    {
        SitDown("fox");
        Player.UpdateScore(0, 900 - Player.intel, 0, 0, true);
        Player.honorPoints = 50;
        Player.SaveAndUploadSession(updateToServer: true);
        game.Wait(1);
        Elsewhere("heron", () =>
        {
            FindOpponent();
            game.Wait(1);
            // Meeting the objective and then finishing the mission wins the raid without a walk
            // through the house.
            LevelManager.Instance!.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
            LevelManager.Instance!.MissionAchieved();
            game.Until(() => menu.Offers("successBtn/menu"), 20, "sees the result");
            game.Wait(1);
        });
        // Meanwhile he has won something that no save has yet.
        Player.intel += 7;
        if (wasAtAnotherWindow)
        {
            game.World.Tell(Notice.GotFocus);
            game.Until(static () => Player.intel == 817, 5, "sees what he has left");
        }
        menu.Press("hideout");
        game.Until(() => menu.Read("message")?.Contains(" 90 ") == true, 20, "hears of the visitor");
        Assert.EndsWith("HONOUR POINTS -20", menu.Read("message"));
        Assert.Equal((817, 30, true), (Player.intel, Player.honorPoints, RaidEntry.HasShield));
        Assert.Equal("817", menu.Read("intel/text"));
        SitDown("fox");
        Assert.Equal((817, 30), (Player.intel, Player.honorPoints));
    }

    /// <summary>Another player's evening at his own computer, while this one stays on.</summary>
    private void Elsewhere(string machine, Action play)
    {
        (PlayedGame, MenuPlayer) here = (game, menu);
        // Without this, SitDown would end the game of the player who stays on, since StartProgram
        // disposes of whatever the field holds.
        game = null!;
        // The second game is started, played and disposed of on a thread of its own. GetResult
        // blocks until that is over and rethrows a failure as it was, not wrapped in an
        // AggregateException.
        Task.Factory.StartNew(() =>
        {
            SitDown(machine);
            play();
            game.Dispose();
        }, TaskCreationOptions.LongRunning).GetAwaiter().GetResult();
        (game, menu) = here;
    }

    private void NoteTwoRaidsOn(string id)
    {
        // Another player must already be on the server, for the query takes one who is not the
        // raided player as the visitor. The raids began 90 and 60 seconds ago, so the one with 32
        // intel is the newer.
        long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        string raided = Secret.PublicOf(id);
        server.Database.Write(work =>
        {
            string visitor = work.First($"SELECT player FROM players WHERE player <> {raided}", static row => row.GetString(0))!;
            foreach ((long begun, int intel) in new[] { (now - 90, 71), (now - 60, 32) })
                work.Run($"INSERT INTO raids VALUES ({Secret.New()}, {Secret.New()}, {visitor}, {raided}, {begun}, {"{}"}, 1, {intel}, 30)");
        });
    }

    /// <summary>Whoever wears armour is missed now and then, and each opponent's house lets chance decide differently.</summary>
    private void Die()
    {
        while (!game.Hero.isDead)
            game.Hero.CheckAndDie(new(5000) { IgnoresArmour = true });
    }

    private void LoseTheRaid()
    {
        Die();
        game.Until(() => menu.Offers("failureBtn/menu"), 20, "sees the result");
    }

    /// <summary>
    /// Once the house is seen, closing costs what a defeat does: 50 - 5 = 45. The second raid is
    /// lost in the ordinary way, and the restart after it must not charge it again: 45 - 5 = 40.
    /// </summary>
    [Fact]
    public void Closing_the_program_in_a_raid_costs_the_honour_of_a_defeat_once()
    {
        AddOpponents(1);
        SitDown("heron");
        Player.honorPoints = 50;
        FindOpponent();
        SeeTheHouse();
        SitDown("heron");
        Assert.Equal(45, Player.honorPoints);
        FindOpponent();
        LoseTheRaid();
        SitDown("heron");
        Assert.Equal(40, Player.honorPoints);
    }

    /// <summary>
    /// Closing the program in the house counts as a defence won: the opponent keeps 400 intel and
    /// has 50 + 5 = 55 honour. A win that the server couldn't be told of still takes a tenth: 400 -
    /// 40 = 360.
    /// </summary>
    [Theory]
    [InlineData(true, 400)]
    [InlineData(false, 360)]
    public void A_raid_that_ends_without_the_server_still_counts_for_the_opponent(bool isProgramClosed, int intel)
    {
        string opponent = server.Players.Add().Id;
        server.Players.KeepSession(opponent, TestServer.Zip(("GameSession.json", """{"intel": 400, "level": 9, "honorPoints": 50, "defenseWon": 0, "raids": 0}""")), 1, 1);
        SitDown("heron");
        FindOpponent();
        game.Wait(1);
        if (isProgramClosed)
            SeeTheHouse();
        else
        {
            // Neither the end of the raid nor a session gets through before the result is shown,
            // so the next start has to hand the raid in.
            server.Break("endPvPBattle", Fault.Gone);
            server.Break("add-static-session", Fault.Gone);
            LevelManager.Instance!.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
            LevelManager.Instance!.MissionAchieved();
            game.Until(() => menu.Offers("successBtn/menu"), 20, "sees the result");
            server.Mend();
        }
        SitDown("heron");
        Player known = server.Players.Find(opponent)!;
        Assert.Equal((intel, isProgramClosed), (known.Intel, known.HonorPoints == 55));
        Assert.False(GameFiles.Persistent.Exists("LocalDB/UnheardRaids.json"));
    }

    /// <summary>
    /// In the revenge case a first raid is lost, and it is the second visit whose beginning goes
    /// unheard. The defeat takes no intel from the opponent, so both cases end at 400 - 40 = 360.
    /// </summary>
    [Theory]
    [InlineData("startPvPBattle")]
    [InlineData("revenge")]
    public void A_raid_that_begins_without_the_server_still_counts_for_the_opponent(string page)
    {
        string opponent = server.Players.Add().Id;
        server.Players.KeepSession(opponent, TestServer.Zip(("GameSession.json", """{"intel": 400, "level": 9, "raids": 0}""")), 1, 1);
        SitDown("heron");
        server.Break(page, Fault.Gone);
        FindOpponent();
        if (page == "revenge")
        {
            game.Wait(1);
            LoseTheRaid();
            Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
            menu.Press("failureBtn/again");
            // The finished level is still there when the button is pressed, and WaitForMission
            // would take it for the new one. So this waits for no level or an unfinished one.
            game.Until(static () => LevelManager.Instance is null or { missionCompleted: false }, 20, "leaves the result");
            WaitForMission();
        }
        game.Wait(5);
        server.Mend();
        // Failed requests are in the list already. Emptying it makes the next wait see a repeated
        // one, which the mended server can answer.
        server.Forget();
        game.Until(() => server.Asked.Contains(page), 10, "tells the server where he is");
        LevelManager.Instance!.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
        LevelManager.Instance!.MissionAchieved();
        game.Until(() => menu.Offers("successBtn/menu"), 20, "sees the result");
        game.Until(() => server.Players.Find(opponent)!.Intel == 360, 20, "takes something along");
    }

    /// <summary>
    /// The first raid's defeat is still on its way when the second raid on the same opponent is
    /// asked for. If its arrival ended the second raid, the win there would take nothing and he
    /// would keep 400 intel instead of 360.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_result_does_not_end_another_raid_on_the_same_opponent(bool isCancelledAtFirst)
    {
        string opponent = server.Players.Add().Id;
        server.Players.KeepSession(opponent, TestServer.Zip(("GameSession.json", """{"intel": 400, "level": 9, "defenseWon": 0, "raids": 0}""")), 1, 1);
        SitDown("heron");
        FindOpponent();
        game.Wait(1);
        Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
        server.Break("add-static-session", Fault.Late);
        // On a busy machine the game would give the late answers up.
        GameConstants.REQUEST_TIMEOUT = 600;
        game.Framed -= TestServer.Await;
        // Await would wait for the held requests, too, while AwaitOthers holds a frame up for 20
        // milliseconds at most.
        game.Framed += AwaitOthers;
        server.Forget();
        LoseTheRaid();
        game.Until(() => server.Asked.Count(static page => page == "add-static-session") == 2, 20, "sends his session and the opponent's");
        // What is sent from now on is faster.
        server.Break("add-static-session", Fault.None);
        menu.Press("failureBtn/again");
        if (isCancelledAtFirst)
        {
            game.Until(() => menu.Sees("search/lamp"), 1, "sees that something is under way");
            game.World.Touches.PressBack();
            menu.Press("failureBtn/again");
        }
        game.Wait(5);
        game.Framed -= AwaitOthers;
        game.Framed += TestServer.Await;
        AnswerLate();
        game.Until(static () => LevelManager.Instance is null or { missionCompleted: false }, 20, "leaves the result");
        WaitForMission();
        game.Wait(1);
        LevelManager.Instance!.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
        LevelManager.Instance!.MissionAchieved();
        game.Until(() => menu.Offers("successBtn/menu"), 20, "sees the result");
        game.Until(() => server.Players.Find(opponent)!.Intel == 360, 20, "takes something along");
    }

    /// <summary>
    /// A tenth of -1,000,000 would cost the raider 100,000 intel, but heron starts with 200 and
    /// must not fall below that. His badges pay for a second visit, which he loses to read the text
    /// that names the opponent.
    /// </summary>
    [Fact]
    public void A_forged_house_neither_robs_its_raider_nor_shows_him_a_name_of_its_own()
    {
        server.Players.KeepSession(server.Players.Add().Id, TestServer.Zip(
            ("GameSession.json", """{"intel": -1000000, "level": 9, "raids": 0, "GuestProfileName": "Shit"}""")), 1, 1);
        SitDown("heron");
        Player.UpdateScore(0, 200 - Player.intel, 5 - Player.badges, 0, true);
        FindOpponent();
        game.Wait(1);
        LevelManager.Instance!.objectiveController.UpdateObjective(ObjectiveType.IntelReceived);
        LevelManager.Instance!.MissionAchieved();
        game.Until(() => menu.Offers("successBtn/again"), 20, "sees the result");
        Assert.InRange(Player.intel, 200, 300);
        menu.Press("successBtn/again");
        game.Until(static () => LevelManager.Instance is null or { missionCompleted: false }, 20, "leaves the result");
        WaitForMission();
        game.Wait(1);
        LoseTheRaid();
        Assert.StartsWith("GUEST", menu.Read("baseBuilderDescription"));
    }

    [Fact]
    public void A_long_break_between_two_raids_leads_to_nobody_built_in()
    {
        AddOpponents(8);
        SitDown("heron");
        FindOpponent();
        game.Wait(1);
        LoseTheRaid();
        menu.Press("failureBtn/menu");
        WaitForMenu();
        // Ends the offers of opponents at once, which plays the long break without waiting. The
        // next search must still find a real player.
        server.Database.Write(static work => work.Run($"UPDATE offers SET until = 0"));
        FindOpponent();
        Assert.False(Raids.isBotGameplay);
    }

    /// <summary>
    /// He goes to the brief twice. Agreeing to give up the shield and seeing the brief must not
    /// lower it; starting the raid and reaching the house does.
    /// </summary>
    [Fact]
    public void A_shield_stays_up_until_a_raid_of_his_own_begins()
    {
        AddOpponents(1);
        SitDown("heron");
        Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 7200;
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("left/button");
        game.Until(() => menu.Offers("startButton"), 5, "sees the brief");
        game.World.Touches.PressBack();
        game.Until(() => menu.Offers("raids/panel/sheet/open"), 5, "has turned back");
        Assert.True(RaidEntry.HasShield);

        menu.Press("raids/panel/sheet/open");
        menu.Press("left/button");
        menu.Press("startButton");
        SeeTheHouse();
        Assert.False(RaidEntry.HasShield);
    }

    /// <summary>
    /// The one opponent answers with an error page first and properly later. The failed attempt
    /// leaves all 5 badges and the second leaves 2, so a visit costs 3, and it leads to the same
    /// house.
    /// </summary>
    [Fact]
    public void Once_more_costs_badges_only_if_somebody_opens()
    {
        AddOpponents(1);
        SitDown("heron");
        FindOpponent();
        // Leaving loses the raid.
        menu.Press("exitButton");
        Assert.False(menu.Sees("sheet/restart"));
        menu.Press("quitToMenu");
        menu.Press("right/button");
        game.Until(() => menu.Offers("failureBtn/menu"), 20, "sees the result");
        Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
        server.Break("getPvPSession", Fault.ErrorPage);
        menu.Press("failureBtn/again");
        menu.Press("right/button");
        Assert.Equal(5, Player.badges);

        server.Mend();
        string house = GameManager.Instance.CurrentBaseName;
        menu.Press("failureBtn/again");
        game.Until(static () => LevelManager.Instance is null or { missionCompleted: false }, 20, "leaves the result");
        SeeTheHouse();
        Assert.Equal((2, house), (Player.badges, GameManager.Instance.CurrentBaseName));
    }

    /// <summary>
    /// When the houses arrive damaged, the search asks for six, though eight players exist, and
    /// then gives up. Without a list of opponents it asks for none. Either way a single mission
    /// must load.
    /// </summary>
    [Theory]
    [InlineData("getPvPSession", Fault.DamagedArchive, 6)]
    [InlineData("getPvPSession", Fault.ClimbingArchive, 6)]
    [InlineData("validBaseUsers", Fault.NoAnswer, 0)]
    [InlineData("validBaseUsers", Fault.ErrorPage, 0)]
    public void Without_an_answer_a_search_starts_one_raid_on_a_built_in_opponent(string page, Fault fault, int houses)
    {
        AddOpponents(8);
        SitDown("heron");
        server.Break(page, fault);
        int missions = 0;
        GameManager.Instance.sceneSwitcher.OnLoadStarted += (_, next) => missions += next == SceneNames.Mission ? 1 : 0;
        FindOpponent();
        game.Wait(3);
        Assert.Equal((1, houses, true), (missions, server.Asked.Count(static asked => asked == "getPvPSession"), Raids.isBotGameplay));
        Assert.NotEmpty(Raids.currentGuestName);
    }

    [Fact]
    public void Who_loses_the_connection_with_his_last_opponent_raids_somebody_built_in()
    {
        AddOpponents(1);
        SitDown("heron");
        server.Break("getPvPSession", Fault.Gone);
        // Added after Await, so it runs after it in each frame. From the first request for the
        // house on, it keeps both the server and the game's validator offline.
        game.Framed += () =>
        {
            if (server.Asked.Contains("getPvPSession"))
                server.IsOnline = InternetValidator.Instance.IsInternetAvailable = false;
        };
        FindOpponent();
        SeeTheHouse();
        Assert.True(Raids.isBotGameplay);
        Assert.NotNull(game.Mission.raid);
    }

    /// <summary>
    /// With few opponents left the search asks for more, and that request fails while a house is
    /// held back. It must wait for the house and not turn to somebody built in.
    /// </summary>
    [Fact]
    public void While_the_next_house_is_on_its_way_the_search_needs_no_further_opponents()
    {
        AddOpponents(3);
        SitDown("heron");
        server.Break("getPvPSession", Fault.DamagedArchive);
        bool hasFirstHouse = false;
        AskForOpponent(AwaitFirstHouse);
        game.Until(() => server.Asked.Count(static page => page == "validBaseUsers") > 1, 10, "has few opponents left");
        game.Wait(1);
        server.Mend();
        game.Framed -= AwaitFirstHouse;
        game.Framed += TestServer.Await;
        WaitForMission();
        Assert.False(Raids.isBotGameplay);

        void AwaitFirstHouse()
        {
            if (hasFirstHouse)
            {
                AwaitOthers();
                return;
            }
            // Up to the first house, frames wait for all answers, so that one arrives damaged.
            // Then the next house is held back and the request for further opponents fails. Await
            // would now wait for the held one, hence AwaitOthers above.
            TestServer.Await();
            hasFirstHouse = server.Asked.Contains("getPvPSession");
            if (!hasFirstHouse)
                return;
            server.Break("getPvPSession", Fault.Late);
            server.Break("validBaseUsers", Fault.Gone);
        }
    }

    /// <summary>
    /// The search is broken off while it waits for the list of opponents or for a house. The answer
    /// must then leave the brief open and load no level.
    /// </summary>
    [Theory]
    [InlineData("validBaseUsers")]
    [InlineData("getPvPSession")]
    public void An_answer_after_a_cancelled_search_starts_no_raid(string page)
    {
        AddOpponents(8);
        SitDown("heron");
        server.Break(page, Fault.Late);
        AskForOpponent();
        game.World.Touches.PressBack();
        game.Until(() => menu.Offers("startButton"), 3, "sees the brief again");
        AnswerLate();
        Assert.True(menu.Offers("startButton"));
        Assert.Null(LevelManager.Instance);

        // The search can be started again at once.
        menu.Press("startButton");
        game.Framed += TestServer.Await;
        WaitForMission();
        Assert.False(Raids.isBotGameplay);
    }

    [Fact]
    public void A_late_answer_about_the_last_raid_leaves_the_next_search_alone()
    {
        AddOpponents(8);
        SitDown("heron");
        FindOpponent();
        game.Wait(1);
        // The end of the old raid and the new search's list are both held back, then let in
        // together. The old answer must not send the search to somebody built in.
        server.Break("endPvPBattle", Fault.Late);
        game.Framed -= TestServer.Await;
        LoseTheRaid();
        menu.Press("failureBtn/menu");
        WaitForMenu();
        server.Break("validBaseUsers", Fault.Late);
        AskForOpponent();
        AnswerLate();
        game.Framed += TestServer.Await;
        WaitForMission();
        Assert.False(Raids.isBotGameplay);
    }

    /// <summary>
    /// None of the houses arrives. A timeout for each of the eight would add up, but the whole
    /// search has to fit into one.
    /// </summary>
    [Fact]
    public void A_search_that_nobody_answers_ends_within_the_time_of_one_request()
    {
        AddOpponents(8);
        SitDown("heron");
        server.Break("getPvPSession", Fault.Late);
        AskForOpponent();
        double begun = game.Now;
        game.Until(static () => GameManager.Instance.IsLoading, GameConstants.REQUEST_TIMEOUT + 1, "goes to somebody built in");
        // The clock starts after AskForOpponent has already waited a second under the radar, so
        // the measured time falls a little short of the timeout.
        Assert.InRange(game.Now - begun, GameConstants.REQUEST_TIMEOUT - 5, GameConstants.REQUEST_TIMEOUT);
        AnswerLate();
        WaitForMission();
        Assert.True(Raids.isBotGameplay);
        game.Until(() => !menu.Sees("search/lamp"), 10, "sees the house");
    }

    [Fact]
    public void Whoever_still_taps_on_his_weapons_as_he_dies_does_not_pay_for_another_raid()
    {
        AddOpponents(1);
        SitDown("heron");
        FindOpponent();
        SeeTheHouse();
        Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
        Die();
        game.Until(() => game.World.FindFirst<VictoryScreen>() is not null, 10, "sees the report");
        var thumb = new Hand(game, 1);
        // The taps go to the middle of the button for another raid as soon as the report exists.
        // Ten taps with 0.2 seconds after each cover two seconds in which it must not react.
        Vector2 weapon = game.World.FindFirst<VictoryScreen>()!.failureBtn.Find("again")!.Area!.ScreenMiddle;
        for (int i = 0; i < 10; i++)
        {
            thumb.Tap(weapon);
            game.Wait(0.2f);
        }
        game.Until(() => menu.Offers("failureBtn/again"), 3, "is asked whether he wants another raid");
        Assert.Equal(5, Player.badges);
    }

    [Fact]
    public void A_cancelled_second_visit_costs_no_badges_and_starts_no_raid()
    {
        AddOpponents(1);
        SitDown("heron");
        FindOpponent();
        LoseTheRaid();
        Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
        server.Break("getPvPSession", Fault.Late);
        game.Framed -= TestServer.Await;
        menu.Press("failureBtn/again");
        game.Until(() => menu.Sees("search/lamp"), 1, "sees that something is under way");
        // The program may end now.
        Assert.Equal(5, Player.badges);
        game.World.Touches.PressBack();
        game.Until(() => menu.Offers("failureBtn/menu"), 3, "sees the result again");
        menu.Press("failureBtn/menu");
        // The held house is let in after he has left the result; it must not open or cost
        // anything.
        AnswerLate();
        game.Until(static () => GameManager.Instance.IsIdleInMenu, 30, "comes to the menu");
        Assert.Equal(5, Player.badges);
    }

    /// <summary>
    /// The radar decides what is paid, not the level behind it: closing before it goes leaves 5
    /// badges, 20 honour and the shield as they were, even if the house is built.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_closes_the_window_before_he_sees_the_house_has_paid_nothing(bool isBuilt)
    {
        AddOpponents(1);
        SitDown("heron");
        FindOpponent();
        LoseTheRaid();
        Player.UpdateScore(0, 0, 5 - Player.badges, 0, true);
        Player.honorPoints = 20;
        menu.Press("failureBtn/again");
        CloseUnderTheRadar(isBuilt);
        Assert.Equal((5, 20), (Player.badges, Player.honorPoints));

        Player.shieldEndTime = ServerTimer.Instance.ServerTimeStamp + 7200;
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("left/button");
        menu.Press("startButton");
        CloseUnderTheRadar(isBuilt);
        Assert.True(RaidEntry.HasShield);
        Assert.Equal(20, Player.honorPoints);
    }

    /// <param name="isBuilt">The house is there already, and the radar still covers it.</param>
    private void CloseUnderTheRadar(bool isBuilt)
    {
        game.Until(static () => GameManager.Instance.IsLoading, 20, "goes to the house");
        if (isBuilt)
            game.Until(static () => LevelManager.Instance is { missionCompleted: false, playerController: not null }, 20, "is in the house");
        // In a built house 0.3 seconds are short enough for the radar still to cover it; once it
        // has gone, closing counts as a defeat.
        game.Wait(isBuilt ? 0.3f : 1);
        SitDown("heron");
    }

    /// <param name="await">What each frame waits for from here on. Null: the network is slower than the frames.</param>
    private void AskForOpponent(Action? await = null)
    {
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        // Await comes off before the search starts, or frames would wait for a late answer. Taking
        // it off twice does no harm, and adding null leaves the event as it is. Tests that need it
        // again add it themselves.
        game.Framed -= TestServer.Await;
        game.Framed += await;
        menu.Press("startButton");
        game.Until(() => menu.Sees("search/lamp"), 1, "sees the radar");
        game.Wait(1);
    }

    /// <summary>For frames with a late request, which is under way all the time.</summary>
    private static void AwaitOthers() => SpinWait.SpinUntil(static () => !WebRequest.IsAnyUnderWay, 20);

    private void AnswerLate()
    {
        // The order counts: Mend lets held answers go, Await waits for them, and two seconds of
        // play give a wrong reaction time to show.
        server.Mend();
        TestServer.Await();
        game.Wait(2);
    }

    private void AddOpponents(int count)
    {
        // Each has 400 intel, so a successful raid on him is worth 40.
        for (int i = 0; i < count; i++)
            server.Players.KeepSession(server.Players.Add().Id, TestServer.Zip(("GameSession.json", """{"intel": 400, "level": 9}"""), ("BaseSession1.json", "{}")), 1, 1);
    }

    /// <summary>At home and far enough for real opponents.</summary>
    private void SitDown(string machine)
    {
        // Ends the running program first, which also asserts that it had no faults. The frame
        // handler below belongs to the new game and so is added at each start.
        StartProgram(machine);
        game.Framed += TestServer.Await;
        game.Until(static () => Player?.gameSession is not null, 10, "waits for his session");
        Player.userInfo!.firstLaunch = false;
        Player.userInfo.pvpBotBattleCount = 5;
        WaitForMenu();
        // As in the first launch.
        GameManager.Instance.IsTrajectoryControlReversed = false;
    }

    /// <summary>
    /// Returns when the hero is shown, while the radar may still cover the house. Tests that need
    /// the raid to count call SeeTheHouse as well.
    /// </summary>
    private void FindOpponent()
    {
        menu.Press("hideout");
        menu.Press("scrollMenu/raids");
        menu.Press("raids/panel/sheet/open");
        menu.Press("startButton");
        WaitForMission();
    }

    /// <summary>The radar has gone.</summary>
    private void SeeTheHouse()
    {
        WaitForMission();
        game.Until(static () => !Raids.IsRadarShown, 20, "sees the house");
        game.Frame();
    }

    private LevelTable House => game.World.Resources.Load<LevelTable>(GameManager.Instance.CurrentBaseName)!;
}
