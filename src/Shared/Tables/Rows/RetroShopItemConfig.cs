using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An offer of the shop on an event map that is open again.</summary>
[ProtoContract]
public sealed class RetroShopItemConfig : TableRow<int, RetroShopItemConfig, RetroShopItemList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), RefersTo<MapConfig>] public int map_id { get; set; }
    [ProtoMember(4), Goods] public int item_id { get; set; }
    [ProtoMember(5)] public int item_num { get; set; }
    [ProtoMember(6)] public int cost_num { get; set; }    // in the map's coin
    [ProtoMember(7)] public int buy_count { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class RetroShopItemList : IRowList<RetroShopItemConfig>
{
    [ProtoMember(1)] public List<RetroShopItemConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RetroShopItemList))]
partial class TableModel;
