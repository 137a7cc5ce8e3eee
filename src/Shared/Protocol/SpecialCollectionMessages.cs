using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(SpecialCollectionInfo))]
partial class MessageModel;

[ProtoContract]
public sealed class SpecialCollectionInfo : Extensible
{
    [ProtoMember(1)] public List<SpecialCollectionGroup> SpecialCollectionGroups { get; } = [];
}

/// <summary>A set of special pieces that the player has begun.</summary>
[ProtoContract]
public sealed class SpecialCollectionGroup : Extensible
{
    [ProtoMember(1)] public int GroupId { get; set; }

    /// <summary>How often it was handed in.</summary>
    [ProtoMember(2)] public int SellCount { get; set; }

    /// <summary>When each piece was first found.</summary>
    [ProtoMember(3)] public List<StructIDNum> ItemTimes { get; } = [];
}
