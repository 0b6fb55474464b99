namespace Velbrand.Engine.Tests;

public sealed class GameFilesTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    private GameFiles Files => folder.Files;

    public void Dispose() => folder.Dispose();

    [Fact]
    public void AWriteThatFailsLeavesTheOldText()
    {
        Files.WriteText("LocalDB/a.json", "old");
        // Somebody holds the new file, so the write cannot be finished.
        Directory.CreateDirectory(Path.Combine(Files.Root, "LocalDB/a.json.new"));

        Assert.ThrowsAny<Exception>(() => Files.WriteText("LocalDB/a.json", "new"));
        Assert.Equal("old", Files.ReadText("LocalDB/a.json"));
    }

    [Fact]
    public void ADamagedFileGivesWayToItsLastGoodCopy()
    {
        Files.WriteText("a.json", """{"n":1}""");
        Files.WriteText("a.json", """{"n":2}""");
        File.WriteAllText(Files.Resolve("a.json"), """{"n":""");

        Assert.Equal("""{"n":1}""", Files.ReadSaved("a.json", JsonRecord.IsSound));
        Assert.Equal("""{"n":1}""", Files.ReadText("a.json"));
        Assert.Equal("""{"n":""", File.ReadAllText(Files.Resolve("a.json.damaged")));
    }

    [Fact]
    public void ADeletedFileNeverComesBack()
    {
        Files.WriteText("a.json", "{}");
        Files.WriteText("a.json", "{}");
        Files.Delete("a.json");
        Files.Delete("a.json");
        Files.Delete("missing/b.json");
        Assert.Empty(Directory.GetFileSystemEntries(Files.Root));

        File.WriteAllText(Files.Resolve("a.json"), "torn");
        Assert.Null(Files.ReadSaved("a.json", JsonRecord.IsSound));
        Assert.False(Files.Exists("a.json"));
    }

    [Theory]
    [InlineData("../b.json")]
    [InlineData("LocalDB/../../b.json")]
    [InlineData("/etc/passwd")]
    public void PathsOutsideAreRefused(string path)
    {
        Assert.Throws<UnauthorizedAccessException>(() => Files.Exists(path));
        Assert.Throws<UnauthorizedAccessException>(() => Files.WriteText(Files.Root + "x/b.json", ""));
    }

    [Fact]
    public void PreferencesLastUntilTheyAreDeleted()
    {
        var preferences = new Preferences(Files);
        preferences.Set("levelTime", 12);
        preferences.Set("GuestName", "Agent");

        preferences = new Preferences(Files);
        Assert.Equal((12, "Agent", 0, ""),
            (preferences.Int("levelTime"), preferences.Text("GuestName"), preferences.Int("unset"), preferences.Text("unset")));

        preferences.DeleteAll();
        Assert.False(new Preferences(Files).Has("GuestName"));
    }

    [Fact]
    public void TheDeviceKeepsItsIdentifier()
    {
        var made = Device.ReadIdentifier(Files);

        Assert.Equal(made, Device.ReadIdentifier(Files));
        Assert.Equal(32, made.Length);
    }
}
