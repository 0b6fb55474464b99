using System.Globalization;

namespace Velbrand.Server;

/// <summary>Messages from players to support, each under a heading with what the server knows about the player.</summary>
internal sealed class SupportMessages(Database database, Players players, Limits limits)
{
    private const int MostCharacters = 20_000;

    public void Map(RouteGroupBuilder api) => api.MapGet("/support/send.json",
        (HttpContext context, string username, string? name, string? email, string? subject, string? description, string? appVersion, string? level, string? deviceType) =>
        {
            if (players.Find(username) is not { } player)
                return Results.NotFound();
            if (string.IsNullOrWhiteSpace(description) || description.Length > MostCharacters)
                return Results.BadRequest();
            string message = $"""
                From: {Line(name)} <{Line(email)}>
                Player: {player.PublicId}, level {Line(level)}
                Game: {Line(appVersion)} on {Line(deviceType)}
                Sent: {DateTime.UtcNow.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture)} UTC
                Subject: {Line(subject)}

                {description}

                """;
            if (!limits.AllowsText(context, message.Length))
                return Results.Empty;
            string id = string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss.fffffff} {player.PublicId}");
            database.Write(work => work.Run($"INSERT INTO letters VALUES ({id}, {player.PublicId}, {message})"));
            return Results.Json(new { status = "success" });
        });

    /// <summary>The oldest first.</summary>
    public static List<string> All(Database database) => database.Read(static work => work.Rows($"SELECT letter FROM letters ORDER BY id", static row => row.GetString(0)));

    /// <summary>A message as it is printed. Only its first line begins at the margin, so that it cannot fake another message.</summary>
    public static string Show(string message) =>
        string.Concat(message.Select(static character => char.IsControl(character) && character != '\n' ? ' ' : character)).TrimEnd().Replace("\n", "\n    ");

    /// <summary>Removes line breaks, so that a line of the heading cannot fake another one.</summary>
    internal static string Line(string? text) => string.Concat((text ?? "").Select(static character => char.IsControl(character) ? ' ' : character));
}
