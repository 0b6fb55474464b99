using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Velbrand.Server;

namespace Velbrand.Tests;

/// <summary>Tests that talk to a server run one after the other: frames stand still until no request of any of them is under way.</summary>
[CollectionDefinition(Name)]
public sealed class ServerTests
{
    public const string Name = "Server";
}

/// <summary>What a request meets in place of the right answer.</summary>
public enum Fault
{
    None,
    ErrorPage,
    NoAnswer,
    DamagedArchive,
    ClimbingArchive,
    Gone,

    /// <summary>The right answer, but only when all is mended.</summary>
    Late,

    /// <summary>The server has done what it was asked to, but nobody hears of it.</summary>
    Unheard,
}

/// <summary>The game's real server on this machine, with a folder of its own, and everything that can go wrong on the way to it.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand-server").FullName;
    private readonly TestDatabase database = new();
    private readonly WebApplication server;
    private readonly List<string> asked = [];
    private readonly ConcurrentQueue<string> log = [];
    private readonly ConcurrentDictionary<string, Fault> faults = [];
    private readonly ConcurrentDictionary<string, byte[]> kept = [];
    private volatile TaskCompletionSource late = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly float patience = GameConstants.REQUEST_TIMEOUT;

    /// <param name="options">Of the server, beside or in place of those that tests need.</param>
    public TestServer(params string[] options)
    {
        string gameInfo = Path.Combine(folder, "GameInfo.json");
        File.WriteAllText(gameInfo, ContentSource.Read("data/GameInfo.json"));
        string[] place = database.Address is { } address ? ["--database", address] : [];
        server = GameServer.Create([.. place, "--data", Path.Combine(folder, "players"), "--gameinfo", gameInfo, "--urls", "http://127.0.0.1:0",
            "--raid", "0", "--Logging:LogLevel:Default", nameof(LogLevel.Debug), "--Logging:Console:LogLevel:Default", nameof(LogLevel.None), .. options], Prepare);
        server.StartAsync().Wait();
        GameConstants.ORRINWELL_URL = GameConstants.WORD_FILTER_URL =
            server.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
        // On a busy machine the first answer takes seconds: the game would count as offline, and its frames run on.
        Utility.GetHtmlFromUri(Utility.GetUrlForInternetValidation(), 60_000);
    }

    /// <summary>Names of the pages asked for, without the probe.</summary>
    public List<string> Asked
    {
        get
        {
            lock (asked)
                return [.. asked];
        }
    }

    /// <summary>All that the server has written, down to the smallest things.</summary>
    public IReadOnlyCollection<string> Log => log;

    public bool IsOnline { get; set; } = true;

    /// <summary>A proxy before the server keeps each answer that it is not forbidden to keep.</summary>
    public bool IsBehindCache { get; set; }

    /// <summary>What pages answer that the server itself does not have.</summary>
    public ConcurrentDictionary<string, string> Pages { get; } = [];

    /// <summary>What goes wrong with a page from now on. Only who gets no answer at all gives up soon.</summary>
    public void Break(string page, Fault fault)
    {
        faults[page] = fault;
        if (fault == Fault.NoAnswer)
            GameConstants.REQUEST_TIMEOUT = 0.5f;
    }

    public void Mend()
    {
        faults.Clear();
        TaskCompletionSource waiting = late;
        late = new(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.SetResult();
        GameConstants.REQUEST_TIMEOUT = patience;
    }

    /// <param name="change">Null deletes the document.</param>
    public void ChangeGameInfo(Func<string, string?> change)
    {
        string file = Path.Combine(folder, "GameInfo.json");
        if (change(File.ReadAllText(file)) is { } text)
            File.WriteAllText(file, text);
        else
            File.Delete(file);
    }

    public Players Players => server.Services.GetRequiredService<Players>();

    public Database Database => server.Services.GetRequiredService<Database>();

    public List<string> Letters => Velbrand.Server.SupportMessages.All(Database);

    public List<string> Events => Velbrand.Server.Events.All(Database);

    /// <summary>Puts a file where the people behind the server would: "assets/Autumn.zip".</summary>
    public void Place(string name, byte[] content)
    {
        string file = Path.Combine(folder, "players", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
        // As if it had been there for a while.
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddMinutes(-1));
    }

    /// <summary>The network needs real time, frames do not: where there is a server, they stand still until nothing is under way.</summary>
    public static void Await() => SpinWait.SpinUntil(static () => GameConstants.ORRINWELL_URL.Length == 0 || !WebRequest.IsAnyUnderWay);

    public void Forget()
    {
        lock (asked)
            asked.Clear();
    }

    public static byte[] Zip(params (string Name, string Text)[] files)
    {
        using var buffer = new MemoryStream();
        using (var zip = new ZipArchive(buffer, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach ((string name, string text) in files)
            {
                ZipArchiveEntry entry = zip.CreateEntry(name);
                entry.LastWriteTime = new DateTime(2026, 1, 1); // the same files make the same archive, a second later too
                using Stream content = entry.Open();
                content.Write(Encoding.UTF8.GetBytes(text));
            }
        }
        return buffer.ToArray();
    }

    public void Dispose()
    {
        GameConstants.ORRINWELL_URL = GameConstants.WORD_FILTER_URL = "";
        GameConstants.REQUEST_TIMEOUT = patience;
        late.TrySetResult();
        server.StopAsync().Wait(); // waits for the requests that the game has given up
        server.DisposeAsync().AsTask().Wait();
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Prepare(WebApplication app)
    {
        app.Services.GetRequiredService<ILoggerFactory>().AddProvider(new LogBook(log));
        app.Use(Meet);
    }

    private async Task Meet(HttpContext context, RequestDelegate next)
    {
        string page = Path.GetFileNameWithoutExtension(context.Request.Path.Value!);
        if (page == "ping")
        {
            await context.Response.WriteAsync(IsOnline ? "1" : "0");
            return;
        }
        lock (asked)
        {
            asked.Add(page);
        }
        // Before the fault: all may be mended between the two, and nobody would end the wait.
        Task mended = late.Task;
        switch (faults.GetValueOrDefault(page))
        {
            case Fault.ErrorPage:
                // The letters of its picture are those by which an archive is known.
                await context.Response.WriteAsync("<html><img src='data:image/png;base64,iVBPKw'>Something went wrong</html>");
                break;
            case Fault.NoAnswer:
                await Task.Delay(Timeout.Infinite, context.RequestAborted).ContinueWith(static _ => { }, TaskScheduler.Default);
                break;
            case Fault.DamagedArchive:
                await context.Response.Body.WriteAsync(Zip(("GameSession.json", "{}"), ("GameInfo.json", "{}")).AsMemory(0, 60));
                break;
            case Fault.ClimbingArchive:
                await context.Response.Body.WriteAsync(Zip(("GameSession.json", "{}"), ("GameInfo.json", "{}"), ("../../escaped.txt", "")));
                break;
            case Fault.Gone:
                context.Abort();
                break;
            case Fault.Late:
                await mended;
                await next(context);
                break;
            case Fault.Unheard:
                context.Response.Body = Stream.Null;
                await next(context);
                context.Abort();
                break;
            default:
                if (Pages.TryGetValue(page, out string? text))
                    await context.Response.WriteAsync(text);
                else if (IsBehindCache && HttpMethods.IsGet(context.Request.Method))
                    await AnswerFromCache(context, next);
                else
                    await next(context);
                break;
        }
    }

    private async Task AnswerFromCache(HttpContext context, RequestDelegate next)
    {
        string address = $"{context.Request.Path}{context.Request.QueryString}";
        if (!kept.TryGetValue(address, out byte[]? answer))
        {
            Stream way = context.Response.Body;
            using var buffer = new MemoryStream();
            context.Response.Body = buffer;
            await next(context);
            context.Response.Body = way;
            answer = buffer.ToArray();
            if (!context.Response.Headers.CacheControl.ToString().Contains("no-store"))
                kept[address] = answer;
        }
        await context.Response.Body.WriteAsync(answer);
    }
}
