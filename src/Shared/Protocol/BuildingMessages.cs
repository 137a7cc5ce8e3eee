using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BoxBuildingClaimed))]
partial class MessageModel;

/// <summary>Buildings of the current map that have given what they held.</summary>
[ProtoContract]
public sealed class BoxBuildingClaimed : Extensible
{
    [ProtoMember(1, IsPacked = true)] public int[]? ItemIdLists { get; set; }
}
