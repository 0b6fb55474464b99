using System.Net;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.Extensions.Logging.Console;

namespace Velbrand.Server;

/// <summary>
/// The game's back end: identifies players by their secret ids, keeps their sessions and serves the master data. It listens on this
/// machine only, unless an option says otherwise.
/// </summary>
public static class GameServer
{
    /// <summary>Answers as long as the server does.</summary>
    public const string Health = "/ping.json";

    private const string Prefix = "/api/v1/velbrand-apr8", LockName = "server.lock";
    private const int MostBytes = 4 << 20, LongestAddress = 64 << 10, MegaByte = 1 << 20;
    private const int Accounts = 20, Requests = 600, Space = 8, ShortestRaid = 10;

    /// <summary>Of the address, in memory until the request is answered: as it came, and as text with two bytes for each character.</summary>
    private const int Copies = 4;

    /// <summary>Each request holds a thread while the database works for it.</summary>
    private const int Threads = 200;

    /// <param name="arguments">See <see cref="ServerOptions.Help"/>.</param>
    /// <param name="before">Runs before every request; tests inject faults there.</param>
    public static WebApplication Create(string[] arguments, Action<WebApplication>? before = null)
    {
        var options = new ServerOptions(arguments);
        string gameInfo = options["gameinfo"] ?? Path.Combine(AppContext.BaseDirectory, "GameInfo.json");
        if (!File.Exists(gameInfo))
            throw new FileNotFoundException($"--gameinfo {gameInfo}: there is no such file");
        WebApplicationBuilder builder = WebApplication.CreateBuilder(new WebApplicationOptions { Args = arguments, ContentRootPath = AppContext.BaseDirectory });
        var limits = new Limits(options.Number("requests", Requests), options.Number("accounts", Accounts), options.Number("space", Space));
        Listen(builder, options);
        Log(builder);
        // The game expects property names exactly as they are written here.
        builder.Services.ConfigureHttpJsonOptions(static json => json.SerializerOptions.PropertyNamingPolicy = null);
        ThreadPool.SetMinThreads(Threads, Threads);

        if (File.Exists(options.Data))
            throw new IOException($"--data {options.Data}: that is a file, not a folder");
        Directory.CreateDirectory(options.Data);
        // The container disposes the services that it has created, the last one first.
        if (options["database"] is null)
            builder.Services.AddSingleton(_ => Own(options.Data));
        builder.Services.AddSingleton(_ => options.OpenDatabase());
        long space = (long)MegaByte * options.Number("space", Space);
        builder.Services.AddSingleton(services => new Players(services.GetRequiredService<Database>(), space));
        WebApplication server = builder.Build();
        try
        {
            server.Services.GetService<FileStream>();
            before?.Invoke(server);
            Map(server, options, limits, gameInfo, space);
            return server;
        }
        catch
        {
            ((IDisposable)server).Dispose();
            throw;
        }
    }

    private static void Map(WebApplication server, ServerOptions options, Limits limits, string gameInfo, long space)
    {
        Database database = server.Services.GetRequiredService<Database>();
        Players players = server.Services.GetRequiredService<Players>();
        if (options["proxy"] is { } proxies)
            server.UseForwardedHeaders(From(proxies));
        WarnOfStrangeProxies(server);
        FaultLog.Use(server);
        ForbidCopies(server);
        limits.Use(server);

        server.MapGet(Health, static () => Results.Json(1));
        Pages.Map(server, options.Data);
        var names = new ShownName(new WordFilter(options["words"] ?? Path.Combine(AppContext.BaseDirectory, "words.txt")));
        names.Map(server);

        RouteGroupBuilder api = server.MapGroup(Prefix);
        new Queue(database.Places).Use(api);
        var archives = new ContentArchives(Path.Combine(options.Data, "assets"), server.Logger);
        var masterData = new MasterData(gameInfo, archives, server.Logger);
        masterData.Read();
        var standings = new Standings(database);
        var ranking = new Ranking(database, players, standings, names, masterData);
        var battles = new Battles(database, players, limits, TimeSpan.FromSeconds(options.Number("raid", ShortestRaid)));
        limits.UseForNames(api, players, battles);
        new Accounts(players, masterData, standings, limits).Map(api);
        new Sessions(players, battles, ranking, limits).Map(api);
        battles.Map(api);
        ranking.Map(api);
        new SupportMessages(database, players, limits).Map(api);
        new Replays(database, players, limits, space).Map(api);
        new Events(database, limits).Map(api);
        archives.Map(api);
        new Pictures(Path.Combine(options.Data, "pictures")).Map(api);
    }

    private static void Listen(WebApplicationBuilder builder, ServerOptions options)
    {
        var connections = new Connections(options.Number("requests", Requests), LongestAddress * Copies);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = MostBytes;
            // Messages to support come in the address, where a character can take nine bytes.
            kestrel.Limits.MaxRequestLineSize = LongestAddress;
            connections.Use(kestrel, isBehindProxy: options["proxy"] is not null);
        });
        if (options["certificate"] is { } certificate)
        {
            var https = Certificate.Read(certificate, options["key"] ?? certificate);
            builder.WebHost.ConfigureKestrel(kestrel => kestrel.ConfigureHttpsDefaults(https));
        }
        else if (options["urls"]?.Contains("https:", StringComparison.OrdinalIgnoreCase) is true && !builder.Configuration.GetSection("Kestrel").Exists())
        {
            throw new ArgumentException($"--urls {options["urls"]}: https needs a --certificate");
        }
        if (builder.Configuration["urls"] is null)
            builder.WebHost.UseUrls(options["certificate"] is null ? "http://127.0.0.1:5080" : "https://*:5080");
    }

    private static void Log(WebApplicationBuilder builder)
    {
        builder.Services.Configure<ConsoleLoggerOptions>(static console => console.FormatterName ??= ConsoleFormatterNames.Simple);
        builder.Services.Configure<SimpleConsoleFormatterOptions>(static console => console.TimestampFormat ??= "yyyy-MM-dd HH:mm:ss ");
        // This category would log whole addresses, and with them the ids of players.
        builder.Logging.AddFilter("Microsoft.AspNetCore.Hosting.Diagnostics", LogLevel.None);
        // Two lines for each connection beyond the limit would fill the disk.
        builder.Logging.AddFilter("Microsoft.AspNetCore.Server.Kestrel.Connections", LogLevel.Error);
        // Program prints in one line why the server does not start.
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting.Internal.Host", LogLevel.None);
        // Six lines for each request would hide what went wrong.
        if (builder.Configuration["Logging:LogLevel:Default"] is null)
            builder.Logging.AddFilter("Microsoft.AspNetCore", LogLevel.Warning);
    }

    /// <summary>Two servers on one file would wait for each other all the time. The system releases the lock of a killed process.</summary>
    private static FileStream Own(string folder)
    {
        try
        {
            return new FileStream(Path.Combine(folder, LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault)
        {
            // A disk that has failed can only be read: nobody should look for another server then.
            throw new IOException($"{fault.Message}\nIf another server runs on --data {folder}: several can share a --database", fault);
        }
    }

    /// <summary>Requests by GET change players and raids too. A proxy that keeps answers would give whoever begins anew the id that was deleted.</summary>
    private static void ForbidCopies(WebApplication server) => server.Use(static (context, next) =>
    {
        context.Response.Headers.CacheControl = "no-store";
        return next(context);
    });

    /// <summary>Trusted headers are gone by now. Behind a proxy that is not named, all players share its limits, and nobody would guess why.</summary>
    private static void WarnOfStrangeProxies(WebApplication server)
    {
        int warnings = 0;
        server.Use((context, next) =>
        {
            if (context.Request.Headers.ContainsKey(ForwardedHeadersDefaults.XForwardedForHeaderName) && Interlocked.Exchange(ref warnings, 1) == 0)
                server.Logger.LogWarning("Requests from {Address} are forwarded. If that is your proxy, start the server with --proxy {Proxy}: until then all players share the limits of one",
                    context.Connection.RemoteIpAddress, context.Connection.RemoteIpAddress);
            return next(context);
        });
    }

    /// <summary>Anybody can send these headers; only those of a named proxy are trusted.</summary>
    private static ForwardedHeadersOptions From(string proxies)
    {
        // Without a limit, a request may come through several of these proxies.
        var options = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto, ForwardLimit = null };
        options.KnownProxies.Clear();
        options.KnownIPNetworks.Clear();
        foreach (string proxy in proxies.Split(',', StringSplitOptions.TrimEntries))
        {
            // A container's proxy may have another address after each start.
            if (System.Net.IPNetwork.TryParse(proxy, out var network))
                options.KnownIPNetworks.Add(network);
            else if (IPAddress.TryParse(proxy, out IPAddress? address))
                // A server that listens on IPv6 too, and its warning, name an IPv4 address in this way. It is compared as IPv4.
                options.KnownProxies.Add(address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address);
            else
                throw new ArgumentException($"--proxy {proxy}: that is no address");
        }
        return options;
    }
}
