using Player;
using static QuayMeadow.Shared.ByteOrderConverter;

namespace QuayMeadow.Shared;

/// <summary>Writes and cuts the frames of both sockets: id, length, id again, message.</summary>
public static class BytesWrapper
{
    public const int HEADER_LEN = 8;

    /// <summary>A frame with its header fits the receive buffer of 1 MiB; a longer one could never be cut.</summary>
    public const int MAX_DATA_LEN = 1024 * 1024 - HEADER_LEN;

    public static byte ReadByte(byte[] buf, ref int offset) => buf[offset++];
    public static short ReadShort(byte[] buf, ref int offset) => NetworkToHostOrder(BitConverter.ToInt16(Take(buf, ref offset, 2)));
    public static int ReadInt(byte[] buf, ref int offset) => NetworkToHostOrder(BitConverter.ToInt32(Take(buf, ref offset, 4)));
    public static uint ReadUInt32(byte[] buf, ref int offset) => NetworkToHostOrder(BitConverter.ToUInt32(Take(buf, ref offset, 4)));

    public static void WriteByte(byte[] buf, byte val, ref int offset) => buf[offset++] = val;
    public static void WriteShort(byte[] buf, short val, ref int offset) =>
        BitConverter.TryWriteBytes(Take(buf, ref offset, 2), HostToNetworkOrder(val));
    public static void WriteInt(byte[] buf, int val, ref int offset) =>
        BitConverter.TryWriteBytes(Take(buf, ref offset, 4), HostToNetworkOrder(val));
    public static void WriteUInt32(byte[] buf, uint val, ref int offset) =>
        BitConverter.TryWriteBytes(Take(buf, ref offset, 4), HostToNetworkOrder(val));

    /// <summary>Writes a frame that the caller knows to fit, and returns the offset behind it.</summary>
    public static int Wrap(byte[] buf, int offset, SocketData sockData)
    {
        WriteShort(buf, sockData.handleId, ref offset);
        WriteInt(buf, sockData.data.Length, ref offset);
        WriteShort(buf, sockData.handleId, ref offset);
        sockData.data.CopyTo(buf, offset);
        return offset + sockData.data.Length;
    }

    /// <summary>A frame of its own for a message.</summary>
    public static byte[] ToFrame(SOCKET_REQUEST_ID id, object message)
    {
        var data = MessageModel.ToBytes(message);
        var frame = new byte[HEADER_LEN + data.Length];
        Wrap(frame, 0, new SocketData { handleId = (short)id, data = data });
        return frame;
    }

    /// <summary>Cuts the next frame, or returns null and moves nothing while it has not arrived whole.</summary>
    /// <exception cref="InvalidDataException">No frame can have this length: the connection is to be dropped.</exception>
    public static SocketData? Unwrap(byte[] buf, ref int beginOffset, int bufLen)
    {
        if (bufLen - beginOffset < HEADER_LEN)
            return null;

        var offset = beginOffset;
        var id = ReadShort(buf, ref offset);
        var length = ReadInt(buf, ref offset);
        if (length is < 0 or > MAX_DATA_LEN)
            throw new InvalidDataException($"A socket frame of {length} bytes");
        if (bufLen - beginOffset - HEADER_LEN < length)
            return null;

        var begin = beginOffset + HEADER_LEN;
        beginOffset = begin + length;
        return new SocketData { handleId = id, data = buf[begin..beginOffset] };
    }

    private static Span<byte> Take(byte[] buf, ref int offset, int width)
    {
        offset += width;
        return buf.AsSpan(offset - width, width);
    }
}
