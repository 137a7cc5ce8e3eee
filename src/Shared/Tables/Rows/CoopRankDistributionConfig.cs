using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A division of the regatta; a higher one has a higher id.</summary>
[ProtoContract]
public sealed class CoopRankDistributionConfig : TableRow<int, CoopRankDistributionConfig, CoopRankDistributionList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("division.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3)] public string icon { get; set; } = "";    // in spr_coop_activity
    [ProtoMember(4)] public int task_num_max { get; set; }    // for each member, a week
    [ProtoMember(5)] public int reward_num_max { get; set; }    // chests of the week

    public override int Key => id;
}

[ProtoContract]
public sealed class CoopRankDistributionList : IRowList<CoopRankDistributionConfig>
{
    [ProtoMember(1)] public List<CoopRankDistributionConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CoopRankDistributionList))]
partial class TableModel;
