/*
 * Describes a player level: its starting experience, its limits, and reward items whose counts
 * pair with them by index.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A player level.</summary>
[ProtoContract]
public sealed class RoleLevelConfig : TableRow<int, RoleLevelConfig, RoleLevelList>
{
    [ProtoMember(1)] public int id { get; set; }
    /// <summary>
    /// A running total, not a step from the level before: with starts at 100 and 250, 180
    /// experience still means the lower level.
    /// </summary>
    [ProtoMember(2)] public int exp_sum { get; set; }    // experience at which the level starts
    [ProtoMember(3)] public int energy_max { get; set; }
    [ProtoMember(4, IsPacked = true), Goods] public int[] reward_id { get; set; } = [];
    [ProtoMember(5, IsPacked = true), ParallelTo(nameof(reward_id))] public int[] reward_count { get; set; } = [];
    /// <summary>
    /// Protobuf finds members by number, so closing the gap after 5 would make existing data
    /// unreadable here.
    /// </summary>
    [ProtoMember(9)] public int bm_block { get; set; }    // blocks of the businessman's market
    [ProtoMember(10)] public int show_medal_count { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class RoleLevelList : IRowList<RoleLevelConfig>
{
    [ProtoMember(1)] public List<RoleLevelConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RoleLevelList))]
partial class TableModel;
