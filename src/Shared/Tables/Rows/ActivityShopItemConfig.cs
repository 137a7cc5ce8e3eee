/*
 * Ties an amount of goods to an event map and to a price, given as an item and its number. The
 * table is among those that GDSManager loads at the start.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An offer of an event map's shop.</summary>
[ProtoContract]
public sealed class ActivityShopItemConfig : TableRow<int, ActivityShopItemConfig, ActivityShopItemList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), RefersTo<MapConfig>] public int map_id { get; set; }
    /// <summary>
    /// Tag 3 is skipped. Protobuf matches fields by tag and not by order, so closing the gap would
    /// read existing data into the wrong columns.
    /// </summary>
    [ProtoMember(4), Goods] public int item_id { get; set; }
    [ProtoMember(5)] public int item_num { get; set; }
    [ProtoMember(6), RefersTo<ItemConfig>] public int cost_id { get; set; }
    [ProtoMember(7)] public int cost_num { get; set; }
    [ProtoMember(8)] public int buy_count { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class ActivityShopItemList : IRowList<ActivityShopItemConfig>
{
    [ProtoMember(1)] public List<ActivityShopItemConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ActivityShopItemList))]
partial class TableModel;
