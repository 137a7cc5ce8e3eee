using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a boat may take along, and how much likelier it makes the rewards of its trip.</summary>
[ProtoContract]
public sealed class ItemExProbabilityUpConfig : TableRow<int, ItemExProbabilityUpConfig, ItemExProbabilityUpList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2)] public List<sub_probability_up> probability_up { get; set; } = [];

    public override int Key => id;

    /// <inheritdoc cref="RatesFor"/>
    public static int[] GetRateUp(int item_id, int island_id) => GetRow(item_id)?.RatesFor(island_id) ?? [0, 0, 0, 0];

    /// <summary>By reward; no better than without it where it does not help. Callers may change the array.</summary>
    public int[] RatesFor(int island_id) =>
        probability_up.Find(it => it.island_id == island_id) is { } up ? [up.up_rate1, up.up_rate2, up.up_rate3, up.up_rate4] : [0, 0, 0, 0];

    [ProtoContract]
    public sealed class sub_probability_up
    {
        [ProtoMember(1), RefersTo<IslandConfig>(Required = true)] public int island_id { get; set; }
        // percent for the island's first three rewards, and for the Captain's Box
        [ProtoMember(2)] public int up_rate1 { get; set; }
        [ProtoMember(3)] public int up_rate2 { get; set; }
        [ProtoMember(4)] public int up_rate3 { get; set; }
        [ProtoMember(5)] public int up_rate4 { get; set; }
    }
}

[ProtoContract]
public sealed class ItemExProbabilityUpList : IRowList<ItemExProbabilityUpConfig>
{
    [ProtoMember(1)] public List<ItemExProbabilityUpConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemExProbabilityUpList))]
partial class TableModel;
