using System.Net;
using System.Net.Sockets;

namespace Velbrand.Engine;

/// <summary>
/// Connects to a server that has several addresses. One of them may lead nowhere, as IPv6 does behind many routers and firewalls: its attempt ends
/// only after minutes. So the others do not wait for it, and whichever answers first is taken.
/// </summary>
internal static class FirstAnswer
{
    /// <summary>The system names the best address first.</summary>
    private static readonly TimeSpan headStart = TimeSpan.FromSeconds(0.25);

    public static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancelled)
    {
        (string host, int port) = (context.DnsEndPoint.Host, context.DnsEndPoint.Port);
        return await Connect([.. (await Dns.GetHostAddressesAsync(host, cancelled)).Select(address => new IPEndPoint(address, port))], cancelled);
    }

    public static async Task<Stream> Connect(IPEndPoint[] places, CancellationToken cancelled)
    {
        using var others = CancellationTokenSource.CreateLinkedTokenSource(cancelled);
        List<Task<Stream>> attempts = [.. places.Select((place, number) => Try(place, number * headStart, others.Token))];
        while (true)
        {
            Task<Stream> first = await Task.WhenAny(attempts);
            attempts.Remove(first);
            if (!first.IsCompletedSuccessfully && attempts.Count > 0)
                continue;
            await others.CancelAsync();
            // Two may have answered at once.
            foreach (Task<Stream> other in attempts)
                _ = other.ContinueWith(static late => late.Result.Dispose(), CancellationToken.None, TaskContinuationOptions.OnlyOnRanToCompletion, TaskScheduler.Default);
            return await first;
        }
    }

    private static async Task<Stream> Try(IPEndPoint place, TimeSpan wait, CancellationToken cancelled)
    {
        await Task.Delay(wait, cancelled);
        var socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(place, cancelled);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
