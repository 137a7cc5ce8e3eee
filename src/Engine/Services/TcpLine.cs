using System.Net.Sockets;

namespace QuayMeadow.Engine;

/// <summary>Sockets that send at once. While a line is quiet the system asks now and then whether the other end is still there, so that a dead one ends.</summary>
public static class TcpLine
{
    /// <param name="quiet">seconds before it asks</param>
    /// <param name="pause">seconds before it asks again, three times in all</param>
    public static Socket Create(int quiet, int pause)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, quiet);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, pause);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, 3);
        }
        catch (Exception error) when (error is SocketException or PlatformNotSupportedException)
        {
            // older systems know less of it, and the line is good all the same
        }
        return socket;
    }
}
