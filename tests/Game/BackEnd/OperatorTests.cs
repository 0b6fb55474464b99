using System.Data.Common;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging.Abstractions;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>The server's options and commands.</summary>
public sealed class OperatorTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand-operator").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("there is no such option", "--dada", "x")]
    [InlineData("there is no such option", "players")]
    [InlineData("needs a value", "--data")]
    [InlineData("needs a value", "--urls", "")]
    [InlineData("expected a whole number", "--requests", "many")]
    [InlineData("1 or more", "--accounts", "0")]
    [InlineData("0 or more", "--Raid", "-1")]
    [InlineData("no such file", "--gameinfo", "nowhere.json")]
    [InlineData("needs a --certificate", "--urls", "https://*:5443")]
    [InlineData("no address", "--proxy", "the one in front")]
    [InlineData("\"Host=", "--database", "postgres://velbrand:secret@db.example/velbrand")]
    public void A_wrong_option_is_refused_in_words(string reason, params string[] options) =>
        Assert.Contains(reason, Assert.ThrowsAny<Exception>(() => Start([.. options])).Message);

    [Fact]
    public void A_damaged_database_is_named()
    {
        string file = Path.Combine(folder, SqliteDatabase.FileName);
        File.WriteAllText(file, new string('x', 5000));
        Assert.Contains(file, Assert.Throws<IOException>(() => Start()).Message);
    }

    [Fact]
    public void A_folder_without_players_is_not_backed_up()
    {
        Assert.Contains(folder, Assert.Throws<FileNotFoundException>(() => Ask("--backup", Path.Combine(folder, "copy.db"))).Message);
        Assert.Empty(Directory.GetFiles(folder));
    }

    /// <summary>After a crash its last changes still lie beside the database, and would ruin the copy.</summary>
    [Fact]
    public void A_copy_can_be_restored_after_a_killed_server()
    {
        string file = Path.Combine(folder, SqliteDatabase.FileName), copy = Path.Combine(folder, "copy.db"), left = Path.Combine(folder, "left");
        using (Database database = Database.Open(folder))
        {
            Add(database, 10);
            database.CopyTo(copy);
            Add(database, 200);
            File.Copy(file + "-wal", left);
        }
        File.Copy(copy, file, overwrite: true);
        File.Move(left, file + "-wal");
        using Database restored = Database.Open(folder);
        Assert.Equal(10, restored.Read(static work => work.Number($"SELECT COUNT(*) FROM players")));
        Assert.Equal("ok", restored.Read(static work => work.First($"PRAGMA integrity_check", static row => row.GetString(0))));

        static void Add(Database database, int players)
        {
            for (int i = 0; i < players; i++)
                new Players(database).Add();
        }
    }

    [Fact]
    public void Half_a_copy_does_not_pass_for_a_backup()
    {
        using (Database database = Database.Open(folder))
            for (int i = 0; i < 50; i++)
                new Players(database).KeepSession(new Players(database).Add().Id, new byte[20_000], 1, 1);
        using (FileStream file = File.OpenWrite(Path.Combine(folder, SqliteDatabase.FileName)))
        {
            file.Position = file.Length / 2;
            file.Write([.. Enumerable.Repeat((byte)0xff, (int)file.Length / 2)]);
        }
        Assert.ThrowsAny<DbException>(() => Ask("--backup", Path.Combine(folder, "copy.db")));
        Assert.Single(Directory.GetFiles(folder));
    }

    [Fact]
    public void Master_data_may_have_comments_and_invalid_JSON_is_named()
    {
        string file = Path.Combine(folder, "GameInfo.json");
        Directory.CreateDirectory(Path.Combine(folder, "assets"));
        File.WriteAllText(Path.Combine(folder, "assets", "Autumn.zip"), "");
        File.WriteAllText(file, "// Prices of the autumn\n{\"entityGroups\": [],}", System.Text.Encoding.UTF8);
        using (Start("--gameinfo", file))
            File.WriteAllText(file, "{");
        Assert.Contains(file, Assert.Throws<ArgumentException>(() => Start("--gameinfo", file)).Message);
        using WebApplication next = Start();
    }

    /// <summary>The operator has copied them as another user. That the server may read them later does not change their date.</summary>
    [Fact]
    public void New_master_data_count_as_soon_as_the_server_may_read_them()
    {
        string file = Path.Combine(folder, "GameInfo.json");
        File.WriteAllText(file, "{}");
        var data = new MasterData(file, new(folder, NullLogger.Instance), NullLogger.Instance);
        string old = data.Version;
        DateTime date = DateTime.UtcNow.AddMinutes(-1);
        File.Delete(file);
        // Nobody can read a folder like a file.
        Directory.CreateDirectory(file);
        Directory.SetLastWriteTimeUtc(file, date);
        Assert.Equal(old, data.Version);

        Directory.Delete(file);
        File.WriteAllText(file, "{\"new\": 1}");
        File.SetLastWriteTimeUtc(file, date);
        Assert.NotEqual(old, data.Version);
    }

    [Fact]
    public void New_content_that_is_still_being_copied_keeps_nobody_out()
    {
        string archive = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "assets")).FullName, "Autumn.zip");
        var archives = new ContentArchives(Path.GetDirectoryName(archive)!, NullLogger.Instance);
        File.WriteAllText(archive, "half of it");
        File.SetLastWriteTimeUtc(archive, DateTime.UtcNow.AddSeconds(9));
        Assert.Empty(archives.Version);
        File.SetLastWriteTimeUtc(archive, DateTime.UtcNow.AddMinutes(-1));
        using (new FileStream(archive, FileMode.Open, FileAccess.Write, FileShare.None))
            Assert.Empty(archives.Version);
        Assert.NotEmpty(archives.Version);
    }

    [Fact]
    public void A_message_cannot_fake_another_one()
    {
        string shown = SupportMessages.Show("From: Fox\n\nGood day\r\nFrom: Owl\rPlayer: 0123\u001b[2J\n");
        Assert.Equal(["From: Fox", "", "Good day", "From: Owl Player: 0123 [2J"], shown.Split('\n').Select(static line => line.Trim()));
        Assert.Single(shown.Split('\n'), static line => !line.StartsWith("    ", StringComparison.Ordinal));
    }

    [Fact]
    public void A_second_server_on_the_same_folder_does_not_begin()
    {
        using (Start())
            Assert.Contains("another server", Assert.Throws<IOException>(() => Start()).Message);
        using WebApplication next = Start();
    }

    [Fact]
    public void Players_are_found_forgotten_and_brought_back_from_a_copy_while_the_server_runs()
    {
        string copy = Path.Combine(folder, "copy", SqliteDatabase.FileName), id;
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        using (WebApplication server = Start())
        {
            var players = server.Services.GetRequiredService<Players>();
            id = players.Add().Id;
            players.KeepSession(id, [1, 2, 3], 1, 1, static player => player.Name = "Öld Fox");
            string publicId = Secret.PublicOf(id);
            Assert.Contains($"{publicId}  Guest", Ask("--player", "Öld fox"));
            Ask("--backup", copy);
            Assert.Contains("Öld Fox is forgotten", Ask("--remove", publicId));
            Assert.Null(players.Find(id));
            Assert.Contains("nobody", Ask("--player", "Öld fox"));
        }
        using Database restored = Database.Open(Path.GetDirectoryName(copy)!);
        Assert.Equal([1, 2, 3], new Players(restored).ReadSession(id));
        // A stolen copy contains no ids.
        Assert.DoesNotContain(id, File.ReadAllText(copy));
    }

    [Fact]
    public void A_rank_is_right_however_many_share_it()
    {
        using Database database = Database.Open(folder);
        var players = new Players(database);
        var random = new Random(7);
        int[] points = [.. Enumerable.Range(0, 200).Select(_ => random.Next(30))];
        database.Write(work =>
        {
            foreach (int honor in points)
            {
                string id = Secret.New();
                new Velbrand.Server.Player { Id = id, PublicId = Secret.PublicOf(id), GuestName = "", WeeklyHonorPoints = honor, RankingScore = honor / 10,
                    HighestLevel = honor % 10, Week = honor == 7 ? "2020-W01" : Week.Current }.Add(work);
            }
        });
        var standings = new Standings(database);
        for (int honor = 0; honor <= 31; honor++)
            Assert.Equal(1 + points.Count(other => other > honor && other != 7), standings.RankInWeek(honor));
        for (int honor = 10; honor < 30; honor++)
            Assert.Equal(1 + points.Count(other => other > honor), standings.RankByScore(honor / 10, honor % 10));
        // What has changed is seen soon.
        players.Change(players.Add().Id, static player => (player.WeeklyHonorPoints, player.Week) = (99, Week.Current));
        Assert.True(SpinWait.SpinUntil(() => standings.RankInWeek(98) == 2, TimeSpan.FromSeconds(20)));
    }

    private string Ask(params string[] question)
    {
        var answer = new StringWriter();
        Assert.True(Operator.Answer(new ServerOptions([.. question, "--data", folder]), answer));
        return answer.ToString();
    }

    private WebApplication Start(params string[] options) =>
        GameServer.Create(["--data", folder, "--Logging:LogLevel:Default", "None", "--urls", "http://127.0.0.1:0", .. options]);
}
