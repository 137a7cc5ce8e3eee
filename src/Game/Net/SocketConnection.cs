using System.Collections.Concurrent;
using System.Net.Sockets;

namespace QuayMeadow.Game;

public enum SocketConnectionState { UnInit, Connecting, Connected, Closing, Closed, Interrupt }

/// <summary>
/// One TCP connection to the server and the thread that owns it. The main thread takes what has arrived, adds what is to be sent,
/// and looks at the state. A connection that has ended stays so; the next one is another object.
/// </summary>
public sealed class SocketConnection
{
    private static readonly TimeSpan ConnectLimit = TimeSpan.FromSeconds(30), Pass = TimeSpan.FromMilliseconds(10);

    private readonly Socket socket = TcpLine.Create(quiet: 4, pause: 2);
    private readonly ConcurrentQueue<byte[]> outbox = [];
    private readonly ConcurrentQueue<SocketData> inbox = [];
    private byte[] buffer = new byte[4096];
    private int dataLen;
    private volatile SocketConnectionState _state;

    public SocketConnection() => socket.SendTimeout = 10_000;

    public SocketConnectionState State => _state;

    public void Connect(string ip, int port)
    {
        _state = SocketConnectionState.Connecting;
        new Thread(() => Worker(ip, port)) { IsBackground = true, Name = $"socket {ip}:{port}" }.Start();
    }

    /// <summary>Ends the thread too, wherever it waits.</summary>
    public void Close() => socket.Dispose();

    public void Send(byte[] frame) => outbox.Enqueue(frame);

    /// <summary>The oldest frame that nobody has taken yet.</summary>
    public SocketData? Receive() => inbox.TryDequeue(out var frame) ? frame : null;

    private void Worker(string ip, int port)
    {
        try
        {
            using (var limit = new CancellationTokenSource(ConnectLimit))
                socket.ConnectAsync(ip, port, limit.Token).AsTask().GetAwaiter().GetResult();
            _state = SocketConnectionState.Connected;
            while (true)
            {
                if (socket.Poll(Pass, SelectMode.SelectRead)) Read();
                while (outbox.TryDequeue(out var frame)) socket.Send(frame);
            }
        }
        catch (ObjectDisposedException) { }    // closed by the main thread
        catch (Exception e) { Logger.LogWarning($"The connection to {ip}:{port} has ended: {e.Message}"); }
        socket.Dispose();
        _state = SocketConnectionState.Closed;
    }

    private void Read()
    {
        if (dataLen == buffer.Length) Array.Resize(ref buffer, dataLen * 2);
        int count = socket.Receive(buffer, dataLen, buffer.Length - dataLen, SocketFlags.None);
        if (count == 0) throw new EndOfStreamException("the server has hung up");
        dataLen += count;

        int cut = 0;
        while (BytesWrapper.Unwrap(buffer, ref cut, dataLen) is { } frame) inbox.Enqueue(frame);
        dataLen -= cut;
        Buffer.BlockCopy(buffer, cut, buffer, 0, dataLen);
    }
}
