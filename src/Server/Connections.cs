using System.Globalization;
using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Velbrand.Server;

/// <summary>
/// A server without free files or memory ends, or never answers again. So it holds only as many connections as the system has room for, and one
/// address gets only a part of them. The others are closed at once.
/// </summary>
/// <param name="requests">Whoever may send so many requests a minute needs no more connections at once.</param>
/// <param name="bytes">The most memory that a connection takes for the address of its request.</param>
internal sealed class Connections(int requests, int bytes)
{
    /// <summary>Files of the server itself, most of them the database's.</summary>
    private const int OwnFiles = 700;

    private const int Least = 100, Share = 4;

    /// <summary>Each connection is a file to the system, and a large upload is another one.</summary>
    private readonly long most = Math.Max(Least, Math.Min((MostFiles - OwnFiles) / 2, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 2 / bytes));

    private static long MostFiles
    {
        get
        {
            const string System = "/proc/self/limits", Line = "Max open files";
            string? files = File.Exists(System) ? File.ReadLines(System).FirstOrDefault(static line => line.StartsWith(Line, StringComparison.Ordinal)) : null;
            return long.TryParse(files?[Line.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], CultureInfo.InvariantCulture, out long most) ? most : long.MaxValue;
        }
    }

    public void Use(KestrelServerOptions kestrel, bool isBehindProxy)
    {
        kestrel.Limits.MaxConcurrentConnections = most;
        PartitionedRateLimiter<ConnectionContext> connected = Divide();
        kestrel.ConfigureEndpointDefaults(endpoint =>
        {
            // With HTTP/2, a single connection could carry a hundred uploads at once.
            endpoint.Protocols = HttpProtocols.Http1;
            // A proxy's connections are those of all players.
            if (isBehindProxy)
                return;
            endpoint.Use(next => async connection =>
            {
                using RateLimitLease lease = connected.AttemptAcquire(connection);
                if (lease.IsAcquired)
                    await next(connection);
            });
        });
    }

    /// <summary>Whoever has a network of IPv6 addresses has many households, and could take all connections with a few of them.</summary>
    internal PartitionedRateLimiter<ConnectionContext> Divide()
    {
        return PartitionedRateLimiter.CreateChained(Part(Math.Min(requests, most / Share), Limits.Household), Part(most / Share, Limits.Network));

        static PartitionedRateLimiter<ConnectionContext> Part(long permits, int shared)
        {
            var limit = new ConcurrencyLimiterOptions { PermitLimit = (int)permits };
            return PartitionedRateLimiter.Create<ConnectionContext, string>(connection =>
                RateLimitPartition.GetConcurrencyLimiter(Limits.NeighbourhoodOf((connection.RemoteEndPoint as IPEndPoint)?.Address, shared), _ => limit));
        }
    }
}
