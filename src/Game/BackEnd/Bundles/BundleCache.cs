using System.Security.Cryptography;

namespace Velbrand;

/// <summary>
/// The downloaded archives of levels, templates, pictures and texts, laid out like the game's own content. Each is named by the hash of
/// its bytes, so only archives that the master data lists are accepted. They hold data only; nothing in them is ever run.
/// </summary>
public static class BundleCache
{
    public const int MostBytes = 1 << 28;
    private const string Folder = "Bundles";
    private const int HashBytes = 16;

    /// <summary>The version of an archive: the first half of its hash, in hexadecimal digits.</summary>
    public static string VersionOf(byte[] archive) => Convert.ToHexStringLower(SHA256.HashData(archive).AsSpan(0, HashBytes));

    public static bool Has(string version) => IsVersion(version) && GameFiles.Persistent.Exists(PathOf(version));

    /// <summary>Stores an archive. Returns false when its bytes do not match the version.</summary>
    public static bool Keep(string version, byte[] archive)
    {
        if (!IsVersion(version) || VersionOf(archive) != version)
            return false;
        GameFiles.Persistent.WriteBytes(PathOf(version), archive);
        return true;
    }

    public static void Clear() => GameFiles.Persistent.DeleteFolder(Folder);

    /// <summary>The content of an archive; null when it is missing or damaged.</summary>
    public static Resources? Open(World world, string version)
    {
        if (!Has(version))
            return null;
        GameFiles files = GameFiles.Persistent;
        string folder = $"{Folder}/{version}";
        files.DeleteFolder(folder);
        if (VersionOf(files.ReadBytes(PathOf(version))) == version && Archive.Unpack(files, PathOf(version), folder) && files.FolderExists(folder))
            return new GameContent(new ContentFolder(files.Resolve(folder))).AdditionTo(world);
        files.Delete(PathOf(version));
        return null;
    }

    private static bool IsVersion(string version) => version.Length == 2 * HashBytes && version.All(char.IsAsciiHexDigitLower);

    private static string PathOf(string version) => $"{Folder}/{version}.zip";
}
