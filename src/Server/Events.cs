using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Velbrand.Server;

/// <summary>What games report of themselves, one event a line and one file a day. Nothing in it opens an account.</summary>
public sealed class Events(string folder)
{
    private const int MostBytes = 1 << 20;
    private static readonly XmlReaderSettings plain = new() { Async = true, DtdProcessing = DtdProcessing.Prohibit, MaxCharactersInDocument = MostBytes };

    private readonly Lock busy = new();

    public void Map(RouteGroupBuilder api) => api.MapPost("/analytics.json", async (HttpRequest request) =>
    {
        try
        {
            using var reader = XmlReader.Create(request.Body, plain);
            XDocument batch = await XDocument.LoadAsync(reader, LoadOptions.None, request.HttpContext.RequestAborted);
            Keep(batch.Descendants("url").Select(static record => record.Value.ReplaceLineEndings(" ")));
            return Results.Json(new { status = "success" });
        }
        catch (XmlException)
        {
            return Results.BadRequest();
        }
    });

    /// <summary>Events carry the name by which others know a player.</summary>
    public void Forget(Player player)
    {
        if (!Directory.Exists(folder))
            return;
        lock (busy)
        {
            foreach (string day in Directory.GetFiles(folder, "*.txt"))
            {
                string[] lines = File.ReadAllLines(day);
                if (lines.Where(line => !line.Contains(player.PublicId)).ToArray() is var others && others.Length < lines.Length)
                    Players.Write(day, Encoding.UTF8.GetBytes(string.Concat(others.Select(static line => line + Environment.NewLine))));
            }
        }
    }

    private void Keep(IEnumerable<string> records)
    {
        Directory.CreateDirectory(folder);
        lock (busy)
            File.AppendAllLines(Path.Combine(folder, DateTime.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) + ".txt"), records);
    }
}
