using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>Goods that may lie in a block of the businessman's market.</summary>
[ProtoContract]
public sealed class BusinessmanMarketConfig : TableRow<int, BusinessmanMarketConfig, BusinessmanMarketList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Goods] public int item_id { get; set; }
    [ProtoMember(3)] public int type { get; set; }    // the businessman can look for 1 and 5
    [ProtoMember(4)] public int display { get; set; }
    [ProtoMember(5)] public int tab { get; set; }
    [ProtoMember(6), RefersTo<ItemConfig>] public int cost_id { get; set; }    // gems or gold
    [ProtoMember(16)] public int price { get; set; }    // for one

    /// <summary>Whether the businessman can be sent for it.</summary>
    public bool IsSearchable => type is 1 or 5;

    public override int Key => id;
}

[ProtoContract]
public sealed class BusinessmanMarketList : IRowList<BusinessmanMarketConfig>
{
    [ProtoMember(1)] public List<BusinessmanMarketConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(BusinessmanMarketList))]
partial class TableModel;
