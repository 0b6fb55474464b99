/*
 * Sends requests straight to a running TestServer, without the game, and checks that raids,
 * guessed names, odd archives and floods of requests take no more from players and server than
 * they may. A typical raid test logs in accounts, uploads a house under the owner's id, lets a
 * raider begin a raid, and uploads the outcome under the ticket he was given; ReadHouse then looks
 * at what the server has stored. Tests that need other limits call Restart first. With --proxy
 * among the options, MoveTo and Ask can name the address that a request seems to come from.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>Requests to the server need not come from the game.</summary>
[Trait("Keeps", "Players")]
[Collection(ServerTests.Name)]
public sealed class StrangerTests : IDisposable
{
    /// <summary>Sends for many players, so it keeps no cookies.</summary>
    private readonly HttpClient client = new(new SocketsHttpHandler { UseCookies = false });

    private TestServer server = new();

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
    }

    [Fact]
    public async Task Raiding_everybody_at_once_takes_from_each_player_what_one_raid_takes()
    {
        string[] victims = [await Login(), await Login(), await Login()];
        foreach (string victim in victims)
            Assert.Equal(HttpStatusCode.OK, await Upload(victim, House(9000, 400), "&honorPoints=400"));
        // Both have found the same houses before anybody was in one.
        string first = await Login(), second = await Login();
        // Both raiders begin before either uploads, so each victim has two raids open at once: 2
        // raiders in 3 houses make the 6 tickets.
        string[] tickets = [.. await Begin(first), .. await Begin(second)];
        Assert.Equal(6, tickets.Length);
        // Each ticket is sent twice, which makes 12 uploads.
        foreach (string ticket in tickets.Concat(tickets))
            await Upload(ticket, House(0, 0));

        // A tenth of 9000 would be 900, yet only 100 is gone: the loss has a ceiling, while a
        // house of 500 loses its full tenth of 50. Honour falls by 30, from 400 to 370. Neither
        // the second raider nor a repeated ticket adds to that.
        Assert.All(victims, victim => Assert.Equal((8900, 370), ReadHouse(victim)));
        Assert.Empty(await Begin(first));
    }

    [Fact]
    public async Task Who_comes_back_every_hour_robs_a_player_once_until_that_one_has_played_again()
    {
        string victim = await Login();
        await Upload(victim, House(900, 90));
        (int, int)[] left = [await Rob(), await Rob(), await Rob()];
        // The first raid takes a tenth of 900, which leaves 810, and 30 of the 90 honour. The next
        // two meet the same save and change nothing.
        Assert.Equal([(810, 60), (810, 60), (810, 60)], left);
        await Upload(victim, House(810, 60), "", 2);
        // The new save, with a count of 2, can be robbed again: 810 less 81 is 729, and 60 less 30
        // is 30.
        Assert.Equal((729, 30), await Rob());

        async Task<(int, int)> Rob()
        {
            // Clears the shield instead of waiting for it to run out. A new account raids each
            // time, and Assert.Single also proves that the victim is offered again.
            server.Players.Change(victim, static player => player.ShieldEnd = 0);
            await Upload(Assert.Single(await Begin(await Login())), House(0, 0));
            return ReadHouse(victim);
        }
    }

    [Fact]
    public async Task A_raid_counts_when_it_may_be_over_and_not_sooner()
    {
        // The value is in seconds: below, a raid is refused at once and accepted after a wait of
        // three.
        Restart("--raid", "2");
        string victim = await Login();
        await Upload(victim, House(500, 25));
        // Many a raider is beaten at the door.
        JsonObject defended = House(500, 30);
        // A raid that the house has won may be reported before the time is up. It costs the victim
        // nothing, and his honour of 25 becomes the 30 that the raider sent.
        defended["defenseWon"] = 1;
        Assert.Equal(HttpStatusCode.OK, await Upload(Assert.Single(await Begin(await Login())), defended));
        string ticket = Assert.Single(await Begin(await Login()));
        Assert.Equal(HttpStatusCode.Forbidden, await Upload(ticket, House(0, 0)));
        Assert.Equal((500, 30), ReadHouse(victim));
        await Task.Delay(TimeSpan.FromSeconds(3));
        Assert.Equal(HttpStatusCode.OK, await Upload(ticket, House(0, 0)));
        Assert.Equal((450, 0), ReadHouse(victim));
    }

    [Fact]
    public async Task Raids_push_out_none_of_the_earlier_sessions()
    {
        string victim = await Login(), thief = await Login();
        for (int save = 1; save <= 5; save++)
            await Upload(victim, House(500 + save, 30), "", save);
        for (int raid = 0; raid < 3; raid++)
        {
            // Without a loss there is no shield.
            foreach (string ticket in await Begin(thief))
                Assert.Equal(HttpStatusCode.OK, await Upload(ticket, House(505, 30)));
        }
        // Five saves went in. The raids send back the newest house, 505 and 30, unchanged, and
        // must neither add a row nor push one out.
        Assert.Equal(5, server.Database.Read(static work => work.Number($"SELECT COUNT(*) FROM sessions")));
    }

    [Fact]
    public async Task Raids_fill_neither_the_disk_nor_another_players_log()
    {
        string victim = await Login(), thief = await Login();
        await Upload(victim, House(500, 30));
        for (int raid = 0; raid < 20; raid++)
            await Begin(thief);
        // These raids are begun but no house is ever sent back. Of the 20 rounds only 5 rows
        // remain.
        Assert.Equal(5, server.Database.Read(static work => work.Number($"SELECT COUNT(*) FROM raids")));
    }

    /// <param name="accounts">A class behind one address has more raiders than a family.</param>
    [Theory]
    [InlineData(2, 60)]
    [InlineData(30, 90)]
    public async Task One_address_cannot_rob_everybody_every_hour(int accounts, int raids)
    {
        Restart("--accounts", $"{accounts}");
        string victim = await Login(), thief = await Login();
        await Upload(victim, House(500, 30));
        var answers = new List<HttpStatusCode>();
        // The house goes back unchanged, so the victim gets no shield and the same thief finds him
        // again in each pass.
        for (int raid = 0; raid < raids + 5; raid++)
            answers.Add(await Upload(Assert.Single(await Begin(thief)), House(500, 30)));
        // Each minute allows one more.
        Assert.InRange(answers.Count(static answer => answer == HttpStatusCode.OK), raids, raids + 3);
        // Five more than the allowance are tried and at most three come back meanwhile, so the
        // last one must still be refused.
        Assert.Equal(HttpStatusCode.TooManyRequests, answers[^1]);
    }

    [Fact]
    public async Task A_player_is_told_only_of_raids_that_took_place()
    {
        string victim = await Login(), thief = await Login();
        await Upload(victim, House(500, 30));
        string ticket = Assert.Single(await Begin(thief));
        // Begin has started this raid already. Asking again yields the same battleId, as
        // Two_equal_requests_begin_one_raid checks.
        string raid = (string)JsonNode.Parse(await Text($"battle/startPvPBattle.json?username={thief}&neighbour={ticket}"))!["battleId"]!;
        // This is only the raider's word, with an intel that he names himself. It is accepted, but
        // the victim hears of the raid only after the house has been sent back under the ticket.
        Assert.Contains("success", await Text($"battle/endPvPBattle.json?username={thief}&battleId={raid}&status=1&intel=100"));
        Assert.DoesNotContain(raid, await Text($"battle/battle-info.json?username={victim}"));
        await Upload(ticket, House(450, 20));
        Assert.Contains(raid, await Text($"battle/battle-info.json?username={victim}"));
    }

    [Fact]
    public async Task Two_equal_requests_begin_one_raid()
    {
        string thief = await Login();
        await Upload(await Login(), House(500, 30));
        using HttpResponseMessage found = await Ask($"battle/validBaseUsers.json?username={thief}");
        // Takes the ticket without the help of Begin, which would have started the raid before the
        // eight requests compete for it.
        string ticket = (string)JsonNode.Parse(await found.Content.ReadAsStringAsync())!["users"]![0]!["username"]!;
        string[] begun = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Text($"battle/startPvPBattle.json?username={thief}&neighbour={ticket}")));
        Assert.Single(begun.Distinct());
    }

    [Fact]
    public async Task Whatever_a_player_does_while_he_is_deleted_is_no_fault_of_the_server()
    {
        // Each pass needs at least one new account from the same address, so the limit is moved
        // out of the way.
        Restart("--accounts", "1000");
        for (int time = 0; time < 20; time++)
        {
            string player = await Login();
            string machine = Guid.NewGuid().ToString("N");
            string[] pages = [$"users/delete.json?username={player}", $"support/send.json?username={player}&description=x",
                $"users/login.json?username={player}&facebookId={machine}", $"game-info/latest-version.json?username={player}&userudid={machine}"];
            // The four run at the same time, so the deletion can fall before, between or after the
            // steps of the others, and twenty passes try several such orders. Any answer will do
            // except status 500.
            foreach (HttpResponseMessage answer in await Task.WhenAll(pages.Select(page => Ask(page))))
            {
                using (answer)
                    Assert.NotEqual(HttpStatusCode.InternalServerError, answer.StatusCode);
            }
        }
    }

    [Fact]
    public async Task No_shield_lasts_for_ever()
    {
        string player = await Login();
        await Upload(player, House(500, 30), $"&shieldEndTime={long.MaxValue}");
        // The server has to cut long.MaxValue down to a moment between 7 and 31 days from now.
        Assert.InRange(server.Players.Find(player)!.ShieldEnd, DateTimeOffset.UtcNow.AddDays(7).ToUnixTimeSeconds(), DateTimeOffset.UtcNow.AddDays(31).ToUnixTimeSeconds());
    }

    [Fact]
    public async Task Names_and_codes_cannot_be_guessed()
    {
        Restart("--proxy", "127.0.0.1");
        string player = await Login(), name = Guid.NewGuid().ToString("N");
        MoveTo(1);
        Assert.Contains("success", await Text($"users/login.json?username={player}&facebookId={name}"));
        Assert.Contains(player, await Text($"game-info/latest-version.json?username={name}"));
        MoveTo(2);
        for (int i = 0; i < 110; i++)
            await Ask($"game-info/latest-version.json?username={Guid.NewGuid():N}");
        Assert.Empty(await Text($"game-info/latest-version.json?username={name}"));
        Assert.Empty(await Text($"users/login.json?username={player}&facebookId={name}"));
        // Whoever has a whole network of IPv6 addresses tries no more than others.
        for (int i = 0; i < 110; i++)
            await Ask($"game-info/latest-version.json?username={Guid.NewGuid():N}", $"2001:db8:1:{i:x}::1");
        // The 110 addresses before this one differ in their fourth group, yet together they have
        // used up the allowance of their network. This one has not asked before and is refused all
        // the same.
        Assert.Equal(HttpStatusCode.TooManyRequests, (await Ask($"game-info/latest-version.json?username={name}", "2001:db8:1:ffff::1")).StatusCode);
        // A ticket for a raid is never refused, and opens no other way to try names.
        await Upload(player, House(1, 0));
        string ticket = Assert.Single(await Begin(await Login()));
        Assert.DoesNotContain(player, await Text($"game-info/latest-version.json?username={ticket}&owUDID={name}"));
        // Whoever has an id is served there all the same.
        Assert.Contains(player, await Text($"game-info/latest-version.json?username={player}"));
        MoveTo(1);
        Assert.Contains(player, await Text($"game-info/latest-version.json?username={name}"));
    }

    [Fact]
    public async Task Whoever_shares_a_linked_players_address_neither_guesses_his_name_nor_locks_him_out()
    {
        string player = await Login(), name = Guid.NewGuid().ToString("N"), later = Guid.NewGuid().ToString("N");
        Assert.Contains("success", await Text($"users/login.json?username={player}&facebookId={name}"));
        string other = await Login();
        // Goes out through Play, as the game sends its requests, and not through the client, which
        // keeps no cookies. The server tells the two apart: the name linked here works in Play at
        // once, while the one linked through the client works there only after a launch has sent
        // it together with the player's id.
        Assert.Contains("success", await Play($"users/login.json?username={other}&facebookId={later}"));
        for (int i = 0; i < 110; i++)
            await Ask($"game-info/latest-version.json?username={Guid.NewGuid():N}");
        Assert.DoesNotContain("success", await Play($"battle/validBaseUsers.json?username={name}"));
        // Who links his computers plays on under the name at once.
        Assert.Contains("success", await Play($"battle/validBaseUsers.json?username={later}"));
        // The player's own game asks by the name in all that follows its launch.
        Assert.Contains("success", await Play($"game-info/latest-version.json?username={name}&owUDID={player}"));
        Assert.Contains("success", await Play($"battle/validBaseUsers.json?username={name}"));
        // What the game has gained by its launch does not extend to the client, though both ask
        // from the same address.
        Assert.Empty(await Text($"game-info/latest-version.json?username={name}"));

        static async Task<string> Play(string page)
        {
            Engine.WebRequest request = Engine.WebRequest.Get($"{GameConstants.URL_PREFIX}/{page}");
            while (!request.IsDone)
                await Task.Delay(10);
            return request.Text;
        }
    }

    [Theory]
    [InlineData(4_000_000)]
    // All others wait while the server reads it.
    [InlineData(200_000)]
    public async Task An_archive_that_unpacks_to_too_much_is_refused_even_if_it_states_a_false_size(int numbers)
    {
        string victim = await Login();
        await Upload(victim, House(500, 30));
        string ticket = Assert.Single(await Begin(await Login()));
        // Two characters for each number make about 8 MB or 400 KB of text, but such repetition
        // packs down to a small fraction of that, so the length of the upload gives no warning.
        byte[] big = TestServer.Zip(("GameSession.json", $$"""{"intel":0,"a":[{{string.Concat(Enumerable.Repeat("1,", numbers))}}1]}"""));
        Assert.Equal(HttpStatusCode.BadRequest, await Upload(victim, big));
        Assert.Equal(HttpStatusCode.BadRequest, await Upload(ticket, big));

        // The length of its file stands in the directory at its end.
        int entry = big.AsSpan().LastIndexOf("PK\u0001\u0002"u8);
        // Offset 24 of the record holds the unpacked length, which now claims 100 bytes. The
        // status of the upload is left open; what counts is that the house keeps its 500 and 30.
        BinaryPrimitives.WriteInt32LittleEndian(big.AsSpan(entry + 24), 100);
        await Upload(ticket, big);
        Assert.Equal((500, 30), ReadHouse(victim));
    }

    [Theory]
    [InlineData(-10)]
    [InlineData(long.MaxValue)]
    public async Task Impossible_numbers_in_a_session_do_not_protect_from_raids(long number)
    {
        string victim = await Login();
        JsonObject house = House(500, 30);
        (house["honorPoints"], house["defenseWon"], house["shieldEndTime"]) = (number, number, 99_999_999_999);
        await Upload(victim, house);
        string ticket = Assert.Single(await Begin(await Login()));
        Assert.Equal(HttpStatusCode.OK, await Upload(ticket, House(0, 0)));
        // Reads intel alone, since ReadHouse would also cast honorPoints to int, which
        // long.MaxValue does not fit. 500 less a tenth is 450.
        using var zip = new System.IO.Compression.ZipArchive(new MemoryStream(server.Players.ReadSession(victim)!));
        Assert.Equal(450, (int)JsonNode.Parse(zip.GetEntry("GameSession.json")!.Open())!["intel"]!);
    }

    [Fact]
    public async Task A_damaged_session_is_refused_or_can_be_raided_like_any_other()
    {
        string victim = await Login();
        byte[] damaged = TestServer.Zip(("GameSession.json", House(500, 30).ToJsonString()), ("BaseSession1.json", "{}"));
        // Breaks the local header of BaseSession1.json, the last entry. The directory and
        // GameSession.json stay whole, so the server has to look beyond the one file it needs for
        // raids.
        damaged[damaged.AsSpan().LastIndexOf("PK\u0003\u0004"u8)] = 0;
        Assert.Equal(HttpStatusCode.BadRequest, await Upload(victim, damaged));

        // Built by hand, because the byte 0xff does not occur in UTF-8 and a text given to
        // TestServer.Zip could not carry it. It stands in the name of a field, and the raid must
        // still take its 50 and 30.
        using var odd = new MemoryStream();
        using (var zip = new System.IO.Compression.ZipArchive(odd, System.IO.Compression.ZipArchiveMode.Create, leaveOpen: true))
        using (Stream file = zip.CreateEntry("GameSession.json").Open())
            file.Write([.. "{\"intel\":500,\"honorPoints\":30,\""u8, 0xff, .. "\":0}"u8]);
        Assert.Equal(HttpStatusCode.OK, await Upload(victim, odd.ToArray()));
        Assert.Equal(HttpStatusCode.OK, await Upload(Assert.Single(await Begin(await Login())), House(0, 0)));
        Assert.Equal((450, 0), ReadHouse(victim));
    }

    [Fact]
    public async Task A_house_that_no_game_could_unpack_is_refused_and_hides_no_other_one()
    {
        string player = await Login();
        byte[] sound = TestServer.Zip(("GameSession.json", House(500, 30).ToJsonString()), ("BaseSession1.json", "{}"));
        // The last directory record belongs to BaseSession1.json. Its check sum begins at offset
        // 16, and ~ flips each bit of the byte, so the value surely differs. Offset 41 is the top
        // byte of the attributes, where Unix keeps the type of a file, and the A in 0xA1 marks a
        // link. Each pass spoils one byte in a new copy.
        int last = sound.AsSpan().LastIndexOf("PK\u0001\u0002"u8);
        // A false check sum, and a link in place of a file.
        foreach ((int place, byte value) in new (int, byte)[] { (16, (byte)~sound[last + 16]), (41, 0xA1) })
        {
            byte[] odd = [.. sound];
            odd[last + place] = value;
            Assert.Equal(HttpStatusCode.BadRequest, await Upload(player, odd));
        }
        // The same archive without a change is accepted, so the one odd byte was the reason for
        // each refusal.
        Assert.Equal(HttpStatusCode.OK, await Upload(player, sound));
    }

    [Fact]
    public async Task Raiders_are_offered_no_house_that_uses_up_what_they_may_download()
    {
        // 20,000 random bytes make 40,000 hex digits that carry 4 bits each, so no packing brings
        // them much below 20,000 bytes.
        string noise = Convert.ToHexString(System.Security.Cryptography.RandomNumberGenerator.GetBytes(20_000));
        Assert.Equal(HttpStatusCode.OK, await Upload(await Login(), TestServer.Zip(("GameSession.json", House(500, 30).ToJsonString()), ("BaseSession1.json", noise))));
        Assert.Empty(await Begin(await Login()));
        await Upload(await Login(), House(500, 30));
        // The large house is still stored, so Assert.Single shows that only the small one is
        // offered.
        Assert.Single(await Begin(await Login()));
    }

    [Fact]
    public async Task Nobody_has_a_house_that_a_raider_with_a_slow_line_could_not_send_back()
    {
        // Random bytes stay about this long when packed. The 90,000 in
        // Storage_is_limited_for_each_player_and_each_address are still accepted.
        string noise = Convert.ToHexString(System.Security.Cryptography.RandomNumberGenerator.GetBytes(100_000));
        byte[] house = TestServer.Zip(("GameSession.json", House(500, 30).ToJsonString()), ("BaseSession1.json", noise));
        Assert.Equal(HttpStatusCode.BadRequest, await Upload(await Login(), house));
    }

    [Theory]
    [InlineData("""{ "intel": 500, "name": "\ud800" }""")]
    [InlineData("""{ "intel": 500, "\ud800": 1 }""")]
    public async Task Half_a_character_in_a_session_is_no_fault_of_the_server(string session)
    {
        string victim = await Login();
        Assert.Equal(HttpStatusCode.OK, await Upload(victim, TestServer.Zip(("GameSession.json", session))));
        Assert.Equal(HttpStatusCode.OK, await Upload(Assert.Single(await Begin(await Login())), House(0, 0)));
    }

    [Theory]
    [InlineData("multipart/form-data; boundary=x")]
    [InlineData("application/x-www-form-urlencoded; charset=utf-7")]
    public async Task An_upload_that_breaks_off_or_is_oddly_encoded_is_a_bad_request_and_no_fault_of_the_server(string type)
    {
        // Begins a part and stops after PK, without a closing boundary. In the second case the
        // same bytes are labelled as a form in utf-7.
        using var half = new ByteArrayContent("--x\r\nContent-Disposition: form-data; name=\"staticFile\"; filename=\"a.zip\"\r\n\r\nPK"u8.ToArray());
        half.Headers.ContentType = System.Net.Http.Headers.MediaTypeHeaderValue.Parse(type);
        using HttpResponseMessage reply = await client.PostAsync($"{GameConstants.URL_PREFIX}/users/add-static-session.json?username={await Login()}", half);
        Assert.Equal(HttpStatusCode.BadRequest, reply.StatusCode);
    }

    [Theory]
    [InlineData("url", HttpStatusCode.BadRequest)]
    [InlineData("a", HttpStatusCode.OK)]
    public async Task Deeply_nested_events_take_no_time(string element, HttpStatusCode answer)
    {
        const int depth = 80_000;
        // Looking through everything below each element anew would take about 80,000 × 80,000 / 2,
        // or 3.2 billion steps. The ten seconds below are there to catch such work.
        string nested = string.Concat(Enumerable.Repeat($"<{element}>", depth)) + string.Concat(Enumerable.Repeat($"</{element}>", depth));
        using var batch = new StringContent($"<root>{nested}</root>");
        var watch = System.Diagnostics.Stopwatch.StartNew();
        using HttpResponseMessage reply = await client.PostAsync($"{GameConstants.URL_PREFIX}/analytics.json", batch);
        Assert.Equal(answer, reply.StatusCode);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 10);
    }

    [Fact]
    public async Task A_text_with_a_zero_in_it_is_no_fault_of_the_server()
    {
        Assert.Equal(HttpStatusCode.OK, (await Ask($"support/send.json?username={await Login()}&description=Hel%00lo")).StatusCode);
        // %00 arrives as a zero character. It is dropped from the letter, and the text on both
        // sides of it is kept.
        Assert.Contains("Hello", Assert.Single(server.Letters));
    }

    [Fact]
    public async Task Empty_events_use_up_the_allowance_too()
    {
        Restart("--space", "1");
        using var batch = new StringContent($"<root>{string.Concat(Enumerable.Repeat("<url/>", 10_000))}</root>");
        for (int i = 0; i < 5; i++)
            await client.PostAsync($"{GameConstants.URL_PREFIX}/analytics.json", batch);
        // Five batches of 10,000 times 6 characters come to about 300,000, while
        // Large_uploads_count_before_they_are_read_even_if_they_are_nonsense gets 900,000 bytes
        // through under the same option. So an empty event must cost more than its text, and only
        // one batch is stored.
        Assert.Equal(10_000, server.Events.Count);
    }

    [Theory]
    [InlineData("Old Fox", "Old Fox")]
    [InlineData("Zuvek_7", "Zuvek_7")]
    [InlineData("Лиса前", "Лиса前")]
    [InlineData("", "")]
    [InlineData("fuck you", "Agent")]
    [InlineData("fu<Color=red>ck", "Agent")]
    [InlineData("    ", "Agent")]
    [InlineData("a\r\nb", "Agent")]
    [InlineData("a\u202Eb", "Agent")]
    [InlineData("a\u0301\u0301\u0301\u0301\u0301", "Agent")]
    [InlineData("😀😀😀", "Agent")]
    [InlineData("\u3164\u3164\u3164", "Agent")]
    public async Task A_name_that_may_not_be_shown_leaves_the_last_good_one_and_the_save_is_kept(string name, string shown)
    {
        string player = await Login();
        await Upload(player, House(1, 0), "&profileName=Agent&lbValue=700&honorPoints=20");
        // EscapeDataString keeps line breaks and signs in a name from changing the query. Both
        // numbers are the largest int, and neither replaces the earlier 700 and 20, though the
        // upload succeeds.
        Assert.Equal(HttpStatusCode.OK, await Upload(player, House(2, 0), $"&profileName={Uri.EscapeDataString(name)}&lbValue=2147483647&honorPoints=2147483647", 2));
        Velbrand.Server.Player known = server.Players.Find(player)!;
        Assert.Equal((shown, 700, 20), (known.Name, known.RankingScore, known.HonorPoints));
        Assert.Equal((2, 0), ReadHouse(player));
    }

    [Fact]
    public async Task A_name_goes_when_its_word_is_added_to_the_list()
    {
        string player = await Login();
        // The list was another one when the player chose this name.
        server.Players.Change(player, static known => known.Name = "Old Fuck");
        await Upload(player, House(1, 0), "&profileName=Old%20Fuck");
        // There is no good name to keep here, because the stored one is itself on the list.
        // ShownName has to fall back to one that begins with Guest.
        Assert.StartsWith("Guest", server.Players.Find(player)!.ShownName);
    }

    [Fact]
    public async Task New_accounts_are_limited_for_each_address()
    {
        Restart("--accounts", "2", "--proxy", "127.0.0.1");
        string device = new('7', 32);
        // The first account belongs to a device, so that the same player can be asked for again
        // when the limit is reached.
        Assert.Equal(HttpStatusCode.OK, (await Ask($"users/login.json?deviceId={device}", "10.0.0.1")).StatusCode);
        Assert.Equal(HttpStatusCode.OK, (await Ask("users/login.json", "10.0.0.1")).StatusCode);
        using HttpResponseMessage refused = await Ask("users/login.json", "10.0.0.1");
        Assert.Equal(HttpStatusCode.TooManyRequests, refused.StatusCode);
        Assert.InRange(refused.Headers.RetryAfter!.Delta!.Value.TotalMinutes, 0.1, 60);
        // Neither a known player nor a new one at another address is limited.
        Assert.Equal(HttpStatusCode.OK, (await Ask($"users/login.json?deviceId={device}", "10.0.0.1")).StatusCode);
        Assert.Equal(HttpStatusCode.OK, (await Ask("users/login.json", "10.0.0.2")).StatusCode);
    }

    [Fact]
    public async Task A_network_of_IPv6_addresses_counts_as_a_few_households()
    {
        Restart("--accounts", "1", "--proxy", "127.0.0.1");
        var answers = new List<HttpStatusCode>();
        for (int household = 0; household < 20; household++)
            answers.Add((await Ask("users/login.json", $"2001:db8:1:{household:x}::1")).StatusCode);
        // The 20 addresses share their first 48 bits and differ in the next 16. Each could have
        // one account of its own, but their network gets only 16, and the next network starts
        // afresh.
        Assert.Equal(16, answers.Count(static answer => answer == HttpStatusCode.OK));
        Assert.Equal(HttpStatusCode.OK, (await Ask("users/login.json", "2001:db8:2::1")).StatusCode);
    }

    /// <param name="proxy">Also as a server names it that listens on IPv6 too, and as one of a network.</param>
    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("::ffff:127.0.0.1")]
    [InlineData("127.0.0.0/8")]
    public async Task Players_behind_two_proxies_have_limits_of_their_own(string proxy)
    {
        Restart("--accounts", "1", "--proxy", $"{proxy}, 10.0.0.1");
        for (int player = 1; player <= 3; player++)
            Assert.Equal(HttpStatusCode.OK, (await Ask("users/login.json", $"192.0.2.{player}, 10.0.0.1")).StatusCode);
        Assert.DoesNotContain(server.Log, static line => line.Contains("forwarded"));
        Assert.Equal(HttpStatusCode.TooManyRequests, (await Ask("users/login.json", "192.0.2.9, 192.0.2.1, 10.0.0.1")).StatusCode);
    }

    [Theory]
    [InlineData("1000000")]
    [InlineData("2147483647")]
    public async Task Whoever_wants_no_limits_gives_large_numbers(string number)
    {
        Restart("--accounts", number, "--requests", number, "--space", number);
        Assert.Equal(HttpStatusCode.OK, (await Ask($"support/send.json?username={await Login()}&description=Hello")).StatusCode);
    }

    [Fact]
    public async Task An_allowance_comes_back_at_the_rate_that_the_option_names()
    {
        Restart("--accounts", "90");
        HttpResponseMessage last = new();
        // Runs 91 times, so the last login is the first one over the limit. Ninety an hour means
        // one every 3600 / 90 = 40 seconds.
        for (int i = 0; i <= 90; i++)
            last = await Ask("users/login.json");
        Assert.Equal(TimeSpan.FromSeconds(40), last.Headers.RetryAfter!.Delta);
    }

    [Fact]
    public async Task A_forged_address_does_not_raise_the_limit()
    {
        Restart("--requests", "5");
        var answers = new List<HttpStatusCode>();
        // Without --proxy the header does not count, so the eight requests share one allowance of
        // 5. The log mentions the header once, not for each request.
        for (int i = 0; i < 8; i++)
            answers.Add((await Ask("users/logoutUser.json", $"10.0.0.{i}")).StatusCode);
        Assert.Equal(5, answers.Count(static status => status == HttpStatusCode.OK));
        Assert.Single(server.Log, static line => line.Contains("127.0.0.1 are forwarded"));
        Assert.Equal(HttpStatusCode.OK, (await client.GetAsync(GameConstants.ORRINWELL_URL + "/ping.json")).StatusCode);
    }

    [Fact]
    public async Task One_address_cannot_take_all_connections()
    {
        Restart("--requests", "20");
        var place = new Uri(GameConstants.ORRINWELL_URL);
        TcpClient[] held = [.. Enumerable.Range(0, 21).Select(_ => new TcpClient(place.Host, place.Port))];
        // None of the 21 connections sends anything, so a read that completes within this minute
        // means that the server has ended its connection.
        using var patience = new CancellationTokenSource(TimeSpan.FromMinutes(1));
        // The server ends one of them.
        await Task.WhenAny(held.Select(connection => connection.GetStream().ReadAsync(new byte[1], patience.Token).AsTask()));
        // WhenAny also returns when the token cancels the reads, so only this check tells an ended
        // connection from a wait that ran out.
        Assert.False(patience.IsCancellationRequested);
        Array.ForEach(held, static connection => connection.Dispose());
    }

    [Fact]
    public void A_network_of_IPv6_addresses_cannot_take_all_connections()
    {
        const int Households = 1000;
        using PartitionedRateLimiter<ConnectionContext> connected = new Connections(requests: 10, bytes: int.MaxValue).Divide();
        // The addresses go straight to the limiter, since the test cannot connect from them. No
        // lease is given back, so the connections count as held. At least 10 get in, and at least
        // one does not.
        Assert.InRange(Enumerable.Range(0, Households).Count(household => IsLetIn($"2001:db8:1:{household:x}::1")), 10, Households - 1);
        Assert.True(IsLetIn("2001:db8:2::1"));

        bool IsLetIn(string address) =>
            connected.AttemptAcquire(new DefaultConnectionContext { RemoteEndPoint = new IPEndPoint(IPAddress.Parse(address), 1) }).IsAcquired;
    }

    [Fact]
    public async Task Storage_is_limited_for_each_player_and_each_address()
    {
        Restart("--space", "1", "--proxy", "127.0.0.1");
        string player = await Login();
        byte[] noise = new byte[90_000], session = [];
        for (int save = 1; save <= 20; save++)
        {
            // Random bytes hardly pack, so each archive stays at about 90,000 bytes. A new address
            // for each save keeps the limit of one address out of this part.
            Random.Shared.NextBytes(noise);
            session = TestServer.Zip(("GameSession.json", "{}"), ("BaseSession1.json", Convert.ToBase64String(noise)));
            MoveTo(save);
            Assert.Equal(HttpStatusCode.OK, await Upload(player, session, "", save));
            Assert.Equal(session, server.Players.ReadSession(player));
        }
        // Twenty saves would come to about 1,800,000 bytes, so older ones must have gone, while at
        // least several are still there.
        Assert.InRange(server.Database.Read(static work => work.Number($"SELECT SUM(size) FROM sessions")), 600_000, 1_600_000);

        MoveTo(21);
        List<HttpStatusCode> answers = [];
        for (int i = 0; i < 14; i++)
            answers.Add(await Upload(await Login(), session));
        // Eleven archives of about 90,000 bytes come to a million, which is about what one address
        // may send with --space 1. A twelfth does not fit, but the small save below does.
        Assert.Equal(11, answers.Count(static answer => answer == HttpStatusCode.OK));
        // There the game itself can still save.
        Assert.Equal(HttpStatusCode.OK, await Upload(player, House(1, 0), "", 21));

        MoveTo(22);
        string letter = new('x', 20_000);
        // The long text goes into subject and name by turns while the description is one
        // character, so those two fields must count as well. Fifty such letters make a million
        // characters.
        for (int i = 0; i < 60; i++)
            await Ask($"support/send.json?username={player}&description=x&{(i % 2 == 0 ? "subject" : "name")}={letter}");
        Assert.InRange(server.Letters.Count, 40, 55);
    }

    [Fact]
    public async Task Few_large_archives_are_sent_to_one_address_since_each_is_in_memory_until_it_is_read()
    {
        Restart("--space", "1", "--proxy", "127.0.0.1");
        string player = await Login(), usual = await Login(), battle = new('b', 32);
        byte[] noise = new byte[90_000];
        Random.Shared.NextBytes(noise);
        MoveTo(1);
        await Upload(usual, House(1, 0));
        await Upload(player, TestServer.Zip(("GameSession.json", "{}"), ("BaseSession1.json", Convert.ToBase64String(noise))));
        using var form = new MultipartFormDataContent { { new ByteArrayContent(TestServer.Zip(("ReplayFile.json", Convert.ToBase64String(noise)))), "replayFile", "a.zip" } };
        await client.PostAsync($"{GameConstants.URL_PREFIX}/battle/uploadReplayFile.json?username={player}&battleId={battle}", form);

        string[] pages = [$"users/get-static-session.json?username={player}", $"battle/downloadReplayFile.json?username={player}&battleId={battle}"];
        for (int page = 0; page < pages.Length; page++)
        {
            MoveTo(2 + page);
            List<HttpStatusCode> answers = [];
            for (int i = 0; i < 14; i++)
                answers.Add((await Ask(pages[page])).StatusCode);
            // Downloads are counted like uploads: 11 archives of about 90,000 bytes fit, and the
            // small session still gets through. Each page has an address of its own, so the first
            // one does not use up the allowance of the second.
            Assert.Equal(11, answers.Count(static answer => answer == HttpStatusCode.OK));
            // There the game itself still gets its progress.
            Assert.Equal(HttpStatusCode.OK, (await Ask($"users/get-static-session.json?username={usual}")).StatusCode);
        }
    }

    [Fact]
    public async Task Requests_beyond_the_limit_end_their_connection_since_nobody_may_read_the_answers()
    {
        Restart("--requests", "5");
        var address = new Uri(GameConstants.URL_PREFIX);
        using var stranger = new TcpClient(address.Host, address.Port);
        const string request = "GET /x HTTP/1.1\r\nHost: x\r\n", last = "Connection: close\r\n\r\n";
        // Sends 51 requests in one go, without reading an answer. The last one asks to close the
        // connection, so that ReadToEndAsync ends even if the server answers them all.
        await stranger.GetStream().WriteAsync(Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat(request + "\r\n", 50)) + request + last));
        using var answers = new StreamReader(stranger.GetStream());
        // Counts the status lines. Five requests are allowed and one refusal makes 6; up to 10
        // leaves room for a few more refusals, far below the 51 of a connection that stays open.
        Assert.InRange((await answers.ReadToEndAsync()).Split("HTTP/1.1 ").Length - 1, 6, 10);
    }

    [Theory]
    [InlineData(20_000, HttpStatusCode.OK)]
    // It is in memory several times until it is answered: a few hundred at once ended the server.
    [InlineData(100_000, HttpStatusCode.RequestUriTooLong)]
    public async Task Long_letters_arrive_but_no_address_is_endless(int characters, HttpStatusCode answer) =>
        Assert.Equal(answer, (await Ask($"support/send.json?username={await Login()}&description={new string('x', characters)}")).StatusCode);

    [Theory]
    [InlineData("users/add-static-session.json?", "staticFile")]
    [InlineData("battle/uploadReplayFile.json?battleId=bbbbbbbbbbbbbbbbbbbbbbbbbbbbbbbb&", "replayFile")]
    [InlineData("analytics.json?", "events")]
    public async Task Large_uploads_count_before_they_are_read_even_if_they_are_nonsense(string page, string field)
    {
        Restart("--space", "1");
        string player = await Login();
        List<HttpStatusCode> answers = [];
        for (int i = 0; i < 6; i++)
        {
            using var form = new MultipartFormDataContent { { new ByteArrayContent(new byte[300_000]), field, "a.zip" } };
            // The page ends in ? or &, so that the username can follow it directly.
            answers.Add((await client.PostAsync($"{GameConstants.URL_PREFIX}/{page}username={player}", form)).StatusCode);
        }
        // Three uploads of 300,000 bytes fit into about a million, and a fourth does not. Those
        // that fit are refused for what is in them, the others for their size, and BadRequest
        // comes first.
        Assert.Equal([HttpStatusCode.BadRequest, HttpStatusCode.TooManyRequests], answers.Distinct());
        Assert.Equal(3, answers.Count(static answer => answer == HttpStatusCode.BadRequest));
        Assert.Equal(HttpStatusCode.OK, await Upload(player, House(1, 0)));
    }

    /// <summary>From now on, all requests come from another address.</summary>
    private void MoveTo(int address)
    {
        // Add alone would append to the earlier address instead of replacing it. The header counts
        // only on a server whose --proxy covers 127.0.0.1.
        client.DefaultRequestHeaders.Remove("X-Forwarded-For");
        client.DefaultRequestHeaders.Add("X-Forwarded-For", $"10.0.0.{address}");
    }

    private void Restart(params string[] options)
    {
        // Tests do this as their first step, since logins and lookups go to the server that the
        // field holds at that moment.
        server.Dispose();
        server = new TestServer(options);
    }

    private async Task<string> Login() =>
        (string)JsonNode.Parse(await (await Ask("users/login.json")).Content.ReadAsStringAsync())!["userDet"]!["username"]!;

    /// <summary>Into every house that the server offers him.</summary>
    private async Task<string[]> Begin(string attacker)
    {
        using HttpResponseMessage found = await Ask($"battle/validBaseUsers.json?username={attacker}");
        // What the server calls the username of a found house is a ticket for this raid, and the
        // outcome is uploaded under it. If no house is on offer, the array is empty.
        string[] tickets = [.. JsonNode.Parse(await found.Content.ReadAsStringAsync())!["users"]!.AsArray().Select(static user => (string)user!["username"]!)];
        foreach (string ticket in tickets)
            await Ask($"battle/startPvPBattle.json?username={attacker}&neighbour={ticket}");
        return tickets;
    }

    private async Task<string> Text(string page)
    {
        using HttpResponseMessage answer = await Ask(page);
        return await answer.Content.ReadAsStringAsync();
    }

    private async Task<HttpResponseMessage> Ask(string page, string? from = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, $"{GameConstants.URL_PREFIX}/{page}");
        // A header on the request takes the place of the client's default of the same name, so
        // this address wins over MoveTo for one request.
        if (from is not null)
            request.Headers.Add("X-Forwarded-For", from);
        return await client.SendAsync(request);
    }

    /// <summary>
    /// The values go into the query as they are, so they have to begin with &amp; and be escaped by
    /// the caller.
    /// </summary>
    private Task<HttpStatusCode> Upload(string name, JsonObject session, string values = "", int save = 1) =>
        Upload(name, TestServer.Zip(("GameSession.json", session.ToJsonString())), values, save);

    /// <summary>
    /// The name is a player's id for a save of his own, or a ticket for the outcome of a raid; both
    /// go to the same page. A refusal does not throw, so a test that depends on success has to
    /// check the status.
    /// </summary>
    private async Task<HttpStatusCode> Upload(string name, byte[] session, string values = "", int save = 1)
    {
        using var form = new MultipartFormDataContent { { new ByteArrayContent(session), "staticFile", "GameSession.zip" } };
        using HttpResponseMessage reply = await client.PostAsync(
            $"{GameConstants.URL_PREFIX}/users/add-static-session.json?username={name}&sessionCount=1&sessionSaveCount={save}{values}", form);
        return reply.StatusCode;
    }

    private (int Intel, int Honor) ReadHouse(string player)
    {
        // Takes the archive from the server object and not through a page, so it uses up no
        // allowance. The player must have a session that holds both numbers.
        using var zip = new System.IO.Compression.ZipArchive(new MemoryStream(server.Players.ReadSession(player)!));
        using Stream text = zip.GetEntry("GameSession.json")!.Open();
        JsonNode session = JsonNode.Parse(text)!;
        return ((int)session["intel"]!, (int)session["honorPoints"]!);
    }

    /// <summary>
    /// Starts without a shield and without a defence won. A test that needs either sets the field
    /// afterwards.
    /// </summary>
    private static JsonObject House(int intel, int honor) => new() { ["intel"] = intel, ["honorPoints"] = honor, ["shieldEndTime"] = 0, ["defenseWon"] = 0 };
}
