/*
 * Checks WebRequest against a real HttpListener on this machine. The constructor opens the server
 * on a free port and puts its URL in address; Answer then replies to one request on another
 * thread, while Finish waits until the request under test is done. A test has to call Answer once
 * for each request it expects, since a request without an answer stalls. ReadNow, the probe,
 * blocks its caller and returns the text directly, or an empty one on failure.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Velbrand.Engine.Tests;

public sealed class WebRequestTests : IDisposable
{
    /// <summary>
    /// Set by Opens, which the constructor repeats until it succeeds, so no test sees it as null.
    /// </summary>
    private HttpListener server = null!;
    private string address = "";

    /// <summary>In all of these tests the player has a proxy, which knows nothing of servers on his machine.</summary>
    static WebRequestTests() => HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1");

    public WebRequestTests()
    {
        while (!Opens())
        {
        }
    }

    public void Dispose() => server.Close();

    [Fact]
    public void Values_arrive_unchanged_and_the_body_is_read()
    {
        string? received = null;
        Answer(context => received = context.Request.QueryString["name"], 200, "PK done");
        // Unescaped, the & would end the value, and + and % would be decoded as something else.
        WebRequest request = Finish(WebRequest.Get(WebRequest.Address(address + "user", ("v", "1"), ("name", "A&B=ü +%"))));

        Assert.Equal("", request.Error);
        Assert.Equal("PK done", request.Text);
        Assert.Equal("A&B=ü +%", received);
    }

    /// <summary>Firewalls before a server refuse programs that say neither what they are nor what they accept.</summary>
    [Fact]
    public void The_game_says_what_it_is_and_accepts_in_requests_and_in_the_probe()
    {
        List<string> asked = [];
        Answer(Note, 200, "1");
        Finish(WebRequest.Get(address));
        Answer(Note, 200, "1");
        // The minute is only an upper limit that keeps a slow machine from failing the test; the
        // call returns with the answer.
        WebRequest.ReadNow(address, milliseconds: 60_000);
        Assert.All(asked, static heads => Assert.Matches(@"^Velbrand/[\d.]+ \*/\*$", heads));
        Assert.Equal(2, asked.Count);

        void Note(HttpListenerContext context) => asked.Add($"{context.Request.UserAgent} {context.Request.Headers["Accept"]}");
    }

    /// <summary>As browsers write it: firewalls before a server refuse what the platform adds, and with it the player's progress.</summary>
    [Fact]
    public void A_file_is_sent_as_a_form_field()
    {
        string received = "", kind = "";
        // The body is read before the reply goes out, so both values are set once the request is
        // done.
        Answer(context => (kind, received) = (context.Request.ContentType!, new StreamReader(context.Request.InputStream).ReadToEnd()), 404, "no");
        WebRequest request = Finish(WebRequest.PostFile(address, "staticFile", "GameSession.zip", "zipped"u8.ToArray()));

        // The boundary stands without quotes.
        Assert.Matches("^multipart/form-data; boundary=[0-9a-f]+$", kind);
        Assert.Contains("form-data; name=\"staticFile\"; filename=\"GameSession.zip\"\r\n", received);
        Assert.Contains("zipped", received);
        Assert.Equal("status 404", request.Error);
        Assert.Equal("no", request.Text);
    }

    /// <summary>
    /// "PK done" has 7 bytes. A limit of 7 lets it pass; with 6 the request fails and gives no text
    /// at all, not the first 6 bytes.
    /// </summary>
    [Theory]
    [InlineData(7, "PK done")]
    [InlineData(6, "")]
    public void A_reply_may_have_a_limit(int mostBytes, string expected)
    {
        Answer(static _ => { }, 200, "PK done");
        WebRequest request = Finish(WebRequest.Get(address, mostBytes));

        Assert.Equal(expected, request.Text);
        Assert.Equal(expected.Length == 0, request.Error.Length > 0);
    }

    [Fact]
    public void A_stalled_server_holds_nobody()
    {
        // No Answer is running, so the connection is made but no reply comes, and the probe gives
        // up after 100 milliseconds.
        Assert.Equal("", WebRequest.ReadNow(address, milliseconds: 100));

        var request = WebRequest.Get(address);
        Assert.False(request.IsDone);
        request.Cancel();
        // Cancelling also completes the request, so whoever waits for IsDone is released.
        Assert.Equal("cancelled", Finish(request).Error);
    }

    [Fact]
    public void A_server_that_says_when_to_come_back_is_asked_again()
    {
        Answer(static context => context.Response.Headers["Retry-After"] = "1", 429, "");
        var request = WebRequest.Post(address, [1, 2, 3]);
        // The server asked for a pause of one second, so after a tenth of it the request must
        // still be open.
        Thread.Sleep(100);
        Assert.False(request.IsDone);
        long length = 0;
        // The second attempt has to carry the three bytes again, not an empty body.
        Answer(context => length = context.Request.ContentLength64, 200, "done");
        Assert.Equal(("", "done", 3), (Finish(request).Error, request.Text, length));
    }

    [Fact]
    public async Task A_server_that_has_moved_gets_what_was_sent_to_its_old_address()
    {
        Queue<string> asked = [];
        var request = WebRequest.Post(address + "save?player=1", [1, 2, 3]);
        // The request runs by itself from Post on. Each answer is awaited before the next is set
        // up, because two waiting at once could take the requests in either order.
        await Answer(Move, 301, "");
        // After a 301 the POST is followed as a GET without a body. The 405 for it makes the
        // client send the POST with its 3 bytes to the new address.
        await Answer(Note, 405, "");
        Task last = Answer(Note, 200, "done");
        Assert.Equal(("", "done"), (Finish(request).Error, request.Text));
        await last;
        Assert.Equal(["GET 0", "POST 3"], asked);

        void Move(HttpListenerContext context) => context.Response.RedirectLocation = address + "save?player=1";

        // ContentLength64 is -1 when the length is unknown, which counts as 0 here.
        void Note(HttpListenerContext context) => asked.Enqueue($"{context.Request.HttpMethod} {Math.Max(0, context.Request.ContentLength64)}");
    }

    [Fact]
    public void One_short_read_answers_the_probe()
    {
        Answer(_ => { }, 200, new string('1', 500));

        // Of the 500 characters the probe returns the first 80.
        Assert.Equal(new string('1', 80), WebRequest.ReadNow(address + "ping.json", milliseconds: 60_000));
    }

    [Fact]
    public void A_server_that_wants_no_pause_is_not_asked_again_and_again()
    {
        // Only one answer is prepared, so a second attempt would stall and Finish would fail.
        Answer(static context => context.Response.Headers["Retry-After"] = "0", 429, "");
        Assert.Equal("status 429", Finish(WebRequest.Get(address)).Error);
    }

    [Fact]
    public void An_error_page_does_not_answer_the_probe()
    {
        Answer(static _ => { }, 503, "1");
        // The body "1" would look like a good answer, so the status has to be considered too.
        Assert.Equal("", WebRequest.ReadNow(address, milliseconds: 60_000));
    }

    /// <summary>
    /// A refused address is reported by Error on a request that finishes, not by an exception from
    /// Get.
    /// </summary>
    [Theory]
    [InlineData("http://example.org/api/v1")]
    [InlineData("ftp://example.org/ping.json")]
    [InlineData("nowhere")]
    [InlineData("/etc/passwd")]
    public void Only_safe_addresses_are_asked(string unsafeAddress) =>
        Assert.NotEqual("", Finish(WebRequest.Get(unsafeAddress)).Error);

    /// <summary>Takes a port that is free; another program may be faster.</summary>
    private bool Opens()
    {
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            // Port 0 lets the system choose a free one. The probe must be closed before the server
            // can take that port, hence the block around it.
            probe.Start();
            address = $"http://localhost:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        }
        server = new() { Prefixes = { address } };
        try
        {
            server.Start();
            return true;
        }
        catch (HttpListenerException)
        {
            return false;
        }
    }

    /// <summary>
    /// Serves a single request. The read callback runs before the status and body are set, so it
    /// can add headers to the reply as well as look at the request.
    /// </summary>
    private Task Answer(Action<HttpListenerContext> read, int status, string body) => Task.Run(() =>
    {
        HttpListenerContext context = server.GetContext();
        read(context);
        context.Response.StatusCode = status;
        context.Response.Close(Encoding.UTF8.GetBytes(body), willBlock: true);
    });

    private static WebRequest Finish(WebRequest request)
    {
        // Fails the test after a minute instead of letting it hang.
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, TimeSpan.FromMinutes(1)));
        return request;
    }

    /// <summary>The message for players whose server address is refused.</summary>
    [Theory]
    [InlineData("https://play.example", true)]
    [InlineData("http://localhost:5080", true)]
    [InlineData("http://10.0.0.1", false)]
    [InlineData("play.example", false)]
    [InlineData("https://", false)]
    public void A_server_that_is_never_asked_is_known_beforehand(string server, bool isAsked) =>
        Assert.Equal(isAsked, WebRequest.RefusalOf(server + "/api").Length == 0);
}
