using System.Net.Mime;
using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Velbrand.Server;

/// <summary>
/// Archives of new content in a folder, such as "Autumn.zip". Games download those in its folder "first" before all others. The master
/// data lists them with their hashes, so that a game can verify them.
/// </summary>
public sealed class ContentArchives(string folder, ILogger log)
{
    private const string First = "first";
    private const int HashBytes = 16;

    /// <summary>An archive that has changed more recently is still being copied: whoever asked would wait until it was read once more.</summary>
    private static readonly TimeSpan rest = TimeSpan.FromSeconds(10);

    private readonly Lock busy = new();
    private readonly Dictionary<string, (DateTime Changed, string Version)> known = [];

    private IEnumerable<string> Files => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*.zip", SearchOption.AllDirectories).Where(file => VersionOf(file).Length > 0).Order(StringComparer.Ordinal) : [];

    public void Map(RouteGroupBuilder api) => api.MapGet("/assets/get.json", (string version) =>
        Files.FirstOrDefault(file => VersionOf(file) == version) is { } file
            ? Results.File(Path.GetFullPath(file), MediaTypeNames.Application.Zip) : Results.NotFound());

    /// <summary>Changes when an archive is added, removed or changed.</summary>
    public string Version => string.Concat(Files.Select(VersionOf));

    /// <summary>The master data with the list of archives; unchanged when there are none.</summary>
    public byte[] AddTo(byte[] masterData)
    {
        JsonArray list = [.. Files.Select(Describe)];
        if (list.Count == 0 || JsonNode.Parse(masterData) is not JsonObject document)
            return masterData;
        document["assetList"] = list;
        return System.Text.Encoding.UTF8.GetBytes(document.ToJsonString());
    }

    private JsonNode Describe(string file, int place) => new JsonObject
    {
        ["assetType"] = "platform",
        ["type"] = Path.GetFileNameWithoutExtension(file),
        ["force_download"] = Path.GetFileName(Path.GetDirectoryName(file)) == First ? 1 : 0,
        ["download_priority"] = place,
        ["lastReset"] = VersionOf(file),
        ["hdUrl"] = $"/assets/get.json?version={VersionOf(file)}",
    };

    /// <summary>Empty as long as the archive cannot be read: it may still be on its way, or belong to another user of the machine.</summary>
    private string VersionOf(string file)
    {
        lock (busy)
        {
            DateTime changed = File.GetLastWriteTimeUtc(file);
            if (known.TryGetValue(file, out (DateTime Changed, string Version) last) && last.Changed == changed && last.Version.Length > 0)
                return last.Version;
            if ((DateTime.UtcNow - changed).Duration() < rest)
                return "";
            string version = "";
            try
            {
                using FileStream archive = File.OpenRead(file);
                version = Convert.ToHexStringLower(SHA256.HashData(archive).AsSpan(0, HashBytes));
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                if (last.Changed != changed)
                    log.LogError("{File} is not handed out: {Fault}", file, fault.Message);
            }
            known[file] = (changed, version);
            return version;
        }
    }
}
