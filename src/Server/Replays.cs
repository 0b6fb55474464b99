using System.Net.Mime;

namespace Velbrand.Server;

/// <summary>Recorded battles, each with the player who sent it: nobody else may replace it.</summary>
public sealed class Replays(string folder, Players players)
{
    private const string Replay = "ReplayFile.json", Base = "BaseSession1.json", Owner = "owner.txt", Archive = "replay.zip";

    private readonly Lock busy = new();

    public void Map(RouteGroupBuilder api)
    {
        api.MapPost("/battle/uploadReplayFile.json", async (HttpRequest request, string username, string battleId) =>
        {
            if (players.Find(username) is not { } player || !Players.IsId(battleId))
                return Results.NotFound();
            if (await Upload.Read(request, "replayFile") is not { } replay || !Upload.Holds(replay, Replay, [Replay, Base]))
                return Results.BadRequest();
            return Keep(player, battleId, replay) ? Results.Json(new { status = "success" }) : Results.StatusCode(StatusCodes.Status403Forbidden);
        });
        api.MapGet("/battle/downloadReplayFile.json", (string username, string battleId) =>
            players.Find(username) is not null && Players.IsId(battleId)
                && Path.GetFullPath(Path.Combine(folder, battleId, Archive)) is var file && File.Exists(file)
                ? Results.File(file, MediaTypeNames.Application.Zip) : Results.NotFound());
    }

    /// <summary>The battle has another number now.</summary>
    public void Move(string battle, string number)
    {
        lock (busy)
        {
            if (Directory.Exists(Path.Combine(folder, battle)))
                Directory.Move(Path.Combine(folder, battle), Path.Combine(folder, number));
        }
    }

    public void Forget(Player player)
    {
        if (!Directory.Exists(folder))
            return;
        lock (busy)
        {
            foreach (string battle in Directory.GetDirectories(folder).Where(battle => OwnerOf(battle) == player.PublicId))
                Directory.Delete(battle, recursive: true);
        }
    }

    private static string? OwnerOf(string battle) => Path.Combine(battle, Owner) is var owner && File.Exists(owner) ? File.ReadAllText(owner) : null;

    private bool Keep(Player player, string battle, byte[] replay)
    {
        lock (busy)
        {
            if (OwnerOf(Path.Combine(folder, battle)) is { } owner && owner != player.PublicId)
                return false;
            Players.Write(Path.Combine(folder, battle, Owner), System.Text.Encoding.ASCII.GetBytes(player.PublicId));
            Players.Write(Path.Combine(folder, battle, Archive), replay);
            return true;
        }
    }
}
