using System.IO.Compression;
using System.Text.Json.Nodes;

namespace Velbrand.Server;

/// <summary>
/// What a raid may change of a defender's session. The rest of what the attacker sends is his word against the defender's, who may
/// have played on meanwhile.
/// </summary>
public static class RaidedSession
{
    private const string Session = "GameSession.json";
    private const int MostHonour = 100;
    private const long LongestShield = 24 * 3600;

    /// <param name="stored">The defender's session as the server has it now.</param>
    /// <param name="sent">As the attacker left it.</param>
    public static byte[] Settle(byte[] stored, byte[] sent)
    {
        if (Read(stored) is not { } mine || Read(sent) is not { } his)
            return stored;
        long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Set("intel", static (own, left) => Math.Clamp(left, 0, Math.Max(0, own)));
        Set("honorPoints", static (own, left) => Math.Max(0, Math.Clamp(left, own - MostHonour, own + MostHonour)));
        Set("shieldEndTime", (own, left) => Math.Max(own, Math.Min(left, now + LongestShield)));
        Set("defenseWon", static (own, left) => Math.Clamp(left, own, own + 1));
        return Write(stored, mine);

        void Set(string key, Func<long, long, long> change)
        {
            if (Number(mine, key) is { } own && Number(his, key) is { } left)
                mine[key] = change(own, left);
        }
    }

    private static long? Number(JsonObject session, string key) => session[key] is JsonValue value && value.TryGetValue(out long number) ? number : null;

    private static JsonObject? Read(byte[] archive)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(archive));
            using Stream? session = zip.GetEntry(Session)?.Open();
            return session is null ? null : JsonNode.Parse(session) as JsonObject;
        }
        catch (Exception fault) when (fault is InvalidDataException or System.Text.Json.JsonException)
        {
            return null;
        }
    }

    private static byte[] Write(byte[] archive, JsonObject session)
    {
        using var changed = new MemoryStream();
        changed.Write(archive);
        using (var zip = new ZipArchive(changed, ZipArchiveMode.Update, leaveOpen: true))
        {
            zip.GetEntry(Session)!.Delete();
            using var text = new StreamWriter(zip.CreateEntry(Session).Open());
            text.Write(session.ToJsonString());
        }
        return changed.ToArray();
    }
}
