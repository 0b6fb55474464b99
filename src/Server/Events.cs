using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;

namespace Velbrand.Server;

/// <summary>Usage events that games report. They contain no ids that open an account.</summary>
internal sealed partial class Events(Database database, Limits limits)
{
    private const int MostBytes = 1 << 20;

    /// <summary>How many are stored in one change. It locks the players whom they name, and a stranger can name any.</summary>
    private const int MostTogether = 100;

    /// <summary>The room that an event takes in the database besides its text.</summary>
    private const int RowBytes = 60;

    private static readonly XmlReaderSettings plain = new() { Async = true, DtdProcessing = DtdProcessing.Prohibit, MaxCharactersInDocument = MostBytes };

    public void Map(RouteGroupBuilder api) => api.MapPost("/analytics.json", async (HttpRequest request) =>
    {
        // Asked before they are read: a hundred large batches at once would take all memory.
        if (!limits.AllowsSession(request.HttpContext, (int)request.Body.Length))
            return Results.Empty;
        try
        {
            List<string> events = await Read(request.Body);
            if (!limits.AllowsText(request.HttpContext, events.Sum(static line => RowBytes + line.Length)))
                return Results.Empty;
            string day = DateTime.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
            foreach (string[] some in events.Chunk(MostTogether))
                database.Write(work => Keep(work, day, some));
            return Results.Json(new { status = "success" });
        }
        catch (XmlException)
        {
            return Results.BadRequest();
        }
    });

    /// <summary>Reads piece by piece: a document as a tree would take minutes if its elements were nested deeply enough.</summary>
    private static async Task<List<string>> Read(Stream batch)
    {
        List<string> events = [];
        using var reader = XmlReader.Create(batch, plain);
        while (!reader.EOF)
        {
            if (reader is { NodeType: XmlNodeType.Element, Name: "url" })
                events.Add(SupportMessages.Line(await reader.ReadElementContentAsStringAsync()));
            else
                await reader.ReadAsync();
        }
        return events;
    }

    /// <summary>Events are deleted with their player. Those that arrive later are not stored.</summary>
    private static void Keep(Work work, string day, string[] events)
    {
        foreach (string line in events)
        {
            if (User.Match(line) is { Success: true } user)
                work.Run($"INSERT INTO events SELECT {day}, player, {line} FROM players WHERE player = {user.Groups[1].Value}");
            else
                work.Run($"INSERT INTO events VALUES ({day}, NULL, {line})");
        }
    }

    public static List<string> All(Database database) =>
        database.Read(static work => work.Rows($"SELECT event FROM events ORDER BY day", static row => row.GetString(0)));

    [GeneratedRegex("[?&]udid=([0-9A-F]{16})")]
    private static partial Regex User { get; }
}
