/*
 * Swaps the bytes of integers on little-endian machines and leaves them alone on others, so that
 * BytesWrapper reads and writes the same frames everywhere.
 */
using System.Buffers.Binary;

namespace QuayMeadow.Shared;

/// <summary>Numbers travel with their highest byte first.</summary>
public static class ByteOrderConverter
{
    /// <summary>
    /// On a little-endian machine 8 becomes 2048 (0x0800), which lies in memory as 00 08; the
    /// result is for copying out, not for reckoning.
    /// </summary>
    public static short HostToNetworkOrder(short host) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(host) : host;
    public static int HostToNetworkOrder(int host) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(host) : host;
    public static long HostToNetworkOrder(long host) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(host) : host;
    public static uint HostToNetworkOrder(uint host) => BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(host) : host;

    /// <summary>
    /// Reversing twice restores the value, so the way back is the same swap: 2048 gives 8 again.
    /// </summary>
    public static short NetworkToHostOrder(short network) => HostToNetworkOrder(network);
    public static int NetworkToHostOrder(int network) => HostToNetworkOrder(network);
    public static long NetworkToHostOrder(long network) => HostToNetworkOrder(network);
    public static uint NetworkToHostOrder(uint network) => HostToNetworkOrder(network);
}
