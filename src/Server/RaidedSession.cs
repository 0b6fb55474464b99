using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Velbrand.Server;

/// <summary>
/// What a raid may change of a defender's session. The rest of what the attacker sends is his word against the defender's, who may
/// have played on meanwhile.
/// <para>
/// A session counts the raids that it knows of and adds up what they have cost. So whatever a player has won without the server, each raid
/// is taken from it once: by his game when it hears the sums, or here when his game sends a session that does not know them yet.
/// </para>
/// </summary>
public static class RaidedSession
{
    private const string Session = "GameSession.json", States = "states", Count = "raids", ShieldEnd = "shieldEndTime", Defences = "defenseWon";

    /// <summary>The game's rules: a raid takes a tenth of the intel, with a maximum, and ten honour for each of three stars; a defence pays five.</summary>
    private const int Share = 10, MostIntel = 100, MostHonor = 30, HonorOfDefence = 5;
    private const long ShieldTime = 3600, Most = 1L << 53;

    /// <summary>Noted with the sums after a robbery, until the player's game sends its next session.</summary>
    private const string Robbed = "robbed";

    /// <summary>What a raid changes, and where the changes are added up.</summary>
    private static readonly Dictionary<string, string> sums = new() { ["intel"] = "raidIntel", ["honorPoints"] = "raidHonor", [Defences] = "raidDefended" };

    /// <summary>What a raider finds in a house. He sends back what he leaves there, and the defender may have played on meanwhile.</summary>
    public static Dictionary<string, long> Find(byte[] stored) => Read(stored) is not { } house ? []
        : sums.Keys.Where(key => Number(house, key) is not null).ToDictionary(static key => key, key => Number(house, key)!.Value);

    /// <param name="player">The defender.</param>
    /// <param name="stored">The defender's session as stored on the server.</param>
    /// <param name="found">What was there when the raid began; see <see cref="Find"/>.</param>
    /// <param name="sent">The defender's session as the attacker sent it back.</param>
    /// <param name="result">How the raid ended for the attacker. A defence wins the defender honour.</param>
    public static byte[] Settle(Player player, byte[] stored, Dictionary<string, long> found, byte[] sent, out (bool IsWon, long Intel, long Honor) result)
    {
        result = default;
        if (Read(stored) is not { } mine || Read(sent) is not { } his)
            return stored;
        long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        bool isWon = Number(his, Defences) - found.GetValueOrDefault(Defences) != 1;
        // The defender has a shield after another raid: this one takes nothing. Nor does it if he has been away since he was robbed: a stranger's
        // script would be there again after every hour, and leave him nothing overnight.
        bool wasRobbed = player.Raids.ContainsKey(Robbed), isRobbed = isWon && player.ShieldEnd <= now && !wasRobbed;
        Change(Defences, 0, isWon ? 0 : 1);
        long intel = Change("intel", isRobbed ? -Math.Clamp((Number(mine, "intel") ?? 0) / Share, 0, MostIntel) : 0, 0);
        long honor = Change("honorPoints", isRobbed ? -MostHonor : 0, isWon ? 0 : HonorOfDefence);
        result = (isWon, -intel, -honor);
        // A raid that took nothing gives no shield, but is noted all the same: the next raiders go to others first.
        mine[ShieldEnd] = intel < 0 || honor < 0 ? now + ShieldTime : Math.Max(Number(mine, ShieldEnd) ?? 0, now);
        if (Number(mine, Count) is { } count)
            mine[Count] = count + 1;
        else
            // An older game that keeps no sums takes over the whole session.
            player.ManuallyModified = 1;
        byte[] left = Write(player, stored, mine);
        if (wasRobbed || intel < 0 || honor < 0)
            player.Raids[Robbed] = 1;
        return left;

        long Change(string key, long least, long most)
        {
            if (Number(mine, key) is not { } own || Number(his, key) is not { } left || !found.TryGetValue(key, out long before))
                return 0;
            long change = Math.Max(Math.Clamp(left - before, least, most), -Math.Max(own, 0));
            mine[key] = own + change;
            if (Number(mine, Count) is not null)
                mine[sums[key]] = (Number(mine, sums[key]) ?? 0) + change;
            return change;
        }
    }

    /// <summary>Takes from a new upload the losses that it does not include yet.</summary>
    public static byte[] CatchUp(Player player, byte[] sent)
    {
        if (Read(sent) is not { } mine || Number(mine, Count) is not { } count)
        {
            player.Raids = [];
            return sent;
        }
        if (count >= player.Raids.GetValueOrDefault(Count))
        {
            player.Raids = SumsOf(mine);
            return sent;
        }
        foreach ((string key, string sum) in sums)
            mine[key] = Math.Max(0, (Number(mine, key) ?? 0) + player.Raids.GetValueOrDefault(sum) - (Number(mine, sum) ?? 0));
        mine[ShieldEnd] = Math.Max(Number(mine, ShieldEnd) ?? 0, player.Raids.GetValueOrDefault(ShieldEnd));
        foreach ((string sum, long number) in player.Raids.Where(static entry => entry.Key is not (ShieldEnd or Robbed)))
            mine[sum] = number;
        return Write(player, sent, mine);
    }

    private static Dictionary<string, long> SumsOf(JsonObject session) =>
        new[] { Count, ShieldEnd }.Concat(sums.Values).ToDictionary(static key => key, key => Number(session, key) ?? 0);

    /// <summary>Null for numbers that no play can reach: their sums would overflow.</summary>
    private static long? Number(JsonObject session, string key) =>
        session[key] is JsonValue value && value.TryGetValue(out long number) && number is > -Most and < Most ? number : null;

    /// <summary>Null for a session that cannot be written again.</summary>
    private static JsonObject? Read(byte[] archive)
    {
        try
        {
            if (Upload.Unpack(archive, Session) is not { } text)
                return null;
            // Of bytes, the parser would notice an invalid character only when a field is read; half a character, only when it is written; a name
            // that is there twice, only when the fields are counted.
            var session = JsonNode.Parse(Encoding.UTF8.GetString(text)) as JsonObject;
            _ = (session?.ToJsonString(), session?.Count);
            return session;
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or ArgumentException)
        {
            return null;
        }
    }

    private static byte[] Write(Player player, byte[] archive, JsonObject session)
    {
        if (Number(session, Count) is not null)
        {
            player.Raids = SumsOf(session);
            // The content has changed, but it still counts as the state of that name.
            session[States] = new JsonArray(player.State);
        }
        (player.Intel, player.HonorPoints, player.ShieldEnd) = (Number(session, "intel") ?? 0, (int)(Number(session, "honorPoints") ?? 0), Number(session, ShieldEnd) ?? 0);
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
