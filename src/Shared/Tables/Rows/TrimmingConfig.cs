using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A statue that the player dresses.</summary>
[ProtoContract]
public sealed class TrimmingConfig : TableRow<int, TrimmingConfig, TrimmingList>
{
    [ProtoMember(1), RefersTo<MapBuildingConfig>] public int id { get; set; }
    [ProtoMember(2), RefersTo<ItemTrimmingConfig>] public List<PBintArray> trimming_ids { get; set; } = [];    // by slot: back, face, cap
    [ProtoMember(3, IsPacked = true), RefersTo<ItemTrimmingConfig>] public int[] default_ids { get; set; } = [];
    [ProtoMember(4, IsPacked = true)] public int[] foundation { get; set; } = [];    // pieces owned at which a gift waits
    [ProtoMember(5, IsPacked = true)] public int[] pedestal_foundation { get; set; } = [];    // those of them that give a pedestal
    [ProtoMember(6, IsPacked = true), RefersTo<OrderRewardConfig>, ParallelTo(nameof(foundation))] public int[] foundation_rewards_id { get; set; } = [];
    [ProtoMember(7), RefersTo<ItemTrimmingConfig>] public int default_foundation { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class TrimmingList : IRowList<TrimmingConfig>
{
    [ProtoMember(1)] public List<TrimmingConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TrimmingList))]
partial class TableModel;
