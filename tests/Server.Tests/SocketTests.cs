/*
 * Checks the socket connections by which the server sends data to players unasked. A connection
 * begins with a login that carries user id and token, is answered with a Test frame, and can then
 * receive what Server.Push sends to that user. In these tests a null from Receive means that the
 * server has closed the connection. The test of silence runs a SocketHub of its own over in-memory
 * pipes, so that it can set a short limit.
 */
using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public class SocketTests : ServerTest
{
    [Fact]
    public async Task What_is_sent_to_a_user_reaches_the_socket_that_has_the_token()
    {
        using var wren = await Connect(Wren.Token);
        using var stranger = await Connect("a guess");
        Assert.Null(await stranger.Receive());
        // Waiting for this answer makes sure that the login is done before anything is pushed.
        Assert.Equal((short)SOCKET_REQUEST_ID.Test, (await wren.Receive())!.handleId);

        await wren.Send(SOCKET_REQUEST_ID.TICK, new Tick { tick = Server.Clock.Now });
        Assert.Equal((short)SOCKET_REQUEST_ID.Test, (await wren.Receive())!.handleId);

        // Sent first on purpose: if it went to the wrong user, Wren would receive it ahead of her
        // own frame and the check of handleId would fail.
        Server.Push(Wren.UserId + 1, SOCKET_REQUEST_ID.PACKAGE, new Package());
        Server.Push(Wren.UserId, SOCKET_REQUEST_ID.PLAYER, new Player.Player { GoldNum = 7 });
        var frame = await wren.Receive();
        Assert.Equal((short)SOCKET_REQUEST_ID.PLAYER, frame!.handleId);
        Assert.Equal(7, MessageModel.Instance.Deserialize<Player.Player>(frame.data.AsMemory()).GoldNum);

        await new TestPlayer(Server.ActionUrl).Login("Wren's device");      // from now on only the new one speaks for her
        // The token is checked again with a later frame, so the old socket is dropped once it
        // speaks.
        await wren.Send(SOCKET_REQUEST_ID.TICK, new Tick());
        Assert.Null(await wren.Receive());
    }

    [Theory]
    [InlineData("00020000000200020801")]        // a heartbeat before the login
    [InlineData("0001FFFFFFFF0001")]            // a length below zero
    [InlineData("00017FFFFFFF0001")]
    [InlineData("00010000000300010A0501")]      // no message
    [InlineData("000100001000000100", 1100)]    // a login of 4 KB
    [InlineData("474554202F20485454502F312E31")]
    public async Task A_connection_that_talks_nonsense_is_dropped(string bytes, int more = 0)
    {
        using var socket = new TestSocket(Server.ChatPort);
        // The extra zero bytes bring the large login to about 1.1 KB of its 4 KB, so the server
        // must refuse it by its announced length without waiting for the rest.
        await socket.Send([.. Convert.FromHexString(bytes), .. new byte[more]]);
        Assert.Null(await socket.Receive());
    }

    [Fact]
    public async Task Who_falls_silent_is_gone()
    {
        var hub = new SocketHub((_, _) => { }, (_, _) => [], silence: TimeSpan.FromMilliseconds(20));
        var (client, server) = (new Pipe(), new Pipe());
        // not disposed: it is told on another thread that it has been cut off
        var connection = new DefaultConnectionContext("1", new Duplex(client.Reader, server.Writer), new Duplex(server.Reader, client.Writer));
        // Nothing is written to the client's pipe, so the hub hears only silence. If it failed to
        // give up, WaitAsync would throw a TimeoutException after ten seconds, which is no
        // OperationCanceledException, and the test would fail.
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => hub.Serve(connection).WaitAsync(TimeSpan.FromSeconds(10)));
    }

    /// <summary>
    /// Logs in with Wren's id and the given token but does not wait for the answer, so the caller
    /// can see either acceptance or refusal. The caller disposes the socket.
    /// </summary>
    private async Task<TestSocket> Connect(string token)
    {
        var socket = new TestSocket(Server.GamePort);
        await socket.Send(SOCKET_REQUEST_ID.LOGIN, new LoginProToBuf { UserId = Wren.UserId, Token = token });
        return socket;
    }

    private sealed record Duplex(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
