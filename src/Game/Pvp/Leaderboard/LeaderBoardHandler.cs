namespace Velbrand;

/// <summary>
/// The ranking: a house in which every player has a floor. It shows the last list that the server sent. If the player is not among
/// the best hundred, his floor lies below the list.
/// </summary>
public sealed partial class LeaderBoardHandler : Component
{
    private const string RowTemplate = "Prefabs/Ingame_Prefabs/LeaderBoardItem";
    private const int FullList = 100, LastSeenAtOnce = 8;

    public Template? LeaderBoardItem;
    public Node playerPanel = null!, MessageLbl = null!;
    public Label playerRankLbl = null!, playerNameLbl = null!, playerScoreLbl = null!;

    /// <summary>The visible part of the list, and the whole list.</summary>
    public Area _maskTransform = null!, leaderBoardView = null!;
    public int leaderBoardCount, currentPage = 1;

    /// <summary>The player's own row; null when he is not in the list.</summary>
    public LeaderBoardItem? currentPlayerItem;
    public List<Node> cells = [];
    public bool OpenedFirstTime = true;

    private static GameManager Manager => GameManager.Instance;

    private static GameSession Session => Manager.gameSessionHandler.gameSession!;

    public override void Enabled()
    {
        playerNameLbl.Text = Manager.gameSessionHandler.NameInCapitals;
        if (!OpenedFirstTime)
            LoadLeaderBoardPage();
    }

    public override void FirstFrame()
    {
        LeaderBoardItem = World.Resources.Load<Template>(RowTemplate);
        RefreshLeaderBoardList(1);
        LoadLeaderBoardPage();
        OpenedFirstTime = false;
    }

    /// <summary>Requests a page unless it was requested before.</summary>
    public void RefreshLeaderBoardList(int page)
    {
        if (currentPage >= page)
            return;
        currentPage = page;
        Manager.owApiHandler?.GetLeaderBoardInfo(OnLeaderBoardDownloadComplete, page);
    }

    public void OnLeaderBoardDownloadComplete(bool status) => LoadLeaderBoardPage();

    public void LoadLeaderBoardPage()
    {
        EndMove();
        currentPlayerItem = null;
        Dictionary<string, object?>? reply = Manager.owApiHandler?.leaderBoardInfo;
        List<object?> rows = LeaderBoardRows.Of(reply);
        MessageLbl.Active = rows.Count == 0;
        if (reply is not null)
            LeaderBoardRows.AddPlayer(reply);
        Manager.GetLeaderboardSortedArray(rows);
        for (int i = 0; i < rows.Count; i++)
            Fill(RowAt(i), rows[i], i);
        for (int i = rows.Count; i < cells.Count; i++)
            cells[i].Active = false;
        leaderBoardCount = rows.Count;

        playerPanel.Active = rows.Count >= FullList && currentPlayerItem is null;
        if (playerPanel.Active)
            UpdatePlayerDetails();
        ShowPlayersPlace();
        // What the player has seen is no news when the menu asks again.
        (Session.lbResponseRecieved, Session.oldUserRank) = (false, Session.userRank);
    }

    public void DismissAction()
    {
        Manager.uiManager.BackClick();
        Manager.GetLeaderBoard();
    }

    /// <summary>Writes a time in seconds as hours, minutes and seconds, without its whole days.</summary>
    public static string GetTimeString(long time)
    {
        var span = TimeSpan.FromSeconds(time);
        return $"{span.Hours}h:{span.Minutes}m:{span.Seconds}s";
    }

    /// <summary>Shows the player below the list when he is not among the best hundred.</summary>
    public void UpdatePlayerDetails()
    {
        // Before the server has counted his first score, the player has no rank.
        playerRankLbl.Text = Session.userRank > 0 ? Invariant.Text(Session.userRank) : "-";
        playerNameLbl.Text = Manager.gameSessionHandler.NameInCapitals;
        playerScoreLbl.Text = Invariant.Text(Session.leaderBoardScore);
        if (Session.oldUserRank != Session.userRank)
            playerPanel.ScaleTo(new(1.05f, 1.05f, 1), 0.2f).After(0.2f).Ease(Ease.SineOut)
                .Then(() => playerPanel.ScaleTo(Vector3.One, 0.1f).Ease(Ease.SineIn));
    }

    private Node RowAt(int index)
    {
        if (index == cells.Count)
            cells.Add(LeaderBoardItem!.Build(parent: leaderBoardView.Node, configure: row => row.Name = Invariant.Text(index)));
        cells[index].Active = true;
        cells[index].SiblingIndex = index;
        return cells[index];
    }

    private void Fill(Node row, object? values, int index)
    {
        LeaderBoardItem item = row.Get<LeaderBoardItem>()!;
        bool isPlayers = LeaderBoardRows.IsPlayers(values);
        // The list may be older than the player's name.
        string name = isPlayers && Manager.gameSessionHandler.ProfileName is { Length: > 0 } own ? own : LeaderBoardRows.Text(values, "pn");
        item.SetLeaderBoardParameters((int)LeaderBoardRows.Number(values, "rank"), name,
            LeaderBoardRows.Number(values, "lbValue"), LeaderBoardRows.Number(values, "oldLbValue"), isPlayers,
            (int)LeaderBoardRows.Number(values, "highestLevel"), index);
        if (isPlayers)
            currentPlayerItem = item;
    }

    private void ShowPlayersPlace()
    {
        if (currentPlayerItem is not { } own)
            return;
        if (Session is { lbResponseRecieved: true, oldLeaderBoardScore: >= 1 } && Session.oldUserRank != Session.userRank)
            StartRoutine(AnimateUserItem());
        else if (Session.userRank > LastSeenAtOnce)
            ScrollToPlayer(own.Node);
    }
}
