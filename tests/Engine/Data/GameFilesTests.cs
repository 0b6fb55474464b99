/*
 * Checks how GameFiles keeps text under one root folder when the disk refuses, is busy or holds
 * damaged content. The tests work in a TemporaryFolder, go through Files as the game would, and
 * compare its answers with what File finds at the path from Files.Resolve. A refusal is provoked
 * by putting a folder at that path plus ".new", where new content is written first, and ends when
 * the folder is deleted. After GameFiles.WriteBeside the disk lags behind, so GameFiles.Finish has
 * to come before a test expects final results there.
 */
namespace Velbrand.Engine.Tests;

public sealed class GameFilesTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the files of
    /// another.
    /// </summary>
    private readonly TemporaryFolder folder = new();

    private GameFiles Files => folder.Files;

    public void Dispose() => folder.Dispose();

    [Fact]
    public void What_the_disk_refuses_is_kept_and_written_with_a_later_save()
    {
        Files.WriteText("LocalDB/a.json", "old");
        string onDisk = Files.Resolve("LocalDB/a.json");
        // The new file is blocked, so the write cannot be finished.
        Directory.CreateDirectory(onDisk + ".new");

        // The refusal must not reach the caller as an exception; the text is held in memory
        // instead.
        Files.WriteText("LocalDB/a.json", "new");
        // Readers get the text from memory while the disk keeps the whole old file, because that
        // one is not touched before the new one is complete.
        Assert.Equal(("new", true, "old"), (Files.ReadText("LocalDB/a.json"), Files.HasUnsaved, File.ReadAllText(onDisk)));
        Assert.Equal("new", Files.ReadSaved("LocalDB/a.json", _ => true));

        Directory.Delete(onDisk + ".new");
        // Nothing but a save of some other file is needed to try the refused one again.
        Files.WriteText("b.json", "another");
        Assert.Equal((false, "new"), (Files.HasUnsaved, File.ReadAllText(onDisk)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_drive_that_is_connected_late_keeps_what_the_game_has_never_read(bool isFirstLookLate)
    {
        string drive = Files.Resolve("drive"), saved = Path.Combine(drive, "session"), away = drive + ".away";
        // The root is a folder inside the temporary one, so that the whole root can be moved away
        // like a drive.
        var files = new GameFiles(drive);
        files.WriteText("session", "old");
        // A new instance has neither read nor written "session", so it cannot know that an older
        // one exists.
        if (isFirstLookLate)
            files = new GameFiles(drive);
        Directory.Move(drive, away);
        File.WriteAllText(drive, "no folder can be made here");
        // Even the instance that wrote the file answers by what the disk shows now.
        Assert.False(files.Exists("session"));
        files.Delete("another");
        files.WriteText("session", "new");

        File.Delete(drive);
        Directory.Move(away, drive);
        // This save tries "session" again. The instance that knew the file replaces "old" by
        // "new"; the one that did not leaves "old" alone, keeps "new" in memory and goes on
        // reporting it as unsaved.
        files.WriteText("another", "");
        // Whoever was connected before knows what is there, and has played on meanwhile.
        Assert.Equal((isFirstLookLate, isFirstLookLate ? "old" : "new", "new"), (files.HasUnsaved, File.ReadAllText(saved), files.ReadText("session")));
    }

    [Fact]
    public void Beside_the_game_the_last_of_many_writes_counts_whatever_the_disk_does()
    {
        string onDisk = Files.Resolve("a.json");
        Files.WriteText("a.json", "old");
        GameFiles.WriteBeside();
        Directory.CreateDirectory(onDisk + ".new");
        for (int i = 1; i <= 50; i++)
            Files.WriteText("a.json", $"{i}");
        // However far the writer has come with the fifty texts, both ways of reading give the last
        // one, and the blocked disk still has "old".
        Assert.Equal(("50", "50", "old"), (Files.ReadText("a.json"), Files.ReadSaved("a.json", static _ => true), File.ReadAllText(onDisk)));

        Directory.Delete(onDisk + ".new");
        // A write and a delete of the same file must take effect in this order, or b.json would be
        // left over.
        Files.WriteText("b.json", "");
        Files.Delete("b.json");
        GameFiles.Finish();
        Assert.Equal((false, "50", false), (Files.HasUnsaved, File.ReadAllText(onDisk), File.Exists(Files.Resolve("b.json"))));
    }

    /// <summary>Some files say that others are complete, so a power cut must not find them alone.</summary>
    [Fact]
    public void Files_are_written_in_the_order_of_their_saves()
    {
        string[] names = ["a", "b", "c"];
        List<string> refused = [];
        // Learns the order of the attempts from the log, where a refused write leaves a line with
        // the path of its blocked file.
        void Note(string line)
        {
            if (Array.Find(names, name => line.Contains($"{Files.Resolve(name)}.new")) is { } refusedName)
                refused.Add(refusedName);
        }
        Log.Written += Note;
        // The second round repeats this with files that already exist and a store that has just
        // caught up.
        for (int time = 1; time <= 2; time++)
        {
            foreach (string name in names)
                Directory.CreateDirectory($"{Files.Resolve(name)}.new");
            foreach (string name in names)
                Files.WriteText(name, "");
            // Files refused earlier may be tried again with each save and so be noted more than
            // once; the last three attempts have to be a, b, c.
            Assert.Equal(names, refused.TakeLast(3));

            foreach (string name in names)
                Directory.Delete($"{Files.Resolve(name)}.new");
            Files.WriteText("d", "");
            Assert.False(Files.HasUnsaved);
        }
        // Log.Written is static and outlives the test, so the handler must be taken off.
        Log.Written -= Note;
    }

    /// <summary>Whoever wins a mission must find either that or his checkpoint on the next day, even if he won while the checkpoint was being saved.</summary>
    [Fact]
    public void A_file_is_not_deleted_before_what_replaces_it_is_on_the_disk()
    {
        string checkpoint = Files.Resolve("checkpoint"), session = Files.Resolve("session");
        Files.WriteText("checkpoint", "1");
        // "slow" gives the writer trouble at once, and "session" keeps the replacement off the
        // disk. The cast is needed because a collection expression has no type of its own to loop
        // over.
        foreach (string blocked in (string[])["slow", "session"])
            Directory.CreateDirectory(Files.Resolve($"{blocked}.new"));
        using var isWon = new ManualResetEventSlim();
        // Holds the thread that logs until the mission is won, which stops the writer while the
        // test goes on.
        void Wait(string line) => isWon.Wait();
        Log.Written += Wait;
        // Without this the test's own thread would do the writing, wait in the handler and never
        // reach isWon.Set.
        GameFiles.WriteBeside();
        // The disk is busy until the mission is won.
        Files.Delete("slow");
        Files.WriteText("checkpoint", "2");
        Files.WriteText("session", "won");
        Files.Delete("checkpoint");
        isWon.Set();
        GameFiles.Finish();
        // The handler has to go before isWon is disposed at the end of the test.
        Log.Written -= Wait;
        // For the game the checkpoint is gone, but on the disk it stays as long as "session" is
        // refused.
        Assert.Equal((false, true), (Files.Exists("checkpoint"), File.Exists(checkpoint)));

        foreach (string blocked in (string[])["slow", "session"])
            Directory.Delete(Files.Resolve($"{blocked}.new"));
        // With the way free, one more save brings "session" to the disk and only then removes the
        // checkpoint. No second Finish is needed here.
        Files.WriteText("other", "");
        Assert.Equal(("won", false, false), (File.ReadAllText(session), File.Exists(checkpoint), Files.HasUnsaved));
    }

    [Theory]
    [InlineData(FileShare.Read)]
    [InlineData(FileShare.None)]
    public void A_program_that_uses_a_file_for_a_moment_only_delays_the_game(FileShare left)
    {
        Files.WriteText("a.json", "1");
        // The second write leaves "1" behind as the earlier copy, which a hasty reader would fall
        // back on.
        Files.WriteText("a.json", "2");
        void Meanwhile(Action use)
        {
            using var scanner = new FileStream(Files.Resolve("a.json"), FileMode.Open, FileAccess.Read, left);
            // Closes the file after 30 milliseconds, while use is already running, so use succeeds
            // only if it tries for at least that long.
            var end = new Thread(() =>
            {
                Thread.Sleep(30);
                scanner.Dispose();
            });
            end.Start();
            use();
            end.Join();
        }
        // The answer "2" shows that the reader waited for the file and did not take the copy with
        // "1".
        Meanwhile(() => Assert.Equal("2", Files.ReadSaved("a.json", _ => true)));
        Meanwhile(() => Files.WriteText("a.json", "3"));
        Assert.Equal((false, "3"), (Files.HasUnsaved, File.ReadAllText(Files.Resolve("a.json"))));
    }

    [Theory]
    [InlineData("own/a.json")]
    [InlineData("own")]
    public void A_file_without_a_good_copy_counts_as_lost_until_it_is_deleted(string deleted)
    {
        Files.WriteText("own/a.json", "damaged");
        // The check turns down whatever is found, the copy included, so nothing can be returned
        // and the file is marked as lost.
        Assert.Null(Files.ReadSaved("own/a.json", _ => false));
        Assert.True(Files.HasLost("own/a.json"));
        if (deleted == "own")
            Files.DeleteFolder(deleted);
        else
            Files.Delete(deleted);
        Assert.False(Files.HasLost("own/a.json"));
    }

    [Theory]
    [InlineData("1", "2")]
    [InlineData(null, "2")]
    public void What_cannot_be_read_is_set_aside_before_it_is_overwritten(string? before, string newest)
    {
        // Without a first write there is no earlier copy, and the reader has nothing to fall back
        // on.
        if (before is not null)
            Files.WriteText("a.json", before);
        Files.WriteText("a.json", newest);
        string onDisk = Files.Resolve("a.json");
        // The file stays closed to others during the whole call, so waiting does not help: the
        // result is the earlier "1", or null where there was none.
        using (new FileStream(onDisk, FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.Equal(before, Files.ReadSaved("a.json", _ => true));

        Files.WriteText("a.json", "3");
        // The unreadable content may still be good, so it is moved to ".damaged" and not
        // overwritten by "3".
        Assert.Equal(("3", newest), (File.ReadAllText(onDisk), File.ReadAllText(onDisk + ".damaged")));
    }

    [Fact]
    public void A_folder_that_cannot_be_made_holds_its_files_in_memory()
    {
        // A plain file with the folder's name makes it impossible to create the folder.
        File.WriteAllText(Files.Resolve("Zip"), "in the way");

        Files.CreateFolder("Zip");
        Files.WriteText("Zip/a.json", "1");
        // The archive goes through Files for reading and writing, so it works with files that
        // exist in memory alone.
        Archive.Pack(Files, "Zip/b.zip", ["Zip/a.json"]);
        Assert.True(Archive.Unpack(Files, "Zip/b.zip", "Zip/Other"));
        Assert.Equal(("1", 1L), (Files.ReadText("Zip/Other/a.json"), Files.Length("Zip/Other/a.json")));

        Files.Delete("Zip/a.json");
        Assert.False(Files.Exists("Zip/a.json"));
        // Dropping the folder also drops the archive and the unpacked file held for it, so nothing
        // is left to be saved.
        Files.DeleteFolder("Zip");
        Assert.False(Files.Exists("Zip/Other/a.json"));
        Assert.False(Files.HasUnsaved);
    }

    [Fact]
    public void A_file_that_has_gone_astray_comes_back_from_its_copy()
    {
        Files.WriteText("a.json", "1");
        Files.WriteText("a.json", "2");
        File.Delete(Files.Resolve("a.json"));

        // ReadText takes no check, yet a missing file is enough for it to turn to the copy of the
        // write before.
        Assert.Equal("1", Files.ReadText("a.json"));
    }

    [Fact]
    public void A_damaged_file_gives_way_to_its_last_good_copy()
    {
        Files.WriteText("a.json", """{"n":1}""");
        Files.WriteText("a.json", """{"n":2}""");
        File.WriteAllText(Files.Resolve("a.json"), """{"n":""");

        Assert.Equal("""{"n":1}""", Files.ReadSaved("a.json", JsonRecord.IsSound));
        // The rejected file has been set aside, so a reader without a check gets the good copy
        // too.
        Assert.Equal("""{"n":1}""", Files.ReadText("a.json"));
        Assert.Equal("""{"n":""", File.ReadAllText(Files.Resolve("a.json.damaged")));
    }

    [Fact]
    public void A_deleted_file_never_comes_back()
    {
        Files.WriteText("a.json", "{}");
        Files.WriteText("a.json", "{}");
        // The copy left by the second write must go as well. Deleting again, or in a folder that
        // does not exist, neither fails nor leaves anything behind.
        Files.Delete("a.json");
        Files.Delete("a.json");
        Files.Delete("missing/b.json");
        Assert.Empty(Directory.GetFileSystemEntries(Files.Root));

        File.WriteAllText(Files.Resolve("a.json"), "torn");
        // No copy is left to replace the torn text, so the result is null, and the torn file no
        // longer counts as existing.
        Assert.Null(Files.ReadSaved("a.json", JsonRecord.IsSound));
        Assert.False(Files.Exists("a.json"));
    }

    [Fact]
    public void A_folder_belongs_to_one_running_game()
    {
        using (FolderClaim? first = FolderClaim.Take(Files.Root))
        {
            Assert.NotNull(first);
            // A second claim is answered with null, not with an exception, until the first is
            // disposed.
            Assert.Null(FolderClaim.Take(Files.Root));
        }
        using FolderClaim? next = FolderClaim.Take(Files.Root);
        Assert.NotNull(next);
    }

    [Theory]
    [InlineData("../b.json")]
    [InlineData("LocalDB/../../b.json")]
    [InlineData("/etc/passwd")]
    public void Paths_outside_are_refused(string path)
    {
        Assert.Throws<UnauthorizedAccessException>(() => Files.Exists(path));
        // This path starts with the same characters as the root but lies in a neighbouring folder,
        // so comparing the beginnings alone would let it through.
        Assert.Throws<UnauthorizedAccessException>(() => Files.WriteText(Files.Root + "x/b.json", ""));
    }

    [Fact]
    public void Preferences_last_until_they_are_deleted()
    {
        var preferences = new Preferences(Files);
        preferences.Set("levelTime", 12);
        preferences.Set("GuestName", "Agent");

        // A second instance on the same files finds the values without any call to save them.
        preferences = new Preferences(Files);
        Assert.Equal((12, "Agent", 0, ""),
            (preferences.Int("levelTime"), preferences.Text("GuestName"), preferences.Int("unset"), preferences.Text("unset")));

        preferences.DeleteAll();
        Assert.False(new Preferences(Files).Has("GuestName"));
    }

    [Fact]
    public void The_device_keeps_its_identifier()
    {
        string made = Device.ReadIdentifier(Files);

        Assert.Equal(made, Device.ReadIdentifier(Files));
        Assert.Equal(32, made.Length);
    }
}
