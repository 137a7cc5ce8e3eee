using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ComposeList))]
[ProtoSerializable(typeof(AdQueueTimeList))]
[ProtoSerializable(typeof(DynamicComposeList))]
[ProtoSerializable(typeof(MeltList))]
[ProtoSerializable(typeof(GraduateInfo))]
[ProtoSerializable(typeof(UserWorkerList))]
[ProtoSerializable(typeof(EnergyPot))]
[ProtoSerializable(typeof(PanFriedDataList))]
partial class MessageModel;

/// <summary>New or changed entries of the workshops' queues.</summary>
[ProtoContract]
public sealed class ComposeList : Extensible
{
    [ProtoMember(1)] public List<ComposeItem> ComposeItems { get; } = [];
}

[ProtoContract]
public sealed class ComposeItem : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>The workshop, as an object of the map.</summary>
    [ProtoMember(2)] public int ItemId { get; set; }

    /// <summary>What it makes.</summary>
    [ProtoMember(3)] public int ResourceId { get; set; }

    [ProtoMember(4)] public int EndTime { get; set; }

    /// <summary>3 = the entry is gone.</summary>
    [ProtoMember(5)] public int ProductionStatus { get; set; }
}

/// <summary>All places in workshops' queues that were given for a time.</summary>
[ProtoContract]
public sealed class AdQueueTimeList : Extensible
{
    [ProtoMember(1)] public List<AdQueueTime> AdQueueTimes { get; } = [];
}

[ProtoContract]
public sealed class AdQueueTime : Extensible
{
    /// <summary>The workshop, as an object of the map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>When it was given.</summary>
    [ProtoMember(2)] public int StartTime { get; set; }

    /// <summary>1 = the place is there.</summary>
    [ProtoMember(3)] public int Status { get; set; }
}

/// <summary>What some workshops of one map can make; the others go by their rows.</summary>
[ProtoContract]
public sealed class DynamicComposeList : Extensible
{
    [ProtoMember(1)] public List<DynamicComposeItem> DynamicComposeItems { get; } = [];
}

[ProtoContract]
public sealed class DynamicComposeItem : Extensible
{
    /// <summary>The row of the workshop.</summary>
    [ProtoMember(1)] public int ResourceId { get; set; }

    [ProtoMember(2, IsPacked = true)] public int[]? ItemIds { get; set; }
}

/// <summary>The melting buildings of one map.</summary>
[ProtoContract]
public sealed class MeltList : Extensible
{
    [ProtoMember(1)] public List<MeltItem> MeltItems { get; } = [];
    [ProtoMember(2)] public int MapId { get; set; }
}

/// <summary>A melting building and its three passes.</summary>
[ProtoContract]
public sealed class MeltItem : Extensible
{
    /// <summary>The building, as an object of the map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    [ProtoMember(2)] public int CurrentQueue { get; set; }
    [ProtoMember(3)] public int CurrentQueuePoint { get; set; }
    [ProtoMember(4)] public int EndTime1 { get; set; }
    [ProtoMember(5)] public int EndTime2 { get; set; }
    [ProtoMember(6)] public int EndTime3 { get; set; }
}

/// <summary>The research that is under way.</summary>
[ProtoContract]
public sealed class GraduateInfo : Extensible
{
    [ProtoMember(1)] public int ResourceId { get; set; }
    [ProtoMember(2)] public int EndTime { get; set; }

    /// <summary>0 = none is under way.</summary>
    [ProtoMember(3)] public int LeftCost { get; set; }
}

/// <summary>Workers hired for a time.</summary>
[ProtoContract]
public sealed class UserWorkerList : Extensible
{
    [ProtoMember(1)] public List<UserWorker> UserWorkers { get; } = [];
}

[ProtoContract]
public sealed class UserWorker : Extensible
{
    [ProtoMember(1)] public int WorkerNum { get; set; }

    /// <summary>They work until then.</summary>
    [ProtoMember(2)] public int Timestamp { get; set; }
}

/// <summary>The pot that catches energy while the player's own is full.</summary>
[ProtoContract]
public sealed class EnergyPot : Extensible
{
    [ProtoMember(1)] public int EnergyPotLevel { get; set; }

    /// <summary>What was in it at <see cref="EnergyPotTime"/>.</summary>
    [ProtoMember(2)] public int EnergyPotPower { get; set; }

    /// <summary>Since when it fills; 0 = from the moment at which the player's own energy is full.</summary>
    [ProtoMember(3)] public int EnergyPotTime { get; set; }

    /// <summary>How many steps towards the next level are paid.</summary>
    [ProtoMember(4)] public int EnergyPotStatus { get; set; }
}

/// <summary>Pans that have something to tell.</summary>
[ProtoContract]
public sealed class PanFriedDataList : Extensible
{
    [ProtoMember(1)] public List<PanFriedData> PanFriedDatas { get; } = [];
}

/// <summary>A pan and the dish in it.</summary>
[ProtoContract]
public sealed class PanFriedData : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The pan, as an object of the map.</summary>
    [ProtoMember(2)] public int BuildingId { get; set; }

    /// <summary>The dish.</summary>
    [ProtoMember(3)] public int ItemId { get; set; }

    /// <summary>0 = free, 1 = on the fire, 2 = cooked.</summary>
    [ProtoMember(4)] public int State { get; set; }

    /// <summary>Where the marker stood when the dish was taken off, in steps of the bar.</summary>
    [ProtoMember(5)] public int Score { get; set; }

    /// <summary>How often the dish was begun again.</summary>
    [ProtoMember(6)] public int ResetTimes { get; set; }

    /// <summary>How long the player took.</summary>
    [ProtoMember(7)] public int Milliseconds { get; set; }
}
