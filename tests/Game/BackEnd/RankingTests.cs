/*
 * Runs the launched game against a test server of its own and checks what other players get to see
 * of a player's score and name. The constructor launches the game and waits until it is up, so a
 * test can go straight to the player and the client. A test sets values in the game or on the
 * server, starts a request, and lets stage.Until wait for the callback or the server's record
 * before it asserts.
 */
namespace Velbrand.Tests;

[Trait("Keeps", "Players")]
[Collection(ServerTests.Name)]
public sealed class RankingTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly LaunchStage stage = new();

    private string Id => stage.Player.userInfo!.owUDID;

    private OWApiHandler Client => stage.Manager.owApiHandler!;

    public RankingTests()
    {
        stage.Launch();
        stage.Until(() => stage.Manager.gameLaunched);
    }

    public void Dispose()
    {
        stage.Dispose();
        server.Dispose();
    }

    [Fact]
    public void His_score_stands_in_the_ranking_and_nobody_learns_the_id_of_another()
    {
        string rival = AddRival("Old Fox", 900);
        // With 0 points she must not be listed at all: only the rows of 900 and 700 are expected.
        AddRival("Newcomer", 0);
        (stage.Player.gameSession!.leaderBoardScore, stage.Player.userInfo!.firstLaunch) = (700, false);
        stage.Player.SaveAndUploadSession(updateToServer: true, useCoroutine: true);
        // The list is asked for only when the 700 points have arrived, or it could be made without
        // them.
        stage.Until(() => server.Players.Find(Id)!.RankingScore == 700);

        bool isThere = false;
        Client.GetLeaderBoardInfo(done => isThere = done, page: 1);
        stage.Until(() => isThere);

        Dictionary<string, object?>[] rows = LeaderBoardRows.Of(Client.leaderBoardInfo).Cast<Dictionary<string, object?>>().ToArray();
        Assert.Equal(["1 900", "2 700"], rows.Select(static row => $"{row["rank"]} {row["lbValue"]}"));
        Assert.Equal(("Old Fox", Id, 2), ((string)rows[0]["pn"]!, (string)rows[1]["un"]!, stage.Player.gameSession.userRank));
        // The player finds his own id in his row, but a rival's row must carry something else than
        // the rival's id.
        Assert.NotEqual(rival, rows[0]["un"]);
    }

    [Fact]
    public void A_name_as_long_as_a_book_is_cut_short_for_all_others()
    {
        stage.Player.gameSession!.GuestProfileName = new string('x', 5000);
        (stage.Player.gameSession.nameEdited, stage.Player.userInfo!.firstLaunch) = (true, false);
        stage.Player.SaveAndUploadSession(updateToServer: true, useCoroutine: true);
        stage.Until(() => server.Players.Find(Id)!.Name.StartsWith('x'));
        Assert.Equal(new string('x', 40), server.Players.Find(Id)!.Name);
    }

    [Theory]
    [InlineData("Old Fox", false)]
    [InlineData("Cassandra", false)]
    [InlineData("xXShItXx", true)]
    [InlineData("Mr Ass", true)]
    [InlineData("★Zuvek★", true)]
    [InlineData("!?!", true)]
    public void Whoever_chooses_a_name_that_others_may_not_read_hears_of_it(string name, bool isBad)
    {
        // Null means no answer yet, which keeps a "not refused" apart from a callback that has not
        // come.
        bool? answer = null;
        Client.CheckForCurseInWord(name, refused => answer = refused);
        stage.Until(() => answer is not null);
        Assert.Equal(isBad, answer);
    }

    private string AddRival(string name, long score)
    {
        string id = server.Players.Add().Id;
        server.Players.Change(id, rival => (rival.Name, rival.RankingScore) = (name, score));
        return id;
    }
}
