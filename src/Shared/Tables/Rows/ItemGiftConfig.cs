/*
 * Keeps one row per gift, keyed by id, with its goods split over two arrays that are read side by
 * side.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The contents of a gift.</summary>
[ProtoContract]
public sealed class ItemGiftConfig : TableRow<int, ItemGiftConfig, ItemGiftList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), Goods] public int[] reward_ids { get; set; } = [];
    /// <summary>
    /// The count at a place belongs to the reward at that place, so both arrays must grow, shrink
    /// and be reordered together.
    /// </summary>
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(reward_ids))] public int[] reward_nums { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class ItemGiftList : IRowList<ItemGiftConfig>
{
    [ProtoMember(1)] public List<ItemGiftConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemGiftList))]
partial class TableModel;
