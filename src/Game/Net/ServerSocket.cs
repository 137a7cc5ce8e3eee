using Player;

namespace QuayMeadow.Game;

/// <summary>
/// One of the two sockets over which the server speaks without being asked. Once open it is kept so: whatever ends a connection,
/// the next one follows after a pause, which grows until the server is heard again.
/// </summary>
/// <param name="whoIsThere">the first message of each connection</param>
/// <param name="heartbeat">seconds between the signs of life</param>
internal sealed class ServerSocket(ServerMessages messages, Func<LoginProToBuf> whoIsThere, float heartbeat)
{
    private const float FirstPause = 1, LongestPause = 30;

    private SocketConnection? connection;
    private string host = "";
    private int port;
    private bool greeted;
    private float pause;
    private double nextBeat, nextTry;
    private double? owedSince;

    /// <summary>For how many seconds the server owes an answer, or a line.</summary>
    public double Silence => Time.Now - owedSince ?? 0;

    /// <summary>The server is there, whatever it owes.</summary>
    public void Forgive() => owedSince = null;

    /// <param name="address">an address of which only the host counts</param>
    public void Open(string address, int toPort)
    {
        Close();
        host = new Uri(address).Host;
        port = toPort;
        pause = FirstPause;
        Connect();
    }

    public void Close()
    {
        connection?.Close();
        connection = null;
        Forgive();
    }

    /// <summary>Once a frame: hands on one message at most.</summary>
    public void Update()
    {
        if (connection?.Receive() is { } frame)
        {
            pause = FirstPause;
            Forgive();
            Handle(frame);
        }
        // the handler may have closed it
        if (connection?.State == SocketConnectionState.Connected) KeepAlive();
        else if (connection?.State == SocketConnectionState.Closed && Time.Now >= nextTry) Connect();
    }

    /// <returns>Whether there was a line to send it over.</returns>
    public bool Send(SOCKET_REQUEST_ID id, object message)
    {
        if (connection?.State != SocketConnectionState.Connected)
        {
            Logger.LogError($"sock connect not working! {id}");
            return false;
        }
        Greet();
        connection.Send(BytesWrapper.ToFrame(id, message));
        owedSince ??= Time.Now;
        return true;
    }

    private void Connect()
    {
        connection = new SocketConnection();
        connection.Connect(host, port);
        greeted = false;
        owedSince ??= Time.Now;
        nextTry = Time.Now + pause;
        pause = Math.Min(pause * 2, LongestPause);
    }

    private void KeepAlive()
    {
        Greet();
        if (Time.Now < nextBeat) return;
        nextBeat = Time.Now + heartbeat;
        Send(SOCKET_REQUEST_ID.TICK, new Tick { tick = TimeManager.Instance.GetServerTime() });
    }

    /// <summary>The server hangs up on whoever says anything else first.</summary>
    private void Greet()
    {
        if (greeted) return;
        greeted = true;
        nextBeat = Time.Now;
        connection!.Send(BytesWrapper.ToFrame(SOCKET_REQUEST_ID.LOGIN, whoIsThere()));
    }

    private void Handle(SocketData frame)
    {
        if (messages.FindPush(frame.handleId) is not { } handler) return;
        try { handler.Handle(handler.Read(frame.data)); }
        catch (Exception e) { Logger.LogError(e, (SOCKET_REQUEST_ID)frame.handleId); }
    }
}
