using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(GiftContinue))]
partial class MessageModel;

/// <summary>Three packs that are taken one after the other, with a last reward for all of them.</summary>
[ProtoContract]
public sealed class GiftContinue : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>In their order: the second is free.</summary>
    [ProtoMember(2, IsPacked = true)] public int[]? GiftIds { get; set; }

    [ProtoMember(3)] public int EndTime { get; set; }

    /// <summary>How many are taken.</summary>
    [ProtoMember(4)] public int Count { get; set; }
}
