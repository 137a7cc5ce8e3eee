using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BusinessmanMarket))]
partial class MessageModel;

/// <summary>Silas's market, or what has changed of it.</summary>
[ProtoContract]
public sealed class BusinessmanMarket : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>When there are other goods.</summary>
    [ProtoMember(2)] public int MarketRefreshTime { get; set; }

    [ProtoMember(4)] public List<BusinessmanMarketBlock> MarketBlocks { get; } = [];

    /// <summary>Until when Silas is hired; -1 = for good.</summary>
    [ProtoMember(5)] public int BusinessmanLeaseTime { get; set; }

    /// <summary>Until when he rests.</summary>
    [ProtoMember(6)] public int BusinessmanCoolingTime { get; set; }

    /// <summary>What he has found: three lots, or none.</summary>
    [ProtoMember(7)] public List<BusinessmanMarketBlock> BusinessmanBlocks { get; } = [];

    [ProtoMember(8)] public int BuffStatus { get; set; }
}

/// <summary>Goods that are sold together.</summary>
[ProtoContract]
public sealed class BusinessmanMarketBlock : Extensible
{
    /// <summary>Its place, from 0.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>A row of the market's goods, not an item.</summary>
    [ProtoMember(2)] public int Item { get; set; }

    /// <summary>For one piece.</summary>
    [ProtoMember(3)] public int Price { get; set; }

    /// <summary>0 = sold.</summary>
    [ProtoMember(4)] public int Count { get; set; }

    [ProtoMember(5)] public MarketBlockType Type { get; set; }

    /// <summary>What is in a chest: rows of the market's goods, like <see cref="Item"/>.</summary>
    [ProtoMember(6)] public List<StructIDNum> BmChestInfoes { get; } = [];
}

public enum MarketBlockType
{
    None = 0,
    Goods = 1,

    /// <summary>For fewer gems than usual.</summary>
    Bargain = 2,

    /// <summary>Different goods together, for gems.</summary>
    Chest = 3,
}
