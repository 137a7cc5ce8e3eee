using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>Something that comes round every four weeks: the <see cref="Calendar"/> knows when. Only what can be played has a row.</summary>
[ProtoContract]
public sealed class TimedEventConfig : TableRow<int, TimedEventConfig, TimedEventList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int first_week { get; set; }    // of the four, 0 to 3
    [ProtoMember(3)] public int weeks { get; set; }   // that it lasts, 1 to 4
    [ProtoMember(4), RefersTo<MapConfig>] public int map_id { get; set; }    // open meanwhile; the next time nobody has been there yet
    [ProtoMember(5), RefersTo<RankActivityConfig>] public int rank_activity_id { get; set; }    // the contest that goes with it

    public override int Key => id;
}

[ProtoContract]
public sealed class TimedEventList : IRowList<TimedEventConfig>
{
    [ProtoMember(1)] public List<TimedEventConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TimedEventList))]
partial class TableModel;
