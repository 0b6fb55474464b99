/*
 * Moves a server's old folders of players, battles, letters, events and replays into the database,
 * then puts them out of the way. Run gathers the folders under one working folder, imports them in
 * a single transaction and renames the working folder only after that has returned. Within the
 * transaction TakePlayer goes first for each id, and TakeOthers follows, because its rows refer to
 * players. Read and Files let the import go on past a damaged JSON file or an absent folder.
 */
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// Older servers kept players in files: a folder each, named after the id. Such files are imported when a server first starts on them.
/// They are then moved aside and not read again.
/// </summary>
internal sealed class Takeover(Database database, string folder, ILogger log)
{
    private const string Doing = "taking-over", Done = "taken-over";
    /// <summary>
    /// Folders that belong to no single player. Run moves only these and the ones named after an
    /// id, so the working folder is not moved into itself.
    /// </summary>
    private static readonly string[] others = ["devices", "names", "deleted", "battles", "letters", "events", "replays"];

    private string Old => Path.Combine(folder, Doing);

    public void Run()
    {
        string[] found = [.. Directory.GetDirectories(folder).Where(static path => Path.GetFileName(path) is var name && (Secret.IsOne(name) || others.Contains(name)))];
        // The working folder alone is reason enough to go on: a start that was killed after the
        // moves finds nothing else.
        if (found.Length == 0 && !Directory.Exists(Old))
            return;
        Directory.CreateDirectory(Old);
        foreach (string path in found)
            Directory.Move(path, Path.Combine(Old, Path.GetFileName(path)));
        // After a kill the next start continues here. The mark shows whether the database has everything already.
        string mark = Secret.Hash(string.Join('/', Directory.GetDirectories(Old).Select(Path.GetFileName).Order(StringComparer.Ordinal)));
        // PostgresDatabase may run this more than once, after a deadlock for example. That works
        // because it only reads the files and builds each Player anew; moving or deleting files in
        // here would break it.
        int players = database.Write(work =>
        {
            if (work.Run($"INSERT INTO taken_over VALUES ({mark}) ON CONFLICT DO NOTHING") == 0)
                return 0;
            string[] ids = [.. Directory.GetDirectories(Old).Select(static path => Path.GetFileName(path)).Where(Secret.IsOne)];
            foreach (string id in ids)
                TakePlayer(work, id);
            TakeOthers(work);
            // Counts the id folders, including those that TakePlayer skips.
            return ids.Length;
        });
        string done = Path.Combine(folder, Done);
        // A move onto an existing folder throws, so a later import adds the time to the name. It
        // has dots instead of colons, which Windows does not allow in file names.
        Directory.Move(Old, Directory.Exists(done) ? $"{done} {DateTime.UtcNow:yyyy-MM-dd HH.mm.ss}" : done);
        log.LogWarning("{Players} players are in the database now. Delete their old files in {Folder} soon: the file names are the players' passwords",
            players, done);
    }

    private void TakePlayer(Work work, string id)
    {
        string home = Path.Combine(Old, id), publicId = Secret.PublicOf(id);
        // The row in the database wins: nothing from this folder is then imported, sessions
        // included.
        if (Players.FindPublic(work, publicId) is not null)
            return;
        // Without a readable player.json the numbers are 0 and the texts null. Null is replaced
        // below, since the columns are NOT NULL.
        OldPlayer old = Read<OldPlayer>(Path.Combine(home, "player.json"), publicId) ?? new();
        var player = new Player
        {
            Id = id, PublicId = publicId, GuestName = old.GuestName ?? Players.NewGuestName(), Name = old.Name ?? "", Country = old.Country ?? "", Level = old.Level,
            Intel = old.Intel, ShieldEnd = old.ShieldEnd, RankingScore = old.RankingScore, OldRankingScore = old.OldRankingScore, HighestLevel = old.HighestLevel,
            HonorPoints = old.HonorPoints, WeeklyHonorPoints = old.WeeklyHonorPoints, Week = old.Week ?? "", SessionCount = old.SessionCount,
            SessionSaveCount = old.SessionSaveCount, Raids = old.Raids ?? [], ManuallyModified = old.ManuallyModified, State = old.States?.LastOrDefault() ?? "",
        };
        // The row must be there before its sessions and states, which refer to it.
        player.Add(work);
        // Earlier archives come first, so that the current session gets the highest number: after
        // two earlier ones, session.zip is the third.
        foreach (string earlier in Files(Path.Combine(home, "earlier"), "*.zip"))
            KeepSession(work, player, earlier);
        if (Path.Combine(home, "session.zip") is var session && File.Exists(session))
        {
            KeepSession(work, player, session);
            // KeepSession has raised the session number only in memory.
            player.Keep(work);
        }
        string[] states = [.. (File.Exists(Path.Combine(home, "states.txt")) ? File.ReadLines(Path.Combine(home, "states.txt")) : []).Concat(old.States ?? [])
            .Where(Secret.IsOne).Distinct()];
        // Limits the size of each call: 250 states go as 100, 100 and 50.
        foreach (string[] some in states.Chunk(100))
            Players.NoteStates(work, player, some);
    }

    /// <summary>
    /// Takes the next session number and stores the archive under it. The time is the file's last
    /// change, in seconds, which moving its folder does not alter; the level is the player's
    /// present one, for earlier archives too.
    /// </summary>
    private static void KeepSession(Work work, Player player, string file)
    {
        byte[] archive = File.ReadAllBytes(file);
        player.Session++;
        work.Run($"""
            INSERT INTO sessions VALUES ({player.PublicId}, {player.Session}, {new DateTimeOffset(File.GetLastWriteTimeUtc(file)).ToUnixTimeSeconds()},
                {player.Level}, {archive.Length}, {archive})
            """);
    }

    private void TakeOthers(Work work)
    {
        // Read inside the transaction, so it includes the players just added. A row for anyone
        // else would violate a foreign key and undo the whole import, hence the checks below.
        HashSet<string> players = [.. work.Rows($"SELECT player FROM players", static row => row.GetString(0))];
        // The file's name is the device or chosen name, and its content is the player's id.
        foreach ((string kind, Func<string, string> key) in new (string, Func<string, string>)[] { ("devices", Players.DeviceKey), ("names", Players.NameKey) })
            foreach (string file in Files(Path.Combine(Old, kind), "*"))
                if (File.ReadAllText(file) is var id && Secret.IsOne(id) && players.Contains(Secret.PublicOf(id)))
                    Players.Point(work, key(Path.GetFileName(file)), id, Secret.PublicOf(id));
        foreach (string file in Files(Path.Combine(Old, "deleted"), "*"))
            work.Run($"INSERT INTO deleted VALUES ({Path.GetFileName(file)}) ON CONFLICT DO NOTHING");
        foreach (string file in Files(Path.Combine(Old, "battles"), "*.json"))
        {
            // An unreadable battle is null and is passed over, as is one whose attacker or
            // defender has no row.
            if (Read<OldRaid>(file, "battle") is { } raid && players.Contains(raid.Attacker) && players.Contains(raid.Defender))
                work.Run($"""
                    INSERT INTO raids VALUES ({raid.Id}, {raid.Ticket}, {raid.Attacker}, {raid.Defender}, {raid.Begun}, {raid.Status}, {raid.Intel},
                        {raid.HonorPoints}, {raid.Stars}, {(raid.IsSettled ? 1 : 0)}) ON CONFLICT DO NOTHING
                    """);
        }
        foreach (string file in Files(Path.Combine(Old, "letters"), "*.txt"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            // The last word of the file name is the player's public id: "a b c" belongs to c. The
            // whole name becomes the letter's id.
            if (players.Contains(name.Split(' ')[^1]))
                work.Run($"INSERT INTO letters VALUES ({name}, {name.Split(' ')[^1]}, {File.ReadAllText(file)}) ON CONFLICT DO NOTHING");
        }
        foreach (string file in Files(Path.Combine(Old, "events"), "*.txt"))
            Events.Keep(work, Path.GetFileNameWithoutExtension(file), File.ReadLines(file));
        foreach (string file in Files(Path.Combine(Old, "replays"), "replay.zip"))
        {
            // The folder around replay.zip is named after the battle, and owner.txt in it holds a
            // public id. The battle itself need not be in the database, as the column has no
            // foreign key.
            string battle = Path.GetDirectoryName(file)!, owner = Path.Combine(battle, "owner.txt");
            if (!File.Exists(owner) || !players.Contains(File.ReadAllText(owner)))
                continue;
            byte[] replay = File.ReadAllBytes(file);
            // Milliseconds here, unlike the seconds of sessions.
            long saved = new DateTimeOffset(File.GetLastWriteTimeUtc(file)).ToUnixTimeMilliseconds();
            work.Run($"INSERT INTO replays VALUES ({Path.GetFileName(battle)}, {File.ReadAllText(owner)}, {saved}, {replay.Length}, {replay}) ON CONFLICT DO NOTHING");
        }
    }

    /// <summary>In the order of their names, which are dates where order matters.</summary>
    private static IEnumerable<string> Files(string place, string pattern) =>
        Directory.Exists(place) ? Directory.GetFiles(place, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [];

    /// <summary>A damaged file does not stop the import of the others. Its player keeps the sessions.</summary>
    private T? Read<T>(string file, string whose) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(file));
        }
        catch (Exception fault) when (fault is JsonException or IOException)
        {
            log.LogError("{File} of {Player} cannot be read: {Fault}", Path.GetFileName(file), whose, fault is JsonException ? fault.Message : "it is missing");
            return null;
        }
    }

    /// <summary>
    /// The property names are the keys in player.json, and case matters: after renaming one, its
    /// value would silently stay at the default.
    /// </summary>
    private sealed record OldPlayer
    {
        public string? GuestName { get; init; }
        public int Level { get; init; }
        public long Intel { get; init; }
        public string? Name { get; init; }
        public long ShieldEnd { get; init; }
        public long RankingScore { get; init; }
        public long OldRankingScore { get; init; }
        public int HighestLevel { get; init; }
        public int HonorPoints { get; init; }
        public int WeeklyHonorPoints { get; init; }
        public string? Week { get; init; }
        public string? Country { get; init; }
        public int SessionCount { get; init; }
        public int SessionSaveCount { get; init; }
        public string[]? States { get; init; }
        public Dictionary<string, long>? Raids { get; init; }
        public int ManuallyModified { get; init; }
    }

    private sealed record OldRaid(
        string Id, string Ticket, string Attacker, string Defender, long Begun, int Status, long Intel, int HonorPoints, int Stars, bool IsSettled);
}
