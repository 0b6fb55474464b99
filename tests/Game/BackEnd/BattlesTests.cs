using System.Text.Json.Nodes;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>A raid as the server sees it: one player comes into another one's house and takes something along.</summary>
[Trait("Keeps", "Players")]
[Collection(ServerTests.Name)]
public sealed class BattlesTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly string attacker, defender;

    public BattlesTests()
    {
        attacker = Add(0);
        defender = Add(500);
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_raid_takes_intel_and_honour_from_the_defender_and_nothing_else()
    {
        string ticket = FindOpponent();
        // The defender has played on since.
        Keep(defender, new() { ["intel"] = 800, ["level"] = 7, ["honorPoints"] = 30 }, 2);
        string battle = Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket))!["battleId"]!.GetValue<string>();
        var left = new JsonObject { ["intel"] = 650, ["level"] = 1, ["honorPoints"] = -5000 };
        Assert.True(Send(ticket, left));
        Assert.False(Send(ticket, left));
        Ask("battle/endPvPBattle", ("username", attacker), ("status", "1"), ("battleId", battle), ("intel", "150"), ("damageStatus", "2"), ("honorPoints", "9"));

        JsonObject session = ReadSession(defender);
        Assert.Equal((720, 7, 0), ((int)session["intel"]!, (int)session["level"]!, (int)session["honorPoints"]!));
        Assert.Equal(1, server.Players.Find(defender)!.ManuallyModified);
        JsonNode report = Ask("battle/battle-info", ("username", defender), ("limit", "10"), ("fromTS", "0"))!["list"]![0]!;
        Assert.Equal((battle, 1, 80, 30), ((string)report["challengeId"]!, (int)report["status"]!, (int)report["intel"]!, (int)report["honorPoints"]!));
        Assert.Single(Ask("battle/attackedList", ("username", attacker))!["list"]!.AsArray());

        // He pays to come again. Behind the shield there is nothing to take, and what he took before stays in the log.
        Assert.NotNull(Ask("battle/revenge", ("username", ticket), ("battleId", battle)));
        Assert.True(Send(ticket, new() { ["intel"] = 0 }));
        Assert.Equal([0, 80], Ask("battle/battle-info", ("username", defender))!["list"]!.AsArray().Select(static raid => (int)raid!["intel"]!).Order());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Two_players_who_are_in_each_others_house_both_end_their_raid(bool isAvengedFirst)
    {
        string ticket = FindOpponent(), battle = (string)Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket))!["battleId"]!;
        Assert.True(Send(ticket, new() { ["intel"] = 450 }));
        string back = (string)Ask("battle/battle-info", ("username", defender))!["list"]![0]!["username"]!;
        // One takes revenge, the other has paid to come again. Both games know the first battle's number only.
        string[] raids = isAvengedFirst ? [back, ticket] : [ticket, back];
        foreach (string raid in raids)
            Assert.NotNull(Ask("battle/revenge", ("username", raid), ("battleId", battle)));
        foreach (string raid in raids)
            Assert.True(Send(raid, new() { ["honorPoints"] = 20 }));
        Assert.Equal([2, 1], new[] { defender, attacker }.Select(static player => Ask("battle/battle-info", ("username", player))!["list"]!.AsArray().Count));
    }

    [Fact]
    public void Whoever_was_raided_may_think_about_his_revenge_for_hours()
    {
        const int Hours = 7200;
        string ticket = FindOpponent(), battle = (string)Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket))!["battleId"]!;
        Assert.True(Send(ticket, new() { ["intel"] = 450 }));
        string back = (string)Ask("battle/battle-info", ("username", defender))!["list"]![0]!["username"]!;
        // Meanwhile he looks for others, and finds the same one.
        Ask("battle/validBaseUsers", ("username", defender));
        server.Database.Write(static work => work.Run($"UPDATE offers SET until = until - {Hours}"));
        Assert.NotNull(Ask("battle/revenge", ("username", back), ("battleId", battle)));
    }

    [Fact]
    public void A_raider_who_comes_to_others_again_keeps_nobody_from_his_revenge()
    {
        string ticket = FindOpponent(), battle = (string)Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket))!["battleId"]!;
        Assert.True(Send(ticket, new() { ["intel"] = 450 }));
        string back = (string)Ask("battle/battle-info", ("username", defender))!["list"]![0]!["username"]!;
        Add(500);
        string other = FindOpponent();
        Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", other));
        // He gives the number of the first raid.
        Ask("battle/revenge", ("username", other), ("battleId", battle));
        Assert.NotNull(Ask("battle/revenge", ("username", back), ("battleId", battle)));
        Assert.True(Send(back, new() { ["intel"] = 0 }));
    }

    [Fact]
    public void A_raider_cannot_put_a_text_of_his_into_the_opponents_session()
    {
        string ticket = FindOpponent(), text = new('x', 60_000);
        Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
        Assert.NotNull(Ask("battle/revenge", ("username", ticket), ("battleId", text)));
        Assert.True(Send(ticket, new() { ["intel"] = 450 }));
        Assert.True(Secret.IsOne((string)Ask("battle/battle-info", ("username", defender))!["list"]![0]!["challengeId"]!));
    }

    [Theory]
    [InlineData(0, 5000, 35)]
    [InlineData(50, 4950, 15)]
    public void What_the_defender_wins_during_a_raid_is_his(int taken, int left, int honor)
    {
        JsonObject House(int intel, int honor, int defended) => new() { ["intel"] = intel, ["honorPoints"] = honor, ["defenseWon"] = defended, ["raids"] = 0 };
        Keep(defender, House(500, 30, 0), 2);
        string ticket = FindOpponent();
        Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
        Keep(defender, House(5000, 30, 0), 3);
        Assert.True(Send(ticket, taken == 0 ? House(500, 35, 1) : House(500 - taken, 15, 0)));
        JsonObject session = ReadSession(defender);
        Assert.Equal((left, honor), ((int)session["intel"]!, (int)session["honorPoints"]!));
    }

    [Fact]
    public void A_bought_shield_keeps_raiders_out_while_he_stays_in_the_store()
    {
        using var home = new Computer();
        home.Begin();
        home.Do(static game => game.Player.badges = 50);
        foreach (string button in (string[])["plates/badges", "tabs/shield", "buyButton"])
            home.Press(button);
        home.Do(static game => game.Until(static () => !WebRequest.IsAnyUnderWay));
        Assert.InRange(server.Players.Find(home.Ask(static game => game.Player.userInfo!.owUDID))!.ShieldEnd, DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds(), long.MaxValue);
    }

    [Fact]
    public void What_a_raid_took_is_taken_once_from_whatever_he_sends_later()
    {
        string[] states = [server.Players.Find(defender)!.State, new('2', 32), new('3', 32)];
        var session = new JsonObject { ["intel"] = 500, ["honorPoints"] = 30, ["defenseWon"] = 0, ["shieldEndTime"] = 0, ["raids"] = 0, ["raidIntel"] = 0 };
        Keep(defender, session, 2, states[..1]);
        string ticket = FindOpponent();
        Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
        Assert.True(Send(ticket, new() { ["intel"] = 400, ["honorPoints"] = 20, ["defenseWon"] = 0, ["shieldEndTime"] = long.MaxValue }));
        Assert.Equal((450, 1, 0), ((int)ReadSession(defender)["intel"]!, (int)ReadSession(defender)["raids"]!, server.Players.Find(defender)!.ManuallyModified));
        // A search does not find the defender behind his shield.
        Assert.Empty(Ask("battle/validBaseUsers", ("username", attacker))!["users"]!.AsArray());

        // The defender has won 5000 before his game knows about the raid.
        session["intel"] = 5500;
        Keep(defender, session, 3, states[..2]);
        JsonObject settled = ReadSession(defender);
        Assert.Equal((5450, 20, -50), ((int)settled["intel"]!, (int)settled["honorPoints"]!, (int)settled["raidIntel"]!));
        Assert.Equal(states[1], (string)Assert.Single(settled["states"]!.AsArray())!);

        // Now he has, and it costs him nothing more.
        settled["intel"] = 5451;
        Keep(defender, settled, 4, states);
        Assert.Equal(5451, (int)ReadSession(defender)["intel"]!);
        JsonNode told = Ask("game-info/latest-version", ("username", defender))!["raids"]!;
        Assert.Equal((1, -50, -10), ((int)told["raids"]!, (int)told["raidIntel"]!, (int)told["raidHonor"]!));
    }

    [Fact]
    public void Only_a_ticket_from_the_server_opens_another_players_base()
    {
        string ticket = FindOpponent();
        // Another one's ticket, a public name and a raid that has not begun open nothing.
        string battle = Ask("battle/startPvPBattle", ("username", defender), ("neighbour", ticket))!["battleId"]!.GetValue<string>();
        Assert.Null(Ask("battle/endPvPBattle", ("username", attacker), ("battleId", battle)));
        Assert.False(Send(server.Players.Find(defender)!.PublicId, new() { ["intel"] = 0 }));
        Assert.False(Send(FindOpponent(), new() { ["intel"] = 0 }));
        Assert.Equal(500, (int)ReadSession(defender)["intel"]!);

        server.Players.Change(defender, player => player.ShieldEnd = long.MaxValue);
        Assert.Empty(Ask("battle/validBaseUsers", ("username", attacker))!["users"]!.AsArray());
    }

    [Fact]
    public void Whoever_raids_a_player_often_can_do_so_from_two_computers_at_once()
    {
        const int Before = 8;
        for (int raid = 1; raid <= Before; raid++)
        {
            Assert.True(Send(Begin(), new() { ["intel"] = 0 }));
            // The defender plays again, and his shield ends.
            Keep(defender, new() { ["intel"] = 500, ["honorPoints"] = 30 }, 1 + raid);
            server.Players.Change(defender, static player => player.ShieldEnd = 0);
        }
        foreach (string ticket in new[] { Begin(), Begin() })
            Assert.True(Send(ticket, new() { ["intel"] = 0 }));
        Assert.Equal(450, (int)ReadSession(defender)["intel"]!);
        Assert.InRange(server.Database.Read(static work => work.Number($"SELECT COUNT(*) FROM raids")), 1, Before);

        string Begin()
        {
            string ticket = FindOpponent();
            Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
            return ticket;
        }
    }

    [Fact]
    public void Whoever_was_robbed_reads_of_it_however_many_came_after()
    {
        const int Again = 5, Others = 10;
        string ticket = FindOpponent(), battle = (string)Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket))!["battleId"]!;
        Assert.True(Send(ticket, new() { ["intel"] = 450 }));
        for (int i = 0; i < Again; i++)
        {
            Assert.NotNull(Ask("battle/revenge", ("username", ticket), ("battleId", battle)));
            Assert.True(Send(ticket, new() { ["intel"] = 0 }));
        }
        string house = server.Players.Find(defender)!.GuestName;
        for (int i = 0; i < Others; i++)
        {
            server.Players.Change(defender, static player => player.ShieldEnd = 0);
            string other = Add(0);
            string his = (string)Ask("battle/validBaseUsers", ("username", other), ("trophies", "30"))!["users"]!.AsArray().Single(user => (string)user!["name"]! == house)!["username"]!;
            Assert.NotNull(Ask("battle/startPvPBattle", ("username", other), ("neighbour", his)));
            Assert.True(Send(his, new() { ["intel"] = 0, ["defenseWon"] = i % 2 }));
        }
        // The robber himself has been in many other houses since.
        (string robber, string another) = (Secret.PublicOf(attacker), Secret.PublicOf(Add(0)));
        long later = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 1;
        for (int i = 0; i < 200; i++)
            server.Database.Write(work => work.Run($"INSERT INTO raids VALUES ({Secret.New()}, {Secret.New()}, {robber}, {another}, {later}, {"{}"}, 1, 0, 0)"));
        Assert.NotNull(Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", (string)Ask("battle/validBaseUsers", ("username", attacker))!["users"]![0]!["username"]!)));
        JsonArray told = Ask("battle/battle-info", ("username", defender), ("limit", "10"), ("fromTS", "0"))!["list"]!.AsArray();
        Assert.Contains(told, static raid => (int)raid!["intel"]! == 50);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void Raiders_come_to_everybody_in_turn_and_not_to_the_same_few_every_hour(int honor)
    {
        // More than one search finds. On the second round all of them are still away, and nothing is left to take.
        const int Houses = 12, Rounds = 2, Hours = 7200;
        for (int house = 1; house < Houses; house++)
            Add(900);
        server.Database.Write(static work => work.Run($"UPDATE players SET honor = 30"));
        for (int raid = 0; raid < Rounds * Houses; raid++)
        {
            string ticket = (string)Ask("battle/validBaseUsers", ("username", attacker), ("trophies", $"{honor}"))!["users"]![0]!["username"]!;
            Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
            Assert.True(Send(ticket, new() { ["intel"] = 0 }));
            server.Database.Write(static work => work.Run($"UPDATE players SET shield_end = shield_end - {Hours} WHERE shield_end > 0"));
        }
        Assert.Equal(Enumerable.Repeat<long>(Rounds, Houses), server.Database.Read(static work =>
            work.Rows($"SELECT COUNT(*) FROM raids GROUP BY defender", static row => row.GetInt64(0))));
    }

    [Fact]
    public void A_raid_that_the_database_refused_can_be_sent_again()
    {
        string ticket = FindOpponent();
        Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
        server.Database.Write(static work => work.Run($"ALTER TABLE sessions RENAME TO hidden"));
        Assert.False(Send(ticket, new() { ["intel"] = 460 }));
        Assert.Contains(server.Log, static line => line.Contains("sessions") && !line.Contains('\n'));
        Assert.DoesNotContain(server.Log, line => line.Contains(defender));

        server.Database.Write(static work => work.Run($"ALTER TABLE hidden RENAME TO sessions"));
        Assert.True(Send(ticket, new() { ["intel"] = 460 }));
        Assert.Equal(460, (int)ReadSession(defender)["intel"]!);
    }

    [Fact]
    public void A_raid_that_changes_nothing_leaves_the_defenders_game_alone()
    {
        string ticket = FindOpponent();
        Ask("battle/startPvPBattle", ("username", attacker), ("neighbour", ticket));
        Assert.True(SendText(ticket, "no session"));
        Assert.Equal(0, server.Players.Find(defender)!.ManuallyModified);
    }

    [Fact]
    public void A_damaged_record_keeps_nobody_else_from_being_served()
    {
        string damaged = Add(700);
        string id = Secret.PublicOf(damaged);
        server.Database.Write(work => work.Run($"UPDATE players SET raids = 'no JSON', score = 900 WHERE player = {id}"));
        Assert.Null(Ask("game-info/latest-version", ("username", damaged)));
        Assert.Contains(server.Log, line => line.Contains(id));

        Assert.True((bool)Ask("game-info/latest-version", ("username", attacker))!["isLogin"]!);
        Assert.Equal(2, Ask("battle/validBaseUsers", ("username", attacker))!["users"]!.AsArray().Count);
        Assert.Single(Ask("users/premiumLB", ("username", attacker))!["premiumUsers"]!.AsArray());
    }

    private string Add(int intel)
    {
        string id = server.Players.Add().Id;
        Keep(id, new() { ["intel"] = intel, ["level"] = 6, ["honorPoints"] = 30 }, 1);
        return id;
    }

    private void Keep(string id, JsonObject session, int save, params string[] states) =>
        server.Players.KeepSession(id, TestServer.Zip(("GameSession.json", session.ToJsonString()), ("BaseSession1.json", "{}")), 1, save, null, states);

    private string FindOpponent()
    {
        JsonNode candidate = Assert.Single(Ask("battle/validBaseUsers", ("username", attacker), ("limit", "10"), ("trophies", "0"))!["users"]!.AsArray())!;
        string ticket = (string)candidate["username"]!;
        Assert.NotEqual(defender, ticket);
        return ticket;
    }

    private JsonObject ReadSession(string id)
    {
        using var zip = new System.IO.Compression.ZipArchive(new MemoryStream(server.Players.ReadSession(id)!));
        using Stream text = zip.GetEntry("GameSession.json")!.Open();
        return JsonNode.Parse(text)!.AsObject();
    }

    private static bool Send(string name, JsonObject session) => SendText(name, session.ToJsonString());

    private static bool SendText(string name, string session) => Wait(WebRequest.PostFile(
        WebRequest.Address($"{GameConstants.URL_PREFIX}/users/add-static-session.json", ("username", name), ("manuallyModified", "1")), "staticFile",
        "GameSession.zip", TestServer.Zip(("GameSession.json", session)))).Error.Length == 0;

    private static JsonNode? Ask(string page, params (string, string)[] query) =>
        Wait(WebRequest.Get(WebRequest.Address($"{GameConstants.URL_PREFIX}/{page}.json", query))) is { Error: "" } reply ? JsonNode.Parse(reply.Text) : null;

    private static WebRequest Wait(WebRequest request)
    {
        TestServer.Await();
        return request;
    }
}
