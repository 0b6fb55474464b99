using System.Net;
using System.Text;

namespace Velbrand.Engine;

/// <summary>
/// A request that runs beside the frames and is polled: start it, ask <see cref="IsDone"/> each frame, then read
/// <see cref="Error"/> and the body. A status of 400 and above is an error.
/// </summary>
public sealed class WebRequest : IDone
{
    /// <summary>If the server asks for a longer pause, the caller has to decide.</summary>
    private static readonly TimeSpan longestPause = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan longestReply = TimeSpan.FromMinutes(5);

    /// <summary>A connection in use never ends by itself. When a server has moved, its name is looked up again only for a new connection.</summary>
    private static readonly TimeSpan longestTrust = TimeSpan.FromMinutes(2);

    /// <summary>What goes to a server on this machine is not encrypted: a proxy would read it, and could not reach that server.</summary>
    private static readonly HttpClient Distant = Through(new() { ConnectCallback = FirstAnswer.Connect, PooledConnectionLifetime = longestTrust }),
        Near = Through(new() { UseProxy = false });

    private static int underWay;

    private readonly CancellationTokenSource cancelled = new();
    private volatile bool isDone;
    private int mostBytes;

    private WebRequest()
    {
    }

    /// <summary>Frames that pass faster than a clock wait for it, as the network does not.</summary>
    internal static bool IsAnyUnderWay => Volatile.Read(ref underWay) > 0;

    public bool IsDone => isDone;

    /// <summary>What went wrong; empty when the reply arrived.</summary>
    public string Error { get; private set; } = "";

    /// <summary>It did not end in the time that it was given.</summary>
    public bool IsGivenUp => Error.Length > 0 && cancelled.IsCancellationRequested;

    /// <summary>The server has answered that it will not take this, so there is no use in sending it again.</summary>
    public bool IsRefused { get; private set; }

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Why a server is never asked; empty when it is.</summary>
    public static string RefusalOf(string address)
    {
        try
        {
            Allowed(address);
            return "";
        }
        catch (Exception fault) when (fault is HttpRequestException or UriFormatException)
        {
            return fault.Message;
        }
    }

    /// <summary>Fetches an address; that of a local file works too.</summary>
    /// <param name="address">Where it lies.</param>
    /// <param name="mostBytes">A longer reply counts as an error.</param>
    public static WebRequest Get(string address, int mostBytes = int.MaxValue) => Start(address, HttpMethod.Get, null, mostBytes);

    /// <summary>
    /// Sends a form with one file in it, as a browser writes it. Firewalls before a server refuse what the platform would add: quotes around the
    /// border, and a second name of the file.
    /// </summary>
    public static WebRequest PostFile(string address, string field, string fileName, byte[] file)
    {
        string border = $"{Guid.NewGuid():N}";
        var part = new ByteArrayContent(file) { Headers = { ContentDisposition = new("form-data") { Name = $"\"{field}\"", FileName = $"\"{fileName}\"" } } };
        var form = new MultipartFormDataContent(border) { part };
        form.Headers.ContentType!.Parameters.Single().Value = border;
        return Start(address, HttpMethod.Post, form);
    }

    public static WebRequest Post(string address, byte[] body) => Start(address, HttpMethod.Post, new ByteArrayContent(body));

    /// <summary>The address with its query; every value arrives unchanged whatever it contains.</summary>
    public static string Address(string path, params ReadOnlySpan<(string Key, string Value)> query)
    {
        var address = new StringBuilder(path);
        char joint = path.Contains('?') ? '&' : '?';
        foreach ((string key, string value) in query)
        {
            address.Append(joint).Append(Uri.EscapeDataString(key)).Append('=').Append(Uri.EscapeDataString(value));
            joint = '&';
        }
        return address.ToString();
    }

    /// <summary>Blocks for one read of at most <paramref name="characters"/>; any failure gives empty text.</summary>
    public static string ReadNow(string address, int milliseconds, int characters = 80)
    {
        try
        {
            using var timeout = new CancellationTokenSource(milliseconds);
            using var request = new HttpRequestMessage(HttpMethod.Get, Allowed(address));
            using HttpResponseMessage reply = ClientFor(request.RequestUri!).Send(request, HttpCompletionOption.ResponseHeadersRead, timeout.Token);
            if (!reply.IsSuccessStatusCode)
                return "";
            byte[] body = new byte[characters];
            // The token ends the read too: a peer that stalls must not hold the game.
            int count = reply.Content.ReadAsStream(timeout.Token).ReadAsync(body, timeout.Token).AsTask().GetAwaiter().GetResult();
            return Encoding.UTF8.GetString(body, 0, count);
        }
        catch (Exception fault) when (IsExpected(fault))
        {
            return "";
        }
    }

    /// <summary>Gives the request up when its time is over, counted from now and not by the game's clock.</summary>
    public WebRequest GiveUpAfter(float seconds)
    {
        cancelled.CancelAfter(TimeSpan.FromSeconds(seconds));
        return this;
    }

    /// <summary>Gives the request up; it then reads as done with an error. Harmless on a finished one.</summary>
    public void Cancel() => cancelled.Cancel();

    private static WebRequest Start(string address, HttpMethod method, HttpContent? content, int mostBytes = int.MaxValue)
    {
        var request = new WebRequest { mostBytes = mostBytes };
        Interlocked.Increment(ref underWay);
        _ = Task.Run(() => request.Run(address, method, content));
        return request;
    }

    private async Task Run(string address, HttpMethod method, HttpContent? content)
    {
        try
        {
            Uri uri = Allowed(address);
            if (uri.IsFile)
            {
                Bytes = await File.ReadAllBytesAsync(uri.LocalPath, cancelled.Token);
                return;
            }
            // Read as a whole, a reply has the client's own limit of time; only a limit of length needs it piece by piece.
            bool isLimited = mostBytes < int.MaxValue;
            using HttpResponseMessage reply = await Send(uri, method, content,
                isLimited ? HttpCompletionOption.ResponseHeadersRead : HttpCompletionOption.ResponseContentRead);
            if (isLimited)
                await reply.Content.LoadIntoBufferAsync(mostBytes, cancelled.Token);
            Bytes = await reply.Content.ReadAsByteArrayAsync(cancelled.Token);
            if ((int)reply.StatusCode >= 400)
                Error = $"status {(int)reply.StatusCode}";
            IsRefused = (int)reply.StatusCode is >= 400 and < 500 && reply.StatusCode is not (HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests);
        }
        catch (Exception fault) when (IsExpected(fault))
        {
            Error = cancelled.IsCancellationRequested ? "cancelled" : fault.Message;
        }
        finally
        {
            isDone = true;
            Interlocked.Decrement(ref underWay);
        }
    }

    /// <summary>A server that has too much to do says when to ask again, and one that has moved says where it is.</summary>
    private async Task<HttpResponseMessage> Send(Uri uri, HttpMethod method, HttpContent? content, HttpCompletionOption completion)
    {
        for (bool hasMoved = false; ;)
        {
            HttpResponseMessage reply = await ClientFor(uri).SendAsync(new(method, uri) { Content = content }, completion, cancelled.Token);
            if (!hasMoved && reply.RequestMessage is { RequestUri: { } place } last && last.Method != method && place.PathAndQuery == uri.PathAndQuery)
            {
                // The redirect was followed by a GET without the content.
                (hasMoved, uri) = (true, Allowed(place.AbsoluteUri));
                reply.Dispose();
                continue;
            }
            if (reply.StatusCode != HttpStatusCode.TooManyRequests || reply.Headers.RetryAfter?.Delta is not { Ticks: > 0 } pause || pause > longestPause)
                return reply;
            reply.Dispose();
            await Task.Delay(pause, cancelled.Token);
        }
    }

    private static HttpClient ClientFor(Uri server) => server.IsLoopback ? Near : Distant;

    /// <summary>Many a firewall before a server refuses programs that do not say what they are and what they accept.</summary>
    private static HttpClient Through(SocketsHttpHandler network) => new(network)
    {
        Timeout = longestReply,
        DefaultRequestHeaders = { { "User-Agent", $"Velbrand/{Device.AppVersion}" }, { "Accept", "*/*" } },
    };

    // Player data is always encrypted on the way, except to a server on this machine.
    private static Uri Allowed(string address)
    {
        // A bare path would pass as the address of a local file.
        if (!address.Contains("://", StringComparison.Ordinal))
            throw new UriFormatException($"\"{address}\" names no server");
        var uri = new Uri(address);
        bool isAllowed = uri.Scheme == Uri.UriSchemeHttps || uri.IsFile
            || (uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);
        return isAllowed ? uri : throw new HttpRequestException($"{uri.Scheme} is not allowed for {uri.Host}");
    }

    private static bool IsExpected(Exception fault) =>
        fault is HttpRequestException or IOException or OperationCanceledException or UriFormatException or UnauthorizedAccessException;
}
