/*
 * Checks the leaderboard page against lists made up by Answer, which puts the rows and the
 * player's rank straight into the server handler and the session. A test prepares the session,
 * calls Open, lets time pass on the stage and reads the rows through Ranks or the board. The
 * player's move is given by two zero-based places: lbOldId is where his row starts and lbId where
 * it ends, so a climb from rank 20 to 12 is written as 19 and 11.
 */
namespace Velbrand.Tests;

public sealed class LeaderBoardTests : IDisposable
{
    private const string Player = "player";

    private readonly MainMenuStage stage = new();
    /// <summary>
    /// Field initialisers run from the top down, so the stage exists before GameManager.Instance is
    /// asked for its handler; one that is already there is kept.
    /// </summary>
    private readonly OWApiHandler server = GameManager.Instance.owApiHandler ??= GameManager.Instance.AddComponent<OWApiHandler>();

    public LeaderBoardTests()
    {
        stage.Player.userInfo!.owUDID = Player;
        Session.leaderBoardScore = 1;
    }

    private GameSession Session => stage.Player.gameSession!;

    private LeaderBoardHandler Board => stage.World.FindFirst<LeaderBoardHandler>()!;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Without_a_list_there_is_an_empty_podium()
    {
        Open();
        Assert.True(Board.MessageLbl.IsShown);
        Assert.Empty(Ranks());
    }

    /// <param name="rowsBefore">Those of an older list.</param>
    /// <param name="seconds">After the page was opened. The player's floor may be on its way.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(30, 0)]
    [InlineData(30, 1.9f)]
    [InlineData(30, 2.5f)]
    public void A_list_that_arrives_late_is_on_the_page_at_once(int rowsBefore, float seconds)
    {
        // With 30 rows, an older list and a pending climb from rank 20 to 12 are in place before
        // the page opens; with 0 there is no list yet.
        if (rowsBefore > 0)
        {
            Answer(rowsBefore, playersRank: 12);
            (Session.oldUserRank, Session.oldLeaderBoardScore, Session.lbResponseRecieved, Session.lbId, Session.lbOldId) = (20, 500, true, 11, 19);
        }
        Open();
        stage.Pass(seconds);
        Answer(12, playersRank: 3);
        Session.lbResponseRecieved = true;
        (Session.lbOldId, Session.lbId) = (11, 2);
        // The page is already open at this point; five seconds after this call the 12 new rows
        // must have replaced the 30 old ones.
        GameManager.Instance.UpdateLeaderBoardBadge!();
        stage.Pass(5);
        Assert.Equal(Enumerable.Range(1, 12), Ranks());
        Assert.False(Board.MessageLbl.IsShown);
    }

    /// <summary>
    /// Rank 214 is in neither list. The panel for him appears with 100 rows but not with 99, where
    /// his rank label stays empty too.
    /// </summary>
    [Theory]
    [InlineData(100, true)]
    [InlineData(99, false)]
    public void A_player_below_the_best_hundred_is_shown_below_them(int rows, bool isBelow)
    {
        Answer(rows, playersRank: 214);
        Open();
        Assert.Equal((rows, isBelow), (Ranks().Count, Board.playerPanel.IsShown));
        Assert.Equal(isBelow ? "214" : "", Board.playerRankLbl.Text);
    }

    [Fact]
    public void Whose_first_score_the_server_has_not_counted_yet_has_no_rank()
    {
        // Rank 0 matches no row, since the rows start at 1, and the label shows a dash instead of
        // a number.
        Answer(100, playersRank: 0);
        Open();
        Assert.Equal("-", Board.playerRankLbl.Text);
    }

    /// <summary>Each time the main menu opens, it asks for the list.</summary>
    /// <param name="oldRank">0: the server did not know him.</param>
    [Theory]
    [InlineData(20, 12)]
    [InlineData(0, 1)]
    public void Who_looks_only_after_a_second_list_has_arrived_reads_his_new_rank(int oldRank, int rank)
    {
        Answer(30, rank);
        (Session.oldUserRank, Session.oldLeaderBoardScore, Session.lbResponseRecieved, Session.lbId, Session.lbOldId) = (oldRank, 500, true, rank - 1, rank - 1);
        Open();
        stage.Pass(5);
        Assert.Equal(Enumerable.Range(1, 30), Ranks());
    }

    [Fact]
    public void A_shorter_list_leaves_no_rows_of_the_longer_one()
    {
        Answer(12, playersRank: 3);
        Open();
        // Only the data changes here; the page takes it over when it is loaded again, and seven
        // rows must go.
        Answer(5, playersRank: 2);
        Board.LoadLeaderBoardPage();
        Assert.Equal([1, 2, 3, 4, 5], Ranks());
        Assert.Equal(2, Board.currentPlayerItem!.userRank);
    }

    [Fact]
    public void Who_has_just_changed_his_name_reads_the_new_one_in_an_older_list()
    {
        Answer(5, playersRank: 2);
        (Session.nameEdited, Session.GuestProfileName) = (true, "Nina");
        // The list still calls him "Nr 2", but the edited name wins and is shown in capitals.
        Open();
        Assert.Equal("NINA", Board.currentPlayerItem!.NameLbl.Text);
    }

    [Fact]
    public void His_floor_moves_to_its_new_place()
    {
        Answer(30, playersRank: 12);
        (Session.oldUserRank, Session.oldLeaderBoardScore, Session.lbResponseRecieved, Session.lbId, Session.lbOldId) = (20, 500, true, 11, 19);
        Open();
        stage.Pass(0.2f);
        Assert.Equal((19, "20"), (Board.currentPlayerItem!.Node.SiblingIndex, Board.currentPlayerItem.RankLbl.Text));
        stage.Pass(4);
        Assert.Equal(Enumerable.Range(1, 30), Ranks());
        Assert.Equal("12", Board.currentPlayerItem.RankLbl.Text);
        // The view has followed the row: its middle lies inside the mask.
        Assert.True(Board._maskTransform.Contains(Board.currentPlayerItem.Node.Area!.ScreenMiddle));
    }

    [Fact]
    public void After_the_move_he_is_still_first_among_those_with_his_score()
    {
        Answer(30, playersRank: 12);
        // Gives the rows of ranks 10 to 12 the player's score of 700. His own row is listed at 12,
        // but lbId 9 sends him to rank 10, first among the three.
        foreach (object? row in LeaderBoardRows.Of(server.leaderBoardInfo).GetRange(9, 3))
            ((Dictionary<string, object?>)row!)["lbValue"] = 700;
        (Session.leaderBoardScore, Session.highestLevel) = (700, 99);
        (Session.oldUserRank, Session.oldLeaderBoardScore, Session.lbResponseRecieved, Session.lbId, Session.lbOldId) = (20, 500, true, 9, 19);
        Open();
        stage.Pass(5);
        Assert.Equal(Enumerable.Range(1, 30), Ranks());
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.9f)]
    [InlineData(2.5f)]
    public void Who_leaves_while_his_floor_moves_finds_it_at_its_new_place(float seconds)
    {
        Answer(30, playersRank: 12);
        (Session.oldUserRank, Session.oldLeaderBoardScore, Session.lbResponseRecieved, Session.lbId, Session.lbOldId) = (20, 500, true, 11, 19);
        Open();
        stage.Pass(seconds);
        stage.Back();
        Open();
        stage.Pass(1);
        Assert.Equal(Enumerable.Range(1, 30), Ranks());
        // The children are counted as well, so that nothing used for the move stays behind in the
        // list.
        Assert.Equal(30, Board.leaderBoardView.Node.ChildCount);
    }

    private void Open()
    {
        stage.Screens.CreateScreen(stage.Menu.LeaderBoardPanel.Name);
        stage.Pass(0.04f);
    }

    /// <summary>The ranks that can be seen, from the top down.</summary>
    private List<int> Ranks() => [.. stage.World.FindAll<LeaderBoardItem>().OrderByDescending(static row => row.Node.Position.Y).Select(static row => row.RankLbl.Number)];

    /// <summary>
    /// Builds rows whose scores fall from 8999. The row at playersRank carries the player's id; a
    /// rank of 0 or one beyond the number of rows leaves him out of the list.
    /// </summary>
    private void Answer(int rows, int playersRank)
    {
        Session.userRank = playersRank;
        server.leaderBoardInfo = new()
        {
            ["usersRank"] = playersRank,
            ["premiumUsers"] = Enumerable.Range(1, rows).Select(rank => (object?)new Dictionary<string, object?>
            {
                ["rank"] = rank, ["un"] = rank == playersRank ? Player : $"u{rank}", ["pn"] = $"Nr {rank}", ["lbValue"] = 9000 - rank, ["oldLbValue"] = 9000 - rank, ["highestLevel"] = 99,
            }).ToList(),
        };
    }
}
