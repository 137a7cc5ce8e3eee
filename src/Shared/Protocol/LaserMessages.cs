using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(LaserInfoList))]
partial class MessageModel;

/// <summary>How mirrors of a map stand; those that are not listed stand as before.</summary>
[ProtoContract]
public sealed class LaserInfoList : Extensible
{
    [ProtoMember(1)] public List<LaserInfo> LaserInfoes { get; } = [];
    [ProtoMember(2)] public int MapId { get; set; }
}

[ProtoContract]
public sealed class LaserInfo : Extensible
{
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>1 ahead, 2 back, 3 left, 4 right.</summary>
    [ProtoMember(2)] public int Direct { get; set; }
}
