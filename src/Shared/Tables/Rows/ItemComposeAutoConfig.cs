using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The cycle of a building that works by itself.</summary>
[ProtoContract]
public sealed class ItemComposeAutoConfig : TableRow<int, ItemComposeAutoConfig, ItemComposeAutoList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2)] public int cost_time { get; set; }    // seconds
    [ProtoMember(3)] public int cost_gem { get; set; }    // to finish a whole cycle

    public override int Key => id;
}

[ProtoContract]
public sealed class ItemComposeAutoList : IRowList<ItemComposeAutoConfig>
{
    [ProtoMember(1)] public List<ItemComposeAutoConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemComposeAutoList))]
partial class TableModel;
