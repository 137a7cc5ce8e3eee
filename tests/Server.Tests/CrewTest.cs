/*
 * Prepares the two players and the helpers that cooperative tests share. Found calls Meet itself,
 * so a test uses one or the other, and Robin does not exist before that. Ask and Connect then work
 * for either player.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>Wren and Robin, who find their way into cooperatives.</summary>
public abstract class CrewTest : ServerTest
{
    protected TestPlayer robin = null!;

    protected async Task Meet()
    {
        robin = new TestPlayer(Server.ActionUrl);
        await robin.Login("Robin's device");
        // Replaces the Wren of the base class, so that Meet also works after a restart of the
        // server.
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await Wren.Gets(ItemIds.Gold, 6800);
    }

    /// <returns>The cooperative that Wren leads.</returns>
    protected async Task<int> Found(int openType)
    {
        await Meet();
        var fields = new { name = "Jam Jar", des = "", open_type = openType, open_level = 1, lang = "en", badge_and_flag = Cooperatives.DefaultBadge, reserve = 2, statistics_display = 1 };
        return (await Ask(Wren, "coop_create", fields)).Get<Cooperative>("cooperative")!.Id;
    }

    protected static async Task<Reply> Ask(TestPlayer who, string action, object? fields = null, int code = 200)
    {
        var reply = await who.Post(action, fields);
        // The message names action, code and reason, as many calls in one test look alike.
        Assert.True(reply.Code == code, $"{action}: {reply.Code} {reply.Reason}");
        return reply;
    }

    /// <summary>
    /// Only sends the login and leaves its answer unread, which the reader must allow for. The
    /// caller disposes of the socket.
    /// </summary>
    protected static async Task<TestSocket> Connect(TestPlayer player, int port)
    {
        var socket = new TestSocket(port);
        await socket.Send(SOCKET_REQUEST_ID.LOGIN, new LoginProToBuf { UserId = player.UserId, Token = player.Token });
        return socket;
    }
}
