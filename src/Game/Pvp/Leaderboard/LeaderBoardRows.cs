namespace Velbrand;

/// <summary>The rows of a leaderboard as the server sends them, and the player's place among them.</summary>
public static class LeaderBoardRows
{
    private const int LastRank = 100;

    private static OWApiHandler? Server => GameManager.Instance.owApiHandler;

    private static GameSession? Session => GameManager.Instance.gameSessionHandler.gameSession;

    /// <summary>The rows of a reply; changes go to the reply.</summary>
    public static List<object?> Of(Dictionary<string, object?>? reply) => reply?.GetValueOrDefault("premiumUsers") as List<object?> ?? [];

    public static bool IsPlayers(object? row) => Server is { Username.Length: > 0 } server && Text(row, "un") == server.Username;

    /// <summary>
    /// Adds the player to a list that is older than his rank: he replaces the player who holds that rank, unless that one has come
    /// further in the campaign.
    /// </summary>
    public static void AddPlayer(Dictionary<string, object?> reply)
    {
        List<object?> rows = Of(reply);
        int rank = Invariant.Int(JsonTree.Text(reply.GetValueOrDefault("usersRank")));
        if (Session is not { } session || rank is < 1 or > LastRank || rows.Exists(IsPlayers))
            return;
        int place = rows.FindIndex(row => Number(row, "rank") == rank && Number(row, "highestLevel") <= session.highestLevel);
        if (place < 0)
            return;
        rows[place] = new Dictionary<string, object?>((Dictionary<string, object?>)rows[place]!)
        {
            ["un"] = Server!.Username,
            ["pn"] = GameManager.Instance.gameSessionHandler.ProfileName,
            ["rank"] = Invariant.Text(rank),
            ["oldLbValue"] = Invariant.Text(session.oldLeaderBoardScore),
            ["lbValue"] = Invariant.Text(session.leaderBoardScore),
            ["highestLevel"] = Invariant.Text(session.highestLevel),
        };
    }

    /// <summary>Puts the player first among those with the same score, and gives him the best of their ranks.</summary>
    public static void PutPlayerFirstOfEquals(List<object?> rows)
    {
        int first = rows.FindIndex(IsAsGood);
        int player = rows.FindIndex(static row => IsPlayers(row) && IsAsGood(row));
        if (first < 0 || player <= first)
            return;
        var (better, own) = ((Dictionary<string, object?>)rows[first]!, (Dictionary<string, object?>)rows[player]!);
        (better["rank"], own["rank"]) = (own["rank"], better["rank"]);
        (rows[first], rows[player]) = (own, better);

        static bool IsAsGood(object? row) => Session is { } session && Number(row, "lbValue") == session.leaderBoardScore
            && Number(row, "highestLevel") == session.highestLevel;
    }

    internal static string Text(object? row, string key) => JsonTree.Text((row as Dictionary<string, object?>)?.GetValueOrDefault(key));

    internal static long Number(object? row, string key) => Invariant.Long(Text(row, key));
}
