using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A dish of the Griddle.</summary>
[ProtoContract]
public sealed class ItemPanFriedConfig : TableRow<int, ItemPanFriedConfig, ItemPanFriedList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2)] public int base_score { get; set; }    // percent
    [ProtoMember(3, IsPacked = true)] public int[] cooked_level { get; set; } = [];    // up to which the picture of the same place is shown
    [ProtoMember(4), Asset] public List<PBstringArray> icons { get; set; } = [];
    [ProtoMember(5)] public int reset_score { get; set; }    // below it the player may try again
    [ProtoMember(6, IsPacked = true)] public int[] reset_cost_gem { get; set; } = [];    // by the number of tries

    public override int Key => id;
}

[ProtoContract]
public sealed class ItemPanFriedList : IRowList<ItemPanFriedConfig>
{
    [ProtoMember(1)] public List<ItemPanFriedConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemPanFriedList))]
partial class TableModel;
