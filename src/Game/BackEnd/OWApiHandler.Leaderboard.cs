/*
 * Asks for leaderboards and the league standing, and copies the player's rank, place and league
 * into the current session. The best 100 have their own routine, which also updates the place when
 * lbInfoRequested is set; the other lists go through Fetch and Fetching. A reply replaces the kept
 * one only when it can be read, and the callbacks are called only then, with true. The league
 * values come out of the user details through TakeLeague, which the launch uses as well.
 */
namespace Velbrand;

// Leaderboards and leagues. The replies are kept for the screens that show them.
public sealed partial class OWApiHandler
{
    private const long Week = 7 * 24 * 3600;

    /// <summary>
    /// Null until the first usable reply; a failed request leaves the earlier one in place.
    /// </summary>
    public Dictionary<string, object?>? leaderBoardInfo;
    public Dictionary<string, object?>? leagueLeaderBoardInfo;
    public Dictionary<string, object?>? globalLeaderBoardInfo;
    /// <summary>The player's place is looked for in the next list of the best 100.</summary>
    public bool lbInfoRequested;
    /// <summary>
    /// Keeps a second refresh of the league from starting while one is still waiting for its
    /// answer.
    /// </summary>
    public bool leaderboardRequestRunning;

    /// <summary>Requests the best 100, whatever the page.</summary>
    public void GetLeaderBoardInfo(Action<bool>? callback, int page)
    {
        if (InternetValidator.Instance.IsInternetAvailable)
            StartRoutine(GetLeaderBoardInfoFromServer(callback));
        else
            ReportNoInternet(APIStatus.NO_INTERNET);
    }

    /// <summary>Updates the ranking before the player opens it. Nothing waits for it, so a failure is not reported.</summary>
    public void RefreshRanking()
    {
        if (!HasServer || GameManager.Instance.isOfflineMode)
            return;
        // Must be set before the answer is handled. After a failed request it stays set, so the
        // next list that arrives updates the place.
        lbInfoRequested = true;
        StartRoutine(GetLeaderBoardInfoFromServer(null));
    }

    public void GetLeagueLeaderBoardInfo(Action<bool>? callback, int page) => Fetch(callback, reply => leagueLeaderBoardInfo = reply,
        "/users/weeklyLeaderBoard.json", ("page", Invariant.Text(page)));

    public void GetGlobalLeaderBoardInfo(Action<bool>? callback, int page) => Fetch(callback, reply => globalLeaderBoardInfo = reply,
        "/users/globalLeaderBoard.json", ("page", Invariant.Text(page)), ("limit", "20"), ("country", GameManager.Instance.countryCode));

    /// <summary>Finds the player's row among the best 100, or replaces the row of his rank.</summary>
    public void CheckAndUpdateLeaderboardIds()
    {
        if (leaderBoardInfo is not { Count: > 0 } reply || GameManager.Instance.gameSessionHandler.gameSession is not { } session)
            return;
        // The player's row has to be in the reply before the search, because his place is the
        // index in the sorted rows, 0 for the first.
        LeaderBoardRows.AddPlayer(reply);
        int place = GameManager.Instance.GetLeaderboardSortedArray(LeaderBoardRows.Of(reply)).FindIndex(LeaderBoardRows.IsPlayers);
        if (place < 0)
            return;
        // Until he has looked at the list, his old place is the one that he knows.
        if (!session.lbResponseRecieved)
            session.lbOldId = session.lbId;
        // With lbId 12 and the flag unset, a new place 8 gives lbOldId 12 and lbId 8. If place 5
        // follows while the flag is set, lbOldId stays 12 and lbId becomes 5.
        session.lbId = place;
    }

    public void UpdateHonorPointToServer(string honorPoints, string weeklyHonorPoints, Action<bool>? callback) => Fetch(callback, _ => { },
        "/users/addHonorPoints.json", ("honorPoints", honorPoints), ("weeklyHonorPoints", weeklyHonorPoints));

    public void RefreshLeaderBoardStatusFromServer()
    {
        if (leaderboardRequestRunning || !InternetValidator.Instance.IsInternetAvailable)
            return;
        leaderboardRequestRunning = true;
        StartRoutine(RefreshuserDetails());
    }

    private IEnumerator<Wait> GetLeaderBoardInfoFromServer(Action<bool>? callback)
    {
        WebRequest request = Get("/users/premiumLB.json", ("username", Username), ("page", "1"), ("limit", "100"));
        yield return Wait.For(request);
        // Without a rank the reply is dropped whole: the old list stays and the callback is not
        // called.
        if (Tree(request) is not { } reply || !reply.ContainsKey("usersRank"))
            yield break;
        leaderBoardInfo = reply;
        GameManager manager = GameManager.Instance;
        if (manager.gameSessionHandler.gameSession is { } session)
        {
            session.userRank = Invariant.Int(JsonTree.Text(reply["usersRank"]));
            if (lbInfoRequested)
            {
                CheckAndUpdateLeaderboardIds();
                // Set only after the place was updated, because that step reads the flag to decide
                // whether the old place is kept.
                session.lbResponseRecieved = true;
            }
        }
        manager.UpdateLeaderBoardBadge?.Invoke();
        lbInfoRequested = false;
        manager.lbScoreChanged = false;
        callback?.Invoke(true);
    }

    private IEnumerator<Wait> RefreshuserDetails()
    {
        WebRequest request = AskForUserDetails();
        yield return Wait.For(request);
        // Cleared before the reply is examined; otherwise one failed answer would block later
        // refreshes.
        leaderboardRequestRunning = false;
        if (request.Error.Length > 0 || !IsSuccess(request.Text) || ServerReply.Read(request.Text) is not { } reply)
            yield break;
        // Values that the reply leaves out keep their earlier state and are copied into the
        // session like the new ones.
        TakeLeague(reply);
        GameSessionHandler handler = GameManager.Instance.gameSessionHandler;
        if (handler.gameSession is not { } session)
            yield break;
        (session.currentLeagueRank, session.currentLeagueEndTimeStamp, session.currentLeagueid) = (leagueRank, leagueEndTime, leagueCode);
        GameManager.Instance.refreshLeagueLeaderBoards();
        handler.weeklyHonorPoints = 0;
    }

    /// <summary>Resets the weekly honour when the week has ended while the game was running.</summary>
    internal void ForgetLastWeek()
    {
        long late = ServerTimer.Instance.ServerTimeStamp - leagueEndTime;
        if (leagueEndTime == 0 || late < 0)
            return;
        // Moves the end past the present in whole weeks, however many have gone by. If it is
        // 700000 seconds late, 700000 / 604800 is 1, so two weeks are added and the new end lies
        // 509600 seconds ahead. Exactly at the end, one week is added.
        leagueEndTime += (late / Week + 1) * Week;
        GameManager.Instance.gameSessionHandler?.weeklyHonorPoints = 0;
    }

    /// <summary>
    /// Overwrites only what the reply contains. The launch sets both honour values to 0 beforehand,
    /// so there a missing one means 0, while a later refresh keeps the last known.
    /// </summary>
    private void TakeLeague(ServerReply reply)
    {
        if (reply.Has("honorPoints"))
            serverHonorPoints = reply.Int("honorPoints");
        if (reply.Has("whp"))
            serverWHP = reply.Int("whp");
        if (reply.Has("LeagueExpiry"))
            leagueEndTime = reply.Long("LeagueExpiry");
        if (reply.Has("lRank"))
            leagueRank = reply.Int("lRank");
        if (reply.Has("lgid"))
            leagueCode = reply.Text("lgid");
    }

    /// <summary>Sends an optional request: a failure is not reported.</summary>
    private void Fetch(Action<bool>? callback, Action<Dictionary<string, object?>> take, string path,
        params ReadOnlySpan<(string Key, string Value)> query)
    {
        // The request is built here because an iterator such as Fetching cannot take a span as a
        // parameter.
        if (InternetValidator.Instance.IsInternetAvailable)
            StartRoutine(Fetching(Get(path, [("username", Username), .. query]), callback, take));
    }

    private static IEnumerator<Wait> Fetching(WebRequest request, Action<bool>? callback, Action<Dictionary<string, object?>> take)
    {
        yield return Wait.For(request);
        if (Tree(request) is not { } reply)
            yield break;
        // Comes before the callback, so that a screen called back finds the new reply in its
        // field.
        take(reply);
        callback?.Invoke(true);
    }

    /// <summary>
    /// Null when the request failed, the text is not JSON or its root is not an object. A status
    /// inside the reply is not looked at.
    /// </summary>
    private static Dictionary<string, object?>? Tree(WebRequest request) =>
        request.Error.Length == 0 && JsonTree.TryRead(request.Text, out object? tree, out _) ? tree as Dictionary<string, object?> : null;
}
