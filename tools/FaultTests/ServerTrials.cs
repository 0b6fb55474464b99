/*
 * Plays the game against servers that die, answer wrongly, answer late or are crowded out, and
 * compares the player's intel before and after. Each trial makes its own folder and address, lets
 * Begin create a player with known intel, and then reads the intel that the game reports in its
 * menu. Check.Same compares the two, and tell reports what the player was asked and how long he
 * waited. Killed and Flooded run the server as a process of its own, while Strange hosts it here
 * to put a handler before its answers.
 */
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Velbrand.Server;

namespace Velbrand.FaultTests;

/// <summary>Servers that are dead, send nonsense or are slow.</summary>
internal static class ServerTrials
{
    private static readonly TimeSpan slow = TimeSpan.FromSeconds(30);

    public static (string, Action<Action<string>>)[] All =>
    [
        ("killed-server", Killed),
        ("nonsense-from-the-server", static tell => Strange(tell, static (context, _) =>
            context.Response.WriteAsync("<html>1 PK \"status\":\"success\" {\"isLogin\": [}</html>"))),
        ("slow-server", static tell => Strange(tell, static async (context, next) =>
        {
            // The wait ends early when the client hangs up, because RequestAborted cancels it. A
            // client that stays gets the proper answer after the 30 seconds.
            await Task.Delay(slow, context.RequestAborted);
            await next(context);
        })),
        ("flooded-server", Flooded),
    ];

    public static string FreeAddress()
    {
        // Port 0 lets the system pick a free port. The listener is closed on return, so that a
        // server can bind the port itself.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";
    }

    /// <summary>The server is down at launch, back while the player is in the menu, and down again.</summary>
    private static void Killed(Action<string> tell)
    {
        using var place = new Place();
        string address = FreeAddress();
        long intel;
        using (GameProcess server = GameProcess.Serve(place.Players, address))
        {
            server.Expect(GameProcess.Listening);
            intel = place.Begin(address);
            // The server's folder outlives the kill, so the server started later finds the same
            // players.
            server.Kill();
        }
        using GameProcess game = GameProcess.Play(place.Data, address);
        tell($"asked: {game.Expect("alert")}");
        Check.Same(intel, game.ExpectMenu("offline"), "offline");
        tell($"menu offline after {game.Seconds:0} s");
        game.Say("earn 7");

        using GameProcess back = GameProcess.Serve(place.Players, address);
        // What was earned offline must survive the reconnection: with 500 at first, 507 is
        // expected here and 514 at the end.
        Check.Same(intel + 7, game.ExpectMenu(), "when the server was back");
        tell("online again");
        back.Kill();
        game.Say("earn 7");
        // The game prints "saved" only once its files are written, so quitting after it cannot cut
        // the save short.
        game.Expect("saved");
        game.Quit();
        using GameProcess last = GameProcess.Play(place.Data, address);
        Check.Same(intel + 14, last.ExpectMenu("offline"), "after the server had gone again");
    }

    /// <summary>Strangers open more connections than the system lets the server have, and send nothing.</summary>
    private static void Flooded(Action<string> tell)
    {
        // There must be more connections than files: 1900 against 1500 leaves at least 400 that
        // the server cannot open.
        const int files = 1500, connections = 1900;
        using var place = new Place();
        long intel = place.Begin();
        var address = new Uri(FreeAddress());
        using GameProcess server = GameProcess.Serve(place.Players, address.OriginalString, files: files);
        server.Expect(GameProcess.Listening);
        // This constructor connects before it returns, so all connections are made before the game
        // starts.
        TcpClient[] strangers = [.. Enumerable.Range(0, connections).Select(_ => new TcpClient(address.Host, address.Port))];
        using (GameProcess during = GameProcess.Play(place.Data, address.OriginalString))
        {
            tell($"asked: {during.Expect("alert")}");
            Check.Same(intel, during.ExpectMenu("offline"), "while they held all connections");
            during.Quit();
        }
        Array.ForEach(strangers, static stranger => stranger.Dispose());
        using GameProcess game = GameProcess.Play(place.Data, address.OriginalString);
        // The server is still the same process: it has to recover by itself once the connections
        // are closed.
        Check.Same(intel, game.ExpectMenu(), "when they were gone");
        game.Quit();
    }

    private static void Strange(Action<string> tell, Func<HttpContext, RequestDelegate, Task> answer)
    {
        using var place = new Place();
        string address = FreeAddress();
        string[] arguments = ["--data", place.Players, "--urls", address, "--gameinfo", Path.Combine(AppContext.BaseDirectory, "GameInfo.json"),
            "--Logging:LogLevel:Default", "None"];
        using WebApplication server = GameServer.Create(arguments, app => app.Use(answer));
        // StartAsync returns once the server listens, where Run would block the trial.
        server.StartAsync().Wait();

        long intel = place.Begin();
        using GameProcess game = GameProcess.Play(place.Data, address);
        tell($"asked: {game.Expect("alert")}");
        Check.Same(intel, game.ExpectMenu("offline"), "in the menu");
        tell($"menu after {game.Seconds:0} s");
        game.Quit();

        // A second, empty folder stands for someone without a saved game, who is expected in the
        // mission and not in the menu.
        using var stranger = new Place();
        using GameProcess first = GameProcess.Play(stranger.Data, address);
        first.Expect("in Mission offline");
        tell($"a new player plays after {first.Seconds:0} s");
        first.Quit();
        server.StopAsync().Wait();
    }
}
