using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A set of special pieces. It can be handed in as often as it has rewards.</summary>
[ProtoContract]
public sealed class SpecialCollectionConfig : TableRow<int, SpecialCollectionConfig, SpecialCollectionList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("specialcollection.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3, IsPacked = true), RefersTo<ItemConfig>] public int[] set_ids { get; set; } = [];
    [ProtoMember(4)] public List<sub_reward> reward { get; set; } = [];    // by the number of sets completed
    [ProtoMember(5), RefersTo<MapChestConfig>] public int chest { get; set; }    // holds a piece; 0: boats bring them home from trips

    public override int Key => id;

    /// <summary>The first loaded set that the item belongs to.</summary>
    public static SpecialCollectionConfig? GetRowByItemID(int item_id) =>
        config.Values.FirstOrDefault(row => row.set_ids.Contains(item_id));

    /// <param name="held">how many of an item there are</param>
    public bool IsWhole(Func<int, int> held) => set_ids.All(it => held(it) > 0);

    [ProtoContract]
    public sealed class sub_reward
    {
        [ProtoMember(1), Goods] public int ids { get; set; }
        [ProtoMember(2)] public int nums { get; set; }
    }
}

[ProtoContract]
public sealed class SpecialCollectionList : IRowList<SpecialCollectionConfig>
{
    [ProtoMember(1)] public List<SpecialCollectionConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(SpecialCollectionList))]
partial class TableModel;
