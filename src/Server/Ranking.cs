using System.Globalization;

namespace Velbrand.Server;

/// <summary>The players in their order: by the score of the campaign, by the honour of this week, by all their honour.</summary>
public static class Ranking
{
    private const int MostRows = 100, LongestName = 40;

    public static void Map(RouteGroupBuilder api, Players players)
    {
        // With equal scores, who has come further in the campaign stands before the others.
        api.MapGet("/users/premiumLB.json", (string username, int? limit) =>
        {
            Reader reader = new(players, username);
            Player[] ranked = [.. players.All.Where(static player => player.RankingScore > 0)
                .OrderByDescending(static player => player.RankingScore).ThenByDescending(static player => player.HighestLevel)];
            return Results.Json(new { usersRank = reader.RankAmong(ranked), premiumUsers = Page(ranked, 1, limit ?? MostRows, reader) });
        });
        api.MapGet("/users/weeklyLeaderBoard.json", (string username, int? page) =>
        {
            Reader reader = new(players, username);
            Player[] ranked = [.. players.All.Where(static player => Week.PointsOf(player) > 0).OrderByDescending(Week.PointsOf)];
            return Results.Json(new { usersRank = reader.RankAmong(ranked), users = Page(ranked, page ?? 1, MostRows, reader) });
        });
        api.MapGet("/users/globalLeaderBoard.json", (string username, int? page, int? limit, string? country) =>
        {
            Reader reader = new(players, username);
            Player[] ranked = [.. players.All.Where(player => player.HonorPoints > 0 && (string.IsNullOrEmpty(country) || player.Country == country))
                .OrderByDescending(static player => player.HonorPoints)];
            return Results.Json(new { usersRank = reader.RankAmong(ranked), users = Page(ranked, page ?? 1, limit ?? MostRows, reader) });
        });
        api.MapGet("/users/addHonorPoints.json", (HttpRequest request, string username) =>
            players.Change(username, player => TakeHonor(player, request.Query)) ? Results.Json(new { status = "success" }) : Results.NotFound());
    }

    /// <summary>Takes what comes with every upload.</summary>
    public static void Take(Player player, IQueryCollection query)
    {
        player.Name = Name(query, "profileName");
        player.Country = Name(query, "country");
        player.RankingScore = Number(query, "lbValue");
        player.OldRankingScore = Number(query, "oldLbValue");
        player.HighestLevel = (int)Number(query, "highestLevel");
        player.ShieldEnd = long.TryParse(query["shieldEndTime"], CultureInfo.InvariantCulture, out long end) ? end : 0;
        TakeHonor(player, query);
    }

    private static IEnumerable<object> Page(Player[] ranked, int page, int rows, Reader reader)
    {
        rows = Math.Clamp(rows, 0, MostRows);
        int first = (Math.Clamp(page, 1, 1 + ranked.Length) - 1) * rows;
        return ranked.Skip(first).Take(rows).Select((player, place) => Row(player, first + place + 1, reader));
    }

    private static object Row(Player player, int rank, Reader reader) => new
    {
        rank,
        un = player.Id == reader.Id ? reader.Name : player.PublicId,
        pn = player.ShownName,
        lbValue = player.RankingScore,
        oldLbValue = player.OldRankingScore,
        highestLevel = player.HighestLevel,
        honorPoints = player.HonorPoints,
        weeklyHonorPoints = Week.PointsOf(player),
    };

    private static void TakeHonor(Player player, IQueryCollection query) => (player.HonorPoints, player.WeeklyHonorPoints, player.Week) =
        ((int)Number(query, "honorPoints"), (int)Number(query, "weeklyHonorPoints"), Week.Current);

    /// <summary>All others see it: a whole book is cut short.</summary>
    private static string Name(IQueryCollection query, string key) => string.Concat(query[key].ToString().EnumerateRunes().Take(LongestName));

    private static long Number(IQueryCollection query, string key) =>
        long.TryParse(query[key], NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? Math.Clamp(number, 0, int.MaxValue) : 0;

    /// <summary>Who looks at a ranking finds himself under the name by which he asked.</summary>
    private sealed class Reader(Players players, string name)
    {
        public string? Id { get; } = players.Find(name)?.Id;

        public string Name => name;

        /// <summary>1 = the first, 0 = not among them.</summary>
        public int RankAmong(Player[] ranked) => 1 + Array.FindIndex(ranked, player => player.Id == Id);
    }
}
