/*
 * Checks what the game makes of answers that are fixed in advance, broken, incomplete or never
 * come. Most tests put a text into server.Pages, let the launched client ask for it, wait with
 * stage.Until and then look at the session or the list. The tests of the network check and of the
 * sorting call the game's code directly and need no prepared page.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Velbrand.Tests;

[Collection(ServerTests.Name)]
public sealed class RequestTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly LaunchStage stage = new();

    private string Player => stage.Player.userInfo!.owUDID;

    private OWApiHandler Client => stage.Manager.owApiHandler!;

    public RequestTests()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }

    public void Dispose()
    {
        stage.Dispose();
        server.Dispose();
    }

    [Theory]
    [InlineData("Agent Seven", false, false)]
    [InlineData("**** agent", false, true)]
    [InlineData("Agent Seven", true, true)]
    public void Offensive_names_are_refused_and_so_are_unchecked_ones(string filtered, bool isBroken, bool isRefused)
    {
        // The name asked about is the same in all cases, so the result hangs on this answer alone.
        // "Agent Seven" differs from "a name" and is still accepted, while the one with asterisks
        // is refused.
        server.Pages["json"] = $$"""{"result":"{{filtered}}"}""";
        // The text behind the error page would be accepted, so the refusal comes from the failed
        // request.
        if (isBroken)
            server.Break("json", Fault.ErrorPage);
        bool? answer = null;
        Client.CheckForCurseInWord("a name", refused => answer = refused);
        stage.Until(() => answer is not null);

        Assert.Equal(isRefused, answer);
    }

    [Fact]
    public void A_network_that_is_only_half_awake_does_not_hold_the_picture()
    {
        // Port 0 lets the system choose a free one. The listener is started but nobody accepts or
        // answers, so a request to it can connect and then hears nothing.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        GameConstants.ORRINWELL_URL = $"http://{silent.LocalEndpoint}";
        InternetValidator.Instance.IsInternetAvailable = false;
        var watch = Stopwatch.StartNew();
        // The value is thrown away, as only the time that the getter takes is measured.
        _ = InternetValidator.Instance.IsInternetAvailable;
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 7);
    }

    [Fact]
    public void A_server_that_shares_its_name_with_other_pages_is_looked_for_below_its_own_path()
    {
        // The path has to stay in the address, or the ping would ask the root of the host, where
        // other pages live.
        GameConstants.ORRINWELL_URL = "https://play.example/velbrand";
        Assert.Equal("https://play.example/velbrand/ping.json", Utility.GetUrlForInternetValidation());
    }

    [Theory]
    [InlineData(2, 3, "a player c d", 1)]
    [InlineData(2, 0, "a b c d", -1)]
    [InlineData(101, 3, "a b c d", -1)]
    public void The_player_takes_the_row_of_his_rank(int rank, int highestLevel, string expected, int place)
    {
        // With rank 2 the player replaces the row at index 1: b disappears, c and d keep their
        // places, and lbId is 1, the rank less one. With highestLevel 0, or with rank 101 in a
        // list of four, the rows stay as they came and lbId is -1. The rank itself is taken over
        // in all three cases.
        GameSession session = stage.Player.gameSession!;
        (session.highestLevel, session.leaderBoardScore, session.lbId) = (highestLevel, 80, -1);
        server.Pages["premiumLB"] = $$"""
            {"usersRank": "{{rank}}", "premiumUsers": [
              {"un": "a", "rank": "1", "lbValue": "90", "highestLevel": "9"}, {"un": "b", "rank": "2", "lbValue": "70", "highestLevel": "1"},
              {"un": "c", "rank": "3", "lbValue": "60", "highestLevel": "1"}, {"un": "d", "rank": "4", "lbValue": "50", "highestLevel": "1"}]}
            """;
        bool isThere = false;
        Client.lbInfoRequested = true;
        Client.GetLeaderBoardInfo(done => isThere = done, page: 3);
        stage.Until(() => isThere);

        IEnumerable<string> names = LeaderBoardRows.Of(Client.leaderBoardInfo).Select(row => LeaderBoardRows.IsPlayers(row)
            ? "player" : (string)((Dictionary<string, object?>)row!)["un"]!);
        Assert.Equal(expected, string.Join(' ', names));
        Assert.Equal((rank, place), (session.userRank, session.lbId));
    }

    [Theory]
    [InlineData("""{"status":"success","isLogin":true,"isUserSessionExists":true,"name":"Fox","level":3}""")]
    [InlineData("""{"status":"success","isLogin":true,"isUserSessionExists":true,"name":"Fox","owUDID":"fox"}""")]
    public void Half_an_answer_about_another_player_puts_nobody_in_the_place_of_the_one_here(string answer)
    {
        // One answer lacks the owUDID, the other the level. Both must end with false and leave the
        // id of the player here as it was, so it is noted before the request.
        string here = Player, other = new('f', 32);
        stage.Player.userInfo!.firstLaunch = false;
        Server.Player fox = server.Players.Add();
        // The other player has a session on the server, so a missing one cannot be the reason for
        // the refusal.
        server.Players.KeepSession(fox.Id, TestServer.Zip(("GameSession.json", "{}"), ("BaseSession1.json", "{}")), 1, 1);
        server.Players.Name(fox, other);
        server.Pages["latest-version"] = answer;
        bool? isReplaced = null;
        stage.Manager.AddComponent<SessionSyncHandler>().CheckForSessionSyncOptions(other, isOther => isReplaced = isOther);
        stage.Until(() => isReplaced is not null);
        Assert.Equal((false, here), (isReplaced, Player));
    }

    /// <summary>Each time the main menu opens, it asks for the list.</summary>
    [Theory]
    [InlineData(new[] { 4, 1, 1, 1 }, 3, 0)]
    [InlineData(new[] { 4, 3, 2 }, 3, 1)]
    public void Who_has_risen_rises_from_the_place_that_he_knows_however_many_lists_have_come(int[] ranks, int from, int to)
    {
        // The places count from 0. Ranks 4, 1, 1, 1 give 3 as the old place and 0 as the new one,
        // so a repeated list must not overwrite the old place with 0. Ranks 4, 3, 2 give 3 and 1:
        // the list with rank 3 came unseen and does not count as known.
        GameSession session = stage.Player.gameSession!;
        foreach (int rank in ranks)
        {
            // Builds rows u1 to u4 with falling scores from 89 to 86, and puts the player's id
            // into the row of his rank.
            IEnumerable<string> rows = Enumerable.Range(1, 4).Select(i =>
                $$"""{"un": "{{(i == rank ? Player : $"u{i}")}}", "rank": "{{i}}", "lbValue": "{{90 - i}}", "highestLevel": "1"}""");
            server.Pages["premiumLB"] = $$"""{"usersRank": "{{rank}}", "premiumUsers": [{{string.Join(", ", rows)}}]}""";
            bool isThere = false;
            Client.lbInfoRequested = true;
            Client.GetLeaderBoardInfo(done => isThere = done, page: 1);
            // Each list must have arrived before the next one is prepared, or the order of the
            // ranks would be lost.
            stage.Until(() => isThere);
            // He looks at the first list only.
            if (rank == ranks[0])
                session.lbResponseRecieved = false;
        }
        Assert.Equal((from, to), (session.lbOldId, session.lbId));
    }

    [Theory]
    [InlineData(2, "a1 player2 b3")]
    // A row from before his last chapter is not as good as he is.
    [InlineData(1, "a1 b2 player3")]
    public void Among_equals_the_player_stands_first(int levelInList, string expected)
    {
        GameSession session = stage.Player.gameSession!;
        (session.highestLevel, session.leaderBoardScore) = (2, 70);
        // b and the player both have 70 points. With level 2 in his row he passes b, and the ranks
        // are written anew: he gets 2 and b gets 3. With level 1 in his row he stays behind b,
        // although his session says 2.
        var rows = (List<object?>)JsonTree.Read($$"""
            [{"un": "a", "rank": "1", "lbValue": "90", "highestLevel": "2"}, {"un": "b", "rank": "2", "lbValue": "70", "highestLevel": "2"},
             {"un": "{{Player}}", "rank": "3", "lbValue": "70", "highestLevel": "{{levelInList}}"}]
            """)!;

        // Sorts the given list in place, which is why the same rows are read afterwards.
        stage.Manager.GetLeaderboardSortedArray(rows);

        // The player's id is replaced by a fixed word, so that the expected text can be a
        // constant.
        Assert.Equal(expected, string.Join(' ', rows.Cast<Dictionary<string, object?>>().Select(static row => $"{row["un"]}{row["rank"]}")).Replace(Player, "player"));
    }
}
