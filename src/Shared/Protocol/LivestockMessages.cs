using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(LivestockDataList))]
partial class MessageModel;

/// <summary>How animals and wells get on, of one map.</summary>
[ProtoContract]
public sealed class LivestockDataList : Extensible
{
    [ProtoMember(1)] public List<LivestockData> LivestockDatas { get; } = [];
}

[ProtoContract]
public sealed class LivestockData : Extensible
{
    /// <summary>The building on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>Made and not yet collected.</summary>
    [ProtoMember(2)] public int ProductNum { get; set; }

    /// <summary>When the running cycle began; 0 = none is running.</summary>
    [ProtoMember(3)] public int LastProductStartTime { get; set; }

    /// <summary>Made in its whole life.</summary>
    [ProtoMember(4)] public int TotalProductNum { get; set; }

    /// <summary>The row of the building.</summary>
    [ProtoMember(5)] public int ResourceId { get; set; }
}
