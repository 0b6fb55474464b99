/*
 * Plays the game on two computers, home and office, against one real server, and checks whose
 * progress each of them and the server hold after linking, losing the network, power cuts, raids
 * and deleted accounts. Most tests begin with BeginOnBoth, where one named player stands in both
 * menus, or with BeginBeforeAVisitor, where a nameless player is at home and Lirra at the office.
 * Both set the id that Stored, Sessions and Raid look up on the server, so these work only after
 * it is set. Tests then press the buttons a player would, break and mend pages of the server, and
 * compare intel, because each win changes it by a known amount.
 */
using System.Text.Json.Nodes;
using Velbrand.Bots;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>A player who goes from one computer to another with a name and a code. Both may stand open.</summary>
[Trait("Keeps", "Players")]
[Collection(ServerTests.Name)]
public sealed class TwoMachinesTests : IDisposable
{
    /// <summary>
    /// The two buttons of a question. Where two progresses compete, Here keeps the one on this
    /// computer and There fetches the other. Where a name is being linked, Here goes ahead and
    /// There declines.
    /// </summary>
    private const string Here = "right/button", There = "left/button";

    private readonly TestServer server = new();
    private readonly Computer home = new(), office = new();

    /// <summary>Of the player whom both computers know.</summary>
    private string id = "";

    public void Dispose()
    {
        // The computers go first: disposing the server blanks the address that the games use and
        // stops it from answering.
        home.Dispose();
        office.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Two_data_folders_share_one_player_by_name_and_code()
    {
        home.Begin();
        home.Do(static game => PlayedGame.MarkReached(3));
        // Levels count from 1, so three won levels make the LEVEL 4 that the office reads in the
        // question and has in the end.
        home.Win(500, levels: 3);
        long intel = home.Intel;
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        id = home.Ask(static game => game.Player.userInfo!.owUDID);
        home.Close();

        office.Begin();
        // Lower case and a trailing space must still lead to the player who was linked as "Zuvek".
        office.Link("zuvek ", "umbrella 7");
        // Asked before what is here is replaced, and told by what.
        Assert.Contains("LEVEL 4)", Alert(office));
        office.Press(There);
        // There has declined, so the office still has its own intel. The name and code stay
        // entered, and "connect" alone asks again.
        Assert.NotEqual(intel, office.Intel);
        office.Press("connect");
        office.Press(Here);
        office.Await(intel);
        office.Do(static game => game.Until(() => game.Hand.Offers("Chapter3/tapToPlay")));
        Assert.Equal((id, 4), (office.Ask(static game => game.Player.userInfo!.owUDID), office.Level));
        office.Win(11);
        office.Close();

        // What he won there is at home the next day.
        home.Open();
        // The office won 11 on top of what it had taken over, and home gets the sum without being
        // asked.
        Assert.Equal(intel + 11, home.Intel);
    }

    /// <summary>
    /// With hasPlayed, Lirra's account exists on the server before she comes to this computer.
    /// Without it, the name is new and her game begins here. Either way nothing of Zuvek's may
    /// show.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_player_on_the_same_computer_has_his_own_name_and_honour(bool hasPlayed)
    {
        if (hasPlayed)
        {
            office.Begin();
            office.Link("Lirra", "umbrella 8");
            office.Press(Here);
        }
        home.Begin();
        // A chosen name and 50 honour points give the first player something that would be noticed
        // if it stayed behind for Lirra.
        home.Do(static game => (game.Player.gameSession!.GuestProfileName, game.Player.gameSession.nameEdited, game.Player.honorPoints) = ("Alba", true, 50));
        home.Win(1);
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        home.Close();
        home.Open();
        home.Do(static _ => Preferences.Player.Set("hintBehind", 1));
        home.Do(static _ => OWAnalytics.IsAllowed = true);
        home.Link("Lirra", "umbrella 8");
        home.Press(Here);
        string other = LinkPanel.IdOf("Lirra", "umbrella 8");
        // The name's id alone is not enough to wait for: the menu must stand idle again before
        // values of the new player are read.
        home.Do(game => game.Until(() => game.Manager.IsIdleInMenu && game.Player.userInfo!.thirdPartyUDId == other));
        Assert.StartsWith("Guest ", home.Ask(static game => game.Player.ProfileName), StringComparison.Ordinal);
        Assert.Equal(0, home.Ask(static game => game.Player.honorPoints));
        Assert.False(home.Ask(static _ => OWAnalytics.IsAllowed));
        // A beginner needs the hint again.
        Assert.Equal(hasPlayed ? 1 : 0, home.Ask(static _ => Preferences.Player.Int("hintBehind")));
    }

    /// <summary>
    /// Zuvek's game has no name until he comes back. Both cases must end with a new player for Alba
    /// and Zuvek's id and intel untouched.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_third_player_on_the_same_computer_does_not_get_the_game_of_the_first_one(bool isFirstOneBack)
    {
        long intel = BeginBeforeAVisitor();
        ChangeTo("Lirra", home);
        if (isFirstOneBack)
            ChangeTo("Zuvek", home);
        home.Link("Alba", "umbrella 7");
        // While the nameless game still waits here, a new name first brings up an offer of it,
        // which Alba declines. Once Zuvek has claimed it, that question does not come.
        if (!isFirstOneBack)
            home.Press(There);
        home.Press(Here);
        string third = LinkPanel.IdOf("Alba", "umbrella 7");
        home.Do(game => game.Until(() => game.Manager.IsIdleInMenu && game.Player.userInfo!.thirdPartyUDId == third));
        Assert.NotEqual(id, home.Ask(static game => game.Player.userInfo!.owUDID));
        ChangeTo("Zuvek", home);
        Assert.Equal((id, intel), (home.Ask(static game => game.Player.userInfo!.owUDID), home.Intel));
    }

    [Fact]
    public void Raids_on_whoever_has_played_here_before_cost_the_next_player_nothing()
    {
        // The raid's victim is the player at home, whose id this call stores for Raid.
        BeginBeforeAVisitor();
        Raid(40);
        home.Do(static game =>
        {
            game.Manager.pvpController!.GetBattleLogsForPlayer();
            // The logs must really be loaded before the change of player, or there would be
            // nothing that could be carried over to Lirra.
            game.Until(() => game.Manager.pvpController.offlineBattleLogs.Count > 0);
        });
        ChangeTo("Lirra", home);
        long intel = home.Intel;
        // With the answer broken, the only logs that could be charged to Lirra are those left over
        // from the player before her.
        server.Break("battle-info", Fault.ErrorPage);
        home.Do(static game =>
        {
            game.Manager.pvpController!.GetBattleLogsForPlayer();
            // The failed request ends in real time first, and the second of frames after it gives
            // the game the chance to act on it.
            TestServer.Await();
            game.Pass(1);
        });
        Assert.Equal(intel, home.Intel);
    }

    /// <summary>The player has never chosen a name, so there is none that he could enter.</summary>
    [Fact]
    public void Whoever_finds_the_game_of_a_visitor_reads_how_his_own_one_comes_back()
    {
        long intel = BeginBeforeAVisitor();
        // IsTold reads the page of whoever is there now and only then changes to the next. So the
        // calls ask the owner, then Lirra, then the owner again, and only Lirra is shown the way
        // back.
        Assert.False(IsTold("Lirra"));
        Assert.NotEqual(intel, home.Intel);
        Assert.True(IsTold("Zuvek"));
        Assert.Equal(intel, home.Intel);
        Assert.False(IsTold("Lirra"));

        bool IsTold(string next)
        {
            home.Press("settings");
            home.Press("link");
            // Read before the change of player below, since the page belongs to whoever is still
            // playing.
            bool isTold = home.Ask(static game => game.World.FindFirst<LinkPanel>()!.wayBack.IsShown);
            // One step leaves the link page and the other the settings, so that ChangeTo starts
            // from the menu.
            home.Press("back");
            home.Press("back");
            ChangeTo(next, home);
            return isTold;
        }
    }

    /// <summary>He read that somebody plays under his new name, said no, and gave that name to the visitor's game.</summary>
    [Fact]
    public void Whoever_wants_his_game_back_from_a_visitor_is_asked_for_it_and_not_warned_of_himself()
    {
        long intel = BeginBeforeAVisitor();
        ChangeTo("Lirra", home);
        home.Link("Zuvek", "umbrella 7");
        // The name "Zuvek" has never been used, so the alert must speak of the game that was
        // played here and not of a stranger who owns the name.
        Assert.Contains("PLAYED HERE BEFORE", Alert(home), StringComparison.OrdinalIgnoreCase);
        // The back key is no answer: neither a question about another game follows, nor another game.
        home.Do(static game => game.Pass(2));
        home.Do(static game => game.World.Touches.PressBack());
        home.Press("connect");
        home.Press(Here);
        home.Await(intel);
        Assert.Equal(id, home.Ask(static game => game.Player.userInfo!.owUDID));
    }

    /// <summary>The visitor's progress stays here under a new name, as if it were the owner's.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_game_before_a_visitor_comes_back_though_he_has_deleted_his_account_elsewhere(bool isOwner)
    {
        long intel = BeginBeforeAVisitor();
        ChangeTo("Lirra", home);
        home.Close();
        // The request goes straight to the server, so the game at home, which is closed, learns of
        // the deletion only when it opens.
        Get("users/delete", ("username", LinkPanel.IdOf("Lirra", "umbrella 7")));
        home.Open();
        // Agrees to the notice about the deleted account. What remains is the visitor's progress
        // under a new id, kept in left for the comparison.
        home.Press(Here);
        string left = home.Ask(static game => game.Player.userInfo!.owUDID);
        home.Link("Zuvek", "umbrella 7");
        // Here claims the game from before the visitor, and There gives the name Zuvek to the
        // progress that is on the screen.
        home.Press(isOwner ? Here : There);
        string player = LinkPanel.IdOf("Zuvek", "umbrella 7");
        home.Do(game => game.Until(() => game.Player.userInfo!.thirdPartyUDId == player));
        Assert.Equal(isOwner ? id : left, home.Ask(static game => game.Player.userInfo!.owUDID));
        if (isOwner)
            home.Await(intel);
    }

    /// <summary>The progress that the first visitor has left there is without a name as well.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_game_before_two_visitors_comes_back_though_the_first_one_has_deleted_his_account_elsewhere(bool isSecondDeletedToo)
    {
        long intel = BeginBeforeAVisitor();
        ChangeTo("Lirra", home);
        home.Close();
        office.Press("back");
        office.Press("back");
        // Alba's account comes into being at the office, so that at home she arrives as a player
        // whom the server already knows.
        ChangeTo("Alba", office);
        office.Close();
        Get("users/delete", ("username", LinkPanel.IdOf("Lirra", "umbrella 7")));
        home.Open();
        home.Press(Here);
        ChangeTo("Alba", home);
        // Deleting Alba's account leaves a nameless game on the screen, and a single Here must
        // then lead to the owner's.
        if (isSecondDeletedToo)
        {
            home.Press("settings");
            home.Press("delete");
            home.Press("right/button");
            home.Do(static game => game.Until(() => game.Manager.IsIdleInMenu && game.Player.userInfo!.thirdPartyUDId.Length == 0));
        }
        home.Link("Zuvek", "umbrella 7");
        if (!isSecondDeletedToo)
        {
            // With Alba still playing, two nameless games wait here: the first visitor's and the
            // owner's. This declines the first offer.
            home.Press(There);
            // Without this wait, the next press could land on the alert that is just closing and
            // not on the second offer.
            home.Do(static game => game.Until(() => !game.Hand.Offers(Here)));
        }
        home.Press(Here);
        home.Await(intel);
        Assert.Equal(id, home.Ask(static game => game.Player.userInfo!.owUDID));
    }

    /// <summary>He may only want to be rid of a stranger's progress, and has no name under which his own one could be found.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Whoever_deletes_the_account_of_a_visitor_has_his_own_game_again(int won)
    {
        // The owner's level is won + 1: with 0 he is a beginner at level 1, with 3 he is at level
        // 4. Both must come back.
        long intel = BeginBeforeAVisitor(won);
        // A left mission, a tower record, played seconds and practice raids are kept in different
        // places, so each gets a value of its own that can be recognised afterwards.
        home.Do(static game => LeaveMission(game.Player.gameSession!, "L1"));
        home.Do(static _ => Preferences.Player.Set("towerFloor", 33));
        home.Do(static _ => ReloadLevelSession.PlayedSeconds = 200);
        home.Do(static game => game.Player.userInfo!.pvpBotBattleCount = 5);
        ChangeTo("Lirra", home);
        // A beginner raids for practice first.
        Assert.Equal((0, 0), home.Ask(static game => (Tower.Record, game.Player.userInfo!.pvpBotBattleCount)));
        home.Press("settings");
        home.Press("delete");
        home.Press("right/button");
        // Waits for the owner's id, not for an empty name: a fresh nameless player would have no
        // name either.
        home.Do(game => game.Until(() => game.Manager.IsIdleInMenu && game.Player.userInfo!.owUDID == id));
        Assert.Equal((intel, won + 1), (home.Intel, home.Level));
        Assert.Equal((33, 200, 5), home.Ask(static game => (Tower.Record, ReloadLevelSession.PlayedSeconds, game.Player.userInfo!.pvpBotBattleCount)));
        // The offer to resume shows that the mission L1 has come back together with the session.
        home.Press("Chapter1/tapToPlay");
        home.Press("resumePopUp/sheet/resume");
    }

    /// <summary>In older saves, the record and the word about usage data are the same for all who play there.</summary>
    [Fact]
    public void Whoever_has_left_a_computer_in_an_older_version_has_his_record_and_his_word_again()
    {
        BeginBeforeAVisitor();
        ChangeTo("Lirra", home);
        home.Do(static _ =>
        {
            // Removes whatever was noted for single players and keeps the level times, then sets
            // the record and the word as values common to all.
            Preferences.Player.DeleteAll(kept: static key => key.StartsWith("levelTime", StringComparison.Ordinal));
            Preferences.Player.Set("towerFloor", 33);
            OWAnalytics.IsAllowed = true;
        });
        home.Close();
        // This start finds only the common values. From here on, 33 and true must count for the
        // owner too.
        home.Open();
        // Lirra's own changes, 40 and false, must not reach the owner, who is expected to find 33
        // and true.
        home.Do(static _ => Preferences.Player.Set("towerFloor", 40));
        home.Do(static _ => OWAnalytics.IsAllowed = false);
        ChangeTo("Zuvek", home);
        Assert.Equal((33, true), home.Ask(static _ => (Tower.Record, OWAnalytics.IsAllowed)));
    }

    /// <summary>Strangers read names in the rankings. Codes chosen in earlier versions still open their games.</summary>
    [Theory]
    [InlineData("12345678")]
    [InlineData("7777 7777")]
    [InlineData("zuvek2011")]
    [InlineData("Password1")]
    public void Only_a_new_name_needs_a_code_that_is_hard_to_guess(string easy)
    {
        // An easy code must be refused for a new name, yet accepted where the account exists
        // already.
        home.Begin();
        home.Win(500);
        home.Link("Zuvek", easy);
        Assert.Contains("HARDER TO GUESS", Alert(home), StringComparison.OrdinalIgnoreCase);
        home.Press(Here);
        // The refusal must leave the player without a name, not linked under the weak code.
        Assert.Empty(home.Ask(static game => game.Player.userInfo!.thirdPartyUDId));
        string player = home.Ask(static game => game.Player.userInfo!.owUDID);
        // Creates the account past the game's own check, as an account with such a code already on
        // the server. The login ties home's player to the id made of name and code.
        Get("users/login", ("username", player), ("facebookId", LinkPanel.IdOf("Zuvek", easy)));

        office.Begin();
        office.Link("Zuvek", easy);
        office.Press(Here);
        office.Await(home.Intel);
    }

    /// <summary>
    /// The same name with another code gives another id. There and then Here answer the two
    /// questions that follow, after which the new code must open the same game.
    /// </summary>
    [Fact]
    public void Whoever_has_forgotten_his_code_chooses_a_new_one_for_the_same_game()
    {
        home.Begin();
        home.Win(500);
        home.Link("Zuvek", "umbrella 7");
        foreach (string button in (string[])[Here, "back", "back"])
            home.Press(button);
        home.Link("Zuvek", "violin 4");
        home.Press(There);
        home.Press(Here);
        // Won after the change, so the office can show this sum only if the new code leads to the
        // game that goes on.
        home.Win(11);

        office.Begin();
        office.Link("Zuvek", "violin 4");
        office.Press(Here);
        office.Await(home.Intel);
    }

    [Fact]
    public void A_game_that_has_only_begun_is_offered_to_the_other_computer_as_one_of_level_1()
    {
        home.Begin();
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        home.Close();
        home.Open();
        ChangeTo("Lirra", home);
        office.Begin();
        office.Link("Lirra", "umbrella 7");
        // The closing bracket matters: "LEVEL 1" alone would also be found in LEVEL 10.
        Assert.Contains("LEVEL 1)", office.Ask(static game => game.Hand.Read("message")!));
    }

    /// <summary>
    /// Each page fails at another step of linking. For login the name must be new, so "Nobody" is
    /// entered there in place of the known Zuvek.
    /// </summary>
    [Theory]
    [InlineData("get-static-session")]
    [InlineData("latest-version")]
    [InlineData("login")]
    public void Whatever_fails_on_the_way_leaves_the_player_as_he_was(string page)
    {
        home.Begin();
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        home.Close();

        office.Begin();
        office.Win(77);
        (id, long intel) = (office.Ask(static game => game.Player.userInfo!.owUDID), office.Intel);
        server.Break(page, Fault.ErrorPage);
        office.Link(page == "login" ? "Nobody" : "Zuvek", "umbrella 7");
        // With this page the failure comes only after the question about the other progress was
        // answered, so one more Here is needed for the notice.
        if (page == "get-static-session")
            office.Press(Here);
        office.Press(Here);
        Assert.Equal((id, "", intel), office.Ask(static game => (game.Player.userInfo!.owUDID, game.Player.userInfo.thirdPartyUDId, game.Player.intel)));
        // The file is read as well as the memory: a half finished change could show only after the
        // next start.
        Assert.Equal(intel, office.Ask(static _ => JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json")).Long("intel")));
    }

    [Fact]
    public void Who_links_again_after_a_lost_answer_is_not_warned_of_himself()
    {
        home.Begin();
        // The server has made the account, but the game does not hear of it. To the second attempt
        // the name looks taken, though by this very player.
        server.Break("login", Fault.Unheard);
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        server.Mend();
        home.Press("connect");
        // No answer is given to this alert. That the name is already set when it shows proves that
        // it came without a warning to agree to.
        home.Do(static game => game.Until(() => game.Hand.Offers(Here)));
        Assert.Equal(LinkPanel.IdOf("Zuvek", "umbrella 7"), home.Ask(static game => game.Player.userInfo!.thirdPartyUDId));
    }

    /// <summary>
    /// Null leaves the office out. The empty text and "L2" upload a session that names no mission
    /// or another one, and L1 must still be offered at home.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("L2")]
    public void The_mission_that_he_has_left_waits_while_another_player_is_here(string? leftAtTheOffice)
    {
        home.Begin();
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        home.Close();
        home.Open();
        home.Do(static game => LeaveMission(game.Player.gameSession!, "L1"));
        ChangeTo("Lirra", home);
        // Lirra must not be able to resume a mission that belongs to Zuvek.
        Assert.False(home.Ask(static _ => ReloadLevelSession.HasSavedFile));
        if (leftAtTheOffice is not null)
        {
            office.Begin();
            ChangeTo("Zuvek", office);
            office.Do(game => game.Player.gameSession!.currentSavedLevelCode = leftAtTheOffice);
            // Saves and uploads the changed mission code, so that home meets a newer session from
            // elsewhere when Zuvek returns.
            office.Win(11);
            office.Close();
        }
        ChangeTo("Zuvek", home);
        home.Press("Chapter1/tapToPlay");
        home.Press("resumePopUp/sheet/resume");
    }

    [Fact]
    public void Nobody_takes_the_place_of_progress_that_only_this_computer_has()
    {
        home.Begin();
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        home.Close();

        office.Begin();
        // From here on the 77 intel exist only at the office, because no upload is accepted.
        // Taking over Zuvek's progress would destroy them.
        server.Break("add-static-session", Fault.ErrorPage);
        office.Win(77);
        long intel = office.Intel;
        office.Link("Zuvek", "umbrella 7");
        office.Press(Here);
        office.Do(static game =>
        {
            // Ten rounds of 0.2 seconds make two seconds of game time. Waiting for the network in
            // each round lets one request follow another, so a late replacement would show.
            for (int i = 0; i < 10; i++)
            {
                TestServer.Await();
                game.Pass(0.2f);
            }
        });
        Assert.Equal((intel, ""), (office.Intel, office.Ask(static game => game.Player.userInfo!.thirdPartyUDId)));
    }

    [Fact]
    public void Leaving_the_page_before_the_other_progress_arrives_keeps_the_own_one()
    {
        home.Begin();
        home.Win(500);
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        home.Close();

        office.Begin();
        long intel = office.Intel;
        office.Link("Zuvek", "umbrella 7");
        // The answer is held back until Mend, which makes room to leave the page while the request
        // is still under way.
        server.Break("get-static-session", Fault.Late);
        // TestServer.Await has no place before Mend: it spins until no request is under way, and
        // this one is being held.
        office.Do(static game =>
        {
            game.Hand.Press(Here);
            game.Pass(0.5f);
            game.World.Touches.PressBack();
            game.Pass(1);
        });
        server.Mend();
        TestServer.Await();
        // The answer has arrived by now. These two seconds give the game time to take it over
        // wrongly, if it would.
        office.Do(static game => game.Pass(2));
        Assert.Equal((intel, ""), (office.Intel, office.Ask(static game => game.Player.userInfo!.thirdPartyUDId)));
    }

    /// <summary>
    /// Only the office wins something, so home follows without a question, whether it wakes up or
    /// starts anew.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_computer_without_progress_takes_that_of_the_other_one_without_a_question(bool staysOpen)
    {
        long intel = BeginOnBoth();
        // Both leave a different mission, so the progress from the office arrives with L2 while
        // home must still offer its own L1.
        home.Do(static game => LeaveMission(game.Player.gameSession!, "L1"));
        office.Do(static game => LeaveMission(game.Player.gameSession!, "L2"));
        office.Win(2000);
        office.Close();
        if (staysOpen)
        {
            home.ComeBack();
        }
        else
        {
            home.Close();
            home.Open();
        }
        home.Await(intel + 2000);
        // The mission that he left here waits for him.
        home.Press("Chapter1/tapToPlay");
        home.Do(static game => game.Until(() => game.Hand.Offers("resumePopUp/sheet/resume")));
        // From there it goes on as if he had always played here.
        home.Win(30);
        home.Close();
        office.Open();
        // 2000 won at the office and 30 at home add up, which shows that home went on from the
        // progress it took over.
        Assert.Equal(intel + 2030, office.Intel);
    }

    /// <summary>
    /// Without a lock, no notice tells the game that it has slept. The test then moves the timer's
    /// start back by nine hours, 32400 seconds, to look like a night gone by.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_computer_that_finds_its_network_only_after_it_has_woken_up_soon_has_what_was_won_elsewhere(bool wasLocked)
    {
        long intel = BeginOnBoth();
        office.Win(2000);
        server.Break("latest-version", Fault.Gone);
        server.Forget();
        // Without a lock, the window has never lost the focus.
        if (wasLocked)
            home.ComeBack();
        else
            home.Do(static _ => ServerTimer.Instance.ServerStartupTime -= 9 * 3600);
        // The failed attempt must have been made before the network returns. Otherwise the first
        // attempt would succeed and nothing would be shown about trying again.
        home.Do(game => game.Until(() => server.Asked.Contains("latest-version")));
        server.Mend();
        home.Await(intel + 2000);
    }

    /// <summary>
    /// The theory gets only the names, which the test runner can write and show as test data. The
    /// test looks up the actions, which are delegates, by name.
    /// </summary>
    public static TheoryData<string> Winnings => [.. winnings.Keys];

    /// <summary>What the player may win without having more intel or badges than before.</summary>
    private static readonly Dictionary<string, (Action<GameSession> Win, Func<GameSession, bool> Has)> winnings = new()
    {
        ["a star"] = (static session => session.episodeData[0].AllLevels[0].stars++, static session => session.episodeData[0].AllLevels[0].stars > 0),
        ["a find"] = (static session => session.allCollections.Add(new() { collectibleCode = "C7", collectCount = 1 }), static session => session.allCollections.Count > 0),
        ["a step towards an award"] = (static session => session.questsList[0].currentCount++, static session => session.questsList[0].currentCount > 0),
        ["a shield for the badge that the wheel has given"] = (static _ => BuyShieldWithPrize(), static session => session.shieldEndTime > 0),
    };

    [Theory]
    [MemberData(nameof(Winnings))]
    public void Whatever_he_wins_on_one_computer_is_on_the_other_one_too(string what)
    {
        long intel = BeginOnBoth();
        home.Close();
        office.Do(game => winnings[what].Win(game.Player.gameSession!));
        // A win of 0 adds no intel and only saves and uploads, so what was changed above must
        // count as progress by itself.
        office.Win(0);
        office.Close();
        home.Open();
        home.Await(intel);
        Assert.True(home.Ask(game => winnings[what].Has(game.Player.gameSession!)));
    }

    /// <summary>
    /// Leaves the badges as they were, so the end time of the shield is the only trace of the
    /// purchase.
    /// </summary>
    private static void BuyShieldWithPrize()
    {
        GameSessionHandler player = GameManager.Instance.gameSessionHandler;
        player.UpdateScore(0, 0, 1, 0, forceAdd: true);
        // Saved on this computer only, so the server never sees a session with the additional
        // badge.
        player.SaveAndUploadSession(updateToServer: false);
        player.UpdateScore(0, 0, -1, 0, forceAdd: false);
        player.AddPurchasedShield(8);
    }

    /// <summary>A laptop that is shut in the menu falls asleep without a word to the game. Behind another window the game stands still.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_award_collected_in_the_menu_reaches_the_other_computer_though_the_game_stays_open(bool isBehindOtherWindow)
    {
        long intel = BeginOnBoth();
        server.Forget();
        home.Do(static game =>
        {
            // The award is made ready by hand, so that collecting it is the only gain in this
            // test.
            QuestModal award = game.Player.gameSession!.questsList[0];
            (award.currentCount, award.isCompleted) = (award.totalCount, true);
        });
        home.Press("awards");
        home.Press("Achievements_Panel/collectButton");
        home.Do(game =>
        {
            // With the game in front, its frames run on and the upload must come by itself. Behind
            // another window no frame follows the notice, so the notice alone must start it.
            if (!isBehindOtherWindow)
            {
                game.Until(() => server.Asked.Contains("add-static-session"));
                return;
            }
            game.World.Tell(Notice.LostFocus);
            TestServer.Await();
            Assert.Contains("add-static-session", server.Asked);
        });
        long gain = home.Intel - intel;
        // The award's worth is not fixed here. The range only makes sure that something was
        // gained, since a gain of 0 would let the office pass without any upload.
        Assert.InRange(gain, 1, 100);
        office.ComeBack();
        office.Await(intel + gain);
    }

    /// <summary>
    /// In one case the connection breaks and in the other an error page comes back. Both must count
    /// as not uploaded and be tried again.
    /// </summary>
    [Theory]
    [InlineData(Fault.Gone)]
    [InlineData(Fault.ErrorPage)]
    public void What_was_won_while_the_network_failed_reaches_the_server_though_the_player_does_nothing_more(Fault fault)
    {
        long intel = BeginOnBoth();
        server.Break("add-static-session", fault);
        home.Win(6);
        server.Mend();
        home.Do(game =>
        {
            // The wait ends after 60 seconds of the game's clock even if nothing arrives, and the
            // comparison below then shows what the server has.
            double end = game.World.Time.RealNow + 60;
            game.Until(() => Stored() == intel + 6 || game.World.Time.RealNow > end);
        });
        Assert.Equal(intel + 6, Stored());
    }

    [Fact]
    public void Honour_won_without_the_server_is_not_replaced_by_that_of_the_other_computer()
    {
        long intel = BeginOnBoth();
        home.Close();
        int honour = 0;
        // The 40 honour points and the 6 intel stay at home, while the office goes on from the
        // older state.
        server.Break("add-static-session", Fault.Gone);
        home.Open();
        // Keeps the sum after adding, because the player may have had honour before.
        home.Do(game => honour = game.Player.honorPoints += 40);
        home.Win(6);
        home.Close();
        server.Mend();
        office.Do(static game => game.Player.honorPoints = 10);
        for (int evening = 0; evening < 3; evening++)
        {
            office.Win(1000);
            office.Close();
            office.Open();
        }
        home.Open();
        // Both have progress of their own, so home is asked. Keeping its intel must keep its
        // honour too, not the office's 10.
        home.Press(Here);
        home.Await(intel + 6);
        Assert.Equal(honour, home.Ask(static game => game.Player.honorPoints));
    }

    /// <summary>
    /// The chapter named is the one to play next: 4 reached gives 5, while 10 stays 10. Above 10
    /// the hard ones begin, so 13 gives 4 HARD, and 20 stays at 10 HARD.
    /// </summary>
    [Theory]
    [InlineData(Here, 30, false, 4, "CHAPTER 5")]
    [InlineData(There, 5000, false, 13, "CHAPTER 4 · HARD")]
    [InlineData(Here, 30, true, 20, "CHAPTER 10 · HARD")]
    [InlineData(There, 5000, true, 10, "CHAPTER 10")]
    public void A_player_with_progress_on_both_computers_chooses_which_one_stays(string answer, long kept, bool isClosedBetween, int won, string next)
    {
        long intel = BeginOnBoth();
        office.Do(game => game.Player.gameSession!.highestLevel = won);
        office.Win(5000, levels: 2);
        // Five separate saves of 6 make 30, far less than the 5000 that the office won in one.
        for (int save = 0; save < 5; save++)
            home.Win(6);
        if (isClosedBetween)
        {
            home.Close();
            home.Open();
        }
        home.Do(static game =>
        {
            double saved = game.World.Time.RealNow;
            game.Until(() => game.Hand.Offers(There));
            // Whoever stays in the menu is asked at once, not when it next looks around.
            Assert.InRange(game.World.Time.RealNow - saved, 0, 30);
        });
        string question = home.Ask(static game => game.Hand.Read("message")!);
        // Home has won no level, so it is still at level 1. The office won two and is at level 3.
        Assert.Contains($"(CHAPTER 1): LEVEL 1, {intel + 30} INTEL", question);
        Assert.Contains($"({next}): LEVEL 3, {intel + 5000} INTEL", question);
        home.Press(answer);
        home.Await(intel + kept);
        home.Close();

        // The other computer has done nothing since, so it follows.
        office.ComeBack();
        // An office that had changed anything since would have to be asked. Here it must take over
        // the chosen progress silently.
        office.Await(intel + kept);
        Assert.Equal(intel + kept, Stored());
        // And whatever he has decided against can still be found.
        Assert.Contains(Sessions(), session => IntelOf(session) == intel + 5030 - kept);
    }

    [Fact]
    public void Chapters_and_weapons_of_the_progress_that_he_gives_up_are_gone()
    {
        long intel = BeginOnBoth();
        office.Win(5000);
        // Nine reached chapters exist only at home. After There, neither the chapters nor the
        // weapons that come with them may remain.
        home.Do(static game => PlayedGame.MarkReached(9));
        home.Close();
        home.Open();
        home.Press(There);
        home.Await(intel + 5000);
        // Having the right intel does not mean that the menu has been built anew, so the test
        // waits for the chapter before it opens the armory.
        home.Do(static game => game.Until(() => game.Hand.Offers("Chapter1/tapToPlay")));
        home.Press("armory");
        home.Do(static game =>
        {
            game.Pass(1);
            Assert.Equal(1, game.Player.CurrentCampaignLevel);
            Assert.True(game.Player.gameSession!.armoryData.IsArmoryLocked(Constants.UMBRELLAGUN));
        });
    }

    [Fact]
    public void A_name_chosen_with_the_progress_that_he_gives_up_is_gone()
    {
        long intel = BeginOnBoth();
        home.Win(5000);
        // The name is chosen at the office, which then takes home's progress. Home's name must win
        // together with its intel.
        office.Do(static game => (game.Player.gameSession!.GuestProfileName, game.Player.gameSession.nameEdited) = ("Alba", true));
        office.Win(6);
        office.Press(There);
        office.Await(intel + 5000);
        Assert.Equal(home.Ask(static game => game.Player.ProfileName), office.Ask(static game => game.Player.ProfileName));
    }

    [Fact]
    public void Two_weapons_upgraded_for_the_same_price_are_not_the_same_progress()
    {
        // Both computers end with the same intel, 120 less than before. Only the weapons differ,
        // so a comparison by intel alone would find nothing to ask.
        BeginOnBoth();
        Upgrade(office, Constants.GUN);
        Upgrade(home, Constants.KNIFE);
        home.Press(There);
        // The gun was upgraded at the office and the knife at home, so a gun of level 2 at home
        // proves that the other progress was taken.
        home.Do(static game => game.Until(() => game.Manager.IsIdleInMenu && game.Player.gameSession!.armoryData.GetArmoryLevel(Constants.GUN) == 2));

        static void Upgrade(Computer computer, string weapon)
        {
            computer.Do(game => game.Player.gameSession!.armoryData.allArmories = [new() { objectCode = weapon, objectLevel = 2 }]);
            computer.Win(-120);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Progress_that_arrives_late_neither_asks_twice_nor_ends_a_mission(bool isInMission)
    {
        long intel = BeginOnBoth();
        office.Win(5000, levels: 2);
        home.Win(6);
        // The chosen progress is held back, so the game spends a while between the answer and its
        // arrival.
        server.Break("get-static-session", Fault.Late);
        home.Press(There);
        home.Do(game =>
        {
            if (isInMission)
                game.Manager.LoadScene(SceneNames.Mission, "Level3", LOADED_LEVEL_TYPE.CAMPAIGN_MANUAL_LEVEL, 0);
            // Play, unlike Await, does not wait for the held request, and its short sleeps let the
            // network go on meanwhile.
            Play(game, seconds: 5);
            Assert.False(game.Hand.Offers(There));
        });
        server.Mend();
        if (isInMission)
            home.Do(game =>
            {
                Play(game, seconds: 5);
                // The progress has arrived in the middle of the mission. It has to wait until the
                // player is back in the menu, which the next line brings about.
                Assert.Equal(SceneNames.Mission, game.World.Scenes.Active.Name);
                game.Manager.LoadScene(SceneNames.MainMenu, "", LOADED_LEVEL_TYPE.NONE, 0);
            });
        home.Await(intel + 5000);
    }

    [Fact]
    public void Whoever_chooses_the_other_progress_learns_that_it_did_not_arrive_and_chooses_again()
    {
        long intel = BeginOnBoth();
        office.Win(5000, levels: 2);
        home.Win(6);
        server.Break("get-static-session", Fault.ErrorPage);
        home.Press(There);
        // The failure has to be told. Otherwise he would believe that the other progress is now
        // his.
        home.Do(static game => game.Until(() => game.Hand.Read("message") is { } message && message.StartsWith("THAT DID NOT WORK", StringComparison.Ordinal)));
        server.Mend();
        // Here closes the notice of the failure, and There is the answer to the question that
        // comes again.
        home.Press(Here);
        home.Press(There);
        home.Await(intel + 5000);
    }

    /// <summary>The question comes just after the menu, when he presses Enter to play.</summary>
    [Fact]
    public void Enter_does_not_decide_which_progress_is_given_up()
    {
        BeginOnBoth();
        office.Win(5000);
        home.Win(6);
        home.Do(static game =>
        {
            game.Until(() => game.Hand.Offers(Here));
            game.World.Keys.Press(Key.Enter);
            // Pressing and releasing are half a second apart, so that neither of the two can pass
            // for an answer unnoticed.
            game.Pass(0.5f);
            game.World.Keys.Release(Key.Enter);
            game.Pass(0.5f);
            Assert.True(game.Hand.Offers(Here));
        });
    }

    /// <summary>The question comes while he taps his way back through the chapters, and one of its answers lies over their titles.</summary>
    [Fact]
    public void Whoever_leafs_through_the_chapters_does_not_give_up_his_progress()
    {
        long intel = BeginOnBoth();
        office.Win(5000);
        home.Win(6);
        home.Do(static game =>
        {
            AlertController alerts = game.Manager.uiManager.alertController;
            game.Until(() => alerts.CurrentAlert is not null);
            // The middle of the button that would give up home's progress, which makes every tap
            // below the most harmful one.
            Vector2 title = alerts.CurrentAlert!.Find("panel/left/button")!.Area!.ScreenMiddle;
            // Two taps, each after a pause of 0.6 seconds, fall within the first 1.3 seconds of
            // the question. None of them may count as an answer.
            for (int i = 0; i < 2; i++)
            {
                game.Pass(0.6f);
                game.World.Touches.Down(1, title);
                game.Pass(0.05f);
                game.World.Touches.Up(1, title);
            }
            game.Pass(0.1f);
            Assert.NotNull(alerts.CurrentAlert);
        });
        // The question must still accept a deliberate answer after the ignored taps.
        home.Press(Here);
        home.Await(intel + 6);
    }

    /// <summary>Until then the server still names the progress that he has just given up.</summary>
    [Fact]
    public void Whoever_keeps_what_is_here_is_not_asked_again_while_it_is_on_its_way()
    {
        long intel = BeginOnBoth();
        office.Win(5000);
        home.Win(6);
        // The question shows that the server has already been asked for its version. Only after
        // that may the list be cleared, or that request would count below.
        home.Do(static game => game.Until(() => game.Hand.Offers(Here)));
        server.Break("add-static-session", Fault.Late);
        server.Forget();
        home.Press(Here);
        home.Do(static game => Play(game, seconds: 5));
        // While the upload is held, the server would still name the office's progress, and asking
        // it would bring the same question back.
        Assert.DoesNotContain("latest-version", server.Asked);
        server.Mend();
        home.Do(game => game.Until(() => server.Asked.Contains("latest-version")));
        home.Await(intel + 6);
        Assert.Equal(intel + 6, Stored());
    }

    [Fact]
    public void Progress_that_could_not_be_fetched_at_the_start_is_not_replaced()
    {
        long intel = BeginOnBoth();
        office.Close();
        home.Win(1000);
        home.Close();
        // An archive that breaks off must count as not fetched, and must not pass for an empty
        // progress.
        server.Break("get-static-session", Fault.DamagedArchive);
        office.Open();
        // He begins without the server.
        office.Press(Here);
        office.Await(intel);
        office.Win(6);
        // The office plays on from old progress that was never compared with the server's. Its 6
        // must not replace the 1000 from home.
        Assert.Equal(intel + 1000, Stored());
        office.Close();

        server.Mend();
        office.Open();
        // With the server in order again, both have something to lose, so he is asked and chooses
        // the 1000.
        office.Press(There);
        office.Await(intel + 1000);
    }

    [Fact]
    public void A_power_cut_while_the_progress_of_the_other_computer_arrives_costs_none_of_it()
    {
        long intel = BeginOnBoth();
        home.Close();
        office.Win(2000, levels: 1);
        office.Close();
        // Later he only looks around at home, without the server. Saves are dated to the second.
        Thread.Sleep(TimeSpan.FromSeconds(1));
        server.Break("latest-version", Fault.Gone);
        home.Open();
        home.Press(Here);
        home.Await(intel);
        // This gives home a later date than the office's save, though it holds less. After the
        // power cut, the date alone would favour the wrong one.
        home.Do(static game => game.Player.SaveAndUploadSession(updateToServer: false));
        home.Close();
        server.Mend();

        home.Do(game =>
        {
            bool isCut = false;
            GameFiles.Changing = () =>
            {
                string session = GameFiles.Persistent.Resolve("ServerDB/GameSession.json");
                // The cut comes as soon as the file on disk holds more intel than home had, that
                // is, in the middle of the takeover. It stays in force, so each later call of the
                // hook fails too.
                isCut |= JsonRecord.Parse(File.ReadAllText(session)).Long("intel") > intel;
                if (isCut)
                    throw new InvalidOperationException("the power has failed");
            };
            game.Launch();
            game.Until(() => isCut);
            game.Quit();
            // The hook is static and would break every file change of the next start as well.
            GameFiles.Changing = null;
        });
        home.Open();
        home.Await(intel + 2000);
        // The server is checked too, because the older state, once uploaded, would have destroyed
        // the office's win there.
        Assert.Equal(intel + 2000, Stored());
    }

    /// <summary>A player is several files, and the owner has no name by which he could find his own.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_power_cut_while_a_visitor_comes_or_deletes_his_account_leaves_the_owner_his_game(bool comes)
    {
        long intel = BeginBeforeAVisitor();
        // Gives Lirra intel of her own, so that her session can be told from the owner's when it
        // appears on disk.
        office.Win(40);
        if (comes)
            home.Link("Lirra", "umbrella 7");
        else
        {
            ChangeTo("Lirra", home);
            home.Press("settings");
            home.Press("delete");
        }
        home.Do(game =>
        {
            bool isCut = false;
            GameFiles.Changing = () =>
            {
                // When Lirra comes, the power fails once the session on disk is no longer the
                // owner's. When she deletes her account, it fails once the file with her name is
                // gone.
                isCut |= comes
                    ? JsonRecord.Parse(File.ReadAllText(GameFiles.Persistent.Resolve("ServerDB/GameSession.json"))).Long("intel") != intel
                    : !File.Exists(GameFiles.Persistent.Resolve(LocalSocialService.File));
                if (isCut)
                    throw new InvalidOperationException("the power has failed");
            };
            // Pressed only now, because the hook has to be in place before the first file changes.
            game.Hand.Press(Here);
            game.Until(() => isCut);
            game.Quit();
            GameFiles.Changing = null;
        });
        home.Open();
        // Both ways must end with the owner: a visitor who has only half arrived is undone, and
        // one who has half left is gone.
        home.Await(intel);
        Assert.Equal(id, home.Ask(static game => game.Player.userInfo!.owUDID));
    }

    /// <summary>A few small files would still find room, and the next day the visitor would have the owner's progress.</summary>
    [Fact]
    public void Nobody_takes_the_place_of_another_player_on_a_full_disk()
    {
        BeginBeforeAVisitor();
        // Unlike a power cut, this fails from the first change on while the game keeps running and
        // has to cope with it.
        home.Do(static _ => GameFiles.Changing = static () => throw new IOException("the disk is full"));
        home.Link("Lirra", "umbrella 7");
        // He agrees to whatever he reads.
        home.Do(static game =>
        {
            // Four rounds are room for the questions and the notices of failure. Rounds without an
            // alert only let time pass.
            for (int alert = 0; alert < 4; alert++)
            {
                if (game.Hand.Offers(Here))
                    game.Hand.Press(Here);
                TestServer.Await();
                game.Pass(2);
            }
            GameFiles.Changing = null;
        });
        Assert.Equal(id, home.Ask(static game => game.Player.userInfo!.owUDID));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_raid_takes_what_it_took_from_all_that_he_has(bool isServerGone)
    {
        long intel = BeginOnBoth();
        office.Close();
        // Fault.None takes the ordinary way through the server, so in that case the upload
        // arrives.
        server.Break("add-static-session", isServerGone ? Fault.Gone : Fault.None);
        home.Win(5000, levels: 1);
        home.Close();
        server.Mend();
        // Without the upload, the raid finds only the older intel on the server. The loss must
        // still be taken from the 5000 won since.
        Raid(40);

        home.Open();
        // 5000 won less 40 lost make 4960, and the level won before the raid remains.
        Assert.Equal((intel + 4960, 2), (home.Intel, home.Level));
        home.Win(1);
        home.Close();
        // Opened once more to show that the same raid is not charged a second time: 4960 and 1
        // stay 4961.
        home.Open();
        Assert.Equal(intel + 4961, home.Intel);
        home.Close();
        office.Open();
        Assert.Equal(intel + 4961, office.Intel);
    }

    [Fact]
    public void A_raid_that_only_one_computer_knows_of_is_no_progress_to_choose_between()
    {
        long intel = BeginOnBoth();
        Raid(40);
        home.Close();
        home.Open();
        // Home has now taken the loss into account, while the office still plays with the intel
        // from before the raid.
        Assert.Equal(intel - 40, home.Intel);
        office.Win(100);
        home.ComeBack();
        // The wait also ends when a question appears, so that a wrong question shows as wrong
        // intel and not as an endless wait. 100 won less 40 lost make 60.
        home.Do(game => game.Until(() => game.Hand.Offers(There) || (game.Manager.IsIdleInMenu && game.Player.intel == intel + 60)));
        Assert.Equal(intel + 60, home.Intel);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_later_raids_take_something_from_what_he_begins_without_the_server(bool wasRaidedBefore)
    {
        home.Begin();
        home.Win(500);
        // Set by hand, because neither of the two common beginnings is used and both Raid and
        // Stored need it.
        id = home.Ask(static game => game.Player.userInfo!.owUDID);
        if (wasRaidedBefore)
            Raid(40);
        home.Close();
        // Deletes all that the game has saved here. With the server out of reach as well, it can
        // only begin anew.
        home.Do(static _ => GameFiles.Persistent.DeleteFolder(""));

        server.Break("latest-version", Fault.Gone);
        home.Do(static game => game.Launch());
        home.Press(Here);
        home.Do(static game =>
        {
            game.Until(() => game.Manager.gameLaunched);
            game.Player.userInfo!.firstLaunch = false;
        });
        home.Win(100);
        long intel = home.Intel;
        home.Close();
        server.Mend();

        home.Open();
        home.Press(Here);
        // The raid from before, if there was one, hit the old progress and must not reduce what
        // was begun afterwards.
        Assert.Equal(intel, home.Intel);
        home.Win(1);
        // The new game is stored under the old id, so both belong to the same player on the
        // server.
        Assert.Equal(intel + 1, Stored());

        // The first raid has left him a shield.
        if (wasRaidedBefore)
            return;
        Raid(10);
        home.Close();
        home.Open();
        // One won and ten lost since intel was noted make nine less. This raid is later than the
        // new beginning, so it counts.
        Assert.Equal(intel - 9, home.Intel);
    }

    [Fact]
    public void The_day_in_another_time_zone_is_no_progress_to_choose_between()
    {
        long intel = BeginOnBoth();
        home.Close();
        // There it is tomorrow already, and the wheel has turned.
        office.Do(static game => game.Player.gameSession!.currentDayCollectedIndex = 10 * (GameSession.Today + 1) + 1);
        office.Win(50);
        home.Open();
        home.Await(intel + 50);
        office.Win(100);
        home.ComeBack();
        // A question would end the wait as well, and the comparison after it would then fail. 50
        // and 100 won make 150.
        home.Do(game => game.Until(() => game.Hand.Offers(There) || (game.Manager.IsIdleInMenu && game.Player.intel == intel + 150)));
        Assert.Equal(intel + 150, home.Intel);
    }

    [Fact]
    public void A_deleted_player_does_not_come_back_from_his_other_computer()
    {
        long intel = BeginOnBoth();
        office.Win(70);
        office.Close();
        // Removes the player directly on the server, while the office is closed and still has his
        // id and progress saved.
        server.Players.Remove(server.Players.Find(id)!);

        office.Open();
        office.Do(static game => game.Until(() => game.Hand.Read("message")?.Contains("DELETED ON ANOTHER COMPUTER") == true));
        office.Press(Here);
        // The intel stays on this computer, but the name is gone and a new id takes the place of
        // the deleted one.
        Assert.Equal((intel + 70, ""), (office.Intel, office.Ask(static game => game.Player.userInfo!.thirdPartyUDId)));
        Assert.Null(server.Players.Find(id));
        Assert.NotEqual(id, office.Ask(static game => game.Player.userInfo!.owUDID));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Computers_linked_after_the_backup_that_was_restored_share_what_he_wins(bool isPlayerNewer)
    {
        long intel = BeginOnBoth();
        home.Close();
        office.Close();
        // Keys are stored under the hash of the name's key, so the same steps are needed here to
        // find the row.
        string name = Secret.Hash(Players.NameKey(LinkPanel.IdOf("Zuvek", "umbrella 7"))), player = Secret.PublicOf(id);
        server.Database.Write(work => work.Run($"DELETE FROM keys WHERE hash = {name}"));
        // First case: only the link between name and player is missing. Second case: the player is
        // missing too, and the office's device leads to somebody else.
        if (isPlayerNewer)
        {
            server.Database.Write(work => work.Run($"DELETE FROM players WHERE player = {player}"));
            // Somebody else had played there before.
            server.Players.Add(office.Ask(static _ => Device.Identifier));
        }

        office.Open();
        office.Win(100);
        office.Close();
        home.Open();
        // Home can get the 100 only if the office's upload and home's own name lead to the same
        // player again.
        home.Await(intel + 100);
    }

    [Fact]
    public void Whoever_is_newer_than_the_backup_that_was_restored_does_not_become_the_one_who_had_played_there_before()
    {
        home.Begin();
        home.Win(500);
        long intel = home.Intel;
        string player = Secret.PublicOf(home.Ask(static game => game.Player.userInfo!.owUDID));
        home.Close();
        server.Database.Write(work => work.Run($"DELETE FROM players WHERE player = {player}"));
        // The server now knows this computer as that of another player, whom the game must not
        // take itself for when it connects.
        string before = server.Players.Add(home.Ask(static _ => Device.Identifier)).Id;

        home.Open();
        home.Win(100);
        // Nothing may have been uploaded to the other player, and the game's own id must be known
        // again with the full intel.
        Assert.False(server.Players.Find(before)!.HasSession);
        Assert.Equal(intel + 100, server.Players.Find(home.Ask(static game => game.Player.userInfo!.owUDID))!.Intel);
    }

    [Fact]
    public void Both_computers_stay_open_while_the_server_moves_to_an_empty_database()
    {
        long intel = BeginOnBoth();
        // Without a condition, this removes every player while both games go on with ids that the
        // server no longer knows.
        server.Database.Write(static work => work.Run($"DELETE FROM players"));
        home.Win(100);
        home.ComeBack();
        // The office must look only after home has uploaded, or it would find a server that has
        // nothing for it yet.
        home.Do(game => game.Until(() => server.Players.Find(game.Player.userInfo!.owUDID) is { HasSession: true }));
        office.ComeBack();
        office.Await(intel + 100);
    }

    /// <summary>Lirra has linked her game at the office. At home somebody plays who never chose a name.</summary>
    private long BeginBeforeAVisitor(int won = 0)
    {
        // Lirra is linked first, so that her account exists before anybody uses her name at home.
        // She has won nothing there.
        office.Begin();
        office.Link("Lirra", "umbrella 7");
        office.Press(Here);
        home.Begin();
        home.Do(game => PlayedGame.MarkReached(won));
        home.Win(500, levels: won);
        // The id of the nameless player at home, not of Lirra. Tests recognise the return of his
        // game by it and by the returned intel.
        id = home.Ask(static game => game.Player.userInfo!.owUDID);
        return home.Intel;
    }

    /// <summary>
    /// There must be an alert on the screen: without one, the read fails and does not return an
    /// empty text.
    /// </summary>
    private static string Alert(Computer computer) =>
        computer.Ask(static game => game.Manager.uiManager.alertController.CurrentAlert!.Get<AlertView>()!.messageText.Text);

    /// <summary>
    /// Answers exactly one question with Here, so it suits only changes that bring up one. It
    /// returns when the menu is idle and the name belongs to the new player.
    /// </summary>
    private static void ChangeTo(string name, Computer computer)
    {
        computer.Link(name, "umbrella 7");
        computer.Press(Here);
        string player = LinkPanel.IdOf(name, "umbrella 7");
        computer.Do(game => game.Until(() => game.Manager.IsIdleInMenu && game.Player.userInfo!.thirdPartyUDId == player));
    }

    /// <summary>As if he had quit after a checkpoint.</summary>
    private static void LeaveMission(GameSession session, string level)
    {
        (session.currentSavedLevelCode, session.LevelRetryCount) = (level, 5);
        // Session and mission are two files. Both name the same level here, as the offer to resume
        // is expected after it.
        GameSession.SaveToFile(session);
        ReloadLevelSession.SaveToFile(new() { level = level });
    }

    /// <summary>
    /// Runs frames and real time side by side: five seconds are about 100 frames with a sleep of 5
    /// milliseconds each. It does not wait for requests, so it also works while an answer is held
    /// back.
    /// </summary>
    private static void Play(LaunchStage game, float seconds)
    {
        for (float time = 0; time < seconds; time += 0.05f)
        {
            game.World.Frame(0.05f);
            Thread.Sleep(5);
        }
    }

    /// <summary>The same player stands in the menu of two computers.</summary>
    private long BeginOnBoth()
    {
        home.Begin();
        // The win comes before the office joins, so that the office has something to take over and
        // its arrival can be seen by the intel.
        home.Win(500);
        home.Link("Zuvek", "umbrella 7");
        home.Press(Here);
        long intel = home.Intel;
        office.Begin();
        office.Link("Zuvek", "umbrella 7");
        office.Press(Here);
        office.Await(intel);
        home.Open();
        id = home.Ask(static game => game.Player.userInfo!.owUDID);
        return intel;
    }

    /// <summary>Another player raids this one and takes some intel.</summary>
    private void Raid(long loss)
    {
        string raider = server.Players.Add().Id;
        JsonArray found = JsonNode.Parse(Get("battle/validBaseUsers", ("username", raider)).Text)!["users"]!.AsArray();
        // The server lists possible victims by tickets, not ids. The right one is found by its
        // intel, so the victim's session must be stored and no other listed player may have the
        // same amount, or Single throws.
        string ticket = found.Select(static one => (string)one!["username"]!).Single(one => IntelOf(Get("users/getPvPSession", ("username", one)).Bytes) == Stored());
        Get("battle/startPvPBattle", ("username", raider), ("neighbour", ticket));
        // The raider uploads what is left under the victim's ticket: with 700 stored and a loss of
        // 40, that is 660.
        var left = new JsonObject { ["intel"] = Stored() - loss };
        WebRequest.PostFile(WebRequest.Address($"{GameConstants.URL_PREFIX}/users/add-static-session.json", ("username", ticket)), "staticFile", "GameSession.zip",
            TestServer.Zip(("GameSession.json", left.ToJsonString())));
        // The upload runs in the background. Without this wait, a test could open the game before
        // the raid has been recorded.
        TestServer.Await();
    }

    /// <summary>
    /// Returns only when no request is under way any more, so callers can read the answer at once.
    /// It must not be used while a fault holds an answer back.
    /// </summary>
    private static WebRequest Get(string page, params (string, string)[] query)
    {
        WebRequest request = WebRequest.Get(WebRequest.Address($"{GameConstants.URL_PREFIX}/{page}.json", query));
        TestServer.Await();
        return request;
    }

    /// <summary>
    /// All archives that the database has for the player, not just the current one, so that
    /// progress he decided against can be found.
    /// </summary>
    private List<byte[]> Sessions() => server.Database.Read(work => work.Rows(
        $"SELECT archive FROM sessions WHERE player = {server.Players.Find(id)!.PublicId}", static row => row.GetFieldValue<byte[]>(0)));

    /// <summary>
    /// Asks the server's own store and not a game, so it shows what has really been uploaded. It
    /// needs a player with a session under id.
    /// </summary>
    private long Stored() => IntelOf(server.Players.ReadSession(id)!);

    /// <summary>
    /// Takes the packed session as the server keeps it and fails if GameSession.json or its intel
    /// is missing.
    /// </summary>
    private static long IntelOf(byte[] session)
    {
        using var zip = new System.IO.Compression.ZipArchive(new MemoryStream(session));
        using Stream text = zip.GetEntry("GameSession.json")!.Open();
        return (long)JsonNode.Parse(text)!["intel"]!;
    }
}
