/*
 * Describes the buffs of the laboratory: their texts, cost, duration and effect, keyed by buff_id.
 * Factor turns the percent of a row into a multiplier through BuffManager, with the formula chosen
 * by type. The list of materials is fixed in code and shared by all callers; it is not derived
 * from the costs in the rows.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A buff of the laboratory.</summary>
[ProtoContract]
public sealed class LaboratoryConfig : TableRow<int, LaboratoryConfig, LaboratoryList>
{
    /// <summary>
    /// Only the reference is readonly. GetCostIDs returns this same list, not a copy, so a caller
    /// must copy it before sorting or changing it.
    /// </summary>
    public static readonly List<int> cost_ids = [10577, 10579, 10576];

    [ProtoMember(1)] public int buff_id { get; set; }
    [ProtoMember(2), TextKey("buff.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), TextKey("buff.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(4), Asset("itemicon", "buff{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(5)] public List<sub_cost> cost { get; set; } = [];
    [ProtoMember(6)] public int duration { get; set; }    // seconds
    /// <summary>
    /// Picks the formula in Factor. TimeReduce, MarketRest and MarketRefresh share one; a type
    /// without a case there yields 1, whatever value holds.
    /// </summary>
    [ProtoMember(7), Holds<BuffType>] public int type { get; set; }
    [ProtoMember(8)] public int value { get; set; }    // percent
    [ProtoMember(9, IsPacked = true), RefersTo<MapBuildingConfig>] public int[] target { get; set; } = [];
    [ProtoMember(10, IsPacked = true), RefersTo<ItemConfig>] public int[] item_ids { get; set; } = [];
    [ProtoMember(11), RefersTo<ItemConfig>] public int item_id { get; set; }    // who owns it pays nothing

    public override int Key => buff_id;

    /// <summary>By what it multiplies a time or a yield.</summary>
    public float Factor => (BuffType)type switch
    {
        BuffType.SpeedUp => BuffManager.GetSpeedUpRate(value),
        BuffType.OutputBonus => BuffManager.GetOutputBonusRate(value),
        BuffType.TimeReduce or BuffType.MarketRest or BuffType.MarketRefresh => BuffManager.GetTimeReduceRate(value),
        _ => 1,
    };

    /// <summary>The materials of the laboratory, in the order in which it shows them.</summary>
    public static List<int> GetCostIDs() => cost_ids;

    [ProtoContract]
    public sealed class sub_cost
    {
        [ProtoMember(1), RefersTo<ItemConfig>] public int item_id { get; set; }
        [ProtoMember(2)] public int count { get; set; }
    }
}

[ProtoContract]
public sealed class LaboratoryList : IRowList<LaboratoryConfig>
{
    [ProtoMember(1)] public List<LaboratoryConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(LaboratoryList))]
partial class TableModel;
