using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BusinessmanList))]
[ProtoSerializable(typeof(OrderShipInfo))]
[ProtoSerializable(typeof(OrderTrainList))]
partial class MessageModel;

/// <summary>New or changed traders of the map.</summary>
[ProtoContract]
public sealed class BusinessmanList : Extensible
{
    [ProtoMember(1)] public List<BusinessmanInfo> BusinessmanInfoes { get; } = [];
}

[ProtoContract]
public sealed class BusinessmanInfo : Extensible
{
    [ProtoMember(1)] public int BusinessmanId { get; set; }

    /// <summary>What is left of each deal: four normal ones, then the special one.</summary>
    [ProtoMember(2, IsPacked = true)] public int[]? SaleInfoes { get; set; }

    [ProtoMember(3)] public int EndTime { get; set; }
    [ProtoMember(4)] public RewardStatus Status { get; set; }
}

public enum RewardStatus
{
    NotReached = 0,
    Reached = 1,
    Claimed = 2,
}

/// <summary>The merchant ship.</summary>
[ProtoContract]
public sealed class OrderShipInfo : Extensible
{
    [ProtoMember(1)] public List<OrderHelp> OrderHelps { get; } = [];
    [ProtoMember(2)] public List<StructIDNum> RewardIds { get; } = [];

    /// <summary>Rewards of the last voyage that nobody has collected yet.</summary>
    [ProtoMember(3)] public List<StructIDNum> LastRewardIds { get; } = [];

    /// <summary>When the ship is back.</summary>
    [ProtoMember(4)] public int StartTime { get; set; }
}

/// <summary>New or changed trains.</summary>
[ProtoContract]
public sealed class OrderTrainList : Extensible
{
    [ProtoMember(1)] public List<Train> Trains { get; } = [];
}

/// <summary>It stands to be loaded, is away, or is back with its rewards.</summary>
[ProtoContract]
public sealed class Train : Extensible
{
    /// <summary>From 1, in the order in which they are unlocked.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>When the trip ends or has ended; 0 while the train is loaded.</summary>
    [ProtoMember(2)] public int BackTime { get; set; }

    /// <summary>Seconds that a trip takes without the academy.</summary>
    [ProtoMember(3)] public int CostTime { get; set; }

    /// <summary>Where it goes; 0 while the train is loaded.</summary>
    [ProtoMember(4)] public int CityId { get; set; }

    [ProtoMember(5)] public List<OrderHelp> OrderHelps { get; } = [];

    /// <summary>What it brings. What has been taken keeps its place, with a count of 0.</summary>
    [ProtoMember(6)] public List<StructIDNum> RewardsInfoes { get; } = [];
}

/// <summary>One order of a ship or train, and the help that was asked for it.</summary>
[ProtoContract]
public sealed class OrderHelp : Extensible
{
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>Still needed, 0 = filled.</summary>
    [ProtoMember(2)] public int ItemNum { get; set; }

    [ProtoMember(3)] public bool SendHelp { get; set; }

    /// <summary>The helper has been thanked.</summary>
    [ProtoMember(4)] public bool SendNote { get; set; }

    /// <summary>0 = nobody helped.</summary>
    [ProtoMember(5)] public int HelpUserId { get; set; }

    [ProtoMember(6)] public int Avatar { get; set; }
    [ProtoMember(7)] public string UserName { get; set; } = "";
}
