/*
 * Gives, by item id, the experience and gold an item counts for in an order and its terms for
 * cooperative help.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What an item is worth in an order.</summary>
[ProtoContract]
public sealed class ItemOrderConfig : TableRow<int, ItemOrderConfig, ItemOrderList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2)] public int exp_num { get; set; }
    [ProtoMember(3)] public int gold_num { get; set; }
    /// <summary>
    /// The member numbers jump from 3 to 14; they identify the fields in the serialized data, so
    /// closing the gap would misread existing tables.
    /// </summary>
    [ProtoMember(14)] public int coop_help { get; set; }    // 1: may be asked of the cooperative
    [ProtoMember(15)] public int coop_help_num { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class ItemOrderList : IRowList<ItemOrderConfig>
{
    [ProtoMember(1)] public List<ItemOrderConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemOrderList))]
partial class TableModel;
