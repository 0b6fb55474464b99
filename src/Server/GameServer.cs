using System.Net.Mime;

namespace Velbrand.Server;

/// <summary>
/// The game's back end: knows the players by their secret names, keeps their sessions and hands out the master data. Everything
/// lies in one folder. It listens on this machine only, unless it is told otherwise.
/// </summary>
public static class GameServer
{
    public const string Help = """
        dotnet run --project src/Server -- [options]
          --data FOLDER       where players and all that is theirs are kept (players)
          --database ADDRESS  a PostgreSQL database for the players, which several servers may share
          --urls ADDRESS      where it listens (http://127.0.0.1:5080, which only this machine reaches)
          --gameinfo FILE     other master data than the game's own; announcements.json beside it are the news
          --words FILE        other words that names may not hold
        """;

    private const string Prefix = "/api/v1/velbrand-apr8";
    private const int MostBytes = 4 << 20, LongestAddress = 256 << 10;
    private static readonly string[] sessionFiles = ["GameSession.json", "BaseSession1.json", "InactiveBase1.json"];

    /// <param name="arguments">See <see cref="Help"/>.</param>
    /// <param name="before">Comes before every request; tests let things go wrong there.</param>
    public static WebApplication Create(string[] arguments, Action<WebApplication>? before = null)
    {
        WebApplicationBuilder builder = WebApplication.CreateBuilder(new WebApplicationOptions { Args = arguments, ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.ConfigureKestrel(static kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = MostBytes;
            // Letters come in the address, and three of its signs make one of theirs.
            kestrel.Limits.MaxRequestLineSize = LongestAddress;
        });
        // It would write whole addresses, and with them the names by which players are known.
        builder.Logging.AddFilter("Microsoft.AspNetCore.Hosting.Diagnostics", LogLevel.None);
        // Whoever starts the server says in a line why it does not begin.
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting.Internal.Host", LogLevel.None);
        // Six lines for each request would hide what went wrong.
        if (builder.Configuration["Logging:LogLevel:Default"] is null)
            builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
        if (builder.Configuration["urls"] is null)
            builder.WebHost.UseUrls("http://127.0.0.1:5080");

        string data = builder.Configuration["data"] ?? "players";
        var database = Database.Open(data, builder.Configuration["database"]);
        var players = new Players(database);
        // Both end with the server.
        builder.Services.AddSingleton(_ => database);
        builder.Services.AddSingleton(_ => players);
        // The game knows each value by its exact name.
        builder.Services.ConfigureHttpJsonOptions(static json => json.SerializerOptions.PropertyNamingPolicy = null);
        var additions = new Additions(Path.Combine(data, "assets"));
        string gameInfo = builder.Configuration["gameinfo"] ?? Path.Combine(AppContext.BaseDirectory, "GameInfo.json");
        if (!File.Exists(gameInfo))
            throw new FileNotFoundException($"--gameinfo {gameInfo}: there is no such file");
        WebApplication server = builder.Build();
        // Whatever it has made itself it closes in the end.
        server.Services.GetRequiredService<Database>();
        new Takeover(database, data, server.Logger).Run();
        var masterData = new MasterData(gameInfo, additions, server.Logger);
        before?.Invoke(server);
        FaultLog.Use(server);
        server.MapGet("/ping.json", static () => Results.Json(1));
        RouteGroupBuilder api = server.MapGroup(Prefix);
        var standings = new Standings(database);
        var battles = new Battles(database, players, TimeSpan.Zero);
        battles.Map(api);
        MapRequests(api, players, battles, masterData, standings);
        new Ranking(database, players, standings).Map(api);
        new Letters(database, players).Map(api);
        new Replays(database, players, long.MaxValue).Map(api);
        new Events(database).Map(api);
        api.MapGet("/users/delete.json", (string username) =>
        {
            // Whoever is gone already is gone: a repeated request must not fail for ever.
            if (players.Find(username) is { } player)
                players.Remove(player);
            return Results.Json(new { status = "success" });
        });
        additions.Map(api);
        new Pictures(Path.Combine(data, "pictures")).Map(api);
        new WordFilter(builder.Configuration["words"] ?? Path.Combine(AppContext.BaseDirectory, "words.txt")).Map(server);
        return server;
    }

    private static void MapRequests(RouteGroupBuilder api, Players players, Battles battles, MasterData masterData, Standings standings)
    {
        api.MapGet("/game-info/latest-version.json", (string? username, string? userudid, int? doNotCheckUDID, string? owUDID, string? state) =>
        {
            if (players.IsDeleted(owUDID))
                return LatestVersion(null, players, masterData, standings, isDeleted: true);
            Player? player = players.Find(username) ?? (doNotCheckUDID == 1 ? null : players.FindByDevice(userudid));
            if (player is not null)
                players.NoteDevice(player, userudid);
            return LatestVersion(player, players, masterData, standings, state);
        });
        api.MapGet("/game-info/download.json", () => Results.Bytes(masterData.Archive, MediaTypeNames.Application.Zip));
        api.MapGet("/users/login.json", (string? username, string? deviceId, string? facebookId) =>
        {
            Player player = players.Find(username) ?? Add(players, username, deviceId);
            // An id of the social service is one more name for him, if nobody else has it.
            return string.IsNullOrEmpty(facebookId) || players.Name(player, facebookId)
                ? Results.Json(new { status = "success", userDet = new { name = player.GuestName, username = player.Id, owUDID = player.Id } })
                : Results.Json(new { status = "taken" });
        });
        api.MapGet("/users/get-static-session.json", (string username) =>
            players.ReadSession(username) is { } session
                ? Results.Bytes(session, MediaTypeNames.Application.Zip) : Results.NotFound());
        api.MapPost("/users/add-static-session.json", (HttpRequest request, string username) => TakeSession(request, players, battles, username));
        api.MapGet("/users/logoutUser.json", static () => Results.Json(new { status = "success" }));
    }

    /// <summary>Who comes with a name that nobody has is a new player even on a known machine.</summary>
    private static Player Add(Players players, string? name, string? device)
    {
        Player player = players.Add(string.IsNullOrEmpty(name) || players.FindByDevice(device) is null ? device : null);
        players.Name(player, name);
        return player;
    }

    /// <param name="state">What the game has got; see <see cref="Succession"/>.</param>
    private static IResult LatestVersion(Player? player, Players players, MasterData masterData, Standings standings, string? state = null, bool isDeleted = false) => Results.Json(new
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

    /// <summary>The session comes as a file, what the server has to know of it stands in the address.</summary>
    private static async Task<IResult> TakeSession(HttpRequest request, Players players, Battles battles, string username)
    {
        if (await Upload.Read(request, "staticFile") is not { } session || !Upload.Holds(session, sessionFiles[0], sessionFiles, Upload.MostSession))
            return Results.BadRequest();
        if (battles.IsTicket(username))
            return battles.Settle(username, session) ? Results.Json(new { status = "success" }) : Results.StatusCode(StatusCodes.Status403Forbidden);
        string[] states = Succession.Read(request.Query["states"]);
        Arrival arrival = players.KeepSession(username, session, Number("sessionCount"), Number("sessionSaveCount"), player =>
        {
            (player.Level, player.Intel) = (Number("level"), Number("intel"));
            Ranking.Take(player, request.Query);
        }, states);
        return arrival switch
        {
            Arrival.NoSuchPlayer => Results.NotFound(),
            // The game asks for the rest when its player has time for it.
            Arrival.Overtaken => Results.Json(new { status = "overtaken" }),
            _ => Results.Json(new { status = "success" }),
        };

        int Number(string key) => int.TryParse(request.Query[key], out int number) ? number : 0;
    }
}
