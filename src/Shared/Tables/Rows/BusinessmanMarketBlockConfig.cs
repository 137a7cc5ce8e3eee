using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>One more block of the businessman's market; its id is how many there are then.</summary>
[ProtoContract]
public sealed class BusinessmanMarketBlockConfig : TableRow<int, BusinessmanMarketBlockConfig, BusinessmanMarketBlockList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int num { get; set; }    // the price

    public override int Key => id;

    /// <summary>What the next block costs whoever has so many; after the last row the highest price.</summary>
    public static int PriceAfter(int blocks, IEnumerable<BusinessmanMarketBlockConfig> rows) =>
        rows.FirstOrDefault(it => it.id == blocks + 1)?.num ?? rows.Max(static it => it.num);
}

[ProtoContract]
public sealed class BusinessmanMarketBlockList : IRowList<BusinessmanMarketBlockConfig>
{
    [ProtoMember(1)] public List<BusinessmanMarketBlockConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(BusinessmanMarketBlockList))]
partial class TableModel;
