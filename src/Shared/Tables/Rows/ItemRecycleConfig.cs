/*
 * Tells, by item id, the one thing a returned item is exchanged for. A row can carry gold,
 * experience and an item, but Worth picks just one of them.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a returned item is exchanged for: gold, else experience, else another item.</summary>
[ProtoContract]
public sealed class ItemRecycleConfig : TableRow<int, ItemRecycleConfig, ItemRecycleList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2)] public int exp_num { get; set; }
    [ProtoMember(3)] public int gold_num { get; set; }
    /// <summary>
    /// Worth reaches this only when gold_num and exp_num are both 0: gold 0, experience 5 and an
    /// item here still give (ItemIds.Exp, 5).
    /// </summary>
    [ProtoMember(4), RefersTo<ItemConfig>] public int item_id { get; set; }
    [ProtoMember(5)] public int item_num { get; set; }

    public override int Key => id;

    /// <summary>What one of it becomes.</summary>
    public (int Item, int Count) Worth => gold_num != 0 ? (ItemIds.Gold, gold_num) : exp_num != 0 ? (ItemIds.Exp, exp_num) : (item_id, item_num);
}

[ProtoContract]
public sealed class ItemRecycleList : IRowList<ItemRecycleConfig>
{
    [ProtoMember(1)] public List<ItemRecycleConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemRecycleList))]
partial class TableModel;
