using System.Data.Common;
using System.Runtime.CompilerServices;
using Velbrand.Server;

namespace Velbrand.Tests;

[Trait("Keeps", "Players")]
public sealed class PlayersTests : IDisposable
{
    private const string Device = "0123456789abcdef0123456789abcdef";

    private readonly string folder = Directory.CreateTempSubdirectory("velbrand-players").FullName;

    private readonly TestDatabase place = new();
    private readonly Database database;

    public PlayersTests() => database = place.Open(folder);

    private Players Players => new(database);

    public void Dispose()
    {
        database.Dispose();
        place.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>PostgreSQL makes changes side by side; two players who raid each other renumber the same battle.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_change_that_has_waited_for_another_one_finds_what_that_has_left(bool isThereBefore)
    {
        if (isThereBefore)
            database.Write(Add);
        using var isUnderWay = new ManualResetEventSlim();
        Task first = Task.Run(() => database.Write(work =>
        {
            work.Run($"DELETE FROM deleted");
            Add(work);
            isUnderWay.Set();
            Thread.Sleep(200);
        }));
        isUnderWay.Wait();
        bool isFound = database.Write(work =>
        {
            bool isThere = work.Lock($"SELECT secret FROM deleted", static row => row.GetString(0)) is not null;
            if (!isThere && !isThereBefore)
                Add(work);
            return isThere;
        });
        await first;
        Assert.True(isFound);

        static void Add(Work work) => work.Run($"INSERT INTO deleted VALUES ({Device})");
    }

    [Fact]
    public void Of_two_uploads_under_way_the_newer_one_stays_and_earlier_sessions_are_kept()
    {
        string id = Players.Add().Id;
        Players players = Players;
        Parallel.For(1, 41, save => players.KeepSession(id, Session(save), launch: 3, save));

        Assert.Equal(Session(40), players.ReadSession(id));
        Assert.Equal(40, players.Find(id)!.SessionSaveCount);
        players.KeepSession(id, Session(1), launch: 4, save: 1, player => player.Level = 2);
        Assert.Equal((2, 4), (players.Find(id)!.Level, players.Find(id)!.SessionCount));
        Assert.Contains(Earlier(id), session => session.SequenceEqual(Session(40)));
    }

    [Fact]
    public async Task A_server_that_goes_dark_in_the_middle_of_a_change_holds_up_no_other_one()
    {
        // A server with a folder has no others.
        if (place.Address is null)
            return;
        string id = Players.Add().Id;
        using ManualResetEventSlim begun = new(), isBack = new();
        Task dark = Task.Run(() => database.Write(work =>
        {
            work.Run($"UPDATE players SET intel = 1");
            begun.Set();
            isBack.Wait();
        }));
        begun.Wait();
        using (Database other = place.Open(folder))
            new Players(other).Change(id, static player => player.Intel = 2);
        isBack.Set();
        await Assert.ThrowsAnyAsync<DbException>(() => dark);
        Assert.Equal(2, Players.Find(id)!.Intel);
    }

    [Fact]
    public async Task A_stranger_who_names_a_player_in_events_does_not_keep_him_from_saving()
    {
        // In a folder, all changes wait for each other.
        if (place.Address is null)
            return;
        string id = Players.Add().Id;
        using ManualResetEventSlim begun = new(), hasSaved = new();
        Task stranger = Task.Run(() => database.Write(work =>
        {
            work.Run($"INSERT INTO events VALUES ('', {Secret.PublicOf(id)}, '')");
            begun.Set();
            hasSaved.Wait();
        }));
        begun.Wait();
        Assert.Equal(Arrival.Stored, Players.KeepSession(id, Session(1), launch: 1, save: 1));
        hasSaved.Set();
        // Had the player waited for it, the database would have ended this change.
        await stranger;
    }

    [Fact]
    public void A_database_that_lacks_the_letters_of_many_names_is_refused_before_players_come()
    {
        // A folder has all letters.
        if (place.Address is null)
            return;
        database.Read(static work => work.Run($"CREATE DATABASE few_letters ENCODING 'LATIN1' LOCALE 'C' TEMPLATE template0"));
        try
        {
            Assert.Contains("LATIN1", Assert.Throws<IOException>(() => Database.Open(folder, place.Address + ";Database=few_letters")).Message);
        }
        finally
        {
            database.Read(static work => work.Run($"DROP DATABASE few_letters WITH (FORCE)"));
        }
    }

    [Fact]
    public void Behind_a_connection_pooler_no_request_runs_the_statement_of_another()
    {
        // A folder has no pooler.
        if (place.Address is null)
            return;
        using Database pooled = Database.Open(folder, place.Address + ";Maximum Pool Size=1");
        for (int request = 0; request < 20; request++)
            Assert.Equal(0, pooled.Read(static work => work.Number($"SELECT COUNT(*) FROM pg_prepared_statements")));
    }

    [Fact]
    public void A_machine_brings_its_player_back_until_he_is_deleted()
    {
        Velbrand.Server.Player first = Players.Add(Device);
        Assert.Equal(first.Id, Players.Add(Device).Id);
        Assert.Equal(first.Id, Players.FindByDevice(Device)!.Id);

        Players.Remove(first);
        Assert.Null(Players.FindByDevice(Device));
        Assert.NotEqual(first.Id, Players.Add(Device).Id);
    }

    [Fact]
    public void A_name_belongs_to_the_first_player_who_took_it_and_is_deleted_with_him()
    {
        const string Name = "ffffffffffffffffffffffffffffffff";
        Players players = Players;
        Velbrand.Server.Player first = players.Add(), second = players.Add();
        Assert.True(players.Name(first, Name));
        Assert.False(players.Name(second, Name));
        players.KeepSession(Name, Session(5), launch: 1, save: 1);
        Assert.Equal((first.Id, first.Id), (Players.Find(Name)!.Id, players.Find(first.Id)!.Id));
        Assert.Equal(Session(5), players.ReadSession(first.Id));

        players.Remove(players.Find(Name)!);
        Assert.Null(players.Find(Name));
        Assert.True(players.Name(second, Name));
    }

    [Fact]
    public void What_another_computer_has_won_is_replaced_only_by_what_goes_on_from_it()
    {
        string id = Players.Add().Id, begun = Name(1), home = Name(2), office = Name(3), both = Name(4);
        Assert.Equal(Arrival.Stored, Keep(10, begun));
        Assert.Equal(Arrival.Stored, Keep(2000, begun, office));
        // An older launch or a newer one: the numbers of two computers say nothing.
        Assert.Equal(Arrival.Overtaken, Keep(30, begun, home));
        Assert.Equal(Session(2000), Players.ReadSession(id));
        Assert.Contains(Earlier(id), file => file.SequenceEqual(Session(30)));

        // An upload without new progress is answered as overtaken, and not kept.
        Assert.Equal(Arrival.Overtaken, Keep(10, begun));
        Assert.Equal((true, false), (Players.HadState(Players.Find(id)!, begun), Players.HadState(Players.Find(id)!, home)));
        Assert.Equal(2, Earlier(id).Count);

        // The player has decided for the one at home.
        Assert.Equal(Arrival.Stored, Keep(40, begun, home, office, both));
        Assert.Contains(Earlier(id), file => file.SequenceEqual(Session(2000)));
        Assert.True(Players.HadState(Players.Find(id)!, home));

        Arrival Keep(int intel, params string[] states) => Players.KeepSession(id, Session(intel), launch: 50 - intel, save: 1, null, states);

        static string Name(int number) => number.ToString("x32");
    }

    [Fact]
    public void Of_a_deleted_player_only_a_hash_is_left()
    {
        Players players = Players;
        Velbrand.Server.Player player = players.Add(Device);
        Assert.True(players.Name(player, new('f', 32)));
        players.KeepSession(player.Id, Session(5), launch: 1, save: 1);
        Assert.False(players.IsDeleted(player.Id));
        players.Remove(player);
        Assert.True(Players.IsDeleted(player.Id));
        Assert.All(["players", "keys", "sessions", "states"], table => Assert.Equal(0, Count(table)));
    }

    [Fact]
    public void A_machine_that_asks_many_times_at_once_is_noted_once()
    {
        Players players = Players;
        Velbrand.Server.Player[] household = [.. Enumerable.Range(0, 4).Select(_ => players.Add())];
        players.NoteDevice(household[0], Device);
        Parallel.For(0, 40, i =>
        {
            players.NoteDevice(household[i % 4], Device);
            Assert.Contains(players.FindByDevice(Device)!.Id, household.Select(static player => player.Id));
        });
    }

    [Fact]
    public void Equal_questions_at_once_make_one_player_and_give_him_one_name()
    {
        Players players = Players;
        players.Add(Device);
        string name = new('1', 32), another = new('2', 32);
        var found = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.For(0, 20, _ =>
        {
            Velbrand.Server.Player player = players.Add(Device, name);
            found.Add(player.Id);
            Assert.True(players.Name(player, another));
        });
        Assert.Single(found.Distinct());
        Assert.Equal(2, Count("players"));
    }

    [Fact]
    public void A_session_can_be_read_while_an_upload_replaces_it()
    {
        Players players = Players;
        string id = players.Add().Id, state = new('1', 32);
        players.KeepSession(id, Session(1), 1, 1, null, state);
        Parallel.For(0, 400, i =>
        {
            if (i % 2 == 0)
                players.KeepSession(id, Session(i), 1, 1, null, state);
            else
                Assert.NotNull(players.ReadSession(id));
        });
    }

    [Fact]
    public void A_player_can_have_only_so_many_machines_and_names()
    {
        Players players = Players;
        Velbrand.Server.Player player = players.Add(Device);
        for (int i = 0; i < 100; i++)
        {
            players.NoteDevice(player, i.ToString("x32"));
            players.Name(player, i.ToString("x32"));
        }
        Assert.Equal(100, Count("keys"));
        Assert.Equal(player.Id, players.FindByDevice(Device)!.Id);
    }

    [Theory]
    [InlineData("../../etc")]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("0123456789abcdef0123456789abcdeF")]
    public void Only_ids_of_its_own_form_open_anything(string? id)
    {
        Assert.Null(Players.Find(id));
        Assert.Null(Players.FindByDevice(id));
        Assert.NotNull(Players.Add(id));
        Assert.Equal(0, Count("keys"));
    }

    private List<byte[]> Earlier(string id) => database.Read(work => work.Rows($"""
        SELECT archive FROM sessions JOIN players USING (player) WHERE player = {Players.Find(id)!.PublicId} AND number <> session
        """, static row => row.GetFieldValue<byte[]>(0)));

    private long Count(string table) => database.Read(work => work.Number(FormattableStringFactory.Create($"SELECT COUNT(*) FROM {table}")));

    private static byte[] Session(int number) => TestServer.Zip(("GameSession.json", $$"""{"intel":{{number}}}"""));
}
