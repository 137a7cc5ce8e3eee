namespace QuayMeadow.Shared;

/// <summary>A frame that waits for the main thread.</summary>
public sealed class ReceiveMsg
{
    public required SocketData data;
}
