/*
 * Turns the query of a GET request into a text file with a few heading lines above the message.
 * The file name ends in the player's public id, and Forget finds a player's letters by that ending
 * alone, so both must change together.
 */
using System.Globalization;
using System.Text;

namespace Velbrand.Server;

/// <summary>What players write to the support: each letter becomes a text file, the newest one is the last in the folder.</summary>
public sealed class Letters(string folder, Players players)
{
    private const int MostLetters = 20_000;

    public void Map(RouteGroupBuilder api) => api.MapGet("/support/send.json",
        (string username, string? name, string? email, string? subject, string? description, string? appVersion, string? level, string? deviceType) =>
        {
            if (players.Find(username) is not { } player)
                return Results.NotFound();
            // Counts UTF-16 units: exactly 20,000 still pass.
            if (string.IsNullOrWhiteSpace(description) || description.Length > MostLetters)
                return Results.BadRequest();
            // Only the description keeps its line breaks, since it stands below the blank line
            // that ends the headings.
            string letter = $"""
                From: {Line(name)} <{Line(email)}>
                Player: {player.PublicId}, level {Line(level)}
                Game: {Line(appVersion)} on {Line(deviceType)}
                Subject: {Line(subject)}

                {description}

                """;
            // Year first and fixed widths make order by name order by time.
            string file = string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss.fffffff} {player.PublicId}.txt");
            Players.Write(Path.Combine(folder, file), Encoding.UTF8.GetBytes(letter));
            return Results.Json(new { status = "success" });
        });

    public void Forget(Player player)
    {
        // GetFiles throws if the folder does not exist.
        if (Directory.Exists(folder))
            Array.ForEach(Directory.GetFiles(folder, $"*{player.PublicId}.txt"), File.Delete);
    }

    /// <summary>Nobody writes a heading that is not his.</summary>
    private static string Line(string? text) => string.Concat((text ?? "").Select(static letter => char.IsControl(letter) ? ' ' : letter));
}
