using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A window that the calendar can open.</summary>
[ProtoContract]
public sealed class ActivityCalendarIDConfig : TableRow<int, ActivityCalendarIDConfig, ActivityCalendarIDList>
{
    [ProtoMember(1)] public int ID { get; set; }
    [ProtoMember(2), View] public string view_name { get; set; } = "";
    [ProtoMember(3)] public int index { get; set; }    // its page; 0 = as it opens by itself

    public override int Key => ID;
}

[ProtoContract]
public sealed class ActivityCalendarIDList : IRowList<ActivityCalendarIDConfig>
{
    [ProtoMember(1)] public List<ActivityCalendarIDConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ActivityCalendarIDList))]
partial class TableModel;
