/*
 * Stores recorded battles in the database and hands them out again. An upload passes the checks in
 * Map and goes to Keep, which saves it under its battle id and then deletes the sender's oldest
 * replays beyond his space. A download asks SizeOf first and leaves it to the limits to call Read.
 */
namespace Velbrand.Server;

/// <summary>Recorded battles. Only the player who sent one may replace it.</summary>
/// <param name="mostBytes">Space for one player's replays; the oldest are deleted to make room.</param>
internal sealed class Replays(Database database, Players players, Limits limits, long mostBytes)
{
    private const string Replay = "ReplayFile.json", Base = "BaseSession1.json";

    public void Map(RouteGroupBuilder api)
    {
        api.MapPost("/battle/uploadReplayFile.json", async (HttpRequest request, string username, string battleId) =>
        {
            if (players.Find(username) is not { } player || !Secret.IsOne(battleId))
                return Results.NotFound();
            // Asked before the upload is unpacked, so a refused one costs no more work. The length
            // is known because Queue has buffered the body of a POST.
            if (!limits.AllowsText(request.HttpContext, (int)request.Body.Length))
                return Results.Empty;
            if (await Upload.Read(request, "replayFile") is not { } replay || !Upload.Holds(replay, Replay, [Replay, Base], Upload.MostReplay))
                return Results.BadRequest();
            return Keep(player, battleId, replay) ? Results.Json(new { status = "success" }) : Results.StatusCode(StatusCodes.Status403Forbidden);
        });
        // The reader must be a known player, but need not be the one who sent the replay.
        api.MapGet("/battle/downloadReplayFile.json", (HttpContext context, string username, string battleId) =>
            players.Find(username) is null ? Results.NotFound() : limits.Send(context, SizeOf(battleId), () => Read(battleId)));
    }

    private int SizeOf(string battle) => (int)database.Read(work => work.Number($"SELECT size FROM replays WHERE raid = {battle}"));

    private byte[]? Read(string battle) => database.Read(work =>
        work.First($"SELECT archive FROM replays WHERE raid = {battle}", static row => row.GetFieldValue<byte[]>(0)));

    private bool Keep(Player player, string battle, byte[] replay) => database.Write(work =>
    {
        // If the battle is stored under another player, the WHERE keeps the update from happening:
        // no row changes, and Keep returns false before anything is deleted.
        if (work.Run($"""
            INSERT INTO replays VALUES ({battle}, {player.PublicId}, {DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}, {replay.Length}, {replay})
            ON CONFLICT (raid) DO UPDATE SET saved = excluded.saved, size = excluded.size, archive = excluded.archive
                WHERE replays.player = excluded.player
            """) == 0)
            return false;
        long bytes = 0;
        // Newest first, so that the sum passes the limit at the older ones. With space for 8 and
        // sizes 5, 4 and 1, the sums are 5, 9 and 10: the last two go, since deleted sizes still
        // count.
        foreach ((string raid, long size) in work.Rows($"SELECT raid, size FROM replays WHERE player = {player.PublicId} ORDER BY saved DESC",
            static row => (row.GetString(0), row.GetInt64(1))))
        {
            bytes += size;
            // The replay just saved stays even if it is larger than the whole space.
            if (bytes > mostBytes && raid != battle)
                work.Run($"DELETE FROM replays WHERE raid = {raid}");
        }
        return true;
    });
}
