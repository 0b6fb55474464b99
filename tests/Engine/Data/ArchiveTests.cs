/*
 * Packs and unpacks zip files inside a temporary folder. Unpack must be all or nothing: the
 * refusal tests damage x.zip in some way and leave the check to AssertRefused, which looks for any
 * trace in the target folder.
 */
using System.IO.Compression;
using System.Text;

namespace Velbrand.Engine.Tests;

public sealed class ArchiveTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    private GameFiles Files => folder.Files;

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Packed_files_come_back_and_replace_others()
    {
        Files.WriteText("ServerDB/a.json", "new");
        Archive.Pack(Files, "Zip/Session.zip", ["ServerDB/a.json", "ServerDB/missing.json"]);
        Files.WriteText("Other/a.json", "old");
        Files.WriteText("Other/b.json", "stays");
        Files.WriteText("Other/c.json", "old");

        // Optional names are deleted when the archive lacks them, as happens to c.json; b.json is
        // not named and stays. The missing file was skipped in packing.
        Assert.True(Archive.Unpack(Files, "Zip/Session.zip", "Other", optional: ["a.json", "c.json"]));
        Assert.Equal("new", Files.ReadText("Other/a.json"));
        Assert.Equal("stays", Files.ReadText("Other/b.json"));
        Assert.False(Files.Exists("Other/c.json"));
    }

    [Theory]
    [InlineData("../b.json", 0)]
    [InlineData("..\\b.json", 0)]
    [InlineData("/b.json", 0)]
    [InlineData("C:/b.json", 0)]
    [InlineData("link", 0xA1FF)]
    public void An_entry_that_leaves_the_folder_fails_the_whole_archive(string name, int mode)
    {
        // The good entry comes first, so unpacking one by one would already have replaced a.json
        // before the bad name is met.
        WriteZip("x.zip", ("a.json", 0), (name, mode));
        Files.WriteText("Other/a.json", "old");

        AssertRefused();
    }

    [Fact]
    public void A_damaged_archive_leaves_the_folder()
    {
        WriteZip("x.zip", ("a.json", 0), ("b.json", 0));
        Files.WriteText("Other/a.json", "old");
        byte[] bytes = Files.ReadBytes("x.zip");

        // A zip keeps its directory at the end, so half the bytes lose it.
        Files.WriteBytes("x.zip", bytes.AsSpan(0, bytes.Length / 2));
        AssertRefused();

        // One character of the stored text differs.
        bytes[bytes.AsSpan().IndexOf("content"u8)]++;
        Files.WriteBytes("x.zip", bytes);
        AssertRefused();

        Files.Delete("x.zip");
        AssertRefused();
    }

    private void AssertRefused()
    {
        Assert.False(Archive.Unpack(Files, "x.zip", "Other", optional: ["a.json"]));
        Assert.Equal("old", Files.ReadText("Other/a.json"));
        // No second folder may remain in the root, such as one used for unpacking.
        Assert.Equal([Files.Resolve("Other")], Directory.GetDirectories(Files.Root));
        Assert.Single(Directory.GetFiles(Files.Resolve("Other")));
    }

    private void WriteZip(string path, params (string Name, int Mode)[] entries)
    {
        using var buffer = new MemoryStream();
        using (var zip = new ZipArchive(buffer, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach ((string name, int mode) in entries)
            {
                // Stored uncompressed, so that a test can find the text in the bytes.
                ZipArchiveEntry entry = zip.CreateEntry(name, CompressionLevel.NoCompression);
                // The upper 16 bits hold the Unix file mode, which marks the entry "link" as a
                // symbolic link.
                entry.ExternalAttributes = mode << 16;
                using Stream stream = entry.Open();
                stream.Write(Encoding.UTF8.GetBytes("content"));
            }
        }
        // The zip's directory is written when the ZipArchive is disposed, so the buffer is
        // complete only here.
        Files.WriteBytes(path, buffer.ToArray());
    }
}
