/*
 * Describes an offer of the cooperative's shop: the goods, the price as an item and its number,
 * the season, and the limits on who may buy and how often.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An offer of the cooperative's shop.</summary>
[ProtoContract]
public sealed class CoopShopItemConfig : TableRow<int, CoopShopItemConfig, CoopShopItemList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int season_id { get; set; }
    [ProtoMember(4), Goods] public int item_id { get; set; }
    [ProtoMember(5)] public int item_num { get; set; }
    /// <summary>
    /// Division ids rise with rank, so this is a lower bound: 3 admits divisions 3, 4 and up, not 3
    /// alone.
    /// </summary>
    [ProtoMember(6), RefersTo<CoopRankDistributionConfig>(Required = true)] public int coop_level { get; set; }    // lowest division that may buy it
    [ProtoMember(7), RefersTo<ItemConfig>] public int cost_id { get; set; }
    [ProtoMember(8)] public int cost_num { get; set; }
    /// <summary>
    /// Because 0 lifts the limit, it needs its own case before any comparison with the number
    /// already bought.
    /// </summary>
    [ProtoMember(9)] public int buy_count { get; set; }    // 0: any number

    public override int Key => id;
}

[ProtoContract]
public sealed class CoopShopItemList : IRowList<CoopShopItemConfig>
{
    [ProtoMember(1)] public List<CoopShopItemConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CoopShopItemList))]
partial class TableModel;
