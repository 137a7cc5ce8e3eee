/*
 * Describes a maze shop trade as a list of goods with one price for the row.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A trade of the maze shop.</summary>
[ProtoContract]
public sealed class ActivityMarketConfig : TableRow<int, ActivityMarketConfig, ActivityMarketList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public List<sub_trade_info> trade_info { get; set; } = [];    // one to three
    /// <summary>
    /// It stands beside the list and not inside its entries, so a trade of three goods still has a
    /// single cost_num. Unlike ActivityShopItemConfig, the row has no cost_id to name what is paid.
    /// </summary>
    [ProtoMember(3)] public int cost_num { get; set; }    // in the shop's own currency

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_trade_info
    {
        [ProtoMember(1), Goods] public int item_id { get; set; }
        [ProtoMember(2)] public int item_num { get; set; }
    }
}

[ProtoContract]
public sealed class ActivityMarketList : IRowList<ActivityMarketConfig>
{
    [ProtoMember(1)] public List<ActivityMarketConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ActivityMarketList))]
partial class TableModel;
