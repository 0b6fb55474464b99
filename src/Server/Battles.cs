using System.Data.Common;
using System.Globalization;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// Raids between players. An attacker never learns the defender's id: he gets a ticket, with which he may read that
/// player's session and settle one raid.
/// </summary>
/// <param name="shortest">The shortest time in which a raid can be won.</param>
internal sealed class Battles(Database database, Players players, Limits limits, TimeSpan shortest)
{
    private const int MostCandidates = 10, MostRows = 50;

    /// <summary>The result of a raid as the attacker sees it. The game swaps the two for the raided player.</summary>
    private const int UnderWay = 0, Won = 1, Lost = 2;

    /// <summary>
    /// How many raids of one player are remembered beside those that took something, how many of either kind on the same opponent, and how many
    /// offers. A stranger could fill the disk and another one's log, and with two players who rob each other all day, he would keep all others waiting.
    /// </summary>
    private const int MostRaids = 200, MostOnOne = 5, MostOffers = 200;

    private const string Success = "success";

    /// <summary>A raided player may leave the question about his revenge open, and answer it after a night.</summary>
    private static readonly TimeSpan revengeTime = TimeSpan.FromDays(1);
    private static readonly TimeSpan searchTime = TimeSpan.FromHours(1), memory = TimeSpan.FromDays(30);

    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/battle/validBaseUsers.json", (string username, int? limit, int? trophies) => players.Find(username) is { } player
            ? Results.Json(new { status = Success, users = Search(player, limit ?? MostCandidates, trophies ?? player.HonorPoints) }) : Results.NotFound());
        api.MapGet("/users/getPvPSession.json", (HttpContext context, string username) => limits.Send(context, players.ReadSession(DefenderOf(username))));
        api.MapGet("/battle/startPvPBattle.json", (string username, string neighbour) => players.Find(username) is { } player
            ? Results.Json(new { status = Success, battleId = Begin(player, neighbour) }) : Results.NotFound());
        api.MapGet("/battle/endPvPBattle.json", (string username, string battleId) =>
            players.Find(username) is { } player && IsThere(player, battleId)
                ? Results.Json(new { status = Success }) : Results.NotFound());
        // Here the name is the opponent's ticket.
        api.MapGet("/battle/revenge.json", (string username, string battleId) =>
            BeginAnother(battleId, username) ? Results.Json(new { status = Success }) : Results.NotFound());
        api.MapGet("/battle/checkOnline.json", static () => Results.Json(new { status = Success }));
        api.MapGet("/battle/battle-info.json", (string username, int? limit, long? fromTS) => players.Find(username) is { } player
            ? Results.Json(new { status = Success, list = List(player, isAttacker: false, limit, fromTS), raids = player.Raids }) : Results.NotFound());
        api.MapGet("/battle/attackedList.json", (string username, int? limit, long? fromTS) => players.Find(username) is { } player
            ? Results.Json(new { status = Success, list = List(player, isAttacker: true, limit, fromTS) }) : Results.NotFound());
    }

    /// <summary>Whether a session was sent by a raider and not by its owner.</summary>
    public bool IsTicket(string name) => DefenderOf(name) is not null;

    /// <summary>Takes the losses of a raid from the defender's session, once for each raid.</summary>
    public bool Settle(string ticket, byte[] session) => database.Write(work =>
    {
        if (work.Lock($"SELECT defender, begun, house, status FROM raids WHERE ticket = {ticket}", static row =>
                new { Defender = row.GetString(0), Begun = row.GetInt64(1), House = row.GetString(2), Status = row.GetInt64(3) }) is not { Status: UnderWay } raid)
            return false;
        bool isTooSoon = Now - raid.Begun < shortest.TotalSeconds;
        (bool IsWon, long Intel, long Honor) result = default;
        players.ChangeSession(work, raid.Defender, (player, stored) =>
        {
            byte[] left = RaidedSession.Settle(player, stored, JsonSerializer.Deserialize<Dictionary<string, long>>(raid.House)!, session, out result);
            return result.IsWon && isTooSoon ? stored : left;
        });
        // A raid can be lost at once, but not won.
        if (result.IsWon && isTooSoon)
            return false;
        work.Run($"UPDATE raids SET status = {(result.IsWon ? Won : Lost)}, intel = {result.Intel}, honor = {result.Honor} WHERE ticket = {ticket}");
        return true;
    });

    /// <summary>
    /// Players without a shield, nearest in honour first. Of equals, the one whose last raid is longest ago comes first. Unusually large houses are
    /// left out: after ten of them, a raider could download no more that day, and would find nobody.
    /// </summary>
    private object[] Search(Player attacker, int limit, int honor)
    {
        long now = Now;
        List<Opponent> found = database.Read(work =>
        {
            List<Opponent> above = work.Rows($"""
                SELECT player, guest_name, name, honor FROM players WHERE honor >= {honor} AND shield_end <= {now} AND player <> {attacker.PublicId}
                    AND (SELECT size FROM sessions WHERE sessions.player = players.player AND number = session) <= {Limits.UsualSession}
                ORDER BY honor, shield_end LIMIT {MostCandidates}
                """, Opponent.Read);
            return above.Concat(work.Rows($"""
                SELECT player, guest_name, name, honor FROM players WHERE honor < {honor} AND shield_end <= {now} AND player <> {attacker.PublicId}
                    AND (SELECT size FROM sessions WHERE sessions.player = players.player AND number = session) <= {Limits.UsualSession}
                ORDER BY honor DESC, shield_end LIMIT {MostCandidates}
                """, Opponent.Read)).ToList();
        });
        Opponent[] nearest = [.. found.OrderBy(other => Math.Abs((long)other.Honor - honor)).Take(Math.Clamp(limit, 0, MostCandidates))];
        string[] tickets = Offer(attacker, nearest, searchTime);
        return [.. nearest.Select((defender, place) => new { username = tickets[place], name = defender.GuestName, scores = defender.Scores })];
    }

    /// <summary>A ticket for each defender. One who was offered before keeps his ticket.</summary>
    private string[] Offer(Player attacker, Opponent[] defenders, TimeSpan time) => defenders.Length == 0 ? [] : database.Write(work =>
    {
        long now = Now, until = now + (long)time.TotalSeconds;
        work.Run($"DELETE FROM offers WHERE until < {now}");
        // Raids older than a month cannot be avenged.
        work.Run($"DELETE FROM raids WHERE begun < {now - (long)memory.TotalSeconds}");
        work.Run($"""
            DELETE FROM offers WHERE ticket IN (SELECT ticket FROM offers WHERE attacker = {attacker.PublicId} ORDER BY until DESC LIMIT {MostOffers} OFFSET {MostOffers})
            """);
        string[] ids = [.. defenders.Select(static defender => defender.Id)];
        Dictionary<string, string> known = work.Rows($"SELECT defender, ticket FROM offers WHERE attacker = {attacker.PublicId} AND defender IN ({ids})",
            static row => (row.GetString(0), row.GetString(1))).DistinctBy(static offer => offer.Item1).ToDictionary();
        return defenders.Select(defender =>
        {
            if (known.TryGetValue(defender.Id, out string? ticket))
            {
                work.Run($"UPDATE offers SET until = {until} WHERE ticket = {ticket} AND until < {until}");
                return ticket;
            }
            known[defender.Id] = ticket = Secret.New();
            // A defender may have been deleted since he was found.
            work.Run($"INSERT INTO offers SELECT {ticket}, {attacker.PublicId}, player, {until} FROM players WHERE player = {defender.Id}");
            return ticket;
        }).ToArray();
    });

    /// <summary>A raid on a built-in opponent gets a number too, but leaves no trace.</summary>
    private string Begin(Player attacker, string ticket) => database.Write(work =>
    {
        string id = Secret.New();
        if (Take(work, ticket, attacker.PublicId) is { } defender)
        {
            Add(work, id, ticket, attacker.PublicId, defender);
            return id;
        }
        // The answer to the first request may have been lost, or is still under way.
        return work.First($"SELECT id FROM raids WHERE ticket = {ticket} AND attacker = {attacker.PublicId} AND status = {UnderWay}", Text) ?? id;
    });

    /// <summary>The attacker reports that his raid is over. How it has ended is seen from what he left in the house.</summary>
    private bool IsThere(Player attacker, string id) =>
        database.Read(work => work.Number($"SELECT COUNT(*) FROM raids WHERE id = {id} AND attacker = {attacker.PublicId}")) > 0;

    /// <summary>
    /// The defender raids the attacker back, or the attacker has paid to raid the same opponent again. The game keeps the battle's number, so the
    /// old battle gets a new one. Both may do so at once with the same number: only his ticket tells whose raid it is, and ends it.
    /// </summary>
    private bool BeginAnother(string id, string ticket) => database.Write(work =>
    {
        // The raided player's game keeps it in his session: with any other text, as long as an address, he could never save here again.
        if (!Secret.IsOne(id))
            id = Secret.New();
        if (work.Lock($"SELECT ticket, attacker, defender FROM raids WHERE ticket = {ticket} OR id = {id} ORDER BY ticket = {ticket} DESC", static row =>
                new { Ticket = row.GetString(0), Attacker = row.GetString(1), Defender = row.GetString(2) }) is not { } raid)
            return false;
        bool isAgain = raid.Ticket == ticket;
        (string attacker, string defender) = isAgain ? (raid.Attacker, raid.Defender) : (raid.Defender, raid.Attacker);
        if (isAgain)
            work.Run($"UPDATE raids SET ticket = {Secret.New()} WHERE ticket = {ticket}");
        else if (Take(work, ticket, attacker, defender) is null)
            return false;
        string number = Secret.New();
        string[] both = [attacker, defender];
        if (work.Number($"SELECT COUNT(*) FROM raids WHERE id = {id} AND (attacker NOT IN ({both}) OR defender NOT IN ({both}))") > 0)
        {
            // A battle between others keeps its number: a raider could take it away, and whoever was raided there could not take revenge.
            Add(work, number, ticket, attacker, defender);
            return true;
        }
        work.Run($"UPDATE raids SET id = {number} WHERE id = {id}");
        work.Run($"UPDATE replays SET raid = {number} WHERE raid = {id}");
        Add(work, id, ticket, attacker, defender);
        return true;
    });

    /// <summary>
    /// Raids that are over: anybody can say that he is in a house. Of a player who is away, the first raider takes something, and all others come in
    /// vain: however many they are, the raid that has cost him something stays among his last ones.
    /// </summary>
    private List<object> List(Player player, bool isAttacker, int? limit, long? from)
    {
        int most = Math.Clamp(limit ?? MostCandidates, 0, MostRows);
        (string attacker, string defender) = isAttacker ? (player.PublicId, "") : ("", player.PublicId);
        List<(Opponent Other, string Id, long Status, long Intel, long Honor, long Begun)> raids = database.Read(work => work.Rows($"""
            SELECT other.player, other.guest_name, other.name, other.honor, raids.id, raids.status, raids.intel, raids.honor, raids.begun
            FROM raids JOIN players other ON other.player = CASE WHEN raids.attacker = {attacker} THEN raids.defender ELSE raids.attacker END
            WHERE (raids.attacker = {attacker} OR raids.defender = {defender}) AND raids.begun >= {from ?? 0} AND raids.status <> {UnderWay}
            ORDER BY raids.id = (SELECT id FROM raids WHERE defender = {defender} AND (intel > 0 OR honor > 0) ORDER BY begun DESC LIMIT 1) DESC,
                raids.begun DESC LIMIT {most}
            """, static row => (Opponent.Read(row), row.GetString(4), row.GetInt64(5), row.GetInt64(6), row.GetInt64(7), row.GetInt64(8))));
        raids = [.. raids.OrderByDescending(static raid => raid.Begun)];
        string[] tickets = Offer(player, [.. raids.Select(static raid => raid.Other)], revengeTime);
        return [.. raids.Select((raid, place) => new
        {
            challengeId = raid.Id,
            username = tickets[place],
            status = raid.Status,
            intel = raid.Intel,
            honorPoints = raid.Honor,
            ts = raid.Begun.ToString(CultureInfo.InvariantCulture),
            name = raid.Other.GuestName,
            scores = raid.Other.Scores,
        })];
    }

    private string? DefenderOf(string ticket) => !Secret.IsOne(ticket) ? null : database.Read(work =>
        work.First($"SELECT defender FROM offers WHERE ticket = {ticket} AND until >= {Now}", Text) ?? work.First($"SELECT defender FROM raids WHERE ticket = {ticket}", Text));

    /// <summary>An offer is good for one raid.</summary>
    private static string? Take(Work work, string ticket, string attacker, string? defender = null) =>
        work.First($"DELETE FROM offers WHERE ticket = {ticket} AND attacker = {attacker} AND until >= {Now} RETURNING defender", Text) is { } found
        && (defender ?? found) == found ? found : null;

    private static void Add(Work work, string id, string ticket, string attacker, string defender)
    {
        string house = JsonSerializer.Serialize(Players.ReadSession(work, defender) is { } session ? RaidedSession.Find(session) : []);
        work.Run($"""
            DELETE FROM raids WHERE attacker = {attacker} AND (
                id IN (SELECT id FROM (
                    SELECT id, ROW_NUMBER() OVER (PARTITION BY intel > 0 OR honor > 0 ORDER BY begun DESC) AS place
                    FROM raids WHERE attacker = {attacker} AND defender = {defender}) AS these WHERE place >= {MostOnOne})
                OR id IN (SELECT id FROM raids WHERE attacker = {attacker} AND intel <= 0 AND honor <= 0
                    ORDER BY begun DESC LIMIT {MostRaids} OFFSET {MostRaids - 1}))
            """);
        work.Run($"INSERT INTO raids VALUES ({id}, {ticket}, {attacker}, {defender}, {Now}, {house}, {UnderWay}, 0, 0)");
    }

    private static string Text(DbDataReader row) => row.GetString(0);

    private readonly record struct Opponent(string Id, string GuestName, string Name, int Honor)
    {
        public object Scores => new { profileName = Name, deviceName = "" };

        public static Opponent Read(DbDataReader row) => new(row.GetString(0), row.GetString(1), row.GetString(2), (int)row.GetInt64(3));
    }
}
