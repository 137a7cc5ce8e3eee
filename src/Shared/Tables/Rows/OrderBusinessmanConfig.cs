/*
 * Lists what a trader buys and what he gives in return. Ordinary wares have a price each, the one
 * special ware is answered with gifts, and a further set of gifts is for selling him everything.
 * Ids and numbers are stored as separate parallel lists, and Items joins the gift lists into pairs
 * for SpecialGifts and CompleteGifts.
 */
using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a trader on a map buys.</summary>
[ProtoContract]
public sealed class OrderBusinessmanConfig : TableRow<int, OrderBusinessmanConfig, OrderBusinessmanList>
{
    [ProtoMember(1)] public int id { get; set; }    // what the map calls trader_id
    [ProtoMember(2, IsPacked = true), RefersTo<ItemConfig>] public int[] normal_ids { get; set; } = [];
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(normal_ids))] public int[] normal_nums { get; set; } = [];
    /// <summary>
    /// Third of the lists read by position: ware, number and price share an index, so reordering
    /// one of them alone would sell wares at another's price.
    /// </summary>
    [ProtoMember(4, IsPacked = true), ParallelTo(nameof(normal_ids))] public int[] normal_price { get; set; } = [];
    [ProtoMember(5), RefersTo<ItemConfig>] public int special_id { get; set; }
    [ProtoMember(6)] public int special_num { get; set; }
    [ProtoMember(7, IsPacked = true), Goods] public int[] special_gift_ids { get; set; } = [];
    [ProtoMember(8, IsPacked = true), ParallelTo(nameof(special_gift_ids))] public int[] special_gift_counts { get; set; } = [];
    [ProtoMember(9, IsPacked = true), Goods] public int[] complete_gift_ids { get; set; } = [];
    [ProtoMember(10, IsPacked = true), ParallelTo(nameof(complete_gift_ids))] public int[] complete_gift_nums { get; set; } = [];

    public override int Key => id;

    /// <summary>
    /// Given for special_id; the ordinary wares are paid by normal_price instead.
    /// </summary>
    public IEnumerable<StructIDNum> SpecialGifts => Items(special_gift_ids, special_gift_counts);

    /// <summary>For who has sold all that was wanted.</summary>
    public IEnumerable<StructIDNum> CompleteGifts => Items(complete_gift_ids, complete_gift_nums);

    /// <summary>
    /// Zip stops at the shorter list: ids 10, 20, 30 with counts 1, 2 give two pairs, and 30 is
    /// dropped without an error. It is also lazy, so the pairs are built anew whenever the result
    /// is enumerated.
    /// </summary>
    private static IEnumerable<StructIDNum> Items(int[] ids, int[] counts) => ids.Zip(counts, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });
}

[ProtoContract]
public sealed class OrderBusinessmanList : IRowList<OrderBusinessmanConfig>
{
    [ProtoMember(1)] public List<OrderBusinessmanConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OrderBusinessmanList))]
partial class TableModel;
