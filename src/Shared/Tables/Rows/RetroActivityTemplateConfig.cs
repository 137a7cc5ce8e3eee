/*
 * Ties a map, by its id, to a start time and to the item that serves as its coin.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An event map that opens again for who has been there, and its coin.</summary>
[ProtoContract]
public sealed class RetroActivityTemplateConfig : TableRow<int, RetroActivityTemplateConfig, RetroActivityTemplateList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    [ProtoMember(2)] public int start_time { get; set; }
    /// <summary>
    /// RetroShopItemConfig.cost_num and RetroActivityChangeConfig's change_num are bare amounts in
    /// the map's coin; the item behind them is named here.
    /// </summary>
    [ProtoMember(3), RefersTo<ItemConfig>] public int currency_id { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class RetroActivityTemplateList : IRowList<RetroActivityTemplateConfig>
{
    [ProtoMember(1)] public List<RetroActivityTemplateConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RetroActivityTemplateList))]
partial class TableModel;
