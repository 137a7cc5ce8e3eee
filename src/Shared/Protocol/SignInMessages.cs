using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(SignInInfo))]
[ProtoSerializable(typeof(ActivitySignInfo))]
partial class MessageModel;

/// <summary>How far the player is in the series of daily presents.</summary>
[ProtoContract]
public sealed class SignInInfo : Extensible
{
    /// <summary>Of <see cref="SignStatus"/>: the present of today is taken.</summary>
    public const int Taken = 1;

    /// <summary>Presents of this series that are taken; the next one has this index.</summary>
    [ProtoMember(1)] public int TotalDays { get; set; }

    [ProtoMember(2)] public int SignStatus { get; set; }

    /// <summary>The series.</summary>
    [ProtoMember(3)] public int LoopId { get; set; }

    /// <summary>When the next present can be taken.</summary>
    [ProtoMember(4)] public int NextSignTime { get; set; }
}

/// <summary>How many presents of an event the player has taken.</summary>
[ProtoContract]
public sealed class ActivitySignInfo : Extensible
{
    [ProtoMember(1)] public int ActivityId { get; set; }
    [ProtoMember(2)] public int StartTime { get; set; }

    /// <summary>The last second in which one can be taken.</summary>
    [ProtoMember(3)] public int EndTime { get; set; }

    [ProtoMember(4)] public int TotalDays { get; set; }

    /// <summary>When the next one can be taken.</summary>
    [ProtoMember(5)] public int NextSignTime { get; set; }
}
