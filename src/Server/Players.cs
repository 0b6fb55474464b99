using System.Data.Common;
using System.Security.Cryptography;

namespace Velbrand.Server;

/// <summary>The players, their machines and chosen names, and their current sessions.</summary>
/// <param name="mostBytes">Space for one player's earlier sessions.</param>
public sealed class Players(Database database, long mostBytes = long.MaxValue)
{
    private const int EarlierSessions = 30, MostStates = 4096, RarelyOneIn = 64, MostKeys = 100;

    public static string DeviceKey(string device) => "device " + device;

    public static string NameKey(string name) => "name " + name;

    /// <summary>Finds a player by the id or a chosen name.</summary>
    public Player? Find(string? id) => Secret.IsOne(id) ? database.Read(work => Find(work, id)) : null;

    /// <summary>Finds a player by the public id.</summary>
    public Player? FindPublic(string? id) => Secret.IsPublic(id) ? database.Read(work => FindPublic(work, id)) : null;

    /// <summary>The player who last played on this machine.</summary>
    public Player? FindByDevice(string? device) =>
        Secret.IsOne(device) ? database.Read(work => FindById(work, Unlock(work, DeviceKey(device)))) : null;

    /// <summary>Adds a player. The one who has that name already is returned instead; without a name, the one whose machine this is.</summary>
    public Player Add(string? device = null, string? name = null) => database.Write(work =>
    {
        string? machine = Secret.IsOne(device) ? DeviceKey(device) : null, key = Secret.IsOne(name) ? NameKey(name) : machine;
        while (true)
        {
            string id = Secret.New();
            var player = new Player { Id = id, PublicId = Secret.PublicOf(id), GuestName = NewGuestName() };
            player.Add(work);
            if (key is null || Claim(work, key, player))
            {
                if (machine is not null)
                    Claim(work, machine, player);
                return player;
            }
            // The same question may have come twice, to another server too.
            work.Run($"DELETE FROM players WHERE player = {player.PublicId}");
            if (FindById(work, Unlock(work, key)) is { } known)
                return known;
        }
    });

    /// <summary>Links the machine to the player, who is found by it when the game's files there are lost.</summary>
    public void NoteDevice(Player player, string? device)
    {
        if (Secret.IsOne(device) && database.Read(work => OwnerOf(work, DeviceKey(device))) != player.PublicId)
            database.Write(work =>
            {
                if (HasRoom(work, player))
                    Point(work, DeviceKey(device), player.Id, player.PublicId);
            });
    }

    /// <summary>Lets the player be found by this name too. False when it belongs to somebody else.</summary>
    public bool Name(Player player, string? name) => Secret.IsOne(name) && database.Write(work =>
    {
        if (Find(work, name) is null && HasRoom(work, player))
            Claim(work, NameKey(name), player);
        return Find(work, name)?.PublicId == player.PublicId;
    });

    /// <summary>Deletes the player and all data of his. Only a hash of the id is left, for his other computers.</summary>
    public void Remove(Player player) => database.Write(work =>
    {
        work.Run($"INSERT INTO deleted SELECT secret FROM players WHERE player = {player.PublicId} ON CONFLICT DO NOTHING");
        work.Run($"DELETE FROM players WHERE player = {player.PublicId}");
    });

    /// <summary>Whether the player with this id was deleted.</summary>
    public bool IsDeleted(string? id) =>
        Secret.IsOne(id) && database.Read(work => work.Number($"SELECT COUNT(*) FROM deleted WHERE secret = {Secret.Hash(id)}")) > 0;

    /// <summary>Changes a player's data; false when there is no such player.</summary>
    public bool Change(string? id, Action<Player> change) => Secret.IsOne(id) && database.Write(work => Change(work, id, change));

    /// <summary>Stores a session if it continues the current one, which is then archived.</summary>
    /// <param name="launch">In which launch of the game it was saved.</param>
    /// <param name="save">How often it had been saved since then.</param>
    /// <param name="note">Updates the player with what came along with the session.</param>
    /// <param name="states">The states that the session continues, and its own name; see <see cref="Succession"/>.</param>
    public Arrival KeepSession(string? id, byte[] session, int launch, int save, Action<Player>? note = null, params string[] states) =>
        !Secret.IsOne(id) ? Arrival.NoSuchPlayer : database.Write(work =>
        {
            var arrival = Arrival.NoSuchPlayer;
            Change(work, id, player =>
            {
                arrival = player.HasSession ? Succession.Judge(player, states, launch, save) : Arrival.Stored;
                if (arrival == Arrival.Overtaken && !HadState(work, player, states[^1]))
                    KeepArchive(work, player, session);
                if (arrival != Arrival.Stored)
                    return;
                string state = states.LastOrDefault(Secret.New());
                long replaced = state == player.State ? player.Session : 0;
                player.State = state;
                NoteStates(work, player, states);
                note?.Invoke(player);
                session = RaidedSession.CatchUp(player, session);
                player.Session = KeepArchive(work, player, session, replaced);
                (player.SessionCount, player.SessionSaveCount, player.ManuallyModified) = (launch, save, 0);
            });
            return arrival;
        });

    /// <summary>Whether the stored session includes that state: a computer in that state can take the session without a loss.</summary>
    public bool HadState(Player player, string? state) => Secret.IsOne(state) && database.Read(work => HadState(work, player, state));

    /// <summary>Reads a player's session, by the id or the public id.</summary>
    public byte[]? ReadSession(string? id) => database.Read(work => (Secret.IsPublic(id) ? FindPublic(work, id) : Find(work, id)) is { HasSession: true } player
        ? ReadSession(work, player.PublicId) : null);

    internal static Player? FindPublic(Work work, string id) =>
        work.First($"SELECT * FROM players WHERE player = {id}", static row => Player.Read(row, ""));

    /// <summary>Changes a player's current session. The player is locked until the work is done.</summary>
    internal void ChangeSession(Work work, string player, Func<Player, byte[], byte[]> change)
    {
        if (work.Lock($"SELECT * FROM players WHERE player = {player}", static row => Player.Read(row, "")) is not { HasSession: true } found)
            return;
        byte[] stored = ReadSession(work, player)!, changed = change(found, stored);
        if (ReferenceEquals(changed, stored))
            return;
        // The raided session takes the place of the stored one: otherwise a stranger's raids would push out all earlier sessions.
        found.Session = KeepArchive(work, found, changed, found.Session);
        found.Keep(work);
    }

    internal static string NewGuestName() => $"Guest {RandomNumberGenerator.GetInt32(100_000, 1_000_000)}";

    internal static void Point(Work work, string key, string id, string player) => work.Run($"""
        INSERT INTO keys VALUES ({Secret.Hash(key)}, {player}, {Secret.Lock(id, key)})
        ON CONFLICT (hash) DO UPDATE SET player = excluded.player, id = excluded.id
        """);

    /// <summary>False when the key belongs to somebody else already.</summary>
    internal static bool Claim(Work work, string key, Player player) =>
        work.Run($"INSERT INTO keys VALUES ({Secret.Hash(key)}, {player.PublicId}, {Secret.Lock(player.Id, key)}) ON CONFLICT DO NOTHING") > 0;

    /// <summary>No player has that many machines and names, but a stranger could fill the disk with them.</summary>
    private static bool HasRoom(Work work, Player player) => work.Number($"SELECT COUNT(*) FROM keys WHERE player = {player.PublicId}") < MostKeys;

    internal static void NoteStates(Work work, Player player, string[] states)
    {
        if (states.Length == 0)
            states = [player.State];
        List<string> known = work.Rows($"SELECT state FROM states WHERE player = {player.PublicId} AND state IN ({states})", static row => row.GetString(0));
        long now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        foreach (string state in states.Except(known))
            work.Run($"INSERT INTO states VALUES ({player.PublicId}, {state}, {now})");
        if (RandomNumberGenerator.GetInt32(RarelyOneIn) == 0)
        {
            work.Run($"""
                DELETE FROM states WHERE player = {player.PublicId}
                    AND noted < (SELECT noted FROM states WHERE player = {player.PublicId} ORDER BY noted DESC LIMIT 1 OFFSET {MostStates})
                """);
        }
    }

    private static Player? Find(Work work, string? id) => FindById(work, id) ?? (Secret.IsOne(id) ? FindById(work, Unlock(work, NameKey(id))) : null);

    private static Player? FindById(Work work, string? id) => Secret.IsOne(id) ? work.First(ById(id), row => Player.Read(row, id)) : null;

    private static bool Change(Work work, string id, Action<Player> change)
    {
        if ((Lock(id) ?? (Unlock(work, NameKey(id)) is { } own ? Lock(own) : null)) is not { } player)
            return false;
        change(player);
        player.Keep(work);
        return true;

        Player? Lock(string own) => work.Lock(ById(own), row => Player.Read(row, own));
    }

    private static FormattableString ById(string id) => $"SELECT * FROM players WHERE player = {Secret.PublicOf(id)} AND secret = {Secret.Hash(id)}";

    private static string? Unlock(Work work, string key) =>
        work.First($"SELECT id FROM keys WHERE hash = {Secret.Hash(key)}", Bytes) is { } locked ? Secret.Unlock(locked, key) : null;

    private static string? OwnerOf(Work work, string key) =>
        work.First($"SELECT player FROM keys WHERE hash = {Secret.Hash(key)}", static row => row.GetString(0));

    private static bool HadState(Work work, Player player, string state) =>
        work.Number($"SELECT COUNT(*) FROM states WHERE player = {player.PublicId} AND state = {state}") > 0;

    /// <summary>Asks for the current number again, since an upload may have replaced the session after the player was read.</summary>
    internal static byte[]? ReadSession(Work work, string player) => work.First($"""
        SELECT archive FROM sessions WHERE player = {player} AND number = (SELECT session FROM players WHERE player = {player})
        """, Bytes);

    private static byte[] Bytes(DbDataReader row) => row.GetFieldValue<byte[]>(0);

    /// <summary>Stores a session and deletes the oldest earlier ones when they are too many or too large.</summary>
    /// <param name="replaced">An earlier session that is deleted in any case.</param>
    private long KeepArchive(Work work, Player player, byte[] archive, long replaced = 0)
    {
        List<(long Number, long Size)> earlier = work.Rows($"SELECT number, size FROM sessions WHERE player = {player.PublicId} ORDER BY number DESC",
            static row => (row.GetInt64(0), row.GetInt64(1)));
        long added = earlier.Count > 0 ? earlier[0].Number + 1 : 1, bytes = 0;
        int kept = 0;
        foreach ((long number, long size) in earlier)
        {
            if (number == replaced || (number != player.Session && (++kept > EarlierSessions || (bytes += size) > mostBytes)))
                work.Run($"DELETE FROM sessions WHERE player = {player.PublicId} AND number = {number}");
        }
        work.Run($"""
            INSERT INTO sessions VALUES ({player.PublicId}, {added}, {DateTimeOffset.UtcNow.ToUnixTimeSeconds()}, {player.Level}, {archive.Length}, {archive})
            """);
        return added;
    }
}
