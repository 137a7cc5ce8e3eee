/*
 * Names the goods of an adventure gift in two parallel columns;
 * AdventureLevelConfig.sub_rewards.id leads here, and the score needed is kept there.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A gift on the way through the adventure.</summary>
[ProtoContract]
public sealed class AdventureRewardConfig : TableRow<int, AdventureRewardConfig, AdventureRewardList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), Goods(Required = true)] public int[] item_id { get; set; } = [];    // the first alone is given
    /// <summary>
    /// Read at the same place as item_id: with ids [5, 9] and counts [2, 7] the gift is two of 5,
    /// and the 9 is not given.
    /// </summary>
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(item_id))] public int[] item_count { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class AdventureRewardList : IRowList<AdventureRewardConfig>
{
    [ProtoMember(1)] public List<AdventureRewardConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AdventureRewardList))]
partial class TableModel;
