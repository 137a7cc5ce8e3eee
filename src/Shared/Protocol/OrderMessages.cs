using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(OrderBoardInfo))]
[ProtoSerializable(typeof(OrderBoardReward))]
[ProtoSerializable(typeof(OrderBoardHistory))]
partial class MessageModel;

/// <summary>All places of the order board, as it shows them.</summary>
[ProtoContract]
public sealed class OrderBoardInfo : Extensible
{
    [ProtoMember(1)] public List<OrderInfo> OrderBoardItems { get; } = [];
}

/// <summary>A place of the board: an order, or the wait for the next one.</summary>
[ProtoContract]
public sealed class OrderInfo : Extensible
{
    /// <summary>The number of the place, from 1.</summary>
    [ProtoMember(1)] public int OrderId { get; set; }

    /// <summary>What is asked for. As long as the place waits, it is what was asked there last.</summary>
    [ProtoMember(2)] public List<StructIDNum> OrderLists { get; } = [];

    /// <summary>It pays an item too.</summary>
    [ProtoMember(3)] public bool WithTools { get; set; }

    [ProtoMember(4)] public int NpcId { get; set; }

    /// <summary>When the next order comes; 0 = there is one.</summary>
    [ProtoMember(5)] public int EndTime { get; set; }

    /// <summary>The item that it pays.</summary>
    [ProtoMember(6)] public int FirstReward { get; set; }
}

/// <summary>The items that the last order has paid.</summary>
[ProtoContract]
public sealed class OrderBoardReward : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> ItemRewards { get; } = [];
}

/// <summary>What only the server knows of a board.</summary>
[ProtoContract]
public sealed class OrderBoardHistory : Extensible
{
    /// <summary>Orders that it has ever shown.</summary>
    [ProtoMember(1)] public int Orders { get; set; }
}
