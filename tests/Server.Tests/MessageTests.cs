/*
 * Pins the wire format of the messages, which is that of protocol buffers: known messages must
 * give exact bytes and read back equal, unpacked numbers must be accepted, and unknown fields must
 * be kept.
 */
using Player;

namespace QuayMeadow.Server.Tests;

/// <summary>The bytes are a contract with stored records and with clients of other versions.</summary>
public class MessageTests
{
    /// <summary>
    /// In the gift, 0A is field 1 with a length, 04 the four bytes that follow, and 8927 is 5001 as
    /// 9 + 39 * 128. A count of zero is left out, and -3 takes ten bytes.
    /// </summary>
    public static TheoryData<object, string> Wire => new()
    {
        { new Tick { tick = 1 }, "0801" },
        { new Gift { GiftIds = [5001, 5002] }, "0A0489278A27" },
        { new Package { PackageItemLists = { new() { ItemId = 10030, Count = 5 }, new() { ItemId = 1 } } }, "0A0508AE4E10050A020801" },
        { new StructIDNum { ItemId = 2, ItemNum = -3 }, "080210FDFFFFFFFFFFFFFFFF01" },
    };

    [Theory]
    [MemberData(nameof(Wire), DisableDiscoveryEnumeration = true)]
    public void A_message_has_these_bytes_and_reads_back(object message, string hex)
    {
        Assert.Equal(hex, Convert.ToHexString(MessageModel.ToBytes(message)));
        var read = MessageModel.Instance.Deserialize(message.GetType(), Convert.FromHexString(hex).AsMemory());
        Assert.Equivalent(message, read);
    }

    [Fact]
    public void Numbers_that_are_not_packed_read_the_same()
    {
        // Here each number has its own tag 08 instead of one length for both.
        var gift = MessageModel.Instance.Deserialize<Gift>(Convert.FromHexString("088927088A27").AsMemory());
        Assert.Equal([5001, 5002], gift.GiftIds!);
    }

    [Fact]
    public void Fields_of_a_newer_version_survive_being_read_and_written()
    {
        // The tag 9A06 is 99 * 8 + 2 = 794, and 02 is the length.
        var bytes = Convert.FromHexString("0801" + "9A06022A2A");   // a known field, then field 99
        var tick = MessageModel.Instance.Deserialize<Tick>(bytes.AsMemory());
        Assert.Equal(bytes, MessageModel.ToBytes(tick));
    }
}
