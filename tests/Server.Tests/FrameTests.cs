/*
 * Pins down how BytesWrapper writes and reads frames, and which checksum SocketData gives. Unwrap
 * moves the offset it is handed past each whole frame; while a frame is incomplete it gives null
 * and leaves the offset alone.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public class FrameTests
{
    private static readonly byte[] Heartbeat = Convert.FromHexString("00020000000200020801");

    [Fact]
    public void A_frame_is_id_length_id_and_message() =>
        Assert.Equal(Heartbeat, BytesWrapper.ToFrame(SOCKET_REQUEST_ID.TICK, new Player.Tick { tick = 1 }));

    [Fact]
    public void Frames_come_out_one_by_one_and_only_whole()
    {
        // Ten bytes, then an empty message of eight, then ten again: 28 in all. After two frames
        // the offset is 18, so the calls that expect null see 7 and then 9 bytes of the last one.
        byte[] buffer = [.. Heartbeat, 0, 3, 0, 0, 0, 0, 0, 3, .. Heartbeat];
        var offset = 0;

        Assert.Equal([8, 1], BytesWrapper.Unwrap(buffer, ref offset, buffer.Length)!.data);
        Assert.Empty(BytesWrapper.Unwrap(buffer, ref offset, buffer.Length)!.data);
        Assert.Null(BytesWrapper.Unwrap(buffer, ref offset, offset + 7));
        Assert.Null(BytesWrapper.Unwrap(buffer, ref offset, buffer.Length - 1));
        Assert.Equal(2, BytesWrapper.Unwrap(buffer, ref offset, buffer.Length)!.handleId);
        Assert.Equal(buffer.Length, offset);
    }

    [Theory]
    [InlineData("0002FFFFFFFF0002")]
    [InlineData("0002000FFFF90002")]    // one more than fits the receive buffer
    [InlineData("00027FFFFFFF0002")]
    public void A_length_that_no_frame_can_have_is_an_error_at_once(string header)
    {
        // Eight bytes are a header and nothing more. Null would mean waiting for a body that can
        // never fit.
        var offset = 0;
        Assert.Throws<InvalidDataException>(() => BytesWrapper.Unwrap(Convert.FromHexString(header), ref offset, 8));
    }

    [Fact]
    public void The_checksum_is_the_common_one() =>
        Assert.Equal(0xCBF43926, new SocketData { data = "123456789"u8.ToArray() }.GetCRC());
}
