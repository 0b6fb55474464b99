/*
 * Answers the game's requests for ranking lists and takes over the scores and honour that games
 * send. For a list, a route in Map turns the request into a Page, gets the Rows, looks for the
 * reader among them with RankAmong and has Show shape the answer. If the reader is not on the
 * page, his rank is worked out separately. In the other direction, Take and TakeHonor fill in a
 * Player that their caller is changing; they do not save it themselves.
 */
using System.Data.Common;
using System.Globalization;

namespace Velbrand.Server;

/// <summary>The players in their order: by the score of the campaign, by the honour of this week, by all their honour.</summary>
internal sealed class Ranking(Database database, Players players, Standings standings, ShownName names, MasterData masterData)
{
    /// <summary>
    /// MostRows bounds both a page and the cached list, so whatever limit a request names, the
    /// cached list is long enough for it.
    /// </summary>
    private const int MostRows = 100, LongestCountry = 40, MostHonor = 1_000_000;

    /// <summary>The same list for all players.</summary>
    private readonly Recent<List<Row>> best = new(() => database.Read(static work =>
        work.Rows($"SELECT * FROM players WHERE score > 0 ORDER BY score DESC, highest_level DESC LIMIT {MostRows}", Row.Read)));

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/users/premiumLB.json", (string username, int? limit) =>
        {
            Player? reader = players.Find(username);
            Page page = new(1, limit ?? MostRows);
            List<Row> rows = [.. best.Value.Take(page.Rows)];
            // A reader on the list gets the place shown there, even if the cached list is a little
            // old. Otherwise his score is ranked by the standings. An unknown reader, or one
            // without a score, gets 0.
            int rank = RankAmong(rows, page, reader) ?? (reader is { RankingScore: > 0 } ? standings.RankByScore(reader.RankingScore, reader.HighestLevel) : 0);
            return Results.Json(new { usersRank = rank, premiumUsers = Show(rows, page, reader, username) });
        });
        api.MapGet("/users/weeklyLeaderBoard.json", (string username, int? page) =>
        {
            Player? reader = players.Find(username);
            Page asked = new(page ?? 1, MostRows);
            // The week is part of the condition because weekly honour stays stored when its week
            // is over, until new numbers replace it.
            List<Row> rows = Read($"""
                SELECT * FROM players WHERE week = {Week.Current} AND weekly_honor > 0 ORDER BY weekly_honor DESC LIMIT {asked.Rows} OFFSET {asked.First}
                """);
            int rank = RankAmong(rows, asked, reader) ?? (reader is not null && Week.PointsOf(reader) is > 0 and var points ? standings.RankInWeek(points) : 0);
            return Results.Json(new { usersRank = rank, users = Show(rows, asked, reader, username) });
        });
        api.MapGet("/users/globalLeaderBoard.json", (string username, int? page, int? limit, string? country) =>
        {
            Player? reader = players.Find(username);
            Page asked = new(page ?? 1, limit ?? MostRows);
            country ??= "";
            // With one query for both, the database would look at every player.
            List<Row> rows = country.Length == 0
                ? Read($"SELECT * FROM players WHERE honor > 0 ORDER BY honor DESC LIMIT {asked.Rows} OFFSET {asked.First}")
                : Read($"SELECT * FROM players WHERE country = {country} AND honor > 0 ORDER BY honor DESC LIMIT {asked.Rows} OFFSET {asked.First}");
            // Off the page, the rank is one more than the number of players with more honour: with
            // three ahead it is 4, and players with equal honour share it. If a country is given,
            // its players alone are counted, and a reader from elsewhere gets 0.
            int rank = RankAmong(rows, asked, reader) ?? (reader is { HonorPoints: > 0 } && (country.Length == 0 || reader.Country == country)
                ? 1 + (int)database.Read(work => country.Length == 0
                    ? work.Number($"SELECT COUNT(*) FROM players WHERE honor > {reader.HonorPoints}")
                    : work.Number($"SELECT COUNT(*) FROM players WHERE country = {country} AND honor > {reader.HonorPoints}"))
                : 0);
            return Results.Json(new { usersRank = rank, users = Show(rows, asked, reader, username) });
        });
        // The numbers sent replace the stored ones; nothing is added up here.
        api.MapGet("/users/addHonorPoints.json", (HttpRequest request, string username) =>
            players.Change(username, player => TakeHonor(player, request.Query)) ? Results.Json(new { status = "success" }) : Results.NotFound());
    }

    /// <summary>
    /// Reads name and scores from an upload, except names that may not be shown and scores that cannot be reached. The last name may be on the list
    /// of words only since then.
    /// </summary>
    public void Take(Player player, IQueryCollection query)
    {
        // A refused name is null, so the stored name is checked again and kept if it still passes.
        // An empty name is not null: it clears the stored one, and Row.Read then shows the guest
        // name.
        player.Name = names.Read(query["profileName"].ToString()) ?? names.Read(player.Name) ?? "";
        player.Country = query["country"].ToString() is { Length: <= LongestCountry } country ? country : "";
        // A score above the maximum leaves both stored scores as they were, while an old score
        // that is too high is merely cut to the maximum.
        if (Number(query, "lbValue") is var score && score <= masterData.MostScore)
            (player.RankingScore, player.OldRankingScore) = (score, Math.Min(Number(query, "oldLbValue"), masterData.MostScore));
        player.HighestLevel = (int)Number(query, "highestLevel");
        player.ShieldEnd = long.TryParse(query["shieldEndTime"], CultureInfo.InvariantCulture, out long end) ? end : 0;
        TakeHonor(player, query);
    }

    /// <summary>
    /// The parameter must stay a FormattableString: it holds the country and the numbers apart from
    /// the SQL text, while a plain string would already have them merged into the statement.
    /// </summary>
    private List<Row> Read(FormattableString sql) => database.Read(work => work.Rows(sql, Row.Read));

    /// <summary>1 is the first place. Null when the reader is not on the page.</summary>
    private static int? RankAmong(List<Row> rows, Page page, Player? reader) =>
        rows.FindIndex(row => row.Id == reader?.PublicId) is >= 0 and var place ? page.First + place + 1 : null;

    /// <summary>The reader's own row has the name from the request, by which the game finds it.</summary>
    private static IEnumerable<object> Show(List<Row> rows, Page page, Player? reader, string name) => rows.Select((row, place) => new
    {
        rank = page.First + place + 1,
        un = row.Id == reader?.PublicId ? name : row.Id,
        pn = row.Name,
        lbValue = row.Score,
        oldLbValue = row.OldScore,
        highestLevel = row.HighestLevel,
        honorPoints = row.Honor,
        weeklyHonorPoints = row.WeeklyHonor,
    });

    /// <summary>
    /// All or nothing: if either number is above MostHonor, honour, weekly honour and week stay
    /// unchanged. The week is stored along with the points because they count only as long as it is
    /// the current one.
    /// </summary>
    private static void TakeHonor(Player player, IQueryCollection query)
    {
        long honor = Number(query, "honorPoints"), ofWeek = Number(query, "weeklyHonorPoints");
        if (honor <= MostHonor && ofWeek <= MostHonor)
            (player.HonorPoints, player.WeeklyHonorPoints, player.Week) = ((int)honor, (int)ofWeek, Week.Current);
    }

    /// <summary>
    /// Missing, unreadable and negative numbers become 0 and large ones are cut, so that callers
    /// can cast to int: -5 gives 0, and 3000000000 gives 2147483647.
    /// </summary>
    private static long Number(IQueryCollection query, string key) =>
        long.TryParse(query[key], NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? Math.Clamp(number, 0, int.MaxValue) : 0;

    private readonly struct Page(int number, int rows)
    {
        private const int MostPages = 1 << 16;

        public int Rows { get; } = Math.Clamp(rows, 0, MostRows);

        /// <summary>
        /// The OFFSET of the page: page 3 with 100 rows begins after 200 players, and page 0 counts
        /// as page 1. The highest result, 65535 * 100, still fits an int.
        /// </summary>
        public int First => (Math.Clamp(number, 1, MostPages) - 1) * Rows;
    }

    private readonly record struct Row(string Id, string Name, long Score, long OldScore, long HighestLevel, long Honor, long WeeklyHonor)
    {
        /// <summary>
        /// Columns are found by name because the queries select *, where the order is that of the
        /// table. Weekly honour from an earlier week is read as 0.
        /// </summary>
        public static Row Read(DbDataReader row)
        {
            string name = row.GetString(row.GetOrdinal("name"));
            return new(row.GetString(row.GetOrdinal("player")), name.Length > 0 ? name : row.GetString(row.GetOrdinal("guest_name")), Number("score"),
                Number("old_score"), Number("highest_level"), Number("honor"), row.GetString(row.GetOrdinal("week")) == Week.Current ? Number("weekly_honor") : 0);

            long Number(string column) => row.GetInt64(row.GetOrdinal(column));
        }
    }
}
