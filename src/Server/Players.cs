using System.Buffers;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// The players in a folder: one folder each with "player.json", "session.zip" and the sessions before it in "earlier". Beside them
/// "devices" and "names" say whose machine and whose own name is whose. What has been answered lies on the disk, so it is there after a kill; the memory only saves
/// the rankings from reading thousands of files.
/// </summary>
public sealed class Players
{
    private const int IdLength = 32, EarlierSessions = 30;
    private const string Record = "player.json", Session = "session.zip", Earlier = "earlier", States = "states.txt", Devices = "devices", Names = "names",
        Deleted = "deleted";

    private static readonly SearchValues<char> idLetters = SearchValues.Create("0123456789abcdef");
    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true };

    private readonly string folder;
    private readonly ConcurrentDictionary<string, Player> known;

    /// <summary>One for many players: two requests of the same one wait for each other.</summary>
    private readonly Lock[] busy = Locks(), arriving = Locks(), pointing = Locks();

    public Players(string folder)
    {
        this.folder = folder;
        IEnumerable<string> ids = Directory.Exists(folder) ? Directory.EnumerateDirectories(folder).Select(static path => Path.GetFileName(path)).Where(IsId) : [];
        known = new(ids.Select(Read).OfType<Player>().ToDictionary(static player => player.PublicId));
    }

    /// <summary>All players as they were last written. They are to be read only.</summary>
    public IEnumerable<Player> All => known.Values;

    /// <summary>By his id or a name that he has chosen. None for whatever can be neither: they become names of files.</summary>
    public Player? Find(string? id)
    {
        if (Own(id) is not { } own)
            return null;
        lock (BusyWith(own))
            return Read(own);
    }

    /// <summary>By the name that others know.</summary>
    public Player? FindPublic(string id) => known.GetValueOrDefault(id);

    /// <summary>Who played last on this machine.</summary>
    public Player? FindByDevice(string? device) => Find(Pointer(Devices, device));

    /// <summary>A new player, unless his machine is known.</summary>
    public Player Add(string? device = null)
    {
        lock (Of(arriving, IsId(device) ? device : "00"))
        {
            if (FindByDevice(device) is { } known)
                return known;
            var player = new Player
            {
                Id = NewId(),
                GuestName = $"Guest {RandomNumberGenerator.GetInt32(100_000, 1_000_000)}",
            };
            Keep(player);
            if (IsId(device))
                Point(Devices, device, player);
            return player;
        }
    }

    /// <summary>This machine brings him back from now on when his files there are lost.</summary>
    public void NoteDevice(Player player, string? device)
    {
        if (!IsId(device))
            return;
        lock (Of(arriving, device))
        {
            if (Pointer(Devices, device) != player.Id)
                Point(Devices, device, player);
        }
    }

    /// <summary>Lets a player be found by a name of his own too. False when it is somebody else's.</summary>
    public bool Name(Player player, string? name)
    {
        if (!IsId(name))
            return false;
        lock (Of(arriving, name))
        {
            if (Find(name) is { } owner)
                return owner.Id == player.Id;
            Point(Names, name, player);
            return true;
        }
    }

    public void Remove(string? id)
    {
        if (Own(id) is not { } own)
            return;
        lock (BusyWith(own))
        {
            if (Read(own) is not { } player)
                return;
            foreach (string path in player.PointedAt)
                lock (Of(pointing, Path.GetFileName(path)))
                    File.Delete(Path.Combine(folder, path));
            // His record goes last: if a kill comes in between, he is found when he asks again.
            if (Path.Combine(folder, own, Earlier) is var earlier && Directory.Exists(earlier))
                Directory.Delete(earlier, recursive: true);
            File.Delete(Path.Combine(folder, own, Session));
            Write(DeletedMark(own), []);
            Directory.Delete(Path.Combine(folder, own), recursive: true);
            known.TryRemove(player.PublicId, out _);
        }
    }

    /// <summary>He wanted to be forgotten. Only a hash of his id is left, for his other computers.</summary>
    public bool IsDeleted(string? id) => IsId(id) && File.Exists(DeletedMark(id));

    /// <summary>Changes what is known of a player; false when there is no such one.</summary>
    public bool Change(string? id, Action<Player> change)
    {
        if (Own(id) is not { } own)
            return false;
        lock (BusyWith(own))
        {
            if (Read(own) is not { } player)
                return false;
            change(player);
            Keep(player);
            return true;
        }
    }

    /// <summary>Puts a session in the place of the last one, which is kept too, if it goes on from it.</summary>
    /// <param name="launch">In which launch of the game it was saved.</param>
    /// <param name="save">How often it had been saved since then.</param>
    /// <param name="note">Notes what came with it.</param>
    /// <param name="states">Which ones it goes on from, and its own name; see <see cref="Succession"/>.</param>
    public Arrival KeepSession(string? id, byte[] session, int launch, int save, Action<Player>? note = null, params string[] states)
    {
        var arrival = Arrival.NoSuchPlayer;
        Change(id, player =>
        {
            arrival = player.HasSession ? Succession.Judge(player, states, launch, save) : Arrival.Stored;
            if (arrival == Arrival.Overtaken && !HadState(player, states[^1]))
                KeepEarlier(player, session);
            if (arrival != Arrival.Stored)
                return;
            string file = Path.Combine(folder, player.Id, Session);
            if (player.HasSession && (states.Length == 0 || states[^1] != player.State))
                KeepEarlier(player, File.ReadAllBytes(file));
            RememberStates(player);
            player.States = states.Length > 0 ? states : [NewId()];
            note?.Invoke(player);
            Write(file, RaidedSession.CatchUp(player, session));
            (player.HasSession, player.SessionCount, player.SessionSaveCount, player.ManuallyModified) = (true, launch, save, 0);
        });
        return arrival;
    }

    /// <summary>His session here has been in that state, or goes on from it: whoever has it on another computer loses nothing with it.</summary>
    public bool HadState(Player player, string? state)
    {
        if (!IsId(state))
            return false;
        lock (BusyWith(player.Id))
            return player.States.Contains(state) || (File.Exists(StatesOf(player)) && File.ReadLines(StatesOf(player)).Contains(state));
    }

    /// <summary>Changes the session that a player has here.</summary>
    public bool ChangeSession(string id, Func<Player, byte[], byte[]> change) => Change(id, player =>
    {
        if (!player.HasSession)
            return;
        string path = Path.Combine(folder, player.Id, Session);
        byte[] stored = File.ReadAllBytes(path), changed = change(player, stored);
        if (ReferenceEquals(changed, stored))
            return;
        KeepEarlier(player, stored);
        Write(path, changed);
    });

    /// <summary>By his own id or by the one that others know.</summary>
    public byte[]? ReadSession(string? id)
    {
        if ((id is not null && known.TryGetValue(id, out Player? other) ? other.Id : Own(id)) is not { } own)
            return null;
        lock (BusyWith(own))
            return Read(own) is { HasSession: true } ? File.ReadAllBytes(Path.Combine(folder, own, Session)) : null;
    }

    private string StatesOf(Player player) => Path.Combine(folder, player.Id, States);

    private void RememberStates(Player player)
    {
        if (player.States.Except(File.Exists(StatesOf(player)) ? File.ReadLines(StatesOf(player)) : []).ToArray() is { Length: > 0 } added)
            File.AppendAllLines(StatesOf(player), added);
    }

    private void KeepEarlier(Player player, byte[] session)
    {
        string earlier = Path.Combine(folder, player.Id, Earlier);
        Write(Path.Combine(earlier, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss.fff} level {player.Level}.zip"), session);
        foreach (string oldest in Directory.GetFiles(earlier).Order(StringComparer.Ordinal).SkipLast(EarlierSessions))
            File.Delete(oldest);
    }

    /// <summary>The id of whoever is meant; none when nobody is.</summary>
    private string? Own(string? id) => !IsId(id) ? null : Directory.Exists(Path.Combine(folder, id)) ? id : Pointer(Names, id);

    private string? Pointer(string kind, string? name)
    {
        if (!IsId(name))
            return null;
        string file = Path.Combine(folder, kind, name);
        lock (Of(pointing, name))
            return File.Exists(file) ? File.ReadAllText(file) : null;
    }

    /// <summary>The player notes it first: what points at him must go with him.</summary>
    private void Point(string kind, string name, Player player)
    {
        string path = Path.Combine(kind, name);
        Change(player.Id, noted => noted.PointedAt = [.. noted.PointedAt.Where(other => other != path), path]);
        lock (Of(pointing, name)) // Windows replaces nothing that is being read
            Write(Path.Combine(folder, path), Encoding.ASCII.GetBytes(player.Id));
    }

    private string DeletedMark(string id) => Path.Combine(folder, Deleted, Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(id))));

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

    internal static string NewId() => RandomNumberGenerator.GetHexString(IdLength, lowercase: true);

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
