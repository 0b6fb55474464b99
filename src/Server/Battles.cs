using System.Collections.Concurrent;
using System.Globalization;
using System.Net.Mime;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// Who may raid whom, and how it went. An attacker never learns a defender's id: he gets a ticket, with which he may look at that
/// player's session and settle one raid.
/// </summary>
public sealed class Battles
{
    private const int MostCandidates = 10, MostRows = 50;
    private const string Success = "success";
    private static readonly TimeSpan searchTime = TimeSpan.FromHours(1);

    private readonly string folder;
    private readonly Players players;
    private readonly ConcurrentDictionary<string, Battle> battles = [], byTicket = [];

    /// <summary>Handed out and not used yet. A kill may lose them: the game then takes the next opponent.</summary>
    private readonly ConcurrentDictionary<string, (string Attacker, string Defender, DateTime Until)> tickets = [];

    public Battles(string folder, Players players)
    {
        (this.folder, this.players) = (folder, players);
        if (!Directory.Exists(folder))
            return;
        foreach (string file in Directory.GetFiles(folder, "*.json"))
        {
            // Nobody takes revenge for what happened a month ago.
            if (File.GetLastWriteTimeUtc(file) < DateTime.UtcNow.AddDays(-30))
                File.Delete(file);
            else
                Add(JsonSerializer.Deserialize<Battle>(File.ReadAllBytes(file))!);
        }
    }

    /// <summary>From the old number of a battle to its new one.</summary>
    public event Action<string, string>? Renumbered;

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/battle/validBaseUsers.json", (string username, int? limit, int? trophies) => players.Find(username) is { } player
            ? Results.Json(new { status = Success, users = Search(player, limit ?? MostCandidates, trophies ?? player.HonorPoints) }) : Results.NotFound());
        api.MapGet("/users/getPvPSession.json", (string username) => DefenderOf(username) is { } defender && players.ReadSession(defender) is { } session
            ? Results.Bytes(session, MediaTypeNames.Application.Zip) : Results.NotFound());
        api.MapGet("/battle/startPvPBattle.json", (string username, string neighbour) => players.Find(username) is { } player
            ? Results.Json(new { status = Success, battleId = Begin(player, neighbour) }) : Results.NotFound());
        api.MapGet("/battle/endPvPBattle.json", (string username, string battleId, int? status, long? intel, int? damageStatus, int? honorPoints) =>
            Change(battleId, players.Find(username), battle =>
                (battle.Status, battle.Intel, battle.Stars, battle.HonorPoints) = (status ?? 0, intel ?? 0, damageStatus ?? 0, honorPoints ?? 0)));
        // Here the name is the opponent's ticket.
        api.MapGet("/battle/revenge.json", (string username, string battleId) => !battles.TryGetValue(battleId, out Battle? battle) ? Results.NotFound()
            : battle.Ticket == username ? Change(battleId, players.FindPublic(battle.Attacker), static again => again.IsSettled = false)
            : TakeRevenge(battle, username) ? Results.Json(new { status = Success }) : Results.NotFound());
        api.MapGet("/battle/checkOnline.json", static () => Results.Json(new { status = Success }));
        api.MapGet("/battle/battle-info.json", (string username, int? limit, long? fromTS) =>
            List(players.Find(username), static battle => battle.Defender, static battle => battle.Attacker, limit, fromTS));
        api.MapGet("/battle/attackedList.json", (string username, int? limit, long? fromTS) =>
            List(players.Find(username), static battle => battle.Attacker, static battle => battle.Defender, limit, fromTS));
    }

    /// <summary>Whether somebody's session comes from a raid on him and not from himself.</summary>
    public bool IsTicket(string name) => DefenderOf(name) is not null;

    /// <summary>A defender's session comes back once from each raid. Only his losses are taken from it.</summary>
    public bool Settle(string ticket, byte[] session)
    {
        if (!byTicket.TryGetValue(ticket, out Battle? battle) || players.FindPublic(battle.Defender) is not { } defender)
            return false;
        lock (battle)
        {
            if (battle.IsSettled)
                return false;
            // The losses come first: whoever gets no answer sends them again, and taking them twice takes nothing more.
            if (!players.ChangeSession(defender.Id, (player, stored) => RaidedSession.Settle(player, stored, session)))
                return false;
            battle.IsSettled = true;
            Keep(battle);
            return true;
        }
    }

    public void Forget(Player player)
    {
        foreach (Battle battle in battles.Values.Where(battle => battle.Attacker == player.PublicId || battle.Defender == player.PublicId))
        {
            battles.TryRemove(battle.Id, out _);
            byTicket.TryRemove(battle.Ticket, out _);
            File.Delete(Path.Combine(folder, battle.Id + ".json"));
        }
    }

    /// <summary>The nearest in honour who have something to defend and no shield.</summary>
    private IEnumerable<object> Search(Player attacker, int limit, int honour)
    {
        DateTime now = DateTime.UtcNow;
        foreach ((string ticket, (string Attacker, string Defender, DateTime Until) _) in tickets.Where(given => given.Value.Until < now))
            tickets.TryRemove(ticket, out _);
        long seconds = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Player[] found = [.. players.All.Where(player => player.HasSession && player.Id != attacker.Id && player.ShieldEnd < seconds)
            .OrderBy(player => Math.Abs((long)player.HonorPoints - honour)).Take(Math.Clamp(limit, 0, MostCandidates))];
        return [.. found.Select(defender => new
        {
            username = Offer(attacker.PublicId, defender.PublicId), name = defender.GuestName, scores = Describe(defender),
        })];
    }

    private static object Describe(Player? player) => new { profileName = player?.Name ?? "", deviceName = "" };

    private string Offer(string attacker, string defender)
    {
        string ticket = Players.NewId();
        tickets[ticket] = (attacker, defender, DateTime.UtcNow + searchTime);
        return ticket;
    }

    /// <summary>The one who was raided goes there himself. The game keeps the battle's number, so what was moves to another one.</summary>
    private bool TakeRevenge(Battle battle, string ticket)
    {
        if (!tickets.TryRemove(ticket, out var given) || (given.Attacker, given.Defender) != (battle.Defender, battle.Attacker))
            return false;
        string number = Players.NewId();
        Keep(battle.Numbered(number));
        Renumbered?.Invoke(battle.Id, number);
        Keep(new Battle { Id = battle.Id, Ticket = ticket, Attacker = given.Attacker, Defender = given.Defender });
        return true;
    }

    /// <summary>A raid on a built-in opponent gets a number too, but leaves no trace.</summary>
    private string Begin(Player attacker, string neighbour)
    {
        string id = Players.NewId();
        if (tickets.TryRemove(neighbour, out var given) && given.Attacker == attacker.PublicId)
            Keep(new Battle { Id = id, Ticket = neighbour, Attacker = given.Attacker, Defender = given.Defender });
        return id;
    }

    private IResult Change(string id, Player? attacker, Action<Battle> change)
    {
        if (!battles.TryGetValue(id, out Battle? battle) || battle.Attacker != attacker?.PublicId)
            return Results.NotFound();
        lock (battle)
        {
            change(battle);
            Keep(battle);
        }
        return Results.Json(new { status = Success });
    }

    private IResult List(Player? player, Func<Battle, string> side, Func<Battle, string> other, int? limit, long? from) => player is null
        ? Results.NotFound()
        : Results.Json(new
        {
            status = Success,
            list = battles.Values.Where(battle => battle.Status != 0 && side(battle) == player.PublicId && battle.Begun >= (from ?? 0))
                .OrderByDescending(static battle => battle.Begun).Take(Math.Clamp(limit ?? MostCandidates, 0, MostRows))
                .Select(battle => new
                {
                    challengeId = battle.Id,
                    username = Offer(player.PublicId, other(battle)),
                    status = battle.Status,
                    intel = battle.Intel,
                    honorPoints = battle.HonorPoints,
                    ts = battle.Begun.ToString(CultureInfo.InvariantCulture),
                    name = players.FindPublic(other(battle))?.GuestName ?? "",
                    scores = Describe(players.FindPublic(other(battle))),
                }),
        });

    private string? DefenderOf(string ticket) => tickets.TryGetValue(ticket, out var given) ? given.Defender : byTicket.GetValueOrDefault(ticket)?.Defender;

    private void Add(Battle battle) => battles[battle.Id] = byTicket[battle.Ticket] = battle;

    private void Keep(Battle battle)
    {
        Add(battle);
        Players.Write(Path.Combine(folder, battle.Id + ".json"), JsonSerializer.SerializeToUtf8Bytes(battle));
    }
}
