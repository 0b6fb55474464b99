using System.IO.Compression;

namespace Velbrand.Server;

/// <summary>Archives that players send: small ones, with nothing in them but the expected files.</summary>
public static class Upload
{
    /// <summary>What an archive may hold once it is unpacked.</summary>
    private const long MostBytes = 32 << 20;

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
    public static bool Holds(byte[] bytes, string needed, string[] allowed)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            return archive.GetEntry(needed) is not null && archive.Entries.All(entry => allowed.Contains(entry.FullName))
                && archive.Entries.Sum(static entry => entry.Length) <= MostBytes;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }
}
