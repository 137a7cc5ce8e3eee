namespace QuayMeadow.Shared;

/// <summary>One frame of a socket: a message id and the message's bytes.</summary>
public sealed class SocketData
{
    public static bool NeedCheckCRC;

    public short handleId;
    public byte[] data = [];
    public uint crc;

    /// <summary>The common CRC-32. It does not travel; patches may use it.</summary>
    public uint GetCRC()
    {
        crc = uint.MaxValue;
        foreach (var next in data)
        {
            crc ^= next;
            for (var bit = 0; bit < 8; bit++)
                crc = (crc & 1) == 0 ? crc >> 1 : (crc >> 1) ^ 0xEDB88320;
        }
        return crc = ~crc;
    }

    public bool CheckCRC(uint uncheckedCrc) => !NeedCheckCRC || GetCRC() == uncheckedCrc;
}
