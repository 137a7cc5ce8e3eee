using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(WishingPollList))]
partial class MessageModel;

[ProtoContract]
public sealed class WishingPollList : Extensible
{
    [ProtoMember(1)] public List<WishingPoll> WishingPolls { get; } = [];
}

/// <summary>What the player has wished for at a pond.</summary>
[ProtoContract]
public sealed class WishingPoll : Extensible
{
    /// <summary>The pond, on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    [ProtoMember(2)] public int WishingCount { get; set; }

    /// <summary>Gifts, from 0, that the player has taken.</summary>
    [ProtoMember(3, IsPacked = true)] public int[]? ClaimedIndexs { get; set; }
}
