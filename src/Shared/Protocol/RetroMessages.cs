using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(RetroTaskList))]
[ProtoSerializable(typeof(RetroShopList))]
partial class MessageModel;

/// <summary>How far the player is with the targets of an event's map that is open again.</summary>
[ProtoContract]
public sealed class RetroTaskList : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>1 = the reward for all targets together has been given.</summary>
    [ProtoMember(2)] public int LastRewardStatus { get; set; }

    [ProtoMember(3)] public List<RetroTask> RetroTasks { get; } = [];
}

[ProtoContract]
public sealed class RetroTask : Extensible
{
    [ProtoMember(1)] public int TaskId { get; set; }
    [ProtoMember(2)] public int CurrentNum { get; set; }

    /// <summary>1 = its coins have been given.</summary>
    [ProtoMember(3)] public int IsClaim { get; set; }
}

/// <summary>What the player has bought there.</summary>
[ProtoContract]
public sealed class RetroShopList : Extensible
{
    [ProtoMember(2)] public List<RetroShop> RetroShops { get; } = [];
}

[ProtoContract]
public sealed class RetroShop : Extensible
{
    /// <summary>A row of the shop, not what it sells.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    [ProtoMember(2)] public int ItemNum { get; set; }
}
