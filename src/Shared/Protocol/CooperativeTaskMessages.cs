using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(CooperativeActivityTaskList))]
[ProtoSerializable(typeof(CooperativeActivityTaskRecordList))]
[ProtoSerializable(typeof(CooperativeActivitySelfInfo))]
[ProtoSerializable(typeof(CooperativeActivityTaskStatisticsList))]
partial class MessageModel;

/// <summary>Tasks of the board: a dozen or more are the whole board, fewer have changed.</summary>
[ProtoContract]
public sealed class CooperativeActivityTaskList : Extensible
{
    [ProtoMember(1)] public List<CooperativeActivityTask> CooperativeActivityTasks { get; } = [];
}

[ProtoContract]
public sealed class CooperativeActivityTask : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int ConfigId { get; set; }

    /// <summary>1 = open, 2 = reserved, 3 = in progress, 5 = done, 6 and 7 = off the board, 8 = claimed.</summary>
    [ProtoMember(3)] public int Status { get; set; }

    /// <summary>When the wait ends, or when it was reserved or taken.</summary>
    [ProtoMember(4)] public int Time { get; set; }

    /// <summary>Who has reserved or taken it.</summary>
    [ProtoMember(5)] public int UserId { get; set; }

    [ProtoMember(6)] public int Avatar { get; set; }
    [ProtoMember(7)] public int Progress { get; set; }

    /// <summary>Its place on the board.</summary>
    [ProtoMember(8)] public int Index { get; set; }

    /// <summary>Nobody knows what it asks for until it is taken.</summary>
    [ProtoMember(9)] public bool IsRand { get; set; }

    /// <summary>From here counts the wait until it can be reserved again.</summary>
    [ProtoMember(10)] public int ReserveTime { get; set; }
}

/// <summary>The tasks that the player has had this week.</summary>
[ProtoContract]
public sealed class CooperativeActivityTaskRecordList : Extensible
{
    [ProtoMember(1)] public List<CooperativeActivityTaskRecord> CooperativeActivityTaskRecords { get; } = [];
}

[ProtoContract]
public sealed class CooperativeActivityTaskRecord : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int ConfigId { get; set; }

    /// <summary>3 = in progress, 4 = out of time, 6 and 7 = given up, 8 = finished.</summary>
    [ProtoMember(3)] public int Status { get; set; }

    [ProtoMember(4)] public int Time { get; set; }
}

[ProtoContract]
public sealed class CooperativeActivitySelfInfo : Extensible
{
    /// <summary>Tasks that the player has taken this week.</summary>
    [ProtoMember(1)] public int ReceiveCount { get; set; }

    /// <summary>The player has bought one more.</summary>
    [ProtoMember(2)] public bool BuyTask { get; set; }
}

/// <summary>What each member has done for the week.</summary>
[ProtoContract]
public sealed class CooperativeActivityTaskStatisticsList : Extensible
{
    [ProtoMember(1)] public List<CooperativeActivityTaskStatistics> CooperativeActivityTaskStatistics { get; } = [];

    /// <summary>The division of that week.</summary>
    [ProtoMember(2)] public int ActivityLevel { get; set; }
}

[ProtoContract]
public sealed class CooperativeActivityTaskStatistics : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int AcceptNum { get; set; }
    [ProtoMember(3)] public bool BuyTask { get; set; }
    [ProtoMember(4)] public int GiveUpNum { get; set; }
    [ProtoMember(5)] public int Score { get; set; }
}
