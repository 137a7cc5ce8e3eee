using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What cooperatives are allowed. There is one row. Times are in seconds.</summary>
[ProtoContract]
public sealed class CooperativeConfig : TableRow<int, CooperativeConfig, CooperativeList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int min_level { get; set; }
    [ProtoMember(3)] public int cost { get; set; }    // gold to found one
    [ProtoMember(4)] public int max_member { get; set; }
    // characters
    [ProtoMember(5)] public int max_name_lenght { get; set; }
    [ProtoMember(6)] public int max_desc { get; set; }
    [ProtoMember(7)] public int max_message { get; set; }
    [ProtoMember(8)] public int max_show { get; set; }
    [ProtoMember(9)] public int recommend_num { get; set; }
    [ProtoMember(10)] public int apply_interval { get; set; }    // until one may ask the same cooperative again
    [ProtoMember(11)] public int apply_aging { get; set; }    // that an application stays
    [ProtoMember(12)] public List<sub_join_intervals> join_intervals { get; set; } = [];
    [ProtoMember(13)] public int message_cool { get; set; }    // between two messages to all members
    [ProtoMember(14)] public int kicked_interval { get; set; }    // until one may come back who was sent away

    public override int Key => id;

    public static CooperativeConfig? instance => GetRow(1);

    [ProtoContract]
    public sealed class sub_join_intervals
    {
        [ProtoMember(1)] public int num { get; set; }    // after leaving for the first, second ... time
        [ProtoMember(2)] public int time { get; set; }
    }
}

[ProtoContract]
public sealed class CooperativeList : IRowList<CooperativeConfig>
{
    [ProtoMember(1)] public List<CooperativeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CooperativeList))]
partial class TableModel;
