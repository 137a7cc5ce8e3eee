/*
 * Prices single steps of building or decorating. Building rows name these ids in stage_cost and
 * level_stage_cost, decoration rows in cost.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a step of building or decorating costs.</summary>
[ProtoContract]
public sealed class MapBuildingCostConfig : TableRow<int, MapBuildingCostConfig, MapBuildingCostList>
{
    /// <summary>
    /// Must not be 0, because MapBuildingDecorateConfig.CostOf returns 0 to say that no step is
    /// left.
    /// </summary>
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), RefersTo<ItemConfig>] public int[] cost_ids { get; set; } = [];
    /// <summary>
    /// Read by place with cost_ids: nums [3, 5] ask for 3 of the first item and 5 of the second.
    /// </summary>
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(cost_ids))] public int[] cost_nums { get; set; } = [];
    [ProtoMember(4), TextKey("step.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(5), TextKey] public string btn_desc { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class MapBuildingCostList : IRowList<MapBuildingCostConfig>
{
    [ProtoMember(1)] public List<MapBuildingCostConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapBuildingCostList))]
partial class TableModel;
