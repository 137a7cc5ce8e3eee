using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What is sold, and where it stands: gift packs have a page each for gold and for gems.</summary>
public enum PaymentKind { Gold = 1, Gems = 2, GemPageGift = 4, GoldPageGift = 5, Subscription = 6, Pass = 7 }

/// <summary>What the shop sells for money, and its gift packs for gems.</summary>
[ProtoContract]
public sealed class PaymentConfig : TableRow<int, PaymentConfig, PaymentList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(4)] public string google_play_id { get; set; } = "";
    [ProtoMember(5)] public string app_store_id { get; set; } = "";
    [ProtoMember(6)] public int type { get; set; }    // PaymentKind
    [ProtoMember(7)] public int price { get; set; }    // US cents
    [ProtoMember(8)] public int original_price_value { get; set; }
    [ProtoMember(9)] public int offer_num { get; set; }    // gold, gems, days, or levels of the pass
    [ProtoMember(15, IsPacked = true), RefersTo<ItemConfig>] public int[] gift_item_ids { get; set; } = [];
    [ProtoMember(16, IsPacked = true), ParallelTo(nameof(gift_item_ids))] public int[] gift_item_counts { get; set; } = [];
    [ProtoMember(17, IsPacked = true), RefersTo<MapBuildingConfig>] public int[] gift_building_id { get; set; } = [];
    [ProtoMember(18, IsPacked = true), ParallelTo(nameof(gift_building_id))] public int[] gift_building_count { get; set; } = [];
    [ProtoMember(19)] public int gift_price { get; set; }    // gems; 0: paid with money
    [ProtoMember(20), TextKey] public string title { get; set; } = "";
    [ProtoMember(21)] public string original_price { get; set; } = "";
    [ProtoMember(22)] public string gift_off { get; set; } = "";
    [ProtoMember(23), TextKey] public string name { get; set; } = "";
    [ProtoMember(24), Asset("paymenticon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(25), Asset] public List<string> effects { get; set; } = [];

    public override int Key => id;

    public PaymentKind Kind => (PaymentKind)type;

    /// <summary>What comes with it; of a gift pack, all that it holds.</summary>
    public IEnumerable<StructIDNum> Gifts => gift_item_ids.Concat(gift_building_id)
        .Zip(gift_item_counts.Concat(gift_building_count), static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });
}

[ProtoContract]
public sealed class PaymentList : IRowList<PaymentConfig>
{
    [ProtoMember(1)] public List<PaymentConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PaymentList))]
partial class TableModel;
