using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Threading.RateLimiting;

namespace Velbrand.Server;

/// <summary>
/// What one address may do before it has to wait. Players notice nothing of it; whoever sends without end fills neither the disk nor the
/// time of all others.
/// </summary>
internal sealed class Limits(int requests, int accounts, int megabytes)
{
    private const int Kilobytes = 1024;

    private readonly PartitionedRateLimiter<HttpContext> asked = Bucket(requests, TimeSpan.FromMinutes(1)), added = Bucket(accounts, TimeSpan.FromHours(1)),
        written = Bucket(megabytes * Kilobytes, TimeSpan.FromDays(1));

    public void Use(WebApplication server) => server.Use((context, next) =>
        // Whoever watches over the server hears from it whatever else is going on.
        context.Request.Path == GameServer.Health || Allows(asked, context) ? next(context) : Task.CompletedTask);

    public bool AllowsAccount(HttpContext context) => Allows(added, context);

    /// <summary>Room for what nobody ever replaces.</summary>
    public bool AllowsText(HttpContext context, int letters) => Allows(written, context, Math.Max(1, letters / Kilobytes));

    /// <summary>When not, the answer says so already, and for how long.</summary>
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

    /// <summary>Full at first; it fills up again evenly in the time that is given.</summary>
    private static PartitionedRateLimiter<HttpContext> Bucket(int permits, TimeSpan time) => PartitionedRateLimiter.Create<HttpContext, string>(context =>
        RateLimitPartition.GetTokenBucketLimiter(NeighbourhoodOf(context.Connection.RemoteIpAddress), _ => new()
        {
            TokenLimit = permits,
            TokensPerPeriod = Math.Max(1, permits / 60),
            ReplenishmentPeriod = time / Math.Min(60, permits),
        }));

    /// <summary>Who has one address of the new kind has all that begin alike.</summary>
    private static string NeighbourhoodOf(IPAddress? address)
    {
        const int Shared = 8;
        if (address is null or { AddressFamily: AddressFamily.InterNetwork } or { IsIPv4MappedToIPv6: true })
            return address?.MapToIPv4().ToString() ?? "";
        return Convert.ToHexString(address.GetAddressBytes().AsSpan(0, Shared));
    }
}
