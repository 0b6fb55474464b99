using System.Data.Common;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>What the server knows about a player.</summary>
public sealed class Player
{
    /// <summary>In days. The store sells two at most, and they add up.</summary>
    private const int LongestShield = 30;

    /// <summary>Also the player's password: random, never stored or logged. Empty when the player was found by the public id.</summary>
    public required string Id { get; init; }

    /// <summary>Identifies the player to others. It does not open the account.</summary>
    public required string PublicId { get; init; }

    public required string GuestName { get; init; }

    public int Level { get; set; }

    public long Intel { get; set; }

    /// <summary>The name the player has chosen; empty: the guest name is shown.</summary>
    public string Name { get; set; } = "";

    public string ShownName => Name.Length > 0 ? Name : GuestName;

    /// <summary>
    /// Until this time (Unix seconds) nobody can raid the player. It is his game's word, so it reaches no further than a month: he could never
    /// be raided again.
    /// </summary>
    public long ShieldEnd { get; set => field = Math.Min(value, DateTimeOffset.UtcNow.AddDays(LongestShield).ToUnixTimeSeconds()); }

    public long RankingScore { get; set; }

    /// <summary>The score before its last change.</summary>
    public long OldRankingScore { get; set; }

    public int HighestLevel { get; set; }

    public int HonorPoints { get; set; }

    /// <summary>Honour won in <see cref="Week"/>; it expires with that week.</summary>
    public int WeeklyHonorPoints { get; set; }

    public string Week { get; set; } = "";

    public string Country { get; set; } = "";

    public int SessionCount { get; set; }

    public int SessionSaveCount { get; set; }

    /// <summary>The number of the player's session on this server; 0: none yet.</summary>
    internal long Session { get; set; }

    public bool HasSession => Session > 0;

    /// <summary>The name of that session; see <see cref="Succession"/>.</summary>
    public string State { get; set; } = "";

    /// <summary>How many raids the session includes, and what they have cost in all; see <see cref="RaidedSession"/>.</summary>
    public Dictionary<string, long> Raids { get; set; } = [];

    /// <summary>1 after a session was changed by hand: the game then takes it, whatever it has itself.</summary>
    public int ManuallyModified { get; set; }

    internal static Player Read(DbDataReader row, string id) => new()
    {
        Id = id,
        PublicId = Text(row, "player"),
        GuestName = Text(row, "guest_name"),
        Name = Text(row, "name"),
        Country = Text(row, "country"),
        Level = (int)Number(row, "level"),
        Intel = Number(row, "intel"),
        ShieldEnd = Number(row, "shield_end"),
        RankingScore = Number(row, "score"),
        OldRankingScore = Number(row, "old_score"),
        HighestLevel = (int)Number(row, "highest_level"),
        HonorPoints = (int)Number(row, "honor"),
        WeeklyHonorPoints = (int)Number(row, "weekly_honor"),
        Week = Text(row, "week"),
        Session = Number(row, "session"),
        State = Text(row, "state"),
        SessionCount = (int)Number(row, "launch"),
        SessionSaveCount = (int)Number(row, "save"),
        Raids = JsonSerializer.Deserialize<Dictionary<string, long>>(Text(row, "raids"))!,
        ManuallyModified = (int)Number(row, "manually_modified"),
    };

    internal void Add(Work work) => work.Run($"""
        INSERT INTO players VALUES ({PublicId}, {Secret.Hash(Id)}, {GuestName}, {Name}, {Country}, {Level}, {Intel}, {ShieldEnd}, {RankingScore},
            {OldRankingScore}, {HighestLevel}, {HonorPoints}, {WeeklyHonorPoints}, {Week}, {Session}, {State}, {SessionCount}, {SessionSaveCount},
            {JsonSerializer.Serialize(Raids)}, {ManuallyModified})
        """);

    internal void Keep(Work work) => work.Run($"""
        UPDATE players SET name = {Name}, country = {Country}, level = {Level}, intel = {Intel}, shield_end = {ShieldEnd}, score = {RankingScore},
            old_score = {OldRankingScore}, highest_level = {HighestLevel}, honor = {HonorPoints}, weekly_honor = {WeeklyHonorPoints}, week = {Week},
            session = {Session}, state = {State}, launch = {SessionCount}, save = {SessionSaveCount}, raids = {JsonSerializer.Serialize(Raids)},
            manually_modified = {ManuallyModified}
        WHERE player = {PublicId}
        """);

    private static string Text(DbDataReader row, string column) => row.GetString(row.GetOrdinal(column));

    private static long Number(DbDataReader row, string column) => row.GetInt64(row.GetOrdinal(column));
}
