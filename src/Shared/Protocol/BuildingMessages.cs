using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BoxBuildingClaimed))]
[ProtoSerializable(typeof(DecorateTimeList))]
[ProtoSerializable(typeof(GloballyResourceList))]
[ProtoSerializable(typeof(CandyDataList))]
partial class MessageModel;

/// <summary>Buildings of the current map that have given what they held.</summary>
[ProtoContract]
public sealed class BoxBuildingClaimed : Extensible
{
    [ProtoMember(1, IsPacked = true)] public int[]? ItemIdLists { get; set; }
}

[ProtoContract]
public sealed class DecorateTimeList : Extensible
{
    [ProtoMember(1)] public List<DecorateTime> DecorateTimes { get; } = [];
}

[ProtoContract]
public sealed class DecorateTime : Extensible
{
    /// <summary>The building's row.</summary>
    [ProtoMember(1)] public int ResourceId { get; set; }

    /// <summary>From then on it may be changed into another.</summary>
    [ProtoMember(2)] public int StartTime { get; set; }
}

[ProtoContract]
public sealed class GloballyResourceList : Extensible
{
    [ProtoMember(1)] public List<GloballyResource> GloballyResources { get; } = [];
}

/// <summary>How far a building has come to which everybody brings something.</summary>
[ProtoContract]
public sealed class GloballyResource : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The building, on its map.</summary>
    [ProtoMember(2)] public int ItemId { get; set; }

    [ProtoMember(3)] public int Progress { get; set; }

    /// <summary>Steps, from 0, whose reward the player has.</summary>
    [ProtoMember(4, IsPacked = true)] public int[]? ClaimedIndexs { get; set; }
}

[ProtoContract]
public sealed class CandyDataList : Extensible
{
    [ProtoMember(1)] public List<CandyData> CandyDatas { get; } = [];
}

/// <summary>What a house of sweets has on offer.</summary>
[ProtoContract]
public sealed class CandyData : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The building, on its map.</summary>
    [ProtoMember(2)] public int ItemId { get; set; }

    [ProtoMember(3)] public int EndTime { get; set; }
    [ProtoMember(4)] public int DrawCount { get; set; }
    [ProtoMember(5)] public List<StructIDNum> PoolItems { get; } = [];
}
