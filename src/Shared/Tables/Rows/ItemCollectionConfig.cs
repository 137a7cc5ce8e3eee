using Player;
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
    [ProtoMember(6), RefersTo<MapBuildingConfig>] public int house { get; set; }    // gives its pieces; 0: traders do

    public override int Key => id;

    public IEnumerable<StructIDNum> Rewards => reward_ids.Zip(reward_nums, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });

    /// <summary>The set that an item is a piece of.</summary>
    public static ItemCollectionConfig? GetRowByItemID(int item_id) => config.Values.FirstOrDefault(it => it.set_ids.Contains(item_id));

    /// <summary>How often the whole set is there.</summary>
    /// <param name="held">how many of an item there are</param>
    public int Copies(Func<int, int> held) => set_ids.Min(held);

    /// <summary>The piece that is there least.</summary>
    /// <inheritdoc cref="Copies"/>
    public int Rarest(Func<int, int> held) => set_ids.MinBy(held);
}

[ProtoContract]
public sealed class ItemCollectionList : IRowList<ItemCollectionConfig>
{
    [ProtoMember(1)] public List<ItemCollectionConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemCollectionList))]
partial class TableModel;
