using System.Buffers;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>The players in a folder: one folder each, with "player.json" and "session.zip".</summary>
public sealed class Players(string folder)
{
    private const int IdLength = 32;

    private static readonly SearchValues<char> idLetters = SearchValues.Create("0123456789abcdef");
    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true };

    private readonly Lock busy = new();

    /// <summary>None for an unknown id, and for whatever can be none: ids become names of folders.</summary>
    public Player? Find(string id)
    {
        if (id.Length != IdLength || id.AsSpan().ContainsAnyExcept(idLetters))
            return null;
        lock (busy)
        {
            string file = Path.Combine(folder, id, "player.json");
            return File.Exists(file) ? JsonSerializer.Deserialize<Player>(File.ReadAllText(file)) : null;
        }
    }

    public IEnumerable<Player> All() =>
        Directory.Exists(folder) ? Directory.EnumerateDirectories(folder).Select(static path => Path.GetFileName(path)).Select(Find).OfType<Player>() : [];

    public Player Add()
    {
        var player = new Player
        {
            Id = RandomNumberGenerator.GetHexString(IdLength, lowercase: true),
            GuestName = $"Guest {RandomNumberGenerator.GetInt32(100_000, 1_000_000)}",
        };
        lock (busy)
            Keep(player);
        return player;
    }

    public void Remove(string id)
    {
        if (Find(id) is null)
            return;
        lock (busy)
            Directory.Delete(Path.Combine(folder, id), recursive: true);
    }

    /// <summary>Whether the bytes are an archive with a game session in it.</summary>
    public static bool IsSession(byte[] bytes)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            return archive.GetEntry("GameSession.json") is not null;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    public void KeepSession(Player player, byte[] session)
    {
        lock (busy)
        {
            player.HasSession = true;
            Write(player, "session.zip", session);
            Keep(player);
        }
    }

    public byte[]? ReadSession(Player player)
    {
        lock (busy)
            return player.HasSession ? File.ReadAllBytes(Path.Combine(folder, player.Id, "session.zip")) : null;
    }

    private void Keep(Player player) => Write(player, "player.json", JsonSerializer.SerializeToUtf8Bytes(player, readable));

    /// <summary>A file is written beside the old one and takes its place when it is whole.</summary>
    private void Write(Player player, string name, byte[] bytes)
    {
        string path = Path.Combine(folder, player.Id, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
