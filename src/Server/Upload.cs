using System.IO.Compression;

namespace Velbrand.Server;

/// <summary>Checks archives that players send: their size, and that they contain only the expected files.</summary>
public static class Upload
{
    /// <summary>
    /// The largest unpacked archives. A session has a few thousand bytes. Whoever raids a player sends back that player's whole session: with a
    /// megabyte in it, a slow line would try again and again for a month, and each search for an opponent would wait for it.
    /// </summary>
    public const int MostSession = 1 << 17, MostReplay = 32 << 20;

    /// <summary>
    /// The longest document that the server reads. All others wait meanwhile: a megabyte of brackets packs into a kilobyte, and takes longer than a
    /// hundred players.
    /// </summary>
    private const int MostDocument = 1 << 17;

    /// <summary>Of a zip archive's check sums.</summary>
    private const uint Polynomial = 0xEDB88320;

    /// <summary>The kind of a file stands in the first of its attributes.</summary>
    private const int KindBits = 28, Link = 0xA;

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
        catch (Exception fault) when (fault is InvalidDataException or IOException or NotSupportedException)
        {
            // The form is invalid, breaks off or names an encoding that the platform has given up.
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

    /// <summary>
    /// Whether a game can unpack it: games compare the check sums, which the platform does not, and take no links. Raiders to whom a stranger offers
    /// nothing but such houses would find no other player.
    /// </summary>
    public static bool CanBeVisited(byte[] bytes)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes));
            return archive.Entries.All(static entry => (entry.ExternalAttributes >>> KindBits) != Link && SumOf(entry) == entry.Crc32);
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    private static uint SumOf(ZipArchiveEntry entry)
    {
        using Stream file = entry.Open();
        byte[] piece = new byte[16 << 10];
        uint sum = uint.MaxValue;
        // The stated length may be false: whatever is longer needs no sum.
        long left = entry.Length;
        for (int read; left >= 0 && (read = file.Read(piece)) > 0; left -= read)
        {
            foreach (byte part in piece.AsSpan(0, read))
            {
                sum ^= part;
                for (int bit = 0; bit < 8; bit++)
                    sum = (sum >> 1) ^ (Polynomial & (0 - (sum & 1)));
            }
        }
        return ~sum;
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
