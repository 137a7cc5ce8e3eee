using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(MarathonOrderList))]
partial class MessageModel;

/// <summary>The board of a marathon: all of its places, or those that have changed.</summary>
[ProtoContract]
public sealed class MarathonOrderList : Extensible
{
    [ProtoMember(1)] public List<MarathonOrder> MarathonOrders { get; } = [];
}

[ProtoContract]
public sealed class MarathonOrder : Extensible
{
    /// <summary>Its place on the board.</summary>
    [ProtoMember(1)] public int Index { get; set; }

    [ProtoMember(2)] public int ConfigId { get; set; }
    [ProtoMember(3)] public int Progress { get; set; }

    /// <summary>When the order must be full that runs, or when the next one comes.</summary>
    [ProtoMember(4)] public int EndTime { get; set; }

    /// <summary>One of <see cref="QuayMeadow.Shared.MarathonOrders"/>.</summary>
    [ProtoMember(5)] public int Status { get; set; }
}
