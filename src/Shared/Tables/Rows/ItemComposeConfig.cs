using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>How a thing is made: an item, or a resource that is researched.</summary>
[ProtoContract]
public sealed class ItemComposeConfig : TableRow<int, ItemComposeConfig, ItemComposeList>
{
    [ProtoMember(1), RefersTo<ItemConfig, MapResourceConfig, MapBuildingConfig>] public int id { get; set; }
    [ProtoMember(2)] public int cost_time { get; set; }    // seconds
    [ProtoMember(3, IsPacked = true), RefersTo<ItemConfig, MapBuildingConfig>] public int[] cost_id { get; set; } = [];
    [ProtoMember(4, IsPacked = true), ParallelTo(nameof(cost_id))] public int[] cost_num { get; set; } = [];
    [ProtoMember(5)] public int speedup_cost_gem { get; set; }    // for a whole crop
    [ProtoMember(6)] public List<PBintArray> special_goto { get; set; } = [];    // where the tip of an ingredient leads, by ingredient

    public override int Key => id;
}

[ProtoContract]
public sealed class ItemComposeList : IRowList<ItemComposeConfig>
{
    [ProtoMember(1)] public List<ItemComposeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemComposeList))]
partial class TableModel;
