using System.IO.Compression;

namespace Velbrand.Server;

/// <summary>Archives that players send: small ones, with nothing in them but the expected files.</summary>
public static class Upload
{
    /// <summary>What archives may hold once they are unpacked. A session has some thousand bytes.</summary>
    public const int MostSession = 1 << 20, MostReplay = 32 << 20;

    /// <summary>The file of a form; none when there is no such one.</summary>
    public static async Task<byte[]?> Read(HttpRequest request, string field)
    {
        try
        {
            if (!request.HasFormContentType || (await request.ReadFormAsync()).Files.GetFile(field) is not { } file)
                return null;
            using var content = new MemoryStream();
            await file.CopyToAsync(content);
            return content.ToArray();
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Whether the bytes are an archive that holds one file for sure and others of these names at most.</summary>
    public static bool Holds(byte[] bytes, string needed, string[] allowed, long mostBytes)
    {
        if (bytes.Length > mostBytes)
            return false;
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            return archive.GetEntry(needed) is not null && archive.Entries.All(entry => allowed.Contains(entry.FullName))
                && archive.Entries.Sum(static entry => entry.Length) <= mostBytes;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>A file of an archive. An archive says itself how long its files are, and that may be a lie: none when it is longer than allowed.</summary>
    public static byte[]? Unpack(byte[] bytes, string name)
    {
        using var archive = new ZipArchive(new MemoryStream(bytes));
        using Stream? entry = archive.GetEntry(name)?.Open();
        if (entry is null)
            return null;
        using var unpacked = new MemoryStream();
        byte[] piece = new byte[16 << 10];
        for (int read; (read = entry.Read(piece)) > 0;)
        {
            if (unpacked.Length + read > MostSession)
                return null;
            unpacked.Write(piece, 0, read);
        }
        return unpacked.ToArray();
    }
}
