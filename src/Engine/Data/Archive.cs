using System.IO.Compression;

namespace Velbrand.Engine;

/// <summary>Zip archives inside a folder of the game's files.</summary>
public static class Archive
{
    // Far above what the game exchanges, far below what fills the memory.
    private const int MostEntries = 10_000;
    private const long MostBytes = 1L << 28;
    private const int LinkMode = 0xA000;
    private const int KindOfFile = 0xF000;
    private static readonly uint[] CheckTable = MakeCheckTable();

    /// <summary>Packs files at the archive's root under their own names, missing ones left out, and replaces the old archive.</summary>
    /// <param name="change">Makes of a file's bytes those that are packed.</param>
    public static void Pack(GameFiles files, string archive, IEnumerable<string> paths, Func<byte[], byte[]>? change = null)
    {
        using var buffer = new MemoryStream();
        using (var zip = new ZipArchive(buffer, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (string path in paths.Where(files.Exists))
            {
                using Stream entry = zip.CreateEntry(Path.GetFileName(path)).Open();
                byte[] bytes = files.ReadBytes(path);
                entry.Write(change is null ? bytes : change(bytes));
            }
        }
        files.WriteBytes(archive, buffer.GetBuffer().AsSpan(0, (int)buffer.Length));
    }

    /// <summary>
    /// Unpacks into a folder and replaces files there. False, with the folder as it was, when the archive is damaged or
    /// holds an entry that would land elsewhere.
    /// </summary>
    /// <param name="needed">A file without which the archive is not the expected one.</param>
    /// <param name="only">Names of the only files that are taken out of it.</param>
    /// <param name="optional">Files of earlier archives, which are deleted unless this one has them too.</param>
    public static bool Unpack(GameFiles files, string archive, string folder, string? needed = null, string[]? only = null, string[]? optional = null)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(files.ReadBytes(archive)));
            // All of it is read before the first file is replaced.
            Dictionary<string, byte[]> content = Read(zip, new GameFiles(files.Resolve(folder)));
            if (needed is not null && !content.ContainsKey(needed))
                throw new InvalidDataException($"{needed} is not in it");
            foreach ((string name, byte[] bytes) in content)
            {
                if (only?.Contains(name) != false)
                    files.WriteBytes(Path.Combine(files.Resolve(folder), name), bytes);
            }
            foreach (string name in optional ?? [])
            {
                if (!content.ContainsKey(name))
                    files.Delete(Path.Combine(files.Resolve(folder), name));
            }
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Write($"{archive} cannot be unpacked: {fault.Message}");
            return false;
        }
    }

    private static Dictionary<string, byte[]> Read(ZipArchive zip, GameFiles inside)
    {
        if (zip.Entries.Count > MostEntries)
            throw new InvalidDataException("too many entries");
        Dictionary<string, byte[]> content = [];
        long left = MostBytes;
        foreach (ZipArchiveEntry entry in zip.Entries)
        {
            string name = entry.FullName.Replace('\\', '/');
            if (name.StartsWith('/') || name.Contains(':') || ((entry.ExternalAttributes >> 16) & KindOfFile) == LinkMode)
                throw new InvalidDataException($"entry \"{entry.FullName}\" is a link or an absolute path");
            string place = inside.Resolve(name);
            if (name.EndsWith('/'))
                continue;
            byte[] bytes = Read(entry, left);
            left -= bytes.Length;
            content[Path.GetRelativePath(inside.Root, place)] = bytes;
        }
        return content;
    }

    // The lengths an archive states about itself may be wrong, so the bytes are counted as they come; and the platform
    // does not compare the check sum.
    private static byte[] Read(ZipArchiveEntry entry, long most)
    {
        using Stream source = entry.Open();
        using var content = new MemoryStream();
        byte[] buffer = new byte[81920];
        uint sum = uint.MaxValue;
        for (int count; (count = source.Read(buffer)) > 0;)
        {
            if (content.Length + count > most)
                throw new InvalidDataException("more content than a game file can have");
            content.Write(buffer, 0, count);
            foreach (byte part in buffer.AsSpan(0, count))
                sum = CheckTable[(byte)(sum ^ part)] ^ (sum >> 8);
        }
        return ~sum == entry.Crc32 ? content.ToArray() : throw new InvalidDataException("the check sum differs");
    }

    private static uint[] MakeCheckTable()
    {
        uint[] table = new uint[256];
        for (uint i = 0; i < table.Length; i++)
        {
            uint value = i;
            for (int bit = 0; bit < 8; bit++)
                value = (value & 1) != 0 ? 0xEDB88320 ^ (value >> 1) : value >> 1;
            table[i] = value;
        }
        return table;
    }
}
