using System.Net.Mime;

namespace Velbrand.Server;

/// <summary>Login and registration, and what a game has to know before it starts.</summary>
internal sealed class Accounts(Players players, MasterData masterData, Standings standings, Limits limits)
{
    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/game-info/latest-version.json", (string? username, string? userudid, int? doNotCheckUDID, string? owUDID, string? state) =>
        {
            if (players.IsDeleted(owUDID))
                return Tell(null, isDeleted: true);
            // Linked computers ask by the chosen name, and tell the id as well. Only a game that has lost its files knows no id.
            Player? player = players.Find(username)
                ?? (Secret.IsOne(owUDID) ? LinkAgain(username, owUDID) : doNotCheckUDID == 1 ? null : players.FindByDevice(userudid));
            if (player is not null)
                players.NoteDevice(player, userudid);
            // Another computer may have deleted the player after the first look.
            return player is null && players.IsDeleted(owUDID) ? Tell(null, isDeleted: true) : Tell(player, state);
        });
        api.MapGet("/game-info/download.json", () => Results.Bytes(masterData.Archive, MediaTypeNames.Application.Zip));
        api.MapGet("/users/login.json", (HttpContext context, string? username, string? deviceId, string? facebookId) =>
        {
            if (!string.IsNullOrEmpty(facebookId) && !limits.AllowsName(context, isKnown: false))
                return Results.Empty;
            if ((players.Find(username) ?? Add(context, username, deviceId)) is not { } player)
                return Results.Empty;
            // The id of the social service is one more name for the player, unless it belongs to somebody else.
            return string.IsNullOrEmpty(facebookId) || players.Name(player, facebookId)
                ? Results.Json(new { status = "success", userDet = new { name = player.GuestName, username = player.Id, owUDID = player.Id } })
                : Results.Json(new { status = "taken" });
        });
        api.MapGet("/users/logoutUser.json", static () => Results.Json(new { status = "success" }));
        api.MapGet("/users/delete.json", (string username) =>
        {
            // The player may be deleted already: a repeated request must not fail.
            if (players.Find(username) is { } player)
                players.Remove(player);
            return Results.Json(new { status = "success" });
        });
    }

    /// <summary>
    /// After a backup was restored, the server has forgotten newer links. If it has forgotten the player too, whoever had played on that machine
    /// before is somebody else. Only the id itself will do: a stranger could try names in its place, and nobody would count them.
    /// </summary>
    private Player? LinkAgain(string? name, string? id) =>
        players.Find(id) is { } player && player.Id == id && players.Name(player, name) ? player : null;

    /// <summary>An unknown name means a new player, even on a known machine.</summary>
    private Player? Add(HttpContext context, string? name, string? device)
    {
        Player? neighbour = players.FindByDevice(device);
        if (neighbour is not null && string.IsNullOrEmpty(name))
            return neighbour;
        return limits.AllowsAccount(context) ? players.Add(neighbour is null ? device : null, name) : null;
    }

    /// <param name="state">The state that the game has; see <see cref="Succession"/>.</param>
    private IResult Tell(Player? player, string? state = null, bool isDeleted = false) => Results.Json(new
    {
        status = "success",
        ts = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
        isLogin = player is not null,
        isDeleted,
        owUDID = player?.Id,
        name = player?.ShownName ?? "",
        isUserSessionExists = player is { HasSession: true },
        version = masterData.Version,
        manuallyModified = player?.ManuallyModified ?? 0,
        level = player?.Level ?? 0,
        intel = player?.Intel ?? 0,
        highestLevel = player?.HighestLevel ?? 0,
        state = player?.State ?? "",
        hadState = player is not null && players.HadState(player, state),
        raids = player?.Raids ?? [],
        sessionCount = player?.SessionCount ?? 0,
        sessionSaveCount = player?.SessionSaveCount ?? 0,
        honorPoints = player?.HonorPoints ?? 0,
        whp = player is null ? 0 : Week.PointsOf(player),
        lgid = Week.Current,
        LeagueExpiry = Week.End,
        lRank = player is null ? 0 : standings.RankInWeek(Week.PointsOf(player)),
    });
}
