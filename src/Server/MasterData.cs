using System.IO.Compression;
using System.Security.Cryptography;

namespace Velbrand.Server;

/// <summary>The catalogue of game values as games download it. It is read anew when its file has changed.</summary>
public sealed class MasterData(string file)
{
    private readonly Lock busy = new();
    private DateTime read;
    private byte[] archive = [];
    private string version = "";

    /// <summary>Another one for every change of the document.</summary>
    public string Version
    {
        get
        {
            Refresh();
            return version;
        }
    }

    public byte[] Archive
    {
        get
        {
            Refresh();
            return archive;
        }
    }

    private void Refresh()
    {
        lock (busy)
        {
            DateTime changed = File.GetLastWriteTimeUtc(file);
            if (changed == read)
                return;
            byte[] document = File.ReadAllBytes(file);
            using var packed = new MemoryStream();
            using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            using (Stream entry = zip.CreateEntry("GameInfo.json").Open())
                entry.Write(document);
            (read, archive, version) = (changed, packed.ToArray(), Convert.ToHexString(SHA256.HashData(document))[..16]);
        }
    }
}
