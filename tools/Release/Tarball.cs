/*
 * Packs the files below a folder into a gzipped tar, with permissions chosen by file name instead
 * of read from the disk.
 */
using System.Formats.Tar;
using System.IO.Compression;

namespace Velbrand.Release;

/// <summary>A tar archive that marks the program as executable, also when it was made on Windows, where files have no such mark.</summary>
internal static class Tarball
{
    private const UnixFileMode Readable = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.GroupRead | UnixFileMode.OtherRead,
        Startable = Readable | UnixFileMode.UserExecute | UnixFileMode.GroupExecute | UnixFileMode.OtherExecute;

    public static void Write(string folder, string archive, string program)
    {
        using var tar = new TarWriter(new GZipStream(File.Create(archive), CompressionLevel.Optimal));
        // Ordinal sorting gives the entries the same order whatever the file system or language.
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            using FileStream data = File.OpenRead(file);
            // Names are stored relative to the folder with forward slashes: bin\tool becomes
            // bin/tool. The program is matched by bare file name, at any depth.
            tar.WriteEntry(new PaxTarEntry(TarEntryType.RegularFile, Path.GetRelativePath(folder, file).Replace('\\', '/'))
            {
                Mode = Path.GetFileName(file) == program ? Startable : Readable,
                ModificationTime = File.GetLastWriteTimeUtc(file),
                DataStream = data,
            });
        }
    }
}
