using System.IO.Compression;

namespace Velbrand.Server;

/// <summary>Checks archives that players send: their size, and that they contain only the expected files.</summary>
public static class Upload
{
    /// <summary>The largest unpacked archives. A session has a few thousand bytes.</summary>
    public const int MostSession = 1 << 20, MostReplay = 32 << 20;

    /// <summary>
    /// The longest document that the server reads. All others wait meanwhile: a megabyte of brackets packs into a kilobyte, and takes longer than a
    /// hundred players.
    /// </summary>
    private const int MostDocument = 1 << 17;

    /// <summary>The file in a form field; null when there is none.</summary>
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
        catch (Exception fault) when (fault is InvalidDataException or IOException)
        {
            // The form is invalid or breaks off.
            return null;
        }
    }

    /// <summary>Whether the bytes are an archive with the needed file, and otherwise only files with allowed names.</summary>
    public static bool Holds(byte[] bytes, string needed, string[] allowed, long mostBytes)
    {
        if (bytes.Length > mostBytes)
            return false;
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            return archive.GetEntry(needed) is not null
                && archive.Entries.All(entry => allowed.Contains(entry.FullName) && entry.Length <= mostBytes && CanBeOpened(entry))
                && archive.Entries.Sum(static entry => entry.Length) <= mostBytes;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>The list at the end of an archive may be intact when a file in it is not: that throws.</summary>
    private static bool CanBeOpened(ZipArchiveEntry entry)
    {
        using Stream file = entry.Open();
        return file.CanRead;
    }

    /// <summary>Unpacks a document; null when it is damaged or longer than allowed. The length that the archive itself states may be false.</summary>
    public static byte[]? Unpack(byte[] bytes, string name)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            using Stream? entry = archive.GetEntry(name)?.Open();
            if (entry is null)
                return null;
            using var unpacked = new MemoryStream();
            byte[] piece = new byte[16 << 10];
            for (int read; (read = entry.Read(piece)) > 0;)
            {
                if (unpacked.Length + read > MostDocument)
                    return null;
                unpacked.Write(piece, 0, read);
            }
            return unpacked.ToArray();
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
