using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A contest between players.</summary>
[ProtoContract]
public sealed class RankActivityConfig : TableRow<int, RankActivityConfig, RankActivityList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(3), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(4), TextKey] public string name { get; set; } = "";
    [ProtoMember(5, IsPacked = true), Goods] public int[] achieve_ids { get; set; } = [];    // to be found while it runs
    [ProtoMember(6), Goods] public int achieve_reward { get; set; }    // for all of them
    [ProtoMember(20)] public int show_shop { get; set; }    // whether there is a shop for what is collected
    [ProtoMember(21), Goods] public int shop_cost_item_id { get; set; }    // what the shop takes

    public override int Key => id;
}

[ProtoContract]
public sealed class RankActivityList : IRowList<RankActivityConfig>
{
    [ProtoMember(1)] public List<RankActivityConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RankActivityList))]
partial class TableModel;
