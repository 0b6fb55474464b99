namespace Velbrand.Server;

/// <summary>Upload and download of a player's progress as an archive; what the server needs to know about it is in the address.</summary>
internal sealed class Sessions(Players players, Battles battles, Ranking ranking, Limits limits)
{
    private static readonly string[] files = ["GameSession.json", "BaseSession1.json", "InactiveBase1.json"];

    public void Map(RouteGroupBuilder api)
    {
        api.MapGet("/users/get-static-session.json", (HttpContext context, string username) => limits.Send(context, players.ReadSession(username)));
        api.MapPost("/users/add-static-session.json", Take);
    }

    private async Task<IResult> Take(HttpRequest request, string username)
    {
        // Asked before the upload is read: a hundred large ones at once would take all memory.
        if (!limits.AllowsSession(request.HttpContext, (int)request.Body.Length))
            return Results.Empty;
        if (await Upload.Read(request, "staticFile") is not { } session || !Upload.Holds(session, files[0], files, Upload.MostSession)
            || Upload.Unpack(session, files[0]) is null || !Upload.CanBeVisited(session))
            return Results.BadRequest();
        if (battles.IsTicket(username))
        {
            if (!limits.AllowsRaid(request.HttpContext))
                return Results.Empty;
            return battles.Settle(username, session) ? Results.Json(new { status = "success" }) : Results.StatusCode(StatusCodes.Status403Forbidden);
        }
        string[] states = Succession.Read(request.Query["states"]);
        Arrival arrival = players.KeepSession(username, session, Number("sessionCount"), Number("sessionSaveCount"), player =>
        {
            (player.Level, player.Intel) = (Number("level"), Number("intel"));
            ranking.Take(player, request.Query);
        }, states);
        return arrival switch
        {
            Arrival.NoSuchPlayer => Results.NotFound(),
            // The game then asks the player which progress to keep.
            Arrival.Overtaken => Results.Json(new { status = "overtaken" }),
            _ => Results.Json(new { status = "success" }),
        };

        int Number(string key) => int.TryParse(request.Query[key], out int number) ? number : 0;
    }
}
