using System.Buffers;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// The players in a folder: one folder each with "player.json", "session.zip" and the sessions before it in "earlier". Beside them
/// "devices" says whose machine is whose. What has been answered lies on the disk, so it is there after a kill; the memory only saves
/// the rankings from reading thousands of files.
/// </summary>
public sealed class Players
{
    private const int IdLength = 32, EarlierSessions = 30;
    private const string Record = "player.json", Session = "session.zip", Earlier = "earlier", Devices = "devices";

    private static readonly SearchValues<char> idLetters = SearchValues.Create("0123456789abcdef");
    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true };

    private readonly string folder;
    private readonly ConcurrentDictionary<string, Player> known;

    /// <summary>One for many players: two requests of the same one wait for each other.</summary>
    private readonly Lock[] busy = Locks(), arriving = Locks();

    public Players(string folder)
    {
        this.folder = folder;
        var ids = Directory.Exists(folder) ? Directory.EnumerateDirectories(folder).Select(static path => Path.GetFileName(path)).Where(IsId) : [];
        known = new(ids.Select(Read).OfType<Player>().ToDictionary(static player => player.PublicId));
    }

    /// <summary>All players as they were last written. They are to be read only.</summary>
    public IEnumerable<Player> All => known.Values;

    /// <summary>None for an unknown id, and for whatever can be none: ids become names of folders.</summary>
    public Player? Find(string? id)
    {
        if (!IsId(id))
            return null;
        lock (BusyWith(id))
            return Read(id);
    }

    /// <summary>Who began on this machine.</summary>
    public Player? FindByDevice(string? device) =>
        IsId(device) && Path.Combine(folder, Devices, device) is var file && File.Exists(file) ? Find(File.ReadAllText(file)) : null;

    /// <summary>A new player, unless his machine is known.</summary>
    public Player Add(string? device = null)
    {
        lock (Of(arriving, IsId(device) ? device : "00"))
        {
            if (FindByDevice(device) is { } known)
                return known;
            var player = new Player
            {
                Id = RandomNumberGenerator.GetHexString(IdLength, lowercase: true),
                GuestName = $"Guest {RandomNumberGenerator.GetInt32(100_000, 1_000_000)}",
                Device = IsId(device) ? device : "",
            };
            Keep(player);
            if (player.Device.Length > 0)
                Write(Path.Combine(folder, Devices, player.Device), Encoding.ASCII.GetBytes(player.Id));
            return player;
        }
    }

    public void Remove(string? id)
    {
        if (!IsId(id))
            return;
        lock (BusyWith(id))
        {
            if (Read(id) is not { } player)
                return;
            if (player.Device.Length > 0)
                File.Delete(Path.Combine(folder, Devices, player.Device));
            Directory.Delete(Path.Combine(folder, id), recursive: true);
            known.TryRemove(player.PublicId, out _);
        }
    }

    /// <summary>Changes what is known of a player; false when there is no such one.</summary>
    public bool Change(string? id, Action<Player> change)
    {
        if (!IsId(id))
            return false;
        lock (BusyWith(id))
        {
            if (Read(id) is not { } player)
                return false;
            change(player);
            Keep(player);
            return true;
        }
    }

    /// <summary>Puts a session in the place of the last one, which is kept too. False when there is no such player.</summary>
    /// <param name="launch">In which launch of the game it was saved.</param>
    /// <param name="save">How often it had been saved since then.</param>
    /// <param name="note">Notes what came with it.</param>
    public bool KeepSession(string? id, byte[] session, int launch, int save, Action<Player>? note = null) => Change(id, player =>
    {
        // Of two uploads that were under way together the older one may arrive last.
        if (player.HasSession && launch == player.SessionCount && save < player.SessionSaveCount)
            return;
        if (player.HasSession)
            KeepEarlier(player);
        Write(Path.Combine(folder, player.Id, Session), session);
        (player.HasSession, player.SessionCount, player.SessionSaveCount, player.ManuallyModified) = (true, launch, save, 0);
        note?.Invoke(player);
    });

    /// <summary>By his own id or by the one that others know.</summary>
    public byte[]? ReadSession(string? id)
    {
        if (id is not null && known.TryGetValue(id, out Player? other))
            id = other.Id;
        if (!IsId(id))
            return null;
        lock (BusyWith(id))
            return Read(id) is { HasSession: true } ? File.ReadAllBytes(Path.Combine(folder, id, Session)) : null;
    }

    private void KeepEarlier(Player player)
    {
        string earlier = Path.Combine(folder, player.Id, Earlier);
        Directory.CreateDirectory(earlier);
        File.Copy(Path.Combine(folder, player.Id, Session), Path.Combine(earlier, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss.fff} level {player.Level}.zip"),
            overwrite: true);
        foreach (string oldest in Directory.GetFiles(earlier).Order(StringComparer.Ordinal).SkipLast(EarlierSessions))
            File.Delete(oldest);
    }

    private Lock BusyWith(string id) => Of(busy, id);

    private static Lock Of(Lock[] locks, string id) => locks[Convert.ToInt32(id[..2], 16)];

    private static Lock[] Locks() => [.. Enumerable.Range(0, 256).Select(static _ => new Lock())];

    private Player? Read(string id) => Path.Combine(folder, id, Record) is var file && File.Exists(file)
        ? JsonSerializer.Deserialize<Player>(File.ReadAllBytes(file))
        : null;

    private void Keep(Player player)
    {
        Write(Path.Combine(folder, player.Id, Record), JsonSerializer.SerializeToUtf8Bytes(player, readable));
        known[player.PublicId] = player;
    }

    /// <summary>Ids of players, machines and battles have one form; they are safe as names of files.</summary>
    public static bool IsId([NotNullWhen(true)] string? id) =>
        id is { Length: IdLength } && !id.AsSpan().ContainsAnyExcept(idLetters);

    /// <summary>A file is written beside the old one and takes its place when it is whole.</summary>
    internal static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = new FileStream(path + ".new", FileMode.Create, FileAccess.Write))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }
}
