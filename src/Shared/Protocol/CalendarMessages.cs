using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ActivityCalendarList))]
partial class MessageModel;

/// <summary>What is on, and what comes next.</summary>
[ProtoContract]
public sealed class ActivityCalendarList : Extensible
{
    [ProtoMember(1)] public List<ActivityCalendar> ActivityCalendars { get; } = [];
}

[ProtoContract]
public sealed class ActivityCalendar : Extensible
{
    /// <summary>Has a time of its own; one of the second kind cannot be opened yet.</summary>
    public const int Timed = 1, Locked = 2;

    /// <summary>All bundles of <see cref="Backgrounds"/> begin so, and are told without it.</summary>
    public const string PictureBundle = "spr_";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Type { get; set; }
    [ProtoMember(3)] public string Name { get; set; } = "";

    /// <summary>Its bundle, and the picture.</summary>
    [ProtoMember(4)] public List<string> Backgrounds { get; } = [];

    [ProtoMember(5)] public int StartTime { get; set; }

    /// <summary>0: for good.</summary>
    [ProtoMember(6)] public int EndTime { get; set; }

    /// <summary>From when on it is told of.</summary>
    [ProtoMember(7)] public int ShowTime { get; set; }

    [ProtoMember(8)] public int Sort { get; set; }

    /// <summary>1: a tap shows more of it.</summary>
    [ProtoMember(9)] public int Open { get; set; }

    [ProtoMember(10)] public List<ActivityCalendarSub> ActivityCalendarSubs { get; } = [];
    [ProtoMember(11)] public string PreviewText { get; set; } = "";
}

[ProtoContract]
public sealed class ActivityCalendarSub : Extensible
{
    /// <summary>Where it leads: to a map, or to a view of the table.</summary>
    public const int ToMap = 1, ToView = 2;

    [ProtoMember(1)] public List<string> Icons { get; } = [];
    [ProtoMember(2)] public string Text { get; set; } = "";
    [ProtoMember(3)] public int JumpType { get; set; }
    [ProtoMember(4)] public int JumpId { get; set; }

    /// <summary>The item that a tap on it tells of.</summary>
    [ProtoMember(5)] public int RewardId { get; set; }
}
