using System.Buffers;
using System.Collections.Concurrent;
using System.IO.Pipelines;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>One of the server's two sockets: who is there, and what is sent to them.</summary>
/// <param name="recognise">Throws when the token is not the user's.</param>
/// <param name="answer">Gives the frames that answer what a user has sent.</param>
/// <param name="silence">Who sends no heartbeat for so long is gone.</param>
internal sealed class SocketHub(Action<int, string> recognise, Func<int, SocketData, IEnumerable<byte[]>> answer, TimeSpan silence)
{
    /// <summary>Bytes that may wait for the rest of their frame. A stranger has nothing to say but who it is.</summary>
    private const int LongestLogin = 1024, LongestFrame = 64 * 1024;

    private readonly ConcurrentDictionary<ConnectionContext, (int userId, string token, ChannelWriter<byte[]> outbox)> users = new();

    public void Push(int userId, byte[] frame)
    {
        foreach (var (connection, user) in users)
        {
            if (user.userId == userId && !user.outbox.TryWrite(frame))
                connection.Abort(new ConnectionAbortedException("The client does not read what it is sent"));
        }
    }

    /// <summary>Serves a connection until it ends. Whatever is wrong with it ends it, and it alone.</summary>
    public async Task Serve(ConnectionContext connection)
    {
        var outbox = Channel.CreateBounded<byte[]>(1000);
        var sending = Send(outbox.Reader, connection.Transport.Output);
        try
        {
            await Receive(connection, outbox.Writer);
        }
        finally
        {
            users.TryRemove(connection, out _);
            connection.Abort();
            outbox.Writer.Complete();
            await sending;
        }
    }

    private static async Task Send(ChannelReader<byte[]> outbox, PipeWriter output)
    {
        await foreach (var frame in outbox.ReadAllAsync())
            await output.WriteAsync(frame);
    }

    private async Task Receive(ConnectionContext connection, ChannelWriter<byte[]> outbox)
    {
        var input = connection.Transport.Input;
        using var heartbeat = new CancellationTokenSource();
        while (true)
        {
            heartbeat.CancelAfter(silence);
            var read = await input.ReadAsync(heartbeat.Token);
            var bytes = read.Buffer.ToArray();
            var end = 0;
            while (BytesWrapper.Unwrap(bytes, ref end, bytes.Length) is { } frame)
                Handle(frame, connection, outbox);
            if (bytes.Length - end > (users.ContainsKey(connection) ? LongestFrame : LongestLogin))
                throw new InvalidDataException("No client sends so much at once");
            if (read.IsCompleted)
                return;
            input.AdvanceTo(read.Buffer.GetPosition(end), read.Buffer.End);
        }
    }

    private void Handle(SocketData frame, ConnectionContext connection, ChannelWriter<byte[]> outbox)
    {
        bool begins = frame.handleId == (short)SOCKET_REQUEST_ID.LOGIN;
        (int userId, string token, ChannelWriter<byte[]> outbox) user;
        if (begins)
        {
            var login = MessageModel.Instance.Deserialize<LoginProToBuf>(frame.data.AsMemory());
            user = (login.UserId, login.Token, outbox);
        }
        else if (!users.TryGetValue(connection, out user))
        {
            throw new Refusal("A socket begins with a login");
        }
        // whoever has logged in elsewhere since does nothing more from here
        recognise(user.userId, user.token);
        if (begins) users[connection] = user;
        foreach (var back in answer(user.userId, frame))
            outbox.TryWrite(back);
    }
}
