using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A set of items that is handed in for a reward.</summary>
[ProtoContract]
public sealed class ItemCollectionConfig : TableRow<int, ItemCollectionConfig, ItemCollectionList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("collection.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3, IsPacked = true), RefersTo<ItemConfig>] public int[] set_ids { get; set; } = [];
    [ProtoMember(4, IsPacked = true), Goods] public int[] reward_ids { get; set; } = [];
    [ProtoMember(5, IsPacked = true), ParallelTo(nameof(reward_ids))] public int[] reward_nums { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class ItemCollectionList : IRowList<ItemCollectionConfig>
{
    [ProtoMember(1)] public List<ItemCollectionConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemCollectionList))]
partial class TableModel;
