/*
 * Runs a small HTTP server that the game's requests reach in tests, and names the test collection
 * that keeps its users from running side by side. The constructor finds a free port, starts to
 * listen and points two of the game's addresses at it; a background task then answers one request
 * after another until Dispose. Replies follow from the public properties, which a test can set and
 * which login, upload and delete change too.
 */
using System.Collections.Specialized;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Velbrand.Tests;

/// <summary>Tests that talk to a server run one after the other, since the game knows one address.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class ServerTests
{
    public const string Name = "Server";
}

/// <summary>A server on this machine that knows one player and keeps his session.</summary>
internal sealed class StandInServer : IDisposable
{
    private readonly HttpListener listener = new();

    public StandInServer()
    {
        // Port 0 lets the system choose a free port. The number must be known first, since the
        // prefix of the HttpListener names it, and the probe must let go of it before the listener
        // can bind.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        var address = $"http://localhost:{((IPEndPoint)probe.LocalEndpoint).Port}";
        probe.Stop();
        listener.Prefixes.Add(address + "/");
        listener.Start();
        _ = Task.Run(Serve);
        GameConstants.ORRINWELL_URL = GameConstants.WORD_FILTER_URL = address;
    }

    /// <summary>Names of the pages asked for, without the probe.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>The values that came with the last request for a page.</summary>
    public Dictionary<string, NameValueCollection> Query { get; } = [];

    /// <summary>Pages that fail.</summary>
    public HashSet<string> Broken { get; } = [];

    public bool IsOnline { get; set; } = true;

    public string Player { get; set; } = "";

    /// <summary>What the server says of the player's session.</summary>
    public JsonRecord Details { get; } = new();

    public byte[]? Session { get; set; }

    public string LeaderBoard { get; set; } = "";

    public byte[] GameInfo { get; set; } = Zip(("GameInfo.json", ContentSource.Read("data/GameInfo.json")));

    public void Dispose()
    {
        GameConstants.ORRINWELL_URL = GameConstants.WORD_FILTER_URL = "";
        // Close ends the wait in GetContext with an exception that Serve catches, and IsListening
        // then ends its loop.
        listener.Close();
    }

    public static byte[] Zip(params (string Name, string Text)[] files)
    {
        using var buffer = new MemoryStream();
        using (var zip = new ZipArchive(buffer, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, text) in files)
            {
                // Closed at the end of each pass, as an archive in Create mode allows only one
                // open entry at a time.
                using var entry = zip.CreateEntry(name).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }
        // The archive writes its directory when it is disposed, so the bytes are complete only
        // after the block above.
        return buffer.ToArray();
    }

    private void Serve()
    {
        while (listener.IsListening)
        {
            try
            {
                Answer(listener.GetContext());
            }
            catch (Exception fault) when (fault is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // Closed, or the game has given the request up.
            }
        }
    }

    private void Answer(HttpListenerContext context)
    {
        // Only the last part of the path counts: users/login.json becomes login, whatever folder
        // it is in.
        var page = Path.GetFileNameWithoutExtension(context.Request.Url!.AbsolutePath);
        byte[] reply;
        lock (Asked)
        {
            if (page != "ping")
                Asked.Add(page);
            Query[page] = context.Request.QueryString;
            // A broken page fails by its body, which is no JSON; the status stays 200.
            reply = Broken.Contains(page) ? "error"u8.ToArray() : Reply(page, context.Request);
        }
        context.Response.Close(reply, willBlock: true);
    }

    private byte[] Reply(string page, HttpListenerRequest request)
    {
        switch (page)
        {
            case "ping":
                return Encoding.UTF8.GetBytes(IsOnline ? "1" : "0");
            case "latest-version":
                var isKnown = Player.Length > 0 && request.QueryString["username"] == Player;
                // Works on a copy, so that the added fields do not end up in the Details that the
                // test filled.
                var details = JsonRecord.Parse(Details.ToString()).Put("isLogin", isKnown).Put("isUserSessionExists", Session is not null);
                foreach (var (key, value) in new[] { ("version", "1"), ("manuallyModified", "0"), ("level", "0") })
                {
                    if (!details.Has(key))
                        details.Put(key, value);
                }
                return Success(details);
            case "login":
                // The space and the ampersand show whether the game escapes the name: sent raw,
                // username=player 7&8 would arrive as player 7 and match nobody.
                Player = "player 7&8";
                return Success(new JsonRecord().Put("userDet", new JsonRecord().Put("username", Player).Put("name", "Guest 7")));
            case "download":
                return GameInfo;
            case "get-static-session":
                return Session ?? [];
            case "add-static-session":
                Session = FileOf(request);
                return Success(new JsonRecord());
            case "send":
                return Success(new JsonRecord());
            case "json":
                return Encoding.UTF8.GetBytes(new JsonRecord().Put("result", request.QueryString["text"]!.Replace("damn", "****")).ToString());
            case "premiumLB":
                return Encoding.UTF8.GetBytes(LeaderBoard);
            case "delete":
                Player = "";
                Session = null;
                return Success(new JsonRecord());
            default:
                return [];
        }
    }

    private static byte[] Success(JsonRecord reply) => Encoding.UTF8.GetBytes(reply.Put("status", "success").ToString());

    /// <summary>The one file of a form: what lies between its empty line and the last boundary.</summary>
    private static byte[] FileOf(HttpListenerRequest request)
    {
        using var buffer = new MemoryStream();
        request.InputStream.CopyTo(buffer);
        var body = buffer.ToArray().AsSpan();
        // The first empty line ends the headers of the part, so another one inside the file does
        // no harm. The last line break followed by two dashes begins the closing boundary, so
        // neither it nor the break before it gets into the result.
        var start = body.IndexOf("\r\n\r\n"u8) + 4;
        return body[start..body.LastIndexOf("\r\n--"u8)].ToArray();
    }
}
