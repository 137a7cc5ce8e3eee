/*
 * Lists offers that trade gems for an amount of one item, as protobuf rows looked up by the
 * offer's own id, not by item_id.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What gems buy directly.</summary>
[ProtoContract]
public sealed class GemBuyingConfig : TableRow<int, GemBuyingConfig, GemBuyingList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int gem { get; set; }
    /// <summary>
    /// At 80, a price of 200 gems becomes 200 * 80 / 100 = 160. 0 stands for the full price, so it
    /// must not go into that sum, which would give 0.
    /// </summary>
    [ProtoMember(3)] public int discount { get; set; }    // percent of the price that is left; 0: none
    [ProtoMember(4), Goods] public int item_id { get; set; }
    [ProtoMember(5)] public int item_num { get; set; }
    [ProtoMember(6), Asset("itemicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(7), TextKey] public string name { get; set; } = "";
    [ProtoMember(8), TextKey] public string desc { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class GemBuyingList : IRowList<GemBuyingConfig>
{
    [ProtoMember(1)] public List<GemBuyingConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(GemBuyingList))]
partial class TableModel;
