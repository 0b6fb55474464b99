using System.IO.Compression;

namespace Velbrand.Engine;

/// <summary>Zip archives inside a folder of the game's files.</summary>
public static class Archive
{
    // Far above what the game exchanges, far below what fills a disk.
    private const int MostEntries = 10_000;
    private const long MostBytes = 1L << 30;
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
            foreach (var path in paths.Where(files.Exists))
            {
                using var entry = zip.CreateEntry(Path.GetFileName(path)).Open();
                var bytes = files.ReadBytes(path);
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
    public static bool Unpack(GameFiles files, string archive, string folder, string? needed = null, string[]? only = null)
    {
        var target = files.Resolve(folder);
        var aside = files.Resolve(target.TrimEnd(Path.DirectorySeparatorChar) + ".unpacking");
        try
        {
            if (Directory.Exists(aside))
                Directory.Delete(aside, recursive: true);
            files.CreateFolder(aside);
            using (var zip = ZipFile.OpenRead(files.Resolve(archive)))
                UnpackAside(zip, aside);
            if (needed is not null && !File.Exists(Path.Combine(aside, needed)))
                throw new InvalidDataException($"{needed} is not in it");
            foreach (var file in Directory.EnumerateFiles(aside, "*", SearchOption.AllDirectories))
            {
                var name = Path.GetRelativePath(aside, file);
                if (only?.Contains(name) == false)
                    continue;
                var place = Path.Combine(target, name);
                Directory.CreateDirectory(Path.GetDirectoryName(place)!);
                GameFiles.Replace(file, place);
            }
            return true;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Write($"{archive} cannot be unpacked: {fault.Message}");
            return false;
        }
        finally
        {
            if (Directory.Exists(aside))
                Directory.Delete(aside, recursive: true);
        }
    }

    private static void UnpackAside(ZipArchive zip, string aside)
    {
        if (zip.Entries.Count > MostEntries)
            throw new InvalidDataException("too many entries");
        var inside = new GameFiles(aside);
        var left = MostBytes;
        foreach (var entry in zip.Entries)
        {
            var name = entry.FullName.Replace('\\', '/');
            if (name.StartsWith('/') || name.Contains(':') || ((entry.ExternalAttributes >> 16) & KindOfFile) == LinkMode)
                throw new InvalidDataException($"entry \"{entry.FullName}\" is a link or an absolute path");
            var place = inside.Resolve(name);
            if (name.EndsWith('/'))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            using var source = entry.Open();
            using var file = File.Create(place);
            left = Copy(source, file, left, entry.Crc32);
        }
    }

    // The lengths an archive states about itself may be wrong, so the bytes are counted as they come; and the platform
    // does not compare the check sum.
    private static long Copy(Stream source, FileStream file, long left, uint expected)
    {
        var buffer = new byte[81920];
        var sum = uint.MaxValue;
        for (int count; (count = source.Read(buffer)) > 0; left -= count)
        {
            if (count > left)
                throw new InvalidDataException("more content than a game file can have");
            file.Write(buffer, 0, count);
            foreach (var part in buffer.AsSpan(0, count))
                sum = CheckTable[(byte)(sum ^ part)] ^ (sum >> 8);
        }
        if (~sum != expected)
            throw new InvalidDataException("the check sum differs");
        file.Flush(flushToDisk: true);
        return left;
    }

    private static uint[] MakeCheckTable()
    {
        var table = new uint[256];
        for (uint i = 0; i < table.Length; i++)
        {
            var value = i;
            for (var bit = 0; bit < 8; bit++)
                value = (value & 1) != 0 ? 0xEDB88320 ^ (value >> 1) : value >> 1;
            table[i] = value;
        }
        return table;
    }
}
