using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Velbrand.Server;

/// <summary>
/// The catalogue of game values as games download it, with the announcements beside it, if any, and the list of new content. All
/// are reloaded when one of them changes. Invalid JSON, such as a half-written file, is not served: games keep getting the last valid one.
/// </summary>
public sealed class MasterData(string file, ContentArchives archives, ILogger log)
{
    private const string NewsName = "announcements.json";
    private static readonly JsonDocumentOptions tolerant = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly string news = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, NewsName);
    private readonly Lock busy = new();
    private (DateTime, DateTime, string) known, refused;
    private byte[] archive = [];
    private string version = "";
    private long mostScore = long.MaxValue;

    /// <summary>Changes with every change of the document.</summary>
    public string Version
    {
        get
        {
            Read();
            return version;
        }
    }

    public byte[] Archive
    {
        get
        {
            Read();
            return archive;
        }
    }

    /// <summary>The highest score that all missions together can give.</summary>
    public long MostScore
    {
        get
        {
            Read();
            return mostScore;
        }
    }

    /// <summary>Reads the files if they have changed. A server reads them once when it starts, so that an invalid document is noticed then.</summary>
    public void Read()
    {
        lock (busy)
        {
            // For a missing file the system returns a date in 1601.
            (DateTime, DateTime, string) changed = (File.GetLastWriteTimeUtc(file), File.GetLastWriteTimeUtc(news), archives.Version);
            if (changed == known)
                return;
            known = changed;
            if (ReadSound(file) is not { } document || (new FileInfo(news) is { Exists: true, Length: > 0 } ? ReadSound(news) : []) is not { } announcements)
                return;
            mostScore = ReadMostScore(document);
            document = archives.AddTo(document);
            string name = Convert.ToHexString(SHA256.HashData([.. document, .. announcements]))[..16];
            using var packed = new MemoryStream();
            using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            {
                Add(zip, "GameInfo.json", document);
                // The game may have asked another server for the version, and that one may have other master data for a while.
                Add(zip, "version.txt", Encoding.ASCII.GetBytes(name));
                if (announcements.Length > 0)
                    Add(zip, NewsName, announcements);
            }
            (archive, version) = (packed.ToArray(), name);
        }
    }

    /// <summary>A mission pays for the time left and for each guard, and a bonus for staying unhurt and unseen.</summary>
    private static long ReadMostScore(byte[] document)
    {
        const int MostBonus = 2000, MostGuards = 100;
        try
        {
            using JsonDocument values = Parse(document);
            long forGuard = values.RootElement.GetProperty("masterValues").GetProperty("enemyKillPoints").GetInt64(), most = 0;
            foreach (JsonElement group in values.RootElement.GetProperty("entityGroups").EnumerateArray())
                foreach (JsonElement mission in group.GetProperty("entities").EnumerateArray())
                    foreach (string difficulty in new[] { "optimaltimenormal", "optimaltimehar" })
                        if (mission.TryGetProperty(difficulty, out JsonElement time))
                            most += time.GetInt64() + MostBonus + MostGuards * forGuard;
            return most;
        }
        catch (Exception fault) when (fault is InvalidOperationException or KeyNotFoundException or FormatException)
        {
            // Games reject such master data themselves.
            return long.MaxValue;
        }
    }

    /// <summary>
    /// The document as every version of the game reads it: without comments, a comma too many and the mark that some editors put at the beginning.
    /// Null when it is invalid, or away while somebody replaces it.
    /// </summary>
    /// <exception cref="ArgumentException">There is no valid document yet.</exception>
    private byte[]? ReadSound(string name)
    {
        try
        {
            using JsonDocument document = Parse(File.ReadAllBytes(name));
            return JsonSerializer.SerializeToUtf8Bytes(document);
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            if (archive.Length == 0)
                throw new ArgumentException($"{name}: {fault.Message}");
            if (refused != known)
                log.LogError("{File} is not handed out: {Fault}", name, fault.Message);
            refused = known;
            // A file that the server may not read has the same date when it may.
            if (fault is not JsonException)
                known = default;
            return null;
        }
    }

    /// <summary>Of a stream, the parser skips the mark that some editors put at the beginning.</summary>
    internal static JsonDocument Parse(byte[] document) => JsonDocument.Parse(new MemoryStream(document), tolerant);

    private static void Add(ZipArchive zip, string name, byte[] content)
    {
        using Stream entry = zip.CreateEntry(name).Open();
        entry.Write(content);
    }
}
