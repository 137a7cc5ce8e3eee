/*
 * Stores bundles of rewards under an id, so that other tables can refer to one by a single number.
 * Contents turns the two parallel lists of a row into pairs of item and number.
 */
using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A bundle of rewards that other tables name.</summary>
[ProtoContract]
public sealed class OrderRewardConfig : TableRow<int, OrderRewardConfig, OrderRewardList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), Goods] public int[] item_reward_ids { get; set; } = [];
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(item_reward_ids))] public int[] item_reward_nums { get; set; } = [];

    public override int Key => id;

    /// <summary>
    /// Evaluated anew on each enumeration; a caller that changes the pairs or needs them more than
    /// once should keep them in a list. Ids without a number at the same index are left out, since
    /// Zip ends with the shorter list.
    /// </summary>
    public IEnumerable<StructIDNum> Contents => item_reward_ids.Zip(item_reward_nums, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });
}

[ProtoContract]
public sealed class OrderRewardList : IRowList<OrderRewardConfig>
{
    [ProtoMember(1)] public List<OrderRewardConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OrderRewardList))]
partial class TableModel;
