/*
 * Checks FirstAnswer.Connect against real sockets on the loopback address: a dead address listed
 * first must not block a working one, and if all fail the caller gets a SocketException.
 */
using System.Net;
using System.Net.Sockets;

namespace Velbrand.Engine.Tests;

public sealed class FirstAnswerTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task An_address_that_leads_nowhere_keeps_nobody_from_the_server(bool isSilent)
    {
        using Socket nowhere = Open(), server = Open();
        var place = (IPEndPoint)nowhere.LocalEndPoint!;
        using var waiting = new Socket(SocketType.Stream, ProtocolType.Tcp);
        if (isSilent)
        {
            // Nobody takes this connection, and there is no place for another one: whoever asks next gets no answer.
            nowhere.Listen(0);
            await waiting.ConnectAsync(place);
        }
        server.Listen();
        // Ends a hanging test after a minute.
        using var late = new CancellationTokenSource(TimeSpan.FromMinutes(1));
        await using Stream connection = await FirstAnswer.Connect([place, (IPEndPoint)server.LocalEndPoint!], late.Token);
        using Socket taken = await server.AcceptAsync(late.Token);
        await taken.SendAsync("1"u8.ToArray(), late.Token);
        // The byte sent by the server proves which address the connection leads to.
        Assert.Equal('1', connection.ReadByte());
    }

    [Fact]
    public async Task Without_any_answer_the_last_failure_is_told()
    {
        using Socket one = Open(), other = Open();
        await Assert.ThrowsAsync<SocketException>(() => FirstAnswer.Connect([(IPEndPoint)one.LocalEndPoint!, (IPEndPoint)other.LocalEndPoint!], CancellationToken.None));
    }

    private static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Port 0 lets the system pick a free one, so tests do not collide.
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }
}
