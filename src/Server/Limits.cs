using System.Globalization;
using System.Net;
using System.Net.Mime;
using System.Net.Sockets;
using System.Threading.RateLimiting;

namespace Velbrand.Server;

/// <summary>
/// Rate limits for each address. Players never notice them; a flood of requests fills neither the disk nor the
/// time of all others.
/// </summary>
internal sealed class Limits(int requests, int accounts, int megabytes)
{
    private const int Kilobytes = 1024;

    /// <summary>Far more than a session of the game has.</summary>
    public const int UsualSession = 16 * Kilobytes;

    private const int Guesses = 100, Raids = 60, RaidsOfOne = 3;

    /// <summary>The bytes that the IPv6 addresses of a household have in common, and those of a network.</summary>
    public const int Household = 8, Network = 6;

    /// <summary>A network has room for 65,536 households, and anybody can have one for nothing. So it may do no more than this many of them.</summary>
    private const int Busy = 16;

    /// <summary>The cookie by which a game tells its player's id again.</summary>
    private const string Known = "player";

    private readonly PartitionedRateLimiter<HttpContext> asked = Bucket(requests, TimeSpan.FromMinutes(1)),
        probed = Bucket(requests, TimeSpan.FromMinutes(1)), added = Bucket(accounts, TimeSpan.FromHours(1)),
        guessed = Bucket(Guesses, TimeSpan.FromHours(1), households: 1),
        raided = Bucket(Math.Max(Raids, Product(accounts, RaidsOfOne)), TimeSpan.FromHours(1)),
        written = Bucket(KilobytesIn(megabytes), TimeSpan.FromDays(1));

    /// <summary>
    /// Beyond the limit an answer is the last one on its connection: a stranger could send thousands of requests at once and read no answer, until
    /// these had taken all memory.
    /// </summary>
    public void Use(WebApplication server) => server.Use((context, next) =>
    {
        // Health checks are never refused.
        bool isCheck = context.Request.Path == GameServer.Health, isRefused = !isCheck && !Allows(asked, context);
        if (isRefused || (isCheck && !probed.AttemptAcquire(context).IsAcquired))
            context.Response.Headers.Connection = "close";
        return isRefused ? Task.CompletedTask : next(context);
    });

    /// <summary>
    /// Ids of players and tickets for raids are never refused: nobody can guess them. The game of a player who has linked his computers asks by
    /// the name that he has chosen. Before that, and at each launch, it tells its player's id, and from then on brings it back with each request:
    /// so the name is no guess. His address alone would not do, since others in his house or school have the same.
    /// </summary>
    public void UseForNames(RouteGroupBuilder api, Players players, Battles battles) => api.AddEndpointFilter(async (context, next) =>
    {
        HttpContext http = context.HttpContext;
        string name = http.Request.Query["username"].ToString();
        Player? player = players.Find(name);
        if (player is not null && (player.Id == name || player.Id == http.Request.Query["owUDID"]))
            http.Response.Cookies.Append(Known, player.Id);
        else if (Secret.IsOne(name) && !(player is null ? battles.IsTicket(name) : player.Id == http.Request.Cookies[Known])
            && !AllowsName(http, isKnown: player is not null))
            return Results.Empty;
        return await next(context);
    });

    /// <summary>
    /// Ids are random, but a player chooses the name and code that link his computers, and some choose badly. After too many wrong ones, an
    /// address is served by ids only.
    /// </summary>
    public bool AllowsName(HttpContext context, bool isKnown) =>
        (isKnown && guessed.GetStatistics(context)?.CurrentAvailablePermits > 0) || Allows(guessed, context);

    public bool AllowsAccount(HttpContext context) => Allows(added, context);

    /// <summary>
    /// A raid takes minutes to play, but only a moment to report: a stranger could rob all players every hour. Whoever allows more accounts, such as
    /// those of a class, expects more raiders there, too.
    /// </summary>
    public bool AllowsRaid(HttpContext context) => Allows(raided, context);

    /// <summary>Limits data that is stored for good. Whatever is larger than a day's allowance uses it up.</summary>
    public bool AllowsText(HttpContext context, int characters) => Allows(written, context, Math.Clamp(characters / Kilobytes, 1, KilobytesIn(megabytes)));

    /// <summary>New players are cheap, and each can fill the space of one. So unusually large sessions count for their address, like text.</summary>
    public bool AllowsSession(HttpContext context, int bytes) => bytes <= UsualSession || AllowsText(context, bytes);

    /// <summary>
    /// An answer is in memory until its last byte is sent, and a stranger may read as slowly as he likes: with a few hundred large ones, the server
    /// had no memory left. So these count for their address too.
    /// </summary>
    /// <param name="read">Null when there is no such archive.</param>
    public IResult Send(HttpContext context, int bytes, Func<byte[]?> read) => !AllowsSession(context, bytes) ? Results.Empty
        : read() is { } archive ? Results.Bytes(archive, MediaTypeNames.Application.Zip) : Results.NotFound();

    public IResult Send(HttpContext context, byte[]? session) => Send(context, session?.Length ?? 0, () => session);

    /// <summary>If not, the response is already set to 429, with the time to wait.</summary>
    private static bool Allows(PartitionedRateLimiter<HttpContext> limiter, HttpContext context, int permits = 1)
    {
        using RateLimitLease lease = limiter.AttemptAcquire(context, permits);
        if (lease.IsAcquired)
            return true;
        TimeSpan wait = lease.TryGetMetadata(MetadataName.RetryAfter, out TimeSpan after) ? after : TimeSpan.FromSeconds(1);
        context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        context.Response.Headers.RetryAfter = Math.Ceiling(wait.TotalSeconds).ToString(CultureInfo.InvariantCulture);
        return false;
    }

    /// <param name="households">How many households of a network may use up all their permits.</param>
    private static PartitionedRateLimiter<HttpContext> Bucket(int permits, TimeSpan time, int households = Busy) =>
        PartitionedRateLimiter.CreateChained(Bucket(permits, time, 1, Household), Bucket(permits, time, households, Network));

    /// <summary>A token bucket: full at first, refilled evenly over the given time.</summary>
    private static PartitionedRateLimiter<HttpContext> Bucket(int permits, TimeSpan time, int households, int shared) =>
        PartitionedRateLimiter.Create<HttpContext, string>(context =>
            RateLimitPartition.GetTokenBucketLimiter(NeighbourhoodOf(context.Connection.RemoteIpAddress, shared), _ => new()
            {
                TokenLimit = Product(permits, households),
                TokensPerPeriod = Product(Math.Max(1, permits / 60), households),
                ReplenishmentPeriod = time * ((double)Math.Max(1, permits / 60) / permits),
            }));

    private static int KilobytesIn(int megabytes) => Product(megabytes, Kilobytes);

    /// <summary>Whoever wants no limit may have given the largest number.</summary>
    private static int Product(int number, int times) => (int)Math.Min((long)number * times, int.MaxValue);

    /// <summary>A household owns a whole range of IPv6 addresses, so the range counts as one.</summary>
    public static string NeighbourhoodOf(IPAddress? address, int shared)
    {
        if (address is null or { AddressFamily: AddressFamily.InterNetwork } or { IsIPv4MappedToIPv6: true })
            return address?.MapToIPv4().ToString() ?? "";
        return Convert.ToHexString(address.GetAddressBytes().AsSpan(0, shared));
    }
}
