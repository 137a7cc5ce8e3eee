using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(KeptNumber))]
[ProtoSerializable(typeof(DayCount))]
[ProtoSerializable(typeof(WatchedTask))]
[ProtoSerializable(typeof(BoughtTask))]
partial class MessageModel;

/// <summary>A number that only the server keeps, such as a time, a week or the last id.</summary>
[ProtoContract]
public sealed class KeptNumber : Extensible
{
    [ProtoMember(2)] public int Value { get; set; }
}

/// <summary>How often something was done on one day. Only the server keeps it.</summary>
[ProtoContract]
public sealed class DayCount : Extensible
{
    [ProtoMember(1)] public int Day { get; set; }
    [ProtoMember(2)] public int Count { get; set; }
}

/// <summary>The regatta's task that a player is at. Only the server keeps it.</summary>
[ProtoContract]
public sealed class WatchedTask : Extensible
{
    /// <summary>0 = none.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    [ProtoMember(2)] public int Row { get; set; }
}

/// <summary>The last week of the regatta in which a player has bought a task more. Only the server keeps it.</summary>
[ProtoContract]
public sealed class BoughtTask : Extensible
{
    [ProtoMember(1)] public int Week { get; set; }
}
