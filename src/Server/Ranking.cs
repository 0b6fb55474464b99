using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Velbrand.Server;

/// <summary>The best players by their score. With equal scores, who has come further in the campaign stands before the others.</summary>
public static class Ranking
{
    private const int MostRows = 100;

    public static void Map(RouteGroupBuilder api, Players players) =>
        api.MapGet("/users/premiumLB.json", (string username, int? limit) =>
        {
            Player[] ranked = [.. players.All().Where(static player => player.RankingScore > 0)
                .OrderByDescending(static player => player.RankingScore).ThenByDescending(static player => player.HighestLevel)];
            return Results.Json(new
            {
                usersRank = 1 + Array.FindIndex(ranked, player => player.Id == username),
                premiumUsers = ranked.Take(Math.Clamp(limit ?? MostRows, 0, MostRows)).Select((player, place) => Row(player, place + 1, username)),
            });
        });

    /// <summary>Takes the score that comes with every upload.</summary>
    public static void Take(Player player, IQueryCollection query)
    {
        player.Name = query["profileName"].ToString();
        player.RankingScore = Number(query, "lbValue");
        player.OldRankingScore = Number(query, "oldLbValue");
        player.HighestLevel = (int)Number(query, "highestLevel");
    }

    private static object Row(Player player, int rank, string reader) => new
    {
        rank,
        un = player.Id == reader ? player.Id : Stranger(player),
        pn = player.Name is { Length: > 0 } name ? name : player.GuestName,
        lbValue = player.RankingScore,
        oldLbValue = player.OldRankingScore,
        highestLevel = player.HighestLevel,
    };

    /// <summary>Ids are passwords: others get something that only tells players apart.</summary>
    private static string Stranger(Player player) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(player.Id)))[..16];

    private static long Number(IQueryCollection query, string key) =>
        long.TryParse(query[key], NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? Math.Max(0, number) : 0;
}
