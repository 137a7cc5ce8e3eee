/*
 * Exchanges framed messages with the server over a loopback TCP connection that the constructor
 * opens. Receive reads a header, then as many bytes as it announces, and the typed Receive repeats
 * this until the wanted id turns up.
 */
using System.Net;
using System.Net.Sockets;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>The client's end of a socket.</summary>
public sealed class TestSocket(int port) : IDisposable
{
    private readonly TcpClient tcp = new(IPAddress.Loopback.ToString(), port);

    public Task Send(SOCKET_REQUEST_ID id, object message) => Send(BytesWrapper.ToFrame(id, message));

    public Task Send(byte[] bytes) => tcp.GetStream().WriteAsync(bytes).AsTask();

    /// <summary>The next frame, or null when the server has closed the connection.</summary>
    public async Task<SocketData?> Receive()
    {
        // A stream that ends early, even in mid-frame, throws EndOfStreamException, which is an
        // IOException and so gives null. A timeout is not one and fails the test.
        try
        {
            var (header, offset) = (await Read(BytesWrapper.HEADER_LEN), 0);
            // ReadShort moves offset on to the length, so the id must be read first.
            var id = BytesWrapper.ReadShort(header, ref offset);
            return new SocketData { handleId = id, data = await Read(BytesWrapper.ReadInt(header, ref offset)) };
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <summary>The next message with this number, whatever else comes before it.</summary>
    public async Task<T> Receive<T>(SOCKET_REQUEST_ID id)
    {
        // Frames with other ids are dropped, so a test must wait for messages in the order they
        // come.
        while (true)
        {
            var frame = await Receive();
            Assert.NotNull(frame);
            if (frame.handleId == (short)id) return MessageModel.Instance.Deserialize<T>(frame.data.AsMemory());
        }
    }

    private async Task<byte[]> Read(int length)
    {
        var bytes = new byte[length];
        // The ten seconds hold for each read, not for the whole wait.
        await tcp.GetStream().ReadExactlyAsync(bytes).AsTask().WaitAsync(TimeSpan.FromSeconds(10));
        return bytes;
    }

    public void Dispose() => tcp.Dispose();
}
