using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(TurntableList))]
partial class MessageModel;

/// <summary>The wheels of fortune that a player has seen.</summary>
[ProtoContract]
public sealed class TurntableList : Extensible
{
    [ProtoMember(1)] public List<TurntableInfo> TurntableInfoes { get; } = [];
}

/// <summary>What lies on a wheel, slice by slice.</summary>
[ProtoContract]
public sealed class TurntableInfo : Extensible
{
    /// <summary>The building, on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    [ProtoMember(2)] public int MapId { get; set; }
    [ProtoMember(3)] public List<StructIDNum> DrawInfoes { get; } = [];

    /// <summary>The slice that was drawn last, from what lay there before.</summary>
    [ProtoMember(4)] public int DrawIndex { get; set; }
}
